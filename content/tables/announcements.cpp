// Announcements to all players.
#include "content/tables/tables.hpp"

// Fills the announcement table from the rows below. The key passed to add is the row's own id, so
// the two can't differ; give a new row an id of its own.
void announcements(GameConfigData& all) {
    // The first row names its type so that the type of the list can be deduced; the others can
    // then be bare braces. Adjacent pieces of a text join with nothing between them, so a
    // paragraph break needs its own \n\n.
    for (const sm_announcement& each : {
             sm_announcement{.id = 1, .name = "欢迎来到归灯渡", .startTs = longAgo, .endTs = forever,
                             .content = "山海的灯，一夜之间几乎全灭了。\n\n带上火尖枪，走进黑夜，把它们一盏盏点亮吧。\n\n每个关卡有三只宝箱：守得够久开两只，通过再开一只。"},
             {.id = 2, .name = "点灯人手册", .startTs = longAgo, .endTs = forever,
              .content = "一、按住屏幕下方拖动，就能走动。技能会自己出手。\n\n二、升级时选一个技能。绿色的是被动技能，右上角“可组合”后面是它的搭档。两个都带上，主动技能满级后就能突破。\n\n"
                         "三、地上的鸡腿能回血。打碎木箱，里面有好东西。\n\n四、打不过的时候，先回来升级装备、点亮启灵树，再去试试。"},
             {.id = 3, .name = "启灵树与封印", .startTs = longAgo, .endTs = forever,
              .content = "启灵树的节点用金币逐个点亮，每场战斗都有效。旁边的特殊节点需要启灵石，关卡宝箱里能找到。\n\n"
                         "技能书里写着每个技能的解锁条件。可以用元宝购买封印点数，封住升级时不想再遇到的技能。"},
             {.id = 4, .name = "开服礼包码", .startTs = longAgo, .endTs = forever,
              .content = "点左上角的头像，在账号窗口输入礼包码：\n\n<color=#b0561f>DIANDENG</color>\n<color=#b0561f>GUIDENGDU</color>\n\n"
                         "奖励寄到邮箱，每个账号各领一次。"},
             {.id = 5, .name = "健康游戏忠告", .startTs = longAgo, .endTs = forever,
              .content = "抵制不良游戏，拒绝盗版游戏。\n注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。\n合理安排时间，享受健康生活。"},
         })
        add(all.announcement, each.id, each);
}
