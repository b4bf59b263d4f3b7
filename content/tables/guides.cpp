// The steps of the guides for new players, by E_GuideTypeState. The server's guides.cpp starts them.
#include <map>

#include "content/tables/tables.hpp"
#include "foundation/functions.hpp"

namespace {
struct Step {
    E_GuideTypeState guide;
    Text target, words;
    Text arrow = "0,110";  // from the target's middle, up
    bool low = false;      // the words stand in the lower half
};
using enum E_GuideTypeState;
constexpr Step steps[] = {
    {GateFight_Guide, "UI_BaseMainWindow/StartButton", "灯油添好了。去吧，下一盏灯在等你", "0,130"},
    {MainTaskRewardReceived_Guide, "UI_BaseMainWindow/TaskInfo/ClickImage", "你完成了一个任务，来领奖励", "0,-110"},
    {MainTaskRewardReceived_Guide, "UI_TaskInfoWindow/Panel/GetButton", "收下吧，路上用得着", "0,110", true},
    {MainTaskRewardReceived_Guide, "UI_TaskInfoWindow/Panel/CloseButton", "以后做完任务都能来领，关上吧", "0,-100", true},
    {GateBoxReceived_Guide, "UI_BaseMainWindow/ChapterBoxButton", "守得够久，就能打开关卡的宝箱"},
    {EquipWear_Guide, "UI_BottomTabWindow/Buttons/EquipButton", "你有装备了，快穿上它", "0,150"},
    {EquipWear_Guide, "UI_EquipmentNewWindow/Panel/ScrollView/Viewport/Content/1/ClickImage", "点开看看", "0,140", true},
    {EquipWear_Guide, "UI_EquipmentNewWindow/Panel/EquipInfoPanel/UpgradePanel/ButtonPanel/WearButton", "穿上它。六处都穿满，你会更强", "0,110", true},
    {EquipLvUp_Guide, "UI_BottomTabWindow/Buttons/EquipButton", "图纸够了，装备还能升级", "0,150"},
    {EquipLvUp_Guide, "UI_EquipmentNewWindow/Panel/ScrollView/Viewport/Content/1/ClickImage", "点开它，给它升一级", "0,140", true},
    {EquipLvUp_Guide, "UI_EquipmentNewWindow/Panel/EquipInfoPanel/UpgradePanel/ButtonPanel/UpgradeButton", "每升一级，它就更强一分", "0,110", true},
    {Qingling_Guide, "UI_BottomTabWindow/Buttons/QilingButton", "启灵树醒了，带上金币去看看", "0,150"},
    {Qingling_Guide, "UI_EvolveWindow/Panel/ScrollView/Viewport/Content/PrefabContent/0/Evo/ClickImage", "从第一个节点开始", "0,140", true},
    {Qingling_Guide, "UI_EvolveWindow/Panel/BuyInfoWindow/Message/BuyButton", "点亮它，以后每场战斗都有效", "0,-130", true},
    {Shop_Guide, "UI_BottomTabWindow/Buttons/ShopButton", "商店每天都有一份免费的礼物", "0,150"},
    {Shop_Guide, "UI_ShopWindow/Panel/ScrollView/Viewport/Content/meirishangdian/Item0/ClickImage", "就是它，明天记得再来", "0,-190", true},
    {HeroChange_Guide, "UI_BottomTabWindow/Buttons/EquipButton", "有新伙伴加入了", "0,150"},
    {HeroChange_Guide, "UI_EquipmentNewWindow/Panel/SelectRoleButton", "点这里，换新伙伴上场", "0,110", true},
};

// A target that is only a place to tap shows nothing itself: the control below it is lit.
Text lightOf(std::string_view target) {
    constexpr std::string_view place = "/ClickImage";
    return target.ends_with(place) ? text(target.substr(0, target.size() - place.size())) : "";
}
}  // namespace

void guides(GameConfigData& all) {
    std::map<E_GuideTypeState, int> count;
    for (const Step& step : steps) {
        int number = ++count[step.guide];
        bool isFirst = number == 1;  // waits until its target is there, as while a fight loads; others are left out
        bool fromBelow = std::string_view(step.arrow).starts_with("0,-");
        add(all.guide, text(int(step.guide), '-', number),
            {.id = int(step.guide), .stepId = number, .btnPath = step.target, .arrOffsetPos = step.arrow,
             .tipsOffsetPos = step.low ? "0,-440" : "0,400", .tips = step.words, .arrAngle = fromBelow ? 180.0f : 0,
             .delayTime = isFirst ? 1 : 0.3f, .notGoOn = !isFirst, .lightPath = lightOf(step.target), .floatWindowType = 2});
    }
    // In the first fight the first level-up offers this skill first, and points at its card.
    Text name = all.skills[6009001].name;
    all.glc2.guide_skillids = "6009001";
    add(all.guide, text(int(Skill_Guide), "-1"),
        {.id = int(Skill_Guide), .type = 1, .stepId = 1, .arrOffsetPos = "0,-190", .tipsOffsetPos = "0,-850",
         .tips = text("升级了！就选", name, "吧，它会自己出手"), .arrAngle = 180, .guidParameter = name, .floatWindowType = 2});
}
