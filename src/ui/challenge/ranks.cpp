// The players who got furthest in the story, the strongest players, and the honours for each milestone.
#include "net/ranks.hpp"
#include "config/store/store.hpp"
#include "kit/kit.hpp"
#include "ui/challenge/board.hpp"

using namespace FightProxy;

// The score of a story rank is a gate number. If no gate with that number is found, or the one
// found has number 0, only the first text is set and the other two stay at their defaults. For
// gate 12 the texts are "第12关   " with the gate's name, "第12关", and the name alone.
static ScoreWords storyWords(const Ins_rank& player) {
    const sm_gate* gate = GetMoByGateNum(int(player.score));
    if (!gate || !gate->gateNum) return {"没有通关记录"};
    return {join("第", gate->gateNum, "关   ", gate->gateName), join("第", gate->gateNum, "关"), gate->gateName.str()};
}
// The cast makes the score print as a whole number, both in the full sentence and as the value
// beside its label.
static ScoreWords powerWords(const Ins_rank& player) {
    return {join("战斗力:", int64_t(player.score)), "战斗力", join(int64_t(player.score))};
}

struct UI_RankWindow : Window<UI_RankWindow> {
    static constexpr std::string_view buttons[] = {"Panel/ZhuxianButton", "Panel/ZhanliButton"};
    Tabs tabs;
    // Two routines, so that reopening the honours can stop their request without touching the one
    // for the board.
    Routine asking, askingHonours;
    Board board = Board::gates;
    std::optional<RankInfo> info;  // none before the answer
    std::vector<rankReward> rewards;

    void created() override {
        bindTabs(*this, tabs, {{buttons[0]}, {buttons[1]}}, [this] {
            asking.stop(), askingHonours.stop();  // a late answer must not fill the other tab
            info.reset();
            scrollTo(ui["Panel/Board/List"], Point{});
            board = tabs.chosen ? Board::fightPower : Board::gates;
            asking = ask();
        });
        onTap(ui["Panel/RongyuButton"], [this] {
            // A second tap drops the request that is still under way and starts afresh, so two of
            // them never fill the list in turn.
            askingHonours.stop();
            askingHonours = openHonours();
        });
        onTap(ui["RongyuPanel/Panel/GetAllButton"], [this] { claimAll(); });
    }
    void shown() override { tabs.choose(0); }
    Routine ask() { info = co_await GetRankInfo(board); }

    void changed() override {
        Obj panel = ui["RongyuPanel/Panel"];
        panel["GetAllButton"].inert(!isClaimable(rewards)).grey(!isClaimable(rewards));
        panel.fill("ScrollView/Viewport/Prefab", rewards,
                   [this](Obj row, const rankReward& honour) { showHonour(row, honour); });

        // While there is no answer the board is made transparent and the method ends here, so the
        // rows of the previous tab stay in place but cannot be seen.
        ui["Panel/Board"].alpha(info ? 1 : 0);
        if (!info) return;
        ui["Panel/ExplainText"].text(explanation(board));
        showBoard(*this, ui["Panel/Board"], *info, board == Board::gates ? storyWords : powerWords);
        // The two flags in the answer are relative to the board that was asked for, not to a fixed
        // tab. On the fight power board isOther is 1, so its own flag goes to the second button
        // and the other flag to the first.
        bool isOther = board != Board::gates;
        ui["Panel/RongyuButton/Tips"].show(info->isExistFinishReward);
        ui[buttons[isOther]]["Tips"].show(info->isExistFinishReward);
        ui[buttons[!isOther]]["Tips"].show(info->isExistFinishReward_other);
    }

    // --- Honours ---

    Routine openHonours() {
        rewards.clear();  // they may be the other board's
        news();
        ui["RongyuPanel"].show();
        co_await askHonours();
    }
    Answer<> askHonours() {
        // Remembered before the wait, because the player can change tabs meanwhile. A change of
        // tab stops askingHonours, but claim() and claimAll() also come through here and are not
        // stopped by it, so the comparison below has to drop a reply that belongs to the other
        // board.
        const Board of = board;
        const auto& ask = of == Board::gates ? GetMainGateRankRewardInfo : GetFightPowerRankRewardInfo;
        auto reply = co_await ask();
        if (of == board) rewards = honours(of, reply);  // else he has gone on to the other tab
    }
    void showHonour(Obj row, const rankReward& honour) {
        using enum Enum_RankRewardReceiveType;
        bool earned = honour.type != NotCompleted;
        row["TitleText"].text(honour.conditionName);
        row["NameText"].text(earned ? honour.holder.name : "虚位以待");
        row["Holder"].show(earned)["Icon"].pic(honour.holder.headImg);
        // The holder is copied into the handler, since rewards is replaced with each new answer.
        onTap(row["Holder"], [holder = honour.holder] { showPlayer(holder); });
        row["Already"].show(honour.type == Draw);
        // Only the first item of the reward is drawn, though claim() later shows all of them.
        if (!honour.reward.empty()) itemCell(*this, row["ItemPrefab"], honour.reward.front());
        onTap(row["GetButton"].show(honour.type == Finish), [this, honour] { claim(honour); });
    }
    // Takes the honour by value: the routine still needs its reward after the wait, when the list
    // it came from may have been replaced.
    Routine claim(rankReward honour) {
        Busy busy(ui["RongyuPanel"]);
        const auto& take = board == Board::gates ? ReceiveRankReward_MainGate : ReceiveRankReward_FightPower;
        co_await take(honour.key);
        co_await claimed(honour.reward);
    }
    Routine claimAll() {
        Busy busy(ui["RongyuPanel"]);
        auto reply = co_await ReceiveRankReward(board);
        co_await claimed(reply.items());
    }
    // Both claims end here. The honours and the tips on the buttons come from different answers,
    // so both are asked for again; otherwise a tip would go on pointing to a reward that has been
    // taken.
    Answer<> claimed(Items reward) {
        showRewards(reward);
        co_await askHonours();
        info = co_await GetRankInfo(board);
    }
};
