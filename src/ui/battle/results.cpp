#include <algorithm>
#include <cmath>

#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/audio/sound.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/digits.hpp"
#include "foundation/sequences.hpp"
#include "kit/covers.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "net/worldBoss.hpp"
#include "player/equipment.hpp"
#include "player/heroView.hpp"
#include "ui/battle/battleMain.hpp"
#include "ui/battle/popUps.hpp"
#include "ui/challenge/challenge.hpp"

static void showHero(Obj panel, bool isProud) {
    const sm_hero& hero = gate.self.HeroBase.Mo();
    panel["HeroName"].text(hero.name);
    panel["HeroImage"].pic(isProud ? join(hero.img, "_Proud") : hero.imgBig.str());
}

Answer<> UI_BattleWinWindow::Init() {
    bool worldBoss = mode(E_FightModel::WorldBoss);             // it can't be killed: the damage counts
    bool isVictory = !worldBoss && !mode(E_FightModel::Tower);  // these two always end here, also when the hero falls
    ui["Panel/Title"].text(isVictory ? "灯 亮 了" : "战 绩");
    bool hasClimbed = GateManager::layersClimbed() > 0;
    showHero(ui["Panel"], isVictory || hasClimbed);
    ui["Glory"].show(hasClimbed || !mode(E_FightModel::Tower));
    if (worldBoss) showDamage();  // asks for the best one before this fight is settled
    return result->begin();
}

// They wait in the world boss's own window.
static std::string wonPrizes(double from, double to) {
    auto isNew = [=](const damageRewardInfo& prize) { return from < prize.damageNum && prize.damageNum <= to; };
    auto won = std::ranges::count_if(WorldBoss::damageReward(to), isNew);
    return won ? join("赢得", won, "份伤害奖励") : "";
}
Routine UI_BattleWinWindow::showDamage() {
    UI_ChallengeWindow::subWindow = eChallengeSubWindow::WordBoss;
    double damage = std::floor(fight.skillHurt);  // as it is settled
    ui["Panel/HurtPanel/HurtNum"].text(GetStringHurt(damage));
    ui["Panel/BestText"].text(GetStringHurt(damage));
    double best = (co_await FightProxy::WorldBoss_GetSelfRank()).selfRank.score;
    ui["Panel/BestText"].text(GetStringHurt(std::max(best, damage)));
    std::string words = damage > best ? join("新纪录！", wonPrizes(best, damage))
                                      : join("离最高伤害还差", GetStringHurt(best - damage));
    ui["Panel/HowNear"].show(damage != best).text(words);
    if (damage > best) showHero(ui["Panel"], true);
}
Answer<> UI_BattleFailedWindow::Init() { return result->begin(); }

// How near a lost fight was to its end, or a climb to the next layer. Empty where no boss and no layer lies ahead.
static std::string howNear() {
    const WaveState& wave = gate.waves.curWave;
    int now = gate.clock.TotalSeconds, left = wave.left(now);
    bool tower = mode(E_FightModel::Tower);
    if (tower && WaveManager::HasFinishWave(now)) return "";
    if (wave.hasBossBar())
        return join(GateManager::GetBossName(), "还剩", std::max(gate.self.bossPercent(), 1), "%的生命");
    if (tower && wave.WaveConditionType == E_WaveConditionType::KillMonsterNumber)
        return join("再击败", left, "个，就能登上下一层");
    if (tower) return join("再坚持", left, "秒，就能登上下一层");
    int seconds = WaveManager::secondsUntilBoss();
    return seconds ? join("还差", seconds, "秒，首领就会现身") : "";
}

// What a won challenge has earned for the first time, summed by kind: its list pays it. Whoever wins a harder one has
// won the easier ones, too. Other fights have no difficulty.
static Items firstWins() {
    const FightGate_StartInfo& fought = FightProxy::PickCurGateId();
    FightProxy::GateInfoVo gate{fought.gateId};
    std::vector<std::string> won;
    for (int level = 1; level <= fought.difficaultIndex; level++)
        if (!gate.tzCanGetReward(level))
            for (const ItemVo& item : gate.tzReward(level)) won.push_back(item.ToString());
    return ParsItemContentStr_zip(Implode(won, ";"));
}

