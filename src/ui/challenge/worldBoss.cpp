// The world boss: its lobby, the ranks of the round, and the rewards for rank and damage.
#include "net/worldBoss.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/digits.hpp"
#include "foundation/serverClock.hpp"
#include "kit/covers.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "ui/challenge/board.hpp"

using namespace FightProxy;

// An end time of 0 means that no boss is there. The time left is worked out at the moment of the
// call, so the text moves on only when a window draws itself again.
static std::string roundEnds() {
    int64_t end = WorldBoss::turns_endDownTs();
    return end ? join("本轮首领刷新倒计时:", daysOf(end - serverNow())) : "首领还没有出现";
}

struct UI_WordBossWindow : Window<UI_WordBossWindow> {
    Ins_rank own;
    float curTime = 0;  // seconds until the server is asked again
    Routine asking;

    void created() override {
        ui["txt_BenLunTime"].text("");
        Obj rules = ui["WordBossRulePanel"];
        onTap(ui["btn_Rule"], [rules] { rules.show(); });
        onTap(ui["btn_RankList"], [] { openWindow("UI_WordBossRankWindow"); });
        onTap(ui["btn_RankPrize"], [] { openWindow("UI_WordBossRankRewardWindow"); });
        onTap(ui["btn_Prize"], [] { openWindow("UI_WordBossPrizeWindow"); });
        onTap(ui["btn_Start"], [this] { OnStartClick(); });
    }
    // With nothing left to count down, the first update asks the server at once.
    void shown() override { curTime = 0; }
    void update(float dt) override {
        // Time runs on while a request is under way, but a second one is not started. After a
        // reply that took 0.3 seconds the next request follows 0.7 seconds later; after one that
        // took 3 seconds it follows with the next update. The second must be set before ask()
        // starts, or it would overwrite the longer pause that ask() sets on failure.
        if ((curTime -= dt) > 0 || asking.running()) return;
        curTime = 1;
        asking = ask();
    }
    Routine ask() {
        // outcome() lets a failure be tested here. After one, own keeps the last known rank and
        // damage.
        auto reply = co_await WorldBoss_GetSelfRank().outcome();
        if (reply)
            own = reply->selfRank;
        else
            curTime = 30;  // or a lost connection would warn without end
    }

    void changed() override {
        ui["img_PlayerIcon"].pic(me.baseInfo.headImg);
        ui["txt_MyName"].text(me.baseInfo.name);
        ui["txt_MyRank"].text(own.rank ? join("第", own.rank, "名") : "未上榜");
        ui["txt_BestHurt"].text(GetStringHurt(own.score));
        // Zero or less means that no further reward is ahead, and the line is hidden.
        double left = WorldBoss::lastDamageNum(own.score);
        ui["NextPrize"].show(left > 0).text("离下一份奖励还差", GetStringHurt(left));
        ui["btn_Prize/Tips"].show(WorldBoss::isRedTip_DamageReward(own.score));
        // Three states: no round at all, a round that can be fought, and a round that exists but
        // is closed to fights while results are settled.
        ui["btn_Start/btn_StartText"].text(!WorldBoss::round()          ? "敬请期待"
                                           : WorldBoss::isCanFighting() ? "开始战斗"
                                                                        : "结算中");
        ui["txt_SaiJiTime"].text(roundEnds());
        const sm_worldboss_turnnum* round = WorldBoss::round();
        // Stays null without a round, and also when the monster is not in the configuration. The
        // name then falls back to a general one, and the picture is hidden and not read from boss.
        const sm_monster* boss = round ? config().monster.find(round->bossId) : nullptr;
        ui["txt_BossName"].text(boss ? std::string_view(boss->name) : "世界首领");
        if (ui["img_BossIcon"].show(boss).active()) ui["img_BossIcon"].pic(boss->imgBig);
    }
    Routine OnStartClick() {
        Busy busy(ui["btn_Start"]);
        Waiting noOtherFight;
        co_await WorldBoss_GetSelfRank();  // its reply sets the server's time
        // Checked only after the wait, when the server's time is fresh. The next line reads
        // round() without a test, so it relies on isCanFighting() being false when there is no
        // round.
        if (!WorldBoss::isCanFighting()) co_return void(showFor(2.5f, "结算期间不可战斗!"));
        FightGate_StartInfo fight{WorldBoss::round()->gateId, 0, E_FightModel::WorldBoss};
        co_await enterBattle(fight);
    }
};

