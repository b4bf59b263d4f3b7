// Pets: the one that fights, the two that support it, their levels, and the nests where eggs hatch.
#include "player/pets.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "ui/commerce/shop/missingItem.hpp"

using namespace StoreProxy;

// A place is a number from 0 to 2 that indexes `places` and the nests alike. The way a pet is
// reached sets ButtonStatus and PosIndex, openPet() then shows it, and its buttons send `petUid`
// to that place or take it away.
struct UI_PetMainWindow : Window<UI_PetMainWindow> {
    enum Status { toFight, toSupport, deployed, browsed } ButtonStatus{};  // what the buttons offer for the shown pet
    int PosIndex = 0;                                                      // 0 fights, 1 and 2 support
    Tabs kinds;                                                            // E_PetType
    int petUid = 0;                                                        // the shown pet
    Obj panel, PetListPanel, PetPreprotyPanel;

    static constexpr std::string_view places[] = {"Chuzhan", "Zhuzhan1", "Zhuzhan2"};
    // Empty when nobody stands at the place. changed() then shows "ADD" there instead of the
    // picture.
    static std::optional<Ins_Pet> petAt(int place) {
        return place ? me.store.supportPet(place) : me.store.GetPet_Fight();
    }

    void created() override {
        panel = ui["Panel"], PetListPanel = panel["PetListPanel"], PetPreprotyPanel = panel["PetPreprotyPanel"];
        onTap(panel["JinhuaButton"], [this] { compose(); });
        onTap(panel["ListButton"], [this] { choose(browsed, PosIndex); });
        for (int i = 0; i < 3; i++) {
            onTap(panel[places[i]]["ADD"], [this, i] { choose(i ? toSupport : toFight, i); });
            onTap(panel[places[i]]["IconImage"], [this, i] {
                // Both are set before openPet(), because ShowPreproty() picks the buttons by
                // ButtonStatus.
                ButtonStatus = deployed, PosIndex = i;
                if (auto pet = petAt(i)) openPet(number<int>(pet->uid));
            });
            onTap(panel[join("Fuhuadian", i)], [this, i] { tend(i); });
        }
        // The tab's number is cast to E_PetType in SetListData(), so these names and the tabs
        // below must keep the order of that enum.
        for (int i = 0; i < 4; i++) {
            PetListPanel["TAB"][join(i)]["Name"].text(std::array{"全部", "佛", "道", "妖"}[i]);
        }
        constexpr std::string_view tabs = "Panel/PetListPanel/TAB/";
        bindTabs(*this, kinds, {{join(tabs, 0)}, {join(tabs, 1)}, {join(tabs, 2)}, {join(tabs, 3)}},
                 [this] { scrollTo(PetListPanel["ScrollView"], Point{}); });

        Obj one = PetPreprotyPanel, where = one["ShangzhenPanel"];
        onEveryTap(one["ShengjiButton"], [this] { levelUp(); });
        onTap(one["ChuzhanButton"], [this] { send(PetRole::fights, PosIndex); });
        onTap(one["ZhuzhanButton"], [this] { send(PetRole::supports, PosIndex); });
        // Goes back to the list for the same place. The status turns from `deployed` to toFight or
        // toSupport, so the next pet opened offers to be sent there rather than to rest.
        onTap(one["TihuanButton"], [this] {
            PetPreprotyPanel.hide();
            choose(PosIndex ? toSupport : toFight, PosIndex);
        });
        onTap(one["XiuxiButton"], [this] { rest(); });
        onTap(one["ShangzhenButton"], [where] { where.show(); });
        onTap(where["Pos1"], [this] { send(PetRole::fights, 1); });
        onTap(where["Pos2"], [this] { send(PetRole::supports, 1); });
        onTap(where["Pos3"], [this] { send(PetRole::supports, 2); });
    }
    void shown() override { PetListPanel.hide(), PetPreprotyPanel.hide(); }

    void changed() override {
        for (int i = 0; i < 3; i++) {
            Obj place = panel[places[i]];
            auto pet = petAt(i);
            place["ADD"].show(!pet);
            place["IconImage"].show(bool(pet));
            place["Name"].text(pet ? join(pet->name(), " ", pet->level, "级") : "");
            if (pet) place["IconImage"].pic(pet->Mo().icon);
            showNest(i);
        }
        panel["JinhuaButton"].inert(!nextCompose(me.store).uid);
        // Hidden panels are skipped; choose() and openPet() bring them up again.
        if (PetListPanel.active()) SetListData();
        if (PetPreprotyPanel.active()) ShowPreproty(petUid);
    }

    // --- Nests ---

