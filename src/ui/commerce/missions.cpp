#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "net/redDots.hpp"
#include "net/taskProc.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/goTo.hpp"
#include "ui/commerce/pointBoxes.hpp"

void UI_MissionWindow::created() {
    onTap(ui["Panel/RichangButton"], [this] { choose(Enum_ActiveType::DailyTask); });
    onTap(ui["Panel/ZhouChangButton"], [this] { choose(Enum_ActiveType::weekTask); });
    onTap(ui["Panel/YijianButton"], [this] { claimAll(); });
}
void UI_MissionWindow::Init() {
    ui["Panel/RichangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::DailyTask));
    ui["Panel/ZhouChangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::WeekTask));
    choose(activeType);
}
void UI_MissionWindow::choose(Enum_ActiveType type) {
    activeType = type;
    bool daily = type == Enum_ActiveType::DailyTask;
    ui["Panel/RichangButton/Active"].show(daily);
    ui["Panel/ZhouChangButton/Active"].show(!daily);
    ui["Panel/TitleImageDay"].show(daily);
    ui["Panel/TitleImageWeek"].show(!daily);
    SetOneTabData();
    SetHuoyuedu();
    refresh();
}

void UI_MissionWindow::SetOneTabData() {
    auto tasks = me.task.ActiveTask_Sorted(int(activeType), 1);
    bool claimable = !tasks.empty() && tasks.front().isFinish();
    ui["Panel/YijianButton"].grey(!claimable).inert(!claimable);
    ui.fill("Panel/ScrollView/Viewport/Prefab", tasks, [this](Obj row, const Ins_TaskStep_Active& task) {
        Items rewards = task.reward();
        for (int i = 0; i < std::max(2, int(rewards.size())); i++) {
            Obj cell = row[join("Item", i)].show(i < int(rewards.size()));
            if (i < int(rewards.size())) itemCell(*this, cell, rewards[i]);
        }
        row["DescText"].text(task.Mo().des);
        row["NumText"].text(task.cur, '/', task.max());
        row["Slider"].amount(float(task.cur) / float(std::max(1, task.max())));
        row["GoButton"].show(task.state == Ins_TaskStep_Active::going);
        row["GetButton"].show(task.isFinish());
        row["Already"].show(task.state == Ins_TaskStep_Active::claimed);
        onTap(row["GetButton"], [=, this, uid = task.uid] { claim(row["GetButton"], uid); });
        onTap(row["GoButton"], [task] {
            tell(&UI_AllActiveWindow::Close);
            goTo(task);
        });
    });
}
Routine UI_MissionWindow::claim(Obj button, int task) {
    Busy busy(button);
    auto reply = co_await TaskProc::ActiveTaskRewardSettle(task);
    showRewards(reply.items());
    Init();
}
Routine UI_MissionWindow::claimAll() {
    auto type = activeType == Enum_ActiveType::DailyTask ? Enum_TaskType::DailyTask : Enum_TaskType::WeekTask;
    ui["Panel/YijianButton"].inert();
    auto reply = co_await TaskProc::TaskPrizesAllreceived(type).outcome();
    if (reply) showRewards(reply->items());
    Init();  // also decides whether there is more to claim
}

void UI_MissionWindow::SetHuoyuedu() {
    ui["Panel/Top/Huoyuedu/Num"].text(TaskProc::curActivePoint(activeType));
    std::vector<PointBox> boxes;
    for (auto& box : TaskProc::boxList(activeType))
        boxes.push_back({join(box.mo->pointId), box.progress, box.isCanReceived(), box.isHasReceived(),
                         ParsItemContentStr(box.mo->reward), [this, points = box.mo->pointId] { claimBox(points); }});
    showBoxes(*this, ui["Panel/Top"], boxes);
}
Routine UI_MissionWindow::claimBox(int points) {
    Busy busy(ui["Panel/Top"]);
    auto reply = co_await TaskProc::ReceiveActivePointBoxReward(activeType, points);
    showRewards(reply.items());
    toast("领取宝箱成功");
    Init();
}

void UI_MissionWindow::refresh() {
    int64_t left = TaskProc::refershDownTs(activeType) - serverNow();
    if (left < 1) return;
    std::string days = left >= 86400 ? two(int(left / 86400)) + "天" : "";
    ui["Panel/JieshuTimerText"].text("刷新倒计时:", days, two(int(left / 3600 % 24)), "小时", two(int(left / 60 % 60)),
                                     "分", two(int(left % 60)), "秒");
}
