// Constants, what the lobby opens and when, and the words for errors.
#include "content/tables/gates.hpp"
#include "content/tables/items.hpp"
#include "foundation/enums.hpp"
#include "foundation/functions.hpp"

namespace {
using Fun = E_FunUnlockType;
using Sub = E_SubFunUnlockType;

// Fills the constants. It has to run before the items are added, whose words use one of them.
void settings(GameConfigData& all) {
    // Assigns the whole struct, so members not listed fall back to their defaults and anything set
    // earlier is lost. Most lists are strings of pairs: the price of refining a gem, for instance,
    // joins each quality from 1 to 7 with refineStone and a number, which rises from 1 to 12. The
    // times are in seconds, so 360 is six minutes and 86400 a day.
    all.globalsettings = {
        .equipQualUnlockSkillId = "1;2;3;4,5,6;7,8,9,10;11,12,13,14,15,16",
        .equipQualAdd = "5,1;6,2;8,1;9,2;10,3;12,1;13,2;14,3;15,4",
        .ClosedMapSmallBoxFreq = "40,2",
        .Game_MaxPlayerLevel = 60,
        .OpenMapSmallBoxFreq = "30,3",
        .tili_RecoverrMax = 60,
        .tili_RecoverTS = 360,
        .GetSuperSkillProbability = 100,
        .GemQualName = "1:粗糙;2:普通;3:精致;4:稀有;5:完美;6:传世;7:无瑕",
        .XILianGemlNeedXILianStone = text("1:", refineStone, ",1;2:", refineStone, ",1;3:", refineStone, ",2;4:", refineStone, ",3;5:",
                                          refineStone, ",5;6:", refineStone, ",8;7:", refineStone, ",12"),
        .BuyTili_DailyMaxNum = "5",
        .GuanggaoGetTili = "10",
        .GuanggaoGetTili_DailyMaxNum = "5",
        .BuyTiliCost = "50,30",
        .sweepMaxNum = 3,
        .sweep_cost_tili = 15,
        .tower_daily_chanceNum = 3,
        .tower_daily_refreshChanceNum = 3,
        .tower_refreshCost = "2:20",
        .fightPower_MulHp = 0.3f,
        .FirstGateId = tutorial,
        .Rank_MainGateIndex_ShowRank = 50,
        .Rank_FightPower_ShowRank = 50,
        .Rank_MainGateIndex_Explain = "按通过的最高关卡排名。",
        .Rank_FightPower_Explain = "按当前战斗力排名。",
        .Relive_cost = "30,60,100,150,200",
        .tili_RecoverrMax_Add_HonourCard = 30,
        .CreateUserGame_defaultHeroId = 101,
        .skillRefreshNum_Limit = 2,
        .skillRefreshNum_Limit_Guanggao = 3,
        .Skill_LockBtn_EnableCount = 12,
        .Skill_LockBtn_BuyCount_Cost = "1:100,2:200,3:300,4:500,5:800",
        .FirstRechargeDesc = "首次充值，连着三天都有礼物。",
        .Rename_Cost = "0,100,200,300",
        .Rename_Cooldown = 86400,
        .activity_lottery_tree_one_cost = "801,1",
        .activity_lottery_tree_ten_cost = "801,10",
        .activity_lottery_oneCost_cash = 30,
        .activity_lottery_allNum = 9999,
        .TowerGateId = towerGate,
        .equipQualName = "1:普通;2:精良;3:稀有;4:史诗;7:传说;11:神话;16:不朽",
        .equipQual_NotDownGrading = "1,2,3,4,7,11",
        .fightPower_MulAtk = 3,
    };
    // Guides and lotteries set the others.
    all.glc2.fightPower_bitHitParas = 40;
    // From here on single members are set. Assigning a whole glc2, as done above for
    // globalsettings, would reset what the guides and lotteries put there.
    all.glc2.WorldBoss_RankShow = 50;
    all.glc2.Pet_BreedLocationUnlockInfo = "1,0;2,100;3,300";
    // The first area names firstGate + 4, the same gate that opens the pets in the list of
    // functions below. Move both together, or pets open with no area to explore or an area waits
    // for them.
    all.glc2.Pet_ExploreArea_UnlockInfo = text("1,", firstGate + 4, ";2,", firstGate + 6, ";3,", firstGate + 8);
}

// What the lobby opens, and when. Each new function has its own pop-up, and so has each new skill. No gate should bring
// more than three of them.
using enum sm_fun_unlock::Condition;
// One row of all.fun_unlock, as system() builds it.
struct Function {
    // Its number is the key of the row, and the tabs refer to it.
    Fun id;
    // The control is the path of the button inside the window.
    Text name, window, control;
    sm_fun_unlock::Condition condition;
    // The gate that the condition is about. It is written twice into the row, once as text and
    // once as a number.
    int value;
    Text purpose = "";  // of those that open later: their pop-up tells it below the name
    Text icon = "";     // where its button leads to more than this function
};
// The windows that hold the buttons.
constexpr Text lobby = "UI_BaseMainWindow", top = "UI_TopMessageWindow", bottom = "UI_BottomTabWindow";
// Those open from the tutorial on have no purpose, so their name stands alone; each one that waits
// for a gate to be passed has one. At present no gate opens more than two functions, as firstGate
// + 4 does with the lottery and the pets, which leaves room for one new skill within the limit of
// three. Count again before moving a row.
constexpr Function functions[] = {
    {Fun::SheZhi, "设置", lobby, "SettingButton", gateFought, tutorial},
    {Fun::Announcement, "公告", lobby, "AnnounButton", gateFought, tutorial},
    {Fun::Mail, "邮件", lobby, "MailButton", gateFought, tutorial},
    {Fun::Rank, "排行榜", lobby, "Paihangbang", gatePassed, firstGate + 7, "看看谁走得最远，谁最强"},
    {Fun::ActiveTask, "日常活动", lobby, "Huodong", gatePassed, firstGate, "每天签到、做任务，都有奖励"},
    {Fun::Happy_7Day, "限时活动", lobby, "Xianshihuodong", gatePassed, firstGate + 1, "任务和打折的好货，到点就收摊"},
    {Fun::GateBox, "关卡宝箱", lobby, "BoxPanel", gateFought, tutorial},
    {Fun::SweepBotton, "扫荡", lobby, "SaodangButton", gatePassed, firstGate + 3, "通过的关卡不用再打，花体力就拿奖励"},
    {Fun::FightBotton, "出战", lobby, "StartButton", gateFought, tutorial},
    {Fun::Gold_Buy, "购买金币", top, "TopBar/Gold/AddButton", gateFought, tutorial},
    {Fun::Cash_Buy, "购买元宝", top, "TopBar/Yuanbao/AddButton", gateFought, tutorial},
    {Fun::Tili_Buy, "购买体力", top, "TopBar/Tili/AddButton", gateFought, tutorial},
    {Fun::Shop, "商店", bottom, "Buttons/ShopButton", gateFought, tutorial},
    {Fun::Equip, "装备", bottom, "Buttons/EquipButton", gateFought, tutorial},
    {Fun::Challange, "挑战", bottom, "Buttons/TiaozhanButton", gatePassed, firstGate + 3, "旧关里来了更强的敌人，赢了另有奖励"},
    {Fun::Qiling, "启灵", bottom, "Buttons/QilingButton", gateFought, tutorial},
    {Fun::FirstRecharge, "首充好礼", lobby, "Shouchong", gatePassed, firstGate + 2, "首次充值，连着三天都有礼物"},
    {Fun::YaoWuChongXian, "妖雾塔", bottom, "Buttons/TiaozhanButton", gatePassed, firstGate + 5, "一层一层往上爬，每层都有奖励"},
    {Fun::Experience, "仙途", lobby, "Xiantu", gatePassed, firstGate + 5, "过关、花体力、攒活跃度，沿途都有奖励"},
    {Fun::Lottery, "幸运转盘", lobby, "ZhuanPan", gatePassed, firstGate + 4, "每天免费转一次，说不定转出个英雄"},
    {Fun::Day7_Sign_NewPlayer, "新人签到", lobby, "Huodong", gateFought, tutorial},
    {Fun::OnlineInfos, "在线礼包", lobby, "ZaiXian", gateFought, tutorial},
    {Fun::YuanBaoBuyItemInfos, "元宝特惠", lobby, "YuanBaoShopButton", gatePassed, firstGate + 6, "元宝换好货，还有一份白送"},
    {Fun::FlipCardLottery, "翻牌", lobby, "Duiduipeng", gatePassed, firstGate + 6, "张张有奖，连成一线另有大奖"},
    {Fun::WorldBoss, "世界首领", lobby, "WordBoss", gatePassed, firstGate + 7, "打出的伤害越高，奖励越多"},
    {Fun::Pet, "灵宠", bottom, "Buttons/EquipButton", gatePassed, firstGate + 4, "带它上场，它会帮你打妖怪", "Pet_1"},
};

// The tabs of these functions.
using enum sm_subfun_unlock::Open;
// One row of all.subfun_unlock. A function can have several tabs, but a tab belongs to one
// function.
struct Tab {
    Sub id;
    Text name;
    // Stored as a number in funTypeId, so it should be one that the list of functions contains.
    Fun function;
    // What decides whether the tab is shown, since system() gives every tab the same endless span
    // of time.
    sm_subfun_unlock::Open open;
    // Handed on unchanged as the row's ts. Just two tabs fill it.
    Text days = "";
};
// The sign-in for new players hangs below ActiveTask, although a function of nearly the same name
// exists. Both functions use the button "Huodong", so they lead to the same place in the lobby.
constexpr Tab tabs[] = {
    {Sub::AccumulateRecharge, "累计充值", Fun::Experience, always},
    {Sub::Day7_Sign, "七日签到", Fun::ActiveTask, always},
    {Sub::Day7_Happy, "七日狂欢", Fun::Happy_7Day, inFirstDays},
    {Sub::DailyTask, "每日任务", Fun::ActiveTask, always},
    {Sub::WeekTask, "每周任务", Fun::ActiveTask, always},
    {Sub::FirstRecharge, "首充好礼", Fun::FirstRecharge, whilePrizesWait},
    {Sub::Lottory, "幸运转盘", Fun::Lottery, always},
    {Sub::LimitTsSale, "限时特卖", Fun::Happy_7Day, always, "0"},
    {Sub::ActivePoint_BattlePass, "悟道历程", Fun::Experience, always},
    {Sub::Tili_BattleBass, "修行之路", Fun::Experience, always},
    {Sub::Gate_BattleBass, "通关文牒", Fun::Experience, whilePrizesWait},
    {Sub::Day7_Sign_NewPlayer, "新人七日签到", Fun::ActiveTask, inFirstDays, "10"},
    {Sub::Lottory_Accumulate, "转盘累计", Fun::Lottery, always},
    {Sub::Lottory_Exchange, "转盘兑换", Fun::Lottery, always},
    {Sub::OnlineInfos, "在线礼包", Fun::OnlineInfos, whileGiftsWait},
    {Sub::YuanBaoBuyItemInfos, "元宝特惠", Fun::YuanBaoBuyItemInfos, always},
    {Sub::FlipCardLottery, "翻牌", Fun::FlipCardLottery, always},
    {Sub::FlipCardLottery_task, "翻牌任务", Fun::FlipCardLottery, always},
    {Sub::FlipCardLottery_exchange, "翻牌兑换", Fun::FlipCardLottery, always},
    {Sub::WorldBoss, "世界首领", Fun::WorldBoss, always},
};

// Messages for the server's error numbers. Type 0 is a tip, 1 a dialog that ends the game.
struct Fault {
    // The number is the key in all.errmsg, so each may occur only once. Different numbers can
    // share the same words, as 3203 and 3214 do.
    int number, type;
    Text words;
};
// Type 1 is kept for cases in which playing on makes no sense: a lost login, a wrong clock, an
// outdated client, or a server that is down for maintenance or an update. Failed purchases,
// missing goods and used-up chances are tips, after which the game goes on.
constexpr Fault faults[] = {
    {303, 0, "网络开小差了，请稍后再试"}, {408, 0, "连接超时，请检查网络"}, {1001, 0, "发生了未知错误"}, {1002, 0, "服务器没有回应，请稍后再试"},
    {1003, 0, "服务器繁忙，请稍后再试"}, {1011, 0, "请求无效"}, {1012, 1, "登录已失效，请重新进入游戏"},
    {1021, 1, "消息超时，请检查设备时间后重新进入游戏"}, {1024, 0, "请再试一次"}, {1031, 1, "客户端版本过低，请更新后再来"},
    {1211, 0, "暂不支持这个操作"}, {1212, 0, "请求的参数有误"}, {1213, 0, "请求的参数有误"}, {1234, 0, "文字中含有不合适的内容"},
    {1301, 1, "服务器维护中，请稍后再来"}, {1302, 1, "服务器更新中，请稍后再来"}, {1303, 1, "登录已失效或账号在别处登录，请重新进入游戏"},
    {1801, 0, "功能尚未开放"}, {1802, 0, "功能尚未开放"},
    {3014, 0, "金币不足"}, {3015, 0, "元宝不足"}, {3040, 0, "元宝不足"}, {3046, 0, "体力不足"}, {3049, 0, "道具不足"}, {3101, 0, "登录失败，请重试"},
    {3104, 0, "礼包码不存在"}, {3105, 0, "礼包码已失效"}, {3107, 0, "等级不足"}, {3110, 0, "这个名字已经有人用了"},
    {3202, 0, "关卡尚未解锁"}, {3203, 0, "奖励已经领过了"}, {3204, 0, "现在还不能扫荡"}, {3205, 0, "今天的扫荡次数用完了"},
    {3210, 0, "今天的挑战次数用完了"}, {3211, 0, "今天的刷新次数用完了"}, {3212, 0, "没有可以领取的奖励"}, {3213, 0, "妖雾塔的层数有误，请重新登录"}, {3214, 0, "奖励已经领过了"},
    {3301, 0, "没有这件装备"}, {3302, 0, "没有这个道具"}, {3303, 0, "这颗宝石不能镶在这里"}, {3304, 0, "没有可以镶嵌的槽位"}, {3305, 0, "不能镶嵌同类的宝石"},
    {3306, 0, "宝石不足，无法合成"}, {3307, 0, "没有这颗宝石"}, {3308, 0, "洗练石不足"}, {3309, 0, "这颗宝石不能洗练"},
    {3401, 0, "不能重复购买"}, {3402, 0, "已达购买上限"}, {3403, 0, "活动已经结束"}, {3404, 0, "免费次数用完了"}, {3405, 0, "今天的体力购买次数用完了"},
    {3406, 0, "今天的广告次数用完了"}, {3407, 0, "今天的广告次数用完了"}, {3408, 0, "还在冷却中"}, {3501, 0, "奖励已经领过了"}, {3502, 0, "活动已经结束"},
    {3601, 0, "没有这个任务"}, {3602, 0, "任务还没有完成"}, {3603, 0, "奖励已经领过了"}, {3702, 0, "邮件不存在"}, {3703, 0, "这封邮件没有附件"},
    {3704, 0, "附件已经领过了"}, {8802, 0, "没有可以领取的首充奖励"}, {8803, 0, "支付繁忙，请稍后再试"}, {8812, 0, "订单不存在"}, {8814, 0, "订单已经发货"}, {8818, 0, "支付失败"}, {8819, 0, "不能重复购买"},
};
}  // namespace

