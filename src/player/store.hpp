#pragma once
// What the player owns: stacked items, gems, equipment, pets.
#include "player/buffs.hpp"
#include "player/item.hpp"

struct sm_equip;
struct sm_equip_levelupgrade;
struct sm_equip_suit;
struct sm_gem;
struct sm_pet;

enum class E_EquipPosition : int;
enum class E_EquipPositionNew : int;
enum class E_EquipSelecType : int;
enum class E_PetType : int;

// Qualities 4 to 6, 7 to 10 and 11 to 15 are steps of one colour each.
int firstOfColour(int quality);
std::string qualAdd_num(int quality);  // "+1" and so on within a colour
std::string_view qualName(int quality);

struct Ins_Equip : ItemVo {
    using Slots = Ordered<int, int>;
    RECORD(Ins_Equip, ItemVo);
    FIELD(int, level);
    FIELD(int, qual);          // 1 to 16
    FIELD(Slots, gemSetSlot);  // slot from 1 → uid of the gem in it, 0 none

    const sm_equip& Mo() const;
    const sm_equip_levelupgrade& levelMo(int level) const;  // what it has at this level, and what the next one costs
    E_EquipPositionNew posId() const;
    std::string_view icon() const;
    std::string_view icon_suit() const;
    std::string qualAdd_num() const { return ::qualAdd_num(qual); }
    std::string_view qualName() const { return ::qualName(qual); }
    int Atk() const;
    int Hp() const;
    float mulFightPower() const;
    Predicates UnlockedPredicates() const;  // effects of its quality; a later one replaces an earlier one of its kind
};

struct Ins_Gem : ItemVo {
    RECORD(Ins_Gem, ItemVo);
    FIELD(int, predicateId);
    FIELD(int, isUnlock);  // not 0: the player locked it, and composing never uses it
    FIELD(int, isNew);
    FIELD(int, isShowToCompose, 1);  // unused

    const sm_gem& Mo() const;
    int qual() const;
    std::string icon() const;
    const sm_predicate& predicateMo() const;
    std::string predicateDesc() const;
    bool isOpenXilian() const { return qual() > 4; }  // can be refined (xilian)
    std::vector<int> predicateIds() const;            // effects that refining may give
    std::vector<std::string> predicateList() const;   // in words
};

struct Ins_Pet : ItemVo {
    RECORD(Ins_Pet, ItemVo);
    FIELD(int, level);
    FIELD(int, qual);  // 1 to 10
    FIELD(int, isNew, 1);

    const sm_pet& Mo() const;
    std::string qualAdd_num() const { return ::qualAdd_num(qual); }
    std::string_view qualName() const { return ::qualName(qual); }
    int skillId() const;         // when it fights, 0 none
    int supportSkillId() const;  // when it supports another pet
};

struct Ins_ExploreArea {
    RECORD(Ins_ExploreArea);
    FIELD(int, areaId);
    FIELD(int, level, 1);
    FIELD(int64_t, startTs);
    FIELD(int64_t, endTs);
    FIELD(int, output_num);
    FIELD(int, output_ts);
    FIELD(std::vector<int>, explorePetList);
};

struct Ins_BreedEggSlot {
    RECORD(Ins_BreedEggSlot);
    FIELD(int, uid);        // slot
    FIELD(int, eggId);      // 0 none
    FIELD(int64_t, endTs);  // hatches at
    FIELD(int, unlock);
};

struct Ins_EquipPosition {  // unused
    RECORD(Ins_EquipPosition);
    FIELD(int, typeId);
    FIELD(int, level);
    FIELD(int, tip);
};

// Gems that count as one kind.
struct gemVo {
    int num = 0;
    std::vector<Ins_Gem> gem;
};

// A set of equipment (TaoZhuang), and how many of its pieces are worn.
struct Vo_Equip_Suit {
    int typeId = 0;
    int cur = 0;

    const sm_equip_suit& Mo() const;
    int max() const;
    std::string predicateDesc() const;
};