    static Ins_BreedEggSlot nestOf(int index) {
        // A place beyond the list gives a default slot instead of reading past the end.
        auto& all = me.store.breedEggLocation;
        return size_t(index) < all.size() ? all.at(size_t(index)).value : Ins_BreedEggSlot{};
    }
    void showNest(int index) {
        Obj place = panel[join("Fuhuadian", index)], open = place["UnLock"];
        Ins_BreedEggSlot nest = nestOf(index);
        int price = buySlotCost(nest);
        colorPrice(place["Lock"].show(!nest.unlock)["Price/Num"].text(price), me.baseInfo.cash >= price);
        open.show(nest.unlock);
        open["Egg"].show(nest.eggId);
        open["Hint"].show(!nest.eggId);
        // An id of 0 means no egg, so the table is not asked for it.
        if (nest.eggId) open["Egg"].pic(config().pet_egg[nest.eggId].icon);
        bool hatched = isCompleteBreed(nest);
        // Two things call for a tap: a pet ready to be taken, or an open, empty nest while
        // bestEgg() has something to put in.
        place["Tips"].show(hatched || (nest.unlock && !nest.eggId && bestEgg(me.store)));
        // An empty nest has 0 as its end, so the callback tests `empty` first; by the time left
        // alone it could not be told from a nest whose egg is ready. The flag is captured by
        // value, as `nest` ends with this call.
        countTo(open["Time"], nest.eggId ? nest.endTs : 0, [empty = !nest.eggId](int64_t left) {
            return empty ? "放入灵卵" : left ? clockOf(left) : "可领取";
        });
    }
    // A tap on a nest buys it, puts an egg in, hatches it at once for cash, or takes the pet.
    Routine tend(int index) {
        Busy busy(panel[join("Fuhuadian", index)]);
        // A copy, so that nest.eggId still names the hatched egg after the awaits, when the slot
        // in the store may have changed.
        Ins_BreedEggSlot nest = nestOf(index);
        // With a price of 100 and 30 cash, `missing` is 70 and showMissing() gets 70. The check
        // comes before all the cases below, so GetFastBreedCash() must not ask for cash for an
        // empty or finished nest, or a tap there would end here.
        int price = nest.unlock ? GetFastBreedCash(nest) : buySlotCost(nest), missing = price - me.baseInfo.cash;
        if (missing > 0) co_return showMissing({.count = missing, .typeId = int(EnumItemType::Cash)});
        if (!nest.unlock) {
            std::string question = join("花费", price, "元宝搭好这个灵宠窝？");
            // Spending cash needs a yes first; laying an egg or taking a finished pet goes ahead
            // without a question.
            bool yes = co_await ask(question, "灵宠窝");
            if (!yes) co_return;
            co_await Pet_UnlockBreedLocation(nest.uid);
        } else if (!nest.eggId) {
            int egg = bestEgg(me.store);
            if (!egg) co_return toast("还没有灵卵，去每日任务和商店找找吧");
            co_await Pet_BreedEgg(nest.uid, egg);
        } else if (isCompleteBreed(nest)) {
            FastBreedEgg_ret reply = co_await Pet_ReceiveBreedPet(nest.uid);
            hatch(nest.eggId, reply.newPetUid);
        } else {
            std::string question = join("花费", price, "元宝，让它立刻破壳？");
            bool yes = co_await ask(question, "灵宠窝");
            if (!yes) co_return;
            FastBreedEgg_ret reply = co_await Pet_FastBreedEgg(nest.uid);
            hatch(nest.eggId, reply.newPetUid);
        }
    }
    // The reply brings just a uid. The pet itself comes from the store, and nothing is revealed if
    // it is not found there.
    static void hatch(int egg, int uid) {
        if (const Ins_Pet* pet = me.store.pet.find(uid)) reveal({*pet}, pictureOf(config().pet_egg[egg].icon));
    }
    Routine compose() {
        Busy busy(panel["JinhuaButton"]);
        PetCompose_ret reply = co_await Pet_OnekeyCompose();
        Items made;
        // Uids that the store does not hold are left out of the rewards.
        for (int uid : reply.composeEquip)
            if (const Ins_Pet* pet = me.store.pet.find(uid)) made.push_back(*pet);
        showRewards(made);
    }

    // --- The list ---

    void choose(Status status, int place) {
        // Set before a pet can be tapped, since openPet() from the list keeps this status and
        // place. The list then starts at tab 0, whatever was chosen last.
        ButtonStatus = status, PosIndex = place;
        PetListPanel.show();
        kinds.choose(0);
    }
    void SetListData() {
        auto pets = me.store.GetIns_Pets(E_PetType(kinds.chosen));
        PetListPanel["None"].show(pets.empty());
        PetListPanel["ScrollView"].fill("Viewport/ItemPrefab", pets, [this](Obj row, const Ins_Pet& pet) {
            // Taken by value for the tap, because `pet` refers into a list that does not outlive
            // this method.
            int uid = number<int>(pet.uid);
            itemCell(*this, row["Cell"], pet, [this, uid] { openPet(uid); });
            row["Name"].text(pet.name());
            row["Already"].show(isDeployed(me.store, uid));
            row["Tips"].show(pet.isNew);
        });
    }

