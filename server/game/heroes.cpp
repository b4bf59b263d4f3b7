/*
 * Answers the hero commands, where both unlocking and raising a star cost shards, and a raised
 * hero moves to the id of its next star's row.
 */
#include "config/store/store.hpp"
#include "net/heroProxy.hpp"
#include "player/heroView.hpp"
#include "server/game/kit.hpp"

namespace {
Ins_Hero& heroOf(Account& who, int id, bool unlocked) {
    Ins_Hero& hero = needed(who.heros.Dic.find(id));
    if (bool(hero.isUnlock) != unlocked) throw Refused{ErrCode::err_illegal};
    return hero;
}
void payShards(Account& who, int hero, int count) {
    pay(who, {.count = count, .typeId = firstOf(config().hero[hero].heroDebris_need).typeId});
}
}  // namespace

void heroAnswers(Answers& answer) {
    using namespace HeroProxy;
    answer(SwithHero, [](Account& who, int id) { heroOf(who, id, true); });
    answer(ResetUnlockHero);
    answer(UnlockHero, [](Account& who, int id) {
        Ins_Hero& hero = heroOf(who, id, false);
        // Comes before the unlocking, and throws if the shards don't suffice.
        payShards(who, id, Vo_Hero(hero, who).heroDebris_UnlockNeed());
        hero.isUnlock = hero.isNewHeadImgTip = 1;
    });
    answer(StrengthenStar, [](Account& who, int id) {
        // A copy, because the record under the old id is erased before it is stored under the new
        // one.
        Ins_Hero hero = heroOf(who, id, true);
        const sm_hero& now = hero.Mo();
        for (const sm_heroType_typeId& next : config().heroType_typeId[now.typeID]) {
            // Looks for the same hero one star higher, such as 4 for a hero at 3. If no row fits,
            // the loop ends in the refusal below and nothing has been paid.
            if (next.starLv != now.starLv + 1) continue;
            payShards(who, id, Vo_Hero(hero, who).heroDebris_UpStarNeed());
            who.heros.Dic.erase(id);
            hero.Id = next.id;
            who.heros.Dic[next.id] = hero;
            if (who.heros.CurrentHeroId == id) who.heros.CurrentHeroId = next.id;
            happened(who, E_TaskCmd::HeroStar);
            return Hero_ret{next.id};
        }
        throw Refused{ErrCode::err_illegal};
    });
}
