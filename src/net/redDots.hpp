#pragma once
// Red dots of the lobby: something waits for the player behind that button.

enum class E_FunUnlockType : int;
enum class E_SubFunUnlockType : int;

namespace UserProxy {
bool isHasRedTip_Fun(E_FunUnlockType);  // false while the function is locked
bool isHasRedTip_SubFun(E_SubFunUnlockType);
bool isExistRed_Main();                  // something waits in the lobby
bool isQilingRedTip_Fashushu_FengYin();  // a skill can be sealed, and the player hasn't looked there since the start
void OnQiling_Fashushu_FengYinBtn_Clicked();
}  // namespace UserProxy
