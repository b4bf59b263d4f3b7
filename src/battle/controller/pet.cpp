#include "battle/controller/side.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "foundation/digits.hpp"
#include "foundation/logHelper.hpp"

// With every fifth level of its side its attack grows by the same share.
int petDamage(int attack, const sm_pet& pet, const sm_pet_skills& skill, int level) {
    int grown = attack + rounded(pet.addDamagePer5Level * float(attack * (level / 5)));
    int damage = rounded(skill.atkRate * float(grown));
    LogHelper::Log("宠物技能伤害: 基础攻击", attack, " +等级增幅", grown - attack, " * 技能伤害倍率", skill.atkRate,
                   " =", damage);
    return damage;
}

// The two supporting pets raise its damage by this share.
static float support(const Info_Store& store) {
    float share = 0;
    for (int place : {1, 2})
        if (auto pet = store.supportPet(place)) share += config().pet_skills[pet->supportSkillId()].atkRate;
    return share;
}

void publishPet(const GateBattlingInfo& side) {
    auto pet = side.player->store.GetPet_Fight();
    if (!pet) return;
    int hp = side.player->GetIns_Pet_hp(*pet);
    EcsPet request{{pet->Mo().type, hp, hp}, {}};
    if (const sm_pet_skills* skill = config().pet_skills.find(pet->skillId())) {  // else it only follows the hero
        request.skill = ecsPetSkill(*skill);
        int damage = petDamage(side.player->GetIns_Pet_atk(*pet), pet->Mo(), *skill, side.CurrLevel);
        request.skill.damage = int(float(damage) * (1 + support(side.player->store)));
    }
    fight.world->requests<EcsPet>().push(request);
}
