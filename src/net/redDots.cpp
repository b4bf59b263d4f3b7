#include "net/redDots.hpp"

#include "net/fightProxy.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "player/heroView.hpp"

bool UserProxy::isHasRedTip_Fun(E_FunUnlockType function) {
    if (!isUnlock_FunType(function)) return false;
    switch (function) {
        case E_FunUnlockType::Announcement:
            return isExistRed_Announcement();
        case E_FunUnlockType::Mail:
            return me.privateState.redTip_Mail;
        case E_FunUnlockType::Equip:
            return isHasRedTip_heroLock_strengthen(me);
        case E_FunUnlockType::Challange:
            return me.gates.TowerGate_ChallengeRedTip() || FightProxy::isHasRedTip_Challange();
        case E_FunUnlockType::YaoWuChongXian:
            return me.gates.TowerGate_ChallengeRedTip();
        default:
            return false;
    }
}