// The best piece in the bag for a place where nothing is worn.
static std::string notWorn() {
    auto worn = me.store.GetEquipeds();
    for (const Ins_Equip& piece : me.store.GetIns_Equips(E_EquipSelecType::Qual))
        if (!worn.has(piece.posId())) return join("背包里的", piece.qualName(), piece.name(), "还没穿上");
    return "";
}

void FightResult::created() {
    onTap(ui["Panel/OkButton"], [this] { leave(); });
}

// What was fought, beside the gate's name.
static std::string levelOfGate() {
    if (mode(E_FightModel::Tower)) {
        int climbed = GateManager::layersClimbed();
        return join(" 第", gate.waves.curWave.Mo.waveId, "层",
                    climbed > 0 ? join("<color=#ffdc62> 又登", climbed, "层</color>") : "");
    }
    int difficulty = FightProxy::PickCurGateId().difficaultIndex;
    if (!difficulty) return "";
    constexpr std::string_view colors[] = {"#a6e352", "#ffdc62", "#ff7050"};
    return join("<color=", colors[difficulty - 1], "> ", difficultyNames[difficulty - 1], "</color>");
}

Answer<> FightResult::begin() {
    closed = {};
    UI_LoadingWindow::Instance().prepare();
    for (auto later : {"OkButton", "Rewards", "Next", "Advice"}) ui["Panel"][later].hide();
    bool duel = mode(E_FightModel::PvP), worldBoss = mode(E_FightModel::WorldBoss);  // there kills don't count
    ui["Panel/GateNumText"].text(worldBoss ? "世界BOSS" : join(gate.self.GateMo().gateName, levelOfGate()));
    Items prizes = won ? firstWins() : Items();
    std::string near = mode(E_FightModel::Tower) || !(won || duel) ? howNear() : "";
    if (!prizes.empty()) near = "赢得首胜奖励，回列表领取";
    ui["Panel/HowNear"].show(!near.empty()).text(near);
    itemSlots(*this, ui["Panel/FirstWins"].show(!prizes.empty()), "", prizes);
    std::string nearer = shardNews(prizes, false);
    ui["Panel/Nearer"].show(!nearer.empty()).text(nearer);
    ui["Panel/KillPanel"].show(!worldBoss && (!duel || won));
    Obj beaten = ui["Panel/KillPanel/MonsterNum"];
    duel ? beaten.text(gate.opponent.baseInfo.name) : beaten.text(gate.self.killedMonsterNum);
    // A loser's time is his record, which leaves out the boss. A victory took all of it.
    int seconds = gate.clock.TotalSeconds + (won ? int(gate.self.bossSeconds) : 0);
    ui["Panel/TimeText"].text(shortClockOf(seconds)).parent().show(!worldBoss);
    ui["Panel/ExpText"].parent().show(mode(E_FightModel::MainPlot));
    ui["Panel/HurtPanel"].show(worldBoss);
    ui["Panel/BestText"].parent().show(worldBoss || (!won && mode(E_FightModel::MainPlot)));
    isBeaten = !won || (mode(E_FightModel::Tower) && GateManager::layersClimbed() < 1);
    if (isBeaten) advise();
    appear();
    return closed;
}

void FightResult::advise() {
    const bool duel = mode(E_FightModel::PvP);  // it has an advice of its own
    const std::string rise = duel ? "" : nextRise(me);
    const std::string next = duel ? "" : rise.empty() ? notWorn() : rise;
    ui["Panel/Next"].show(!next.empty()).text(next);
    ui["Panel/Advice"].show(rise.empty()).only(duel ? "Duel" : mode(E_FightModel::Tower) ? "Tower" : "Fight");
}

