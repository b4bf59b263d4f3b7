/*
 * Fills the book of skills, shows the details of a tapped one, and lets the player seal unlocked
 * skills or buy more places for seals. The book and the seal window draw themselves anew in
 * changed() from the skill data, while taps in the seal window send requests through FightProxy.
 * The book hands a tapped skill to skillInfoPanel, which must be set before that.
 */
#include "ui/character/spellTree.hpp"

#include "config/store/store.hpp"
#include "kit/kit.hpp"
#include "net/redDots.hpp"

using namespace UI_SkillBooks;

void UI_SkillInfoPanel::Show(const SkillInfo& skill) {
    ui.show()["TitleImage/txt_Title"].text(skill.Mo().name);
    ui["TipBG/txt_Tip"].text(skill.Mo().desc);
    auto combined = skill.CombinedSkillIcons();
    ui["skills"].show(!combined.empty());
    // There are three rows at most. With two pairs, rows 0 and 1 are filled and row 2 is hidden;
    // the check below then keeps `combined` from being read past its end.
    for (int i = 0; i < 3; i++) {
        Obj row = ui["skills"][join(i)].show(i < int(combined.size()));
        if (!row.active()) continue;
        row["ZhuDong/Icon"].pic(skill.Mo().icon);
        row["BeiDong/Icon"].pic(combined[i].first);
        row["ChaoWu/Icon"].pic(combined[i].second);
    }
}

void UI_FaShuShuPanel::created() {
    onTap(ui["btn_FengYin"], [] {
        UserProxy::OnQiling_Fashushu_FengYinBtn_Clicked();
        openWindow("UI_FaShuShuLockWindow");
    });
}
void UI_FaShuShuPanel::changed() {
    ui["btn_FengYin"].show(SkillReLockBtnEnable())["Tips"].show(UserProxy::isQilingRedTip_Fashushu_FengYin());
    auto all = skills();
    size_t shown = 0;
    ui.fill("Viewport/Skill", all, [&](Obj row, const SkillInfo& skill) {
        constexpr int columns = 2;
        // Two skills stand side by side, so the one below is two further on. Of five skills, 0, 1
        // and 2 have a line (2 + 2 < 5), while 3 and 4 have none.
        row["Line"].show(shown++ + columns < all.size());  // to the skill below
        bool unlocked = skill.isUnlocked();
        row["UnLock"].show(unlocked);
        row["Lock"].show(!unlocked)["Text"].text(skill.UnlockCondition());
        row["nameBG/Text"].text(skill.Mo().name);
        row["IconBG/Icon"].pic(skill.Mo().icon).grey(!unlocked);
        // The skill is captured by value, as `all` ends with this call.
        onTap(row["IconBG"], [this, skill] { skillInfoPanel->Show(skill); });
    });
}

// Level-ups offer no sealed skill but the hero's own. The tower still deals any.
struct UI_FaShuShuLockWindow : Window<UI_FaShuShuLockWindow> {
    void created() override {
        onTap(ui["Panel/btn_LvUp"], [this] { buyPlace(); });
    }

    void changed() override {
        std::string count = join(SkillRelockedNumber(), '/', SkillRelockerMaxCount());
        ui["Panel/txt_LockTip"].text("已禁用:", count);
        ui["Panel/txt_LockTip2"].text("请选择(", count, ")个封印技能,被封印的技能将不可用");
        auto [next, price] = BuySkillRelockInfo();
        // A `next` of 0 means that no place is left to buy, and hides the cost.
        showCost(ui["Panel/btn_LvUp/Cost"].show(next), {.count = price, .typeId = int(EnumItemType::Cash)});
        ui["Panel/ScrollView"].fill("Viewport/Prefab", UnlockedSkills(), [this](Obj row, const SkillInfo& skill) {
            row["nameBG/Text"].text(skill.Mo().name);
            row["IconBG/Icon"].pic(skill.Mo().icon);
            row["IconBG/Lock"].show(skill.Relocked());
            onTap(row["IconBG"], [this, skill] {
                // The limit stops new seals only. At 3 of 3 a tap on a sealed skill still goes
                // through to seal().
                if (!skill.Relocked() && SkillRelockedNumber() >= SkillRelockerMaxCount()) return toast("封印点数不足");
                seal(skill.Mo().typeId);
            });
        });
    }
    Routine seal(int skillType) {
        Busy busy(ui["Panel/ScrollView"]);
        co_await FightProxy::SkillLock(skillType);
    }
    Routine buyPlace() {
        auto [count, price] = BuySkillRelockInfo();
        if (!count) co_return toast("封印点数已达最大上限!");
        int number = count;
        bool sure = co_await ask(join("是否花费", price, "元宝购买第", number, "个封印点数?"));
        if (!sure) co_return;
        // Made after the answer, so the button is busy during the purchase and not during the
        // question.
        Busy busy(ui["Panel/btn_LvUp"]);
        co_await FightProxy::BuySkillLockerCount(number);
    }
};