// Queries return copies, which a window may keep after a reply has replaced this section.
struct Info_Store {
    using Counts = Ordered<int, int>;
    using Gems = Ordered<int, Ins_Gem>;
    using Equips = Ordered<int, Ins_Equip>;
    using Worn = Ordered<E_EquipPositionNew, int>;
    using Pets = Ordered<int, Ins_Pet>;
    using Eggs = Ordered<int, Ins_BreedEggSlot>;
    using Areas = Ordered<int, Ins_ExploreArea>;
    using OldEquips = Ordered<E_EquipPosition, Ins_EquipPosition>;
    using OldGems = Ordered<int, Ordered<E_EquipPosition, Gems>>;
    RECORD(Info_Store);
    FIELD(Counts, items);     // by typeId; Info_UserBase has the currencies
    FIELD(int, gemLength);    // unused
    FIELD(Gems, gemStore);    // by uid, like equip and pet
    FIELD(int, equipPag, 1);  // unused
    FIELD(Equips, equip);
    FIELD(Worn, equipLocation);  // uid of the worn piece; a uid that `equip` lacks means none
    FIELD(int, petUid, 1);       // unused
    FIELD(Pets, pet);
    FIELD(std::vector<int>, mainShowPetList);      // chosen for the lobby, which shows none
    FIELD(int, petUid_fight_position);             // 0 none
    FIELD(Counts, petUids_supportFight_position);  // place 1 and 2 → uid, below 1 none
    FIELD(Eggs, breedEggLocation);
    FIELD(Areas, exploreArea);
    FIELD(OldEquips, equipPosition);  // unused
    FIELD(OldGems, gemEquip);         // unused

    // Bag
    Items GetItems_Store() const;
    Items GetGems_Store() const;
    Items GetStoreItems_All() const;  // both, the highest kinds first
    int xilianStone_self(int typeId) const { return items.get(typeId); }
    int GetHeroDebrisCount(int heroId) const;  // shards of a hero

    std::vector<gemVo> GetIns_Gems(E_EquipPositionNew) const;  // those in no slot that fit the position
    bool isGemSetd(const Ins_Gem&) const;

    Ordered<E_EquipPositionNew, Ins_Equip> GetEquipeds() const;  // what is worn
    int EquipExtraAtk() const;
    int EquipExtraHp() const;
    std::vector<Ins_Equip> GetIns_Equips(E_EquipSelecType order) const;
    bool Equip_isEquipped(int uid) const;
    std::vector<Vo_Equip_Suit> Equip_Suit_All() const;  // complete ones
    Vo_Equip_Suit Equip_Suit(const Ins_Equip&) const;

    // Composing raises a piece's quality by using up other pieces, or stand-in items. These lists show each unit of
    // such an item as a piece without uid.
    bool isCanCompose(const Ins_Equip&) const;
    std::vector<Ins_Equip> Equip_Red_CanCompose(E_EquipPositionNew) const;   // None: of all positions
    std::vector<Ins_Equip> GetIns_Equips_Compose(E_EquipPositionNew) const;  // all pieces, those that can rise first
    std::vector<Ins_Equip> equips_compose(const Ins_Equip&) const;           // the piece, then all that it may use up
    std::vector<Ins_Equip> equips_noCompose(const Ins_Equip&) const;         // all others
    std::vector<Ins_Equip> GetEquip_ComposeMaterial_All(bool isDistribute) const;  // false: one for each stack

    std::optional<Ins_Pet> GetPet_Fight() const;
    std::optional<Ins_Pet> supportPet(int place) const;  // 1 or 2
    std::vector<Ins_Pet> GetIns_Pets(E_PetType) const;

    // A reply names new pieces as "uid,uid,…". The store that it brought must have replaced the old one before.
    Items ParsItemContentStr_gem_zip(std::string_view uids) const;
    Items ParsItemContentStr_equip_zip(std::string_view uids) const;
};

std::vector<gemVo> Gems_Stacking(const std::vector<Ins_Gem>&);
std::optional<ItemVo> xiLianStone(int qual);  // what refining a gem of that quality costs