bool hasJustFallen() { return int(gate.self.hp) < 1 && !gate.self.hasReviveLeft(); }

Routine FightResult::appear() {
    bool fell = hasJustFallen();
    if (fell) {
        showAfterBlow(*this);
        co_await wait(blowSeen);
    }
    // The fight's music stops, and the lobby's begins while the jingle fades.
    UIAudioManager::PlayUISound(won ? "zhandoushengli" : "RenWuShiBai");
    playMusic(Track::scene, "");
    float jingle = SharedStaticAudioControl::GetSoundMute() ? 0 : won ? 1.4f : 2;
    after(jingle, [] { playMusic(Track::scene, "Lobby"); });
    settle();
    if (fell) co_await wait(blowFades);
    tell(&UI_BattleMainWindow::HideAllPanel);
}

// If the server can't be reached, the player tries again or gets the prizes before the next fight.
Routine FightResult::settle() {
    auto settled = co_await showWaiting(GateManager::GetFightSettle(won)).outcome();
    while (!settled) {
        if (endsGame(settled.refusal.code)) co_return;  // the final message is already shown
        bool again = FightProxy::isUnsettled();
        if (again && settled.refusal.code == int(ErrCode::err_db))  // the prizes wait in memory only
            again = co_await mustAsk("请腾出磁盘空间后重试，否则关闭游戏会丢失奖励。", "存档失败", "重试", "稍后领取");
        else if (again)
            again = co_await mustAsk("战斗结算失败，奖励会为你保留。", "网络异常", "重试", "稍后领取");
        if (!again) {
            leave();
            co_return;
        }
        settled = co_await showWaiting(FightProxy::settleNoted()).outcome();
    }
    show(std::move(*settled));
}

Routine FightResult::show(FightSettle settled) {
    host::call("onEvent", {"Gate", won ? "Gate_Win" : "Gate_Fail", gate.self.GateMo().gateName.str()});
    if (!won) {
        ui["Panel/BestText"].text(shortClockOf(settled.maxTs()));
        ui["Panel/NewBest"].show(mode(E_FightModel::MainPlot) && settled.isNewTs());
    }
    ui["Panel/ExpText"].text("+", settled.exp);
    Items rewards = std::move(settled.pickedUpItems);
    // Gold comes first: what was picked up, and what the gate itself gives.
    constexpr int goldItem = 1;
    std::ranges::stable_partition(rewards, [](const ItemVo& item) { return item.typeId == goldItem; });
    if (settled.gold > 0) {
        if (rewards.empty() || rewards[0].typeId != goldItem)
            rewards.insert(rewards.begin(), ItemVo{.typeId = goldItem});
        rewards[0].count += settled.gold;
    }
    if (isBeaten) advise();  // what this fight has brought counts, too
    Obj list = ui["Panel/Rewards"].show(!rewards.empty()), cells = list.listOf("Viewport/Prefab");
    cells.clear();
    for (const ItemVo& item : rewards) itemCell(*this, list.add("Viewport/Prefab").alpha(0), item);
    co_await wait(0.6f);

    for (int i = 0; i < cells.count(); i++) {
        Obj cell = cells.child(i).alpha(1);
        play(cell, "appear");
        scrollTo(list, cell);
        co_await wait(0.1f);
    }
    if (!rewards.empty()) scrollTo(list, cells.child(0));
    ui["Panel/OkButton"].text(won && !rewards.empty() ? "领 取" : "返 回").show();
}

// The heroes leave the field before the scene does.
Routine FightResult::leave() {
    Busy busy(ui["Panel/OkButton"]);
    closed.arrive();  // time goes on
    if (fight.world) fight.world->requests<PlayerDeleteData>().push({});
    co_await wait(0.5f, Clock::game);
    while (fight.world && !fight.playerDelete) co_await wait(0.1f, Clock::game);
    LevelManager::Instance().LoadLevel(E_Level::Main, mode(E_FightModel::WorldBoss) ? "UI_WordBossWindow" : "");
}