// The three windows that it opens. Each asks the server when it is shown.
struct UI_WordBossRankWindow : Window<UI_WordBossRankWindow> {
    void shown() override { Init(); }
    Routine Init() {
        // Hides the ranks of the last visit until the new ones have arrived.
        ui["Panel/Board"].alpha(0);
        scrollTo(ui["Panel/Board/List"], Point{});
        RankInfo info = co_await WorldBoss_RankInfo();
        ui["Panel/Board"].alpha(1);
        showBoard(*this, ui["Panel/Board"], info, [](const Ins_rank& player) {
            std::string damage = GetStringHurt(player.score);
            return ScoreWords{"本轮成绩:" + damage, "本轮成绩", damage};
        });
    }
};

struct UI_WordBossRankRewardWindow : Window<UI_WordBossRankRewardWindow> {
    // Stays 0 until the first answer; changed() draws with whatever value is here.
    int rank = 0;

    void shown() override { ask(); }
    Routine ask() { rank = (co_await WorldBoss_GetSelfRank()).selfRank.rank; }
    void changed() override {
        ui["Panel/SelfRank"].text(rank);
        itemSlots(*this, ui["Panel/Self"], "", WorldBoss::rewardsOf(rank));
        ui.fill("Panel/ScrollView/Viewport/Prefab", WorldBoss::rankRewardList(), [this](Obj row, auto& band) {
            constexpr int open = 100000;  // the last band has no upper end
            // A band of one rank shows just its number. Bands 1 to 1, 4 to 10 and 101 to 100001
            // become "1", "4-10" and "101+".
            row["RankText"].text(band.rank_start, band.rank_end == band.rank_start ? ""
                                                  : band.rank_end > open           ? "+"
                                                                                   : join('-', band.rank_end));
            itemSlots(*this, row["Items"], "", band.reward);
        });
    }
};

struct UI_WordBossPrizeWindow : Window<UI_WordBossPrizeWindow> {
    // The best damage of the player in this round as the server last told it, and 0 before that.
    // The state of each milestone and the distance to it are derived from this number.
    double damage = 0;

    void shown() override { ask(); }
    Routine ask() { damage = (co_await WorldBoss_GetSelfRank()).selfRank.score; }
    void changed() override {
        ui["Panel/HurtText"].text(GetStringHurt(damage));
        ui["Panel/TimeText"].text(roundEnds());
        using enum Enum_RewardReceiveType;
        auto prizes = WorldBoss::damageReward(damage);
        ui.fill("Panel/ScrollView/Viewport/Prefab", prizes, [this](Obj row, const damageRewardInfo& milestone) {
            row["DamageText"].text(GetStringHurt(milestone.damageNum));
            itemSlots(*this, row["Items"], "", milestone.reward);
            row["Already"].show(milestone.type == Draw);
            // The distance is written into every row but shown only where the milestone is not
            // reached. With 300 damage and a milestone at 500, the row tells that 200 are missing.
            row["Ahead"].text("还差", GetStringHurt(milestone.damageNum - damage));
            row["Ahead"].show(milestone.type == NotCompleted);
            // The server is told which reward to give by the damage of its milestone. The number
            // is copied, because prizes is gone once changed() returns.
            onAsk(*this, row["GetButton"].show(milestone.type == Finish),
                  [reached = milestone.damageNum] { return WorldBoss_ClaimRewards(reached); });
        });
        // Scrolls only while the window opens; a later redraw, such as the one after a claim, must
        // not pull the list away from where the player has moved it.
        if (!isOpening) return;
        // Among equal values max_element returns the earliest, and true is greater than false, so
        // this finds the first prize not yet drawn. For Draw, Draw, Finish, NotCompleted that is
        // index 2. If all are drawn, all are equal and the list starts at index 0.
        auto next = std::ranges::max_element(prizes, {}, [](auto& prize) { return prize.type != Draw; });  // the first
        Obj list = ui["Panel/ScrollView"];
        scrollTo(list, list["Viewport/Content"].child(int(next - prizes.begin())), 0);
    }
};
