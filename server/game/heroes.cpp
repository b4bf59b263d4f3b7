#include "config/store/store.hpp"
#include "net/heroProxy.hpp"
#include "player/heroView.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"
#include "server/game/tasks.hpp"

namespace {
Ins_Hero& heroOf(Player& who, int id, bool unlocked) {
    Ins_Hero* hero = who.heros.Dic.find(id);
    if (!hero || bool(hero->isUnlock) != unlocked) throw Refused{ErrCode::err_illegal};
    return *hero;
}
void payShards(Player& who, int hero, int count) {
    int typeId = (*config().hero[hero].heroDebris_need.begin()).first;
    pay(who, {.count = count, .typeId = typeId});
}
}  // namespace

void heroAnswers(Answers& answer) {
    using namespace HeroProxy;
    answer(SwithHero, [](Player& who, int id) { heroOf(who, id, true); });
    answer(ResetUnlockHero);
    answer(UnlockHero, [](Player& who, int id) {
        Ins_Hero& hero = heroOf(who, id, false);
        payShards(who, id, Vo_Hero(hero, who).heroDebris_UnlockNeed());
        hero.isUnlock = hero.isNewHeadImgTip = 1;
        return HeroUnlock_ret{};
    });
    answer(StrengthenStar, [](Player& who, int id) {
        Ins_Hero hero = heroOf(who, id, true);
        const sm_hero& now = hero.Mo();
        for (const sm_heroType_typeId& next : config().heroType_typeId[now.typeID]) {
            if (next.starLv != now.starLv + 1) continue;
            payShards(who, id, Vo_Hero(hero, who).heroDebris_UpStarNeed());
            who.heros.Dic.erase(id);
            hero.Id = next.id;
            who.heros.Dic[next.id] = hero;
            if (who.heros.CurrentHeroId == id) who.heros.CurrentHeroId = next.id;
            happened(who, E_TaskCmd::HeroStar);
            Hero_ret reply;
            reply.newHeroId = next.id;
            return reply;
        }
        throw Refused{ErrCode::err_illegal};
    });
}
