#pragma once
#include "engine/core/enum.hpp"
#include "engine/scene/routine.hpp"

// Loads the design data at login, and looks up interface texts.
namespace GameCfg {
// Arrives when the content server's file, or the kept copy if that is still current, has been loaded. After a failure
// the earlier data, if any, stays, and the login offers to try again. A log-out keeps the loaded data.
Answer<> Init();
inline bool isRelog = false;  // set by the log-out

// Set by the last load: whether the server is under maintenance, and why.
inline bool CloseServer = false;
inline std::string StrCloseServerReason = "例行维护";

ENUM(GameSeting_Language, int, zh, en, jp)
inline GameSeting_Language mySettingLanguage = GameSeting_Language::zh;

// Interface texts in that language. The key names window and control. A missing one gives "" and false.
std::string_view GetStr(std::string_view tid);
bool CheckIsExistKey(std::string_view key);
}  // namespace GameCfg