    // --- One pet ---

    static void showSkill(Obj row, int id) {
        // An id of 0 stands for no skill: the row is hidden and the table is not read.
        row.show(id);
        if (!id) return;
        const sm_pet_skills& skill = config().pet_skills[id];
        row["Name"].text(skill.name);
        row["Desc"].text(skill.desc);
        row["IconImage"].pic(skill.icon);
    }
    void openPet(int uid) {
        // The choice of places may still be open from the pet shown before, so it is closed first.
        PetPreprotyPanel.show()["ShangzhenPanel"].hide();
        ShowPreproty(uid);
        // Asked for new pets only, so that opening a known one sends no request. The reply is not
        // awaited.
        if (me.store.pet.get(uid).isNew) Pet_RemoveNewTip(uid);
    }
    void ShowPreproty(int uid) {
        const Ins_Pet* found = me.store.pet.find(uid);
        // changed() may ask for a pet that has left the store; the panel then keeps what it
        // showed.
        if (!found) return;
        Ins_Pet pet = *found;
        // Remembered for changed(), which redraws this pet, and for levelUp(), send() and rest(),
        // which act on it.
        petUid = uid;
        Obj one = PetPreprotyPanel;
        one["TitleImage/Quality"].text(pet.qualName());
        one["TitleImage/Name"].text(pet.name());
        one["TitleImage/Step"].text(pet.qualAdd_num());
        quality(one["Border"], equipFrame(pet.qual));
        one["IconImage"].pic(pet.Mo().icon);
        one["HP/Num"].text(me.GetIns_Pet_hp(pet));
        one["ATK/Num"].text(me.GetIns_Pet_atk(pet));
        one["LV"].text(pet.level, "/", maxLevel(pet));
        showSkill(one["Skill1"], pet.skillId());
        showSkill(one["Skill2"], pet.supportSkillId());
        qualityEffects(one["ScrollView"], "Viewport/SkillPrefab", one["How"], pet.Mo().qual_predicateId, pet.qual,
                       [](int skill) { return config().pet_skills[skill].desc.str(); });

        bool highest = pet.level >= maxLevel(pet);
        ItemVo cost = levelCost(pet);
        int owned = me.store.items.get(cost.typeId);
        one["ShengjiButton"].inert(!canLevelUp(pet));
        one["ShengjiButton/Text"].text(highest ? "已满级" : "升 级");
        // Shown at the top level when composeNeed() has a count: level 20 of 20 with a count of 2
        // shows it, a count of 0 or level 19 does not.
        one["Rise"].show(highest && composeNeed(pet.qual).count);
        // With 5 owned and a cost of 8 the text is "5/8" and counts as too little; 8 of 8 is
        // enough. At the top level the text is empty.
        colorPrice(one["ShengjiButton/Num"].text(highest ? "" : join(owned, "/", cost.count)), owned >= cost.count);
        // A button shows when its status equals ButtonStatus. `deployed` thus brings two, to
        // replace or to rest, while `browsed` brings the one that opens the choice of places.
        constexpr std::pair<const char*, Status> buttons[] = {{"ChuzhanButton", toFight},
                                                              {"ZhuzhanButton", toSupport},
                                                              {"TihuanButton", deployed},
                                                              {"XiuxiButton", deployed},
                                                              {"ShangzhenButton", browsed}};
        for (auto [button, status] : buttons) one[button].show(status == ButtonStatus);
    }
    Routine levelUp() {
        Busy busy(PetPreprotyPanel["ShengjiButton"]);
        co_await Pet_LevelUpgrade(petUid);
        UIAudioManager::PlayUISound("shengji");
        play(PetPreprotyPanel["shengji"], "shengji");
    }
    Routine send(PetRole role, int place) {
        // The whole panel is busy rather than one button, because several of its buttons lead
        // here.
        Busy busy(PetPreprotyPanel);
        co_await Pet_ChangeFightPosition(role, petUid, place);
        // Closed after the reply, so both panels stay open while the request is under way.
        PetPreprotyPanel.hide(), PetListPanel.hide();
    }
    Routine rest() {
        Busy busy(PetPreprotyPanel);
        co_await Pet_RemoveFightPosition(petUid);
        PetPreprotyPanel.hide();
    }
};
