/*
 * Shows the current main task with its progress and rewards, and offers either the claim or the
 * way to where the task is done. The window reads the task again in each changed() and closes
 * itself when there is none. goTo turns the task's goto type into a window, a shop place or a
 * lobby tab, and for some types then tells the screen what to select.
 */
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "foundation/taskCmd.hpp"
#include "kit/kit.hpp"
#include "net/taskProc.hpp"
#include "ui/character/evolve.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/events/taskList.hpp"
#include "ui/commerce/shop/shop.hpp"
#include "ui/lobby/baseMain.hpp"
#include "ui/lobby/bottomTab.hpp"

// The player's current main task.
struct UI_TaskInfoWindow : Window<UI_TaskInfoWindow> {
    void changed() override {
        auto task = TaskProc::GetTaskInfo();
        if (!task) return close();
        ui["Panel/NameText"].text(task->Mo().name);
        ui["Panel/DescText"].text(task->Mo().des);
        ui["Panel/NumText"].text(task->cur, '/', task->max());
        ui["Panel/Slider"].amount(float(task->cur) / float(std::max(1, task->max())));
        itemCells(*this, "Panel/ScrollView/Viewport/ItemPrefab", task->reward());
        onAsk(*this, ui["Panel/GetButton"].show(task->isFinish()),
              [uid = task->uid] { return TaskProc::ActiveTaskRewardSettle(uid); });
        // The tap keeps its own copy of the task, because the window is closed before goTo reads
        // it.
        onTap(ui["Panel/GoButton"].show(!task->isFinish()), [this, task = *task] {
            close();
            goTo(task);
        });
    }
};

void goTo(const Ins_TaskStep_Active& task) {
    auto place = Enum_GotoType(task.gotoType());
    if (place == Enum_GotoType::DailyTask || place == Enum_GotoType::WeekTask)
        return open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask);
    if (place == Enum_GotoType::BuyTiliUI) openWindow("UI_BuyTiliWindow");
    if (place == Enum_GotoType::Rank) openWindow("UI_RankWindow");
    if (place == Enum_GotoType::Shop) {  // to what costs nothing there: today's gift, or a free draw
        bool box = int(E_TaskCmd::BoxOpen) == task.Mo().cmd;
        goToShop(box ? E_ShopIndex::zhuangbeixiang : E_ShopIndex::meirishangdian);
    }
    static constexpr std::pair<Enum_GotoType, ETabEnum> tabs[] = {{Enum_GotoType::MainGate_Fight, tapGate},
                                                                  {Enum_GotoType::ChallengeGate_Fight, tapChallenge},
                                                                  {Enum_GotoType::Equip, tapEquip},
                                                                  {Enum_GotoType::QiLing, tapQiling},
                                                                  {Enum_GotoType::FengYin, tapQiling}};
    for (auto [type, tab] : tabs)
        if (type == place) tell(&UI_BottomTabWindow::TabClick, tab);
    // FengYin shares its tab with QiLing, so the page within it is chosen after the tab click.
    if (place == Enum_GotoType::FengYin) tell(&UI_EvolveWindow::Init, UI_EvolveWindow::book);
    // Only a fight task that carries a parameter picks a gate: paras of "12" selects gate 12, and
    // empty paras leave it at the tab click.
    if (place == Enum_GotoType::MainGate_Fight && !task.Mo().paras.empty())
        tell(&UI_BaseMainWindow::SelectGateByGateId, number<int>(task.Mo().paras));
}
