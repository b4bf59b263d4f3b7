/*
 * Shows the skills for a tower fight, lets the player lock single ones, and refreshes them for
 * free or for a price. The reply to a lock or a refresh goes through RefreshSkill(), which stores
 * it in curSkillInfo and redraws the whole window from it. The next tap reads its free tries and
 * price from there. The button and the way back both lead to enter(), which closes the window and
 * then starts the fight.
 */
#include "net/towerSkills.hpp"

#include "battle/controller/gateManager.hpp"
#include "config/store/store.hpp"
#include "kit/kit.hpp"

using namespace FightProxy;

// The player's twelve skills for a fight in the tower. The fight begins when this closes.
struct UI_ChallengeSkillWindow : Window<UI_ChallengeSkillWindow> {
    ChallengeStateSkillInfo curSkillInfo;

    void created() override {
        onTap(ui["Panel/EnterButton"], [this] { enter(); });
        onBack(ui["Panel/EnterButton"], [this] { enter(); });
        onTap(ui["Panel/RefreshButton"], [this] { refreshSkills(); });
    }
    // Nothing is awaited here, so the skills must be known before the window opens.
    void shown() override { RefreshSkill(GetTowerGateSkillInfo()); }
    void enter() {
        close();
        GateManager::StartFight();
    }

    void RefreshSkill(ChallengeStateSkillInfo info) {
        curSkillInfo = std::move(info);
        bool free = curSkillInfo.remainTime > 0;
        Obj button = ui["Panel/RefreshButton"], words = button["txtCount"];
        button["Tips"].show(free);
        words.text(free ? join("今日免费次数:", curSkillInfo.remainTime) : join(curSkillInfo.cost.count));
        colorPrice(words, free || isPayable());
        // The marks are children named "1" and "2". With a price in currency 2 only "2" is shown;
        // with a free try left, neither is.
        for (int currency : {1, 2}) words[join(currency)].show(!free && curSkillInfo.cost.typeId == currency);
        show(ui["Panel/ZhuDong"], curSkillInfo.zhudongSkillList);
        show(ui["Panel/BeiDong"], curSkillInfo.beidongSkillList);
    }
    bool isPayable() const { return purseOf(me, curSkillInfo.cost) >= curSkillInfo.cost.count; }
    void show(Obj slots, const std::vector<SkillItemVo>& skills) {
        for (int i = 0; i < int(skills.size()); i++) {
            const SkillItemVo& skill = skills[i];
            Obj slot = slots[join("skill", i)].show(skill.typeId);
            // An id of 0 is an empty slot: it is hidden, and there is no skill to look up for it.
            if (!skill.typeId) continue;
            slot["Icon"].pic(skill.mo().icon);
            slot["Name"].text(skill.mo().name);
            slot["ChaoWu"].show(skill.isTupo());  // its super form
            slot["UnChaoWu"].show(!skill.isTupo());
            slot["Partner"].show(curSkillInfo.isPartner(skill));
            slot["lockButton"].only(skill.isLock ? "Lock" : "unLock");
            onTap(slot, [this, id = skill.typeId] { changeLock(id); });
        }
    }

    Routine changeLock(int skill) {
        Busy busy(ui["Panel"]);
        RefreshSkill(co_await ChangeTowerGateSkillLock(skill));
    }
    Routine refreshSkills() {
        // Decided before the wait and sent along, so the request matches what the button offered
        // when it was tapped.
        bool free = curSkillInfo.remainTime > 0;
        if (!free && !isPayable())
            co_return toast(EnumItemType::Cash == curSkillInfo.cost.ItemType() ? "元宝不足!" : "金币不足!");
        Busy busy(ui["Panel"]);
        RefreshSkill(co_await TowerRefreshSkills(free));
    }
};
