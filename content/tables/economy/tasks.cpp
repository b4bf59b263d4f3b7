// Tasks, and the boxes that their points open.
#include "content/tables/economy/economy.hpp"
#include "foundation/enums.hpp"
#include "foundation/taskCmd.hpp"

namespace {
using Cmd = E_TaskCmd;
using Goto = Enum_GotoType;

struct Task {
    Text name, words;
    Cmd counts;
    int times;
    Goto leads;
    Text prizes;
    int points = 0;
    Text gate = "";
};

void put(GameConfigData& all, Enum_TaskType type, int id, const Task& task, int day = 0) {
    int points = type == Enum_TaskType::Day7_Sign ? carnivalPoint : activityPoint;
    sm_activeTask row{.id = id, .name = task.name, .day = day, .type = int(type), .cmd = int(task.counts),
                      .paras = task.gate, .num = task.times, .prizes = task.prizes, .des = task.words,
                      .activePoint = task.points ? give({{points, task.points}}) : "",
                      .gotoType = int(task.leads)};
    add(all.activeTask, id, row);
    addTo(all.activeTask_type, int(type), {row});
}

void repeated(GameConfigData& all) {
    const Task daily[] = {
        {"报到", "登录游戏", Cmd::Login, 1, Goto::Unknown, give({{gold, 200}, {stamina, 5}}), 10},
        {"点灯", "主线闯关2次", Cmd::FightGate, 2, Goto::MainGate_Fight, give({{gold, 300}}), 20},
        {"驱雾", "击败500个怪物", Cmd::KillMonster, 500, Goto::MainGate_Fight, give({{gold, 300}}), 15},
        {"打磨", "提升装备等级3次", Cmd::EquipUpgrade, 3, Goto::Equip, give({{blueprint(1), 5}}), 15},
        {"采买", "在商店购买1次", Cmd::ShopBuy, 1, Goto::Shop, give({{gold, 300}}), 10},
        {"开箱", "在商店开箱1次", Cmd::BoxOpen, 1, Goto::Shop, give({{refineStone, 2}}), 15},
        {"出力", "消耗30点体力", Cmd::SpendTili, 30, Goto::MainGate_Fight, give({{stamina, 10}}), 20},
        {"巡山", "扫荡关卡1次", Cmd::Sweep, 1, Goto::MainGate_Fight, give({{wheelTicket, 1}}), 10},
    };
    const Task weekly[] = {
        {"七日不熄", "登录5天", Cmd::Login, 5, Goto::Unknown, give({{cash, 30}}), 20},
        {"百战", "主线闯关14次", Cmd::FightGate, 14, Goto::MainGate_Fight, give({{gemKey, 1}}), 20},
        {"万敌", "击败5000个怪物", Cmd::KillMonster, 5000, Goto::MainGate_Fight, give({{equipKey, 1}}), 20},
        {"不懈", "消耗200点体力", Cmd::SpendTili, 200, Goto::MainGate_Fight, give({{awakeningStone, 50}, {gemKey, 1}}), 20},
        {"精工", "提升装备等级20次", Cmd::EquipUpgrade, 20, Goto::Equip, give({{blueprint(2), 20}}), 20},
        {"琢玉", "在镶嵌页合成宝石3次", Cmd::GemCompose, 3, Goto::Equip, give({{refineStone, 10}}), 20},
    };
    const Task cards[] = {
        {"翻牌", "翻开4张牌", Cmd::FlipCard, 4, Goto::Unknown, give({{cardPoint, 5}, {gold, 500}})},
        {"出战", "主线闯关3次", Cmd::FightGate, 3, Goto::MainGate_Fight, give({{cardTicket, 1}, {gold, 500}})},
        {"出力", "消耗50点体力", Cmd::SpendTili, 50, Goto::MainGate_Fight, give({{cardTicket, 2}, {gold, 500}, {stamina, 10}})},
        {"采买", "在商店购买3次", Cmd::ShopBuy, 3, Goto::Shop, give({{cardTicket, 1}, {refineStone, 2}})},
    };
    int id = 2000;
    for (const Task& task : daily) put(all, Enum_TaskType::DailyTask, ++id, task);
    id = 3000;
    for (const Task& task : weekly) put(all, Enum_TaskType::WeekTask, ++id, task);
    id = 5000;
    for (const Task& task : cards) put(all, Enum_TaskType::FlipCardLotteryTask, ++id, task);
}

// Four a day, a little more every day.
void carnival(GameConfigData& all) {
    for (int day = 1; day <= 7; day++) {
        const Task tasks[] = {
            {"登录", text("累计登录", day, "天"), Cmd::Login, day, Goto::Unknown, give({{gold, 500 * day}}), 10},
            {"出战", text("累计主线闯关", 3 * day, "次"), Cmd::FightGate, 3 * day, Goto::MainGate_Fight,
             give({{blueprint(1 + day % positions), 10}}), 10},
            {"强化", text("累计提升装备等级", 5 * day, "次"), Cmd::EquipUpgrade, 5 * day, Goto::Equip,
             give({{refineStone, 3}}), 10},
            {"驱雾", text("累计击败", 1000 * day, "个怪物"), Cmd::KillMonster, 1000 * day, Goto::MainGate_Fight,
             give({{cash, 20}}), 10},
        };
        int id = 1000 + day * 10;
        for (const Task& task : tasks) put(all, Enum_TaskType::Day7_Sign, ++id, task, day);
    }
}

// Shown one by one in the lobby: a gate, then something that makes the next gate easier.
void mainTasks(GameConfigData& all) {
    // As many as a day has, and today's count: wherever this comes, it can be done on the same evening.
    const Task climb = {"攀登妖雾塔", "挑战妖雾塔3次", Cmd::Tower, 3, Goto::ChallengeGate_Fight, give({{brightGemKey, 1}})};
    const struct {
        int number;  // stays the same wherever the task moves: saves know it
        Task task;
        Text needs = "";  // the prize of the task before it also brings this: he may have used up all of his own
    } between[] = {
        {4002, {"升级装备", "提升装备等级3次", Cmd::EquipUpgrade, 3, Goto::Equip, give({{blueprint(1), 10}})}},
        {4010, {"合成装备", "合成装备1次", Cmd::EquipCompose, 1, Goto::Equip, give({{equipKey, 2}})}},
        {4004, {"点亮启灵树", "点亮启灵树3次", Cmd::Evolve, 3, Goto::QiLing, give({{gold, 1000}})}},
        {4006, {"镶嵌宝石", "给史诗装备镶嵌1颗宝石", Cmd::GemSet, 1, Goto::Equip, give({{gemKey, 1}})}},
        {4008, {"旧关挑战", "赢得旧关挑战1次", Cmd::Challenge, 1, Goto::ChallengeGate_Fight, give({{awakeningStone, 5}})}},
        {4012, climb},
        // For the breastplate in gate 3's last box, the one epic piece that everybody has.
        {4014, {"合成宝石", "点开史诗装备，在镶嵌页合成1次", Cmd::GemCompose, 1, Goto::Equip, give({{shard(1), 15}})}, give({{gem(4, 1), 3}})},
        {4016, {"英雄升星", "提升英雄星级1次", Cmd::HeroStar, 1, Goto::Equip, give({{shard(1), 10}})}},
    };
    size_t next = 0;
    for (const sm_gate* gate : mainGates(all)) {
        auto* other = next < std::size(between) ? &between[next++] : nullptr;
        Text prizes = give({{cash, 30}, {gold, 500}});
        if (other && !other->needs.empty()) prizes = text(prizes, ';', other->needs);
        put(all, Enum_TaskType::MainTask, 3999 + 2 * gate->gateNum,
            {text("通过", gate->gateName), text("击败守在", gate->gateName, "的首领"), Cmd::PassGate, 1, Goto::MainGate_Fight,
             prizes, 0, text(gate->gateId)});
        if (other) put(all, Enum_TaskType::MainTask, other->number, other->task);
    }
    // Saves name a task by its number, so those that were added between others have later ones. Only 4019 has replaced
    // another task: who stood there does the added ones, too.
    const struct {
        int number;
        Task task;
        int before = 0;  // so many tasks of `evenings` come first
    } afterwards[] = {
        {4018, {"旧关挑战", "赢得旧关挑战9次", Cmd::Challenge, 9, Goto::ChallengeGate_Fight, give({{awakeningStone, 50}})}},
        {4019, climb},
        {4027, {"驱散余雾", "击败一万个怪物", Cmd::KillMonster, 10000, Goto::MainGate_Fight, give({{shard(1), 10}})}},
        {4028, {"合成装备", "合成装备3次", Cmd::EquipCompose, 3, Goto::Equip, give({{equipKey, 2}})}},
        {4029, {"旧关挑战", "赢得旧关挑战15次", Cmd::Challenge, 15, Goto::ChallengeGate_Fight, give({{awakeningStone, 50}})}},
        {4030, {"升到20级", "夜路走多了，脚下自己有数", Cmd::PlayerLevel, 20, Goto::MainGate_Fight, give({{brightGemKey, 1}})}, 2},
        {4031, climb},
        {4032, {"升到30级", "点过灯的路，再走一遍也长经验", Cmd::PlayerLevel, 30, Goto::MainGate_Fight, give({{brightGemKey, 1}})}, 6},
        {4021, {"升到40级", "路越走越熟，灯越提越稳", Cmd::PlayerLevel, 40, Goto::MainGate_Fight, give({{brightEquipKey, 1}})}, 12},
        {4022, {"升到50级", "如今换你走在前面，替人照路", Cmd::PlayerLevel, 50, Goto::MainGate_Fight, give({{brightEquipKey, 1}})}, 16},
        {4024, {"升到60级", "远处有人喊：看，灯来了", Cmd::PlayerLevel, 60, Goto::MainGate_Fight, give({{brightEquipKey, 1}})}, 21},
        {4025, {"升到70级", "灯油添了又添，手已经不抖了", Cmd::PlayerLevel, 70, Goto::MainGate_Fight, give({{brightGemKey, 1}})}, 25},
        {4026, {"升到80级", "十盏灯都记得你的脚步声", Cmd::PlayerLevel, 80, Goto::MainGate_Fight, give({{brightEquipKey, 1}})}, 30},
    };
    // Before each tenth level these take turns, an evening or two each. Those before level 30 have the numbers from 43001
    // on, so that one more never moves others; two are older.
    const Task evenings[] = {
        // From level 40 on the first hero mostly has all his stars, and after two months the tree needs no more stones.
        {"驱散余雾", "再击败三万个怪物", Cmd::KillMonster, 30000, Goto::MainGate_Fight,
         give({{awakeningStone, 30}, {shard(1), 15}, {gemKey, 2}})},
        {"合成装备", "合成装备3次", Cmd::EquipCompose, 3, Goto::Equip, give({{equipKey, 2}})},
        climb,
        {"照看灯火", "主线闯关5次，为灯添油", Cmd::FightGate, 5, Goto::MainGate_Fight, give({{cash, 60}, {gold, 1000}})},
    };
    for (const auto& [number, task, before] : afterwards) {
        for (int n = 0; n < before; n++) {
            int id = 40001 + 100 * task.times + n, kind = (task.times / 10 + n) % 4;
            put(all, Enum_TaskType::MainTask, id == 44001 ? 4020 : id == 46001 ? 4023 : id, evenings[kind]);
        }
        put(all, Enum_TaskType::MainTask, number, task);
    }
}

void boxes(GameConfigData& all) {
    constexpr int growing[] = {1, 2, 3, 4, 7};  // heroes whose shards are in the daily boxes: the first grow fastest
    int id = 0;
    auto track = [&](Enum_ActiveType type, std::initializer_list<int> steps, Stack each, auto shown) {
        int n = 0;
        for (int points : steps) {
            n++;
            Text featured = shown(n), plain = give({{each.item, each.count * n}, {gold, 300 * n}});
            if (type == Enum_ActiveType::DailyTask) plain = text(plain, ';', give({{shard(growing[n - 1]), std::max(2, 6 - n)}}));
            // Pets use up others of their kind. With the same pet each week, the next skill comes after four weeks.
            if ((n == 3 || n == 5) && type == Enum_ActiveType::DailyTask) plain = text(plain, ';', give({{egg(1), 1}}));
            if (n == 3 && type == Enum_ActiveType::weekTask) plain = text(plain, ';', give({{pet(7), 1}}));
            if (n == 5 && type == Enum_ActiveType::weekTask) plain = text(plain, ';', give({{egg(2), 1}}));
            add(all.activepointreward, text(int(type), '-', points),
                {.id = ++id, .pointId = points, .type = int(type),
                 .reward = featured.empty() ? plain : featured, .reward_show = featured});
        }
    };
    auto none = [](int) { return Text(""); };
    track(Enum_ActiveType::happy_Day7, {20, 50, 80, 120, 160, 200, 240, 270}, {gemKey, 1},
          [](int n) { return n == 4 ? give({{brightEquipKey, 2}}) : n == 8 ? give({{heroCard(3), 1}}) : Text(""); });
    track(Enum_ActiveType::DailyTask, {20, 40, 60, 80, 100}, {cash, 5}, none);
    track(Enum_ActiveType::weekTask, {20, 40, 60, 80, 100}, {cash, 20}, none);
}
}  // namespace

void tasks(GameConfigData& all) {
    repeated(all);
    carnival(all);
    mainTasks(all);
    boxes(all);
}
