#pragma once
#include "engine/core/enum.hpp"
#include "engine/scene/routine.hpp"

// Brings the design data into the game at login, and answers for interface texts.
namespace GameCfg {
// Arrives when the content server's file, or the kept copy that it confirmed, is the loaded store now. Otherwise the
// earlier store, if any, stays: the login tells why and offers to try again. A log-out leaves the loaded store.
Answer<> Init();
inline bool isRelog = false;  // set by the log-out

// Of the last load: whether the server's maintenance runs, and why.
inline bool CloseServer = false;
inline std::string StrCloseServerReason = "例行维护";

ENUM(GameSeting_Language, int, zh, en, jp)
inline GameSeting_Language mySettingLanguage = GameSeting_Language::zh;

// Interface texts in that language, by window and control. Without a row "" and false.
std::string_view GetStr(std::string_view tid);
bool CheckIsExistKey(std::string_view key);
}  // namespace GameCfg
