// What the makers tell all players.
#include "content/tables/tables.hpp"

constexpr Text always = "0", never = "4102444800";  // unix seconds

void announcements(GameConfigData& all) {
    for (const sm_announcement& each : {
             sm_announcement{.id = 1, .name = "欢迎来到归灯渡", .startTs = always, .endTs = never,
                             .content = "山海的灯，一夜之间全灭了。\n\n提上火枪，走进黑夜，把它们一盏盏点亮吧。\n\n每通过一座关卡，记得领取它的三只宝箱。"},
             {.id = 2, .name = "点灯人手册", .startTs = always, .endTs = never,
              .content = "一、按住屏幕任意处拖动，就能走动。法术会自己出手。\n\n二、升级时选一个法术。凑齐“组合”提示的两个，满级后会突破成超级形态。\n\n"
                         "三、地上的鸡腿能回血，灯笼里有好东西。\n\n四、打不过的时候，先回来升级装备、点亮启灵树，再去试试。"},
             {.id = 3, .name = "启灵树与封印", .startTs = always, .endTs = never,
              .content = "启灵树的节点用金币逐个点亮，每场战斗都有效。旁边的特殊节点需要启灵石，关卡宝箱里能找到。\n\n"
                         "法术书里写着每个法术的解锁条件。不喜欢的法术可以封印，升级时就不会再遇到它。"},
             {.id = 4, .name = "开服礼包码", .startTs = always, .endTs = never,
              .content = "点左上角的头像，在账号窗口输入礼包码：\n\n<color=#b0561f>DIANDENG</color>\n<color=#b0561f>GUIDENGDU</color>\n\n"
                         "奖励会寄到邮箱，每个账号各领一次。"},
             {.id = 5, .name = "健康游戏忠告", .startTs = always, .endTs = never,
              .content = "抵制不良游戏，拒绝盗版游戏。\n注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。\n合理安排时间，享受健康生活。"},
         })
        add(all.announcement, each.id, each);
}
