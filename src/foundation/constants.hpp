#pragma once
// What stays fixed while the program runs.
#include "engine/core/enum.hpp"
#include "engine/core/files.hpp"
#include "engine/core/join.hpp"
#include "foundation/install.hpp"
#include "foundation/settings.hpp"

namespace Const {
inline constexpr int Net_Connect_TimeOut_sec = 25;  // a request to the account service
inline constexpr int NetDefaultTimeOut = 15000;     // milliseconds for an exchange with the game server
inline constexpr int GAME_MAX_FRAME = 60;           // frames a second
inline constexpr float WidgetSpaceTime = 0.05f;     // seconds
inline constexpr float UnloadResDelay = 5;          // seconds

inline std::string Ver() { return ClientVer().text(); }
inline std::string Plat() { return GetPlatStr(); }
inline std::string configFolder() { return FSConfig::Ins().ContentServer_URL + "qvtm2024/" + Plat() + "/cfg/" + Ver(); }
inline std::string ConfigMsgpFileOssUrl() { return configFolder() + "/Client.msgp"; }  // the packed design tables
inline std::string ConfigFileOssUrl() { return configFolder() + "/Client.bytes"; }     // the same as JSON

// Files on the device.
inline std::string LocalConfigFileName() { return GetUserDataPath() + "Local.conf"; }        // local settings
inline std::string StatusStorageRecordFileName() { return GetUserDataPath() + "SSR.data"; }  // interrupted fight
inline std::string ServerConfigFileName() { return GetUserDataPath() + "scfg.bss"; }         // reserved
inline std::string HttpDownloadCacheDBfile() { return GetUserDataPath() + "HttpDownloadCacheData.db"; }
inline std::string HttpDownloadCachePath() { return GetUserDataPath() + "HttpDownloadCache/"; }
}  // namespace Const

ENUM(eNetType, int, dev_rq = 0, Online_dev = 1, Online = 2,
     Online_tx = 3,  // logs in through QQ or WeChat
     Standalone = 4)

// Switches of a build.
namespace GlobalConfig {
inline constexpr eNetType netType = eNetType::Online_dev;
inline bool is_SDK = false;  // the account service of the channel, in place of the game's own
inline constexpr bool is_Update = false;
inline bool is_SandBox = false;  // the game's own account service, whatever is_SDK says
}  // namespace GlobalConfig

// The makers' own game server. The game doesn't use it: it connects to the Server_URL of its settings.
namespace Config_URL {
inline constexpr const char* RootPath = "/qvtm2024server";
inline constexpr bool isTest = GlobalConfig::netType == eNetType::dev_rq;
inline constexpr const char* http_or_s = isTest ? "http" : "https";
inline const std::string& Server_Host() { return isTest ? FSConfig::Ins().Test_Host : FSConfig::Ins().Production_Host; }
inline std::string Server_URL() { return join(http_or_s, "://", Server_Host(), RootPath, "/Gameserver/App/"); }
}  // namespace Config_URL

// What the game's log contains when it is on, and help for developers.
namespace Config_Debug {
inline constexpr bool ShowHeroHPMsg = true, ShowSkillChangeInfo = true, ShowNetWorkMsg = true, ShowExpChangeInfo = true;
inline constexpr bool ShowTestButtons = false;  // on the battle screen; each opens a pop-up
}  // namespace Config_Debug
