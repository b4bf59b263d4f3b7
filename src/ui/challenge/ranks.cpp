// Who got furthest in the story and who is the strongest, with an honour for each height.
#include "net/ranks.hpp"
#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "ui/challenge/board.hpp"

using namespace FightProxy;

static ScoreWords storyWords(const Ins_rank& player) {
    const sm_gate* gate = GetMoByGateNum(int(player.score));
    if (!gate || !gate->gateNum) return {"没有通关记录"};
    return {join("第", gate->gateNum, "关   ", gate->gateName), join("第", gate->gateNum, "关"), gate->gateName.str()};
}
static ScoreWords powerWords(const Ins_rank& player) {
    return {join("战斗力:", int64_t(player.score)), "战斗力", join(int64_t(player.score))};
}

struct UI_RankWindow : Window<UI_RankWindow> {
    static constexpr std::string_view buttons[] = {"Panel/ZhuxianButton", "Panel/ZhanliButton"};
    Tabs tabs;
    Routine loading;

    void created() override {
        bind(*this, tabs, {{buttons[0]}, {buttons[1]}}, [this] {
            loading.stop();  // a late answer must not fill the other tab
            loading = Init();
        });
        onTap(ui["Panel/RongyuButton"], [this] { OpenRongyuPanel(); });
        onTap(ui["RongyuPanel/Panel/GetAllButton"], [this] { claimAll(); });
    }
    void shown() override { tabs.choose(0); }
    Board board() const { return tabs.chosen ? Board::fightPower : Board::gates; }

    Routine Init() {
        RankInfo info = co_await GetRankInfo(board());
        ui["Panel/ExplainText"].text(explanation(board()));
        showBoard(*this, ui["Panel/Board"], info, tabs.chosen ? powerWords : storyWords);
        ui["Panel/RongyuButton/Tips"].show(info.isExistFinishReward);
        ui[buttons[tabs.chosen]]["Tips"].show(info.isExistFinishReward);
        ui[buttons[!tabs.chosen]]["Tips"].show(info.isExistFinishReward_other);
    }

    // --- Honours ---

    Routine OpenRongyuPanel() {
        Obj panel = ui["RongyuPanel"];
        if (!panel.active()) panel.show().listOf("Panel/ScrollView/Viewport/Prefab").clear();  // of the other board
        const auto& ask = board() == Board::gates ? GetMainGateRankRewardInfo : GetFightPowerRankRewardInfo;
        auto rows = honours(board(), co_await ask());
        panel["Panel/GetAllButton"].inert(!isClaimable(rows)).grey(!isClaimable(rows));
        panel.fill("Panel/ScrollView/Viewport/Prefab", rows,
                   [this](Obj row, const rankReward& honour) { SetRongyuPrefabData(row, honour); });
    }
    void SetRongyuPrefabData(Obj row, const rankReward& honour) {
        using enum Enum_RankRewardReceiveType;
        bool earned = honour.type != NotCompleted;
        row["TitleText"].text(honour.conditionName);
        row["NameText"].text(earned ? honour.holder.name : "虚位以待");
        row["Holder"].show(earned)["Icon"].pic(honour.holder.headImg);
        onTap(row["Holder"], [holder = honour.holder] { showPlayer(holder); });
        row["Already"].show(honour.type == Draw);
        if (!honour.reward.empty()) itemCell(*this, row["ItemPrefab"], honour.reward.front());
        onTap(row["GetButton"].show(honour.type == Finish), [this, honour] { claim(honour); });
    }
    Routine claim(rankReward honour) {
        Busy busy(ui["RongyuPanel"]);
        const auto& take = board() == Board::gates ? ReceiveRankReward_MainGate : ReceiveRankReward_FightPower;
        co_await take(honour.key);
        claimed(honour.reward);
    }
    Routine claimAll() {
        Busy busy(ui["RongyuPanel"]);
        auto reply = co_await ReceiveRankReward(board());
        claimed(reply.items());
    }
    void claimed(const Items& reward) {
        showRewards(reward);
        OpenRongyuPanel();
        Init();
    }
};
