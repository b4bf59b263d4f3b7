#pragma once
// What the lobby offers to the player: main functions as buttons, sub-functions as tabs below them.
#include "net/command.hpp"

enum class E_FunUnlockType : int;
enum class E_SubFunUnlockType : int;

namespace UserProxy {

bool isReached(E_FunUnlockType, const Player& = mine());  // its conditions were met, even if it is closed today
bool isUnlock_FunType(E_FunUnlockType, const Player& = mine());
int gateBefore(E_FunUnlockType);                                   // the number of the gate that opens it
bool isUnlock_SubFun(E_SubFunUnlockType, const Player& = mine());  // open at this moment
int64_t endOf(E_SubFunUnlockType);                                 // 0: it stays
std::vector<E_SubFunUnlockType> GetSubFunUnlockInfo(E_FunUnlockType,
                                                    const Player& = mine());  // the open ones of a function

// News that a pop-up has yet to show.
std::vector<int> GetFunUnlockList();    // functions, in the order of their pop-ups
std::vector<int> GetSkillUnlockList();  // the first skill of each new type
bool isNewsDue();                       // any of these, a new level or a new hero
struct LevelUpgradeVo {
    int oldLevel = 0, newLevel = 0;
    Items reward;
};
std::optional<LevelUpgradeVo> GetLevelUpgradeVo();

enum class Told : int { function = 1, skill = 2, level = 3 };
void told(Player&, Ret_null&, Told, int id);
inline constexpr Command<Ret_null(Told, int id)> ResetUnlockInfo{CmdCode::user_clearFunUnlockInfo, "", told};

}  // namespace UserProxy