void announcements(GameConfigData& all);  // announcements.cpp

// Fills the tables in an order that matters: the constants come first, because the item list at
// the end reads them. The C library has a function of this name too; the different parameter keeps
// the two apart as overloads.
void system(GameConfigData& all) {
    settings(all);
    announcements(all);
    // The purpose goes into the name itself, on a second line with its own text size, which is how
    // the pop-up comes to show it. Whatever else displays this name gets that line as well.
    // Functions without a purpose keep the plain name.
    for (auto& f : functions)
        add(all.fun_unlock, int(f.id),
            {.id = int(f.id), .name = f.purpose.empty() ? f.name : text(f.name, "\n<size=38>", f.purpose, "</size>"),
             .iconName = f.icon, .moduleName = f.window, .cmptPath = f.control, .unlockType1 = f.condition,
             .unlockParas1 = text(f.value), .unlockIndex = f.value});
    // Times from longAgo to forever mean that the dates never close a tab; that is left to its
    // type.
    for (auto& t : tabs)
        add(all.subfun_unlock, int(t.id),
            {.id = int(t.id), .name = t.name, .funTypeId = int(t.function), .type = t.open,
             .startTs = longAgo, .endTs = forever, .ts = t.days});
    for (auto& f : faults) add(all.errmsg, f.number, {.no = f.number, .type = f.type, .msg = f.words});
    add(all.service_schedule, 1, {.id = 1, .reason = "例行维护"});
    using enum EnumItemType;
    // These items are keyed by their typeId. The stamina's words work out the minutes from
    // tili_RecoverTS, 360 / 60 = 6, so they follow the setting when it changes.
    for (const sm_item& item : {
             // The first entry has to name its type: the compiler takes the type of the list from
             // it, and the bare braces after it then become items too.
             sm_item{gold, "金币", "🪙", "升级装备、点亮启灵树都用得上", int(Gold), 0, 2},
             {cash, "元宝", "Ingot", "换钥匙、买体力、复活都用得上", int(Cash), 0, 5},
             {stamina, "体力", "🍑", text("出战要用，每", all.globalsettings.tili_RecoverTS / 60, "分钟恢复1点"),
                     int(Tili), 0, 3},
             {refineStone, "洗练石", "RefineStone", "给完美以上的宝石换一条效果，也能在翻牌里兑换启灵石", int(XiLianStone), 9999, 4},
             {awakeningStone, "启灵石", "🔮", "点亮启灵树的特殊节点", int(QiLingStone), 9999, 4},
         })
        add(all.item, item.typeId, item);
}
