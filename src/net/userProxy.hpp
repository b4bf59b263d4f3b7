#pragma once
// The account: zones, login, profile. For what the player has unlocked see unlocks.hpp.
#include <algorithm>

#include "engine/core/contains.hpp"
#include "foundation/serverClock.hpp"
#include "net/command.hpp"

struct ChangeFightPowerEvent;

namespace UserProxy {

// --- Before the login ---

struct ZoneListItemInfoModel {
    RECORD(ZoneListItemInfoModel);
    FIELD(int, zoneid);
    FIELD(std::string, name);
    FIELD(int, status);    // 3 hot, 2 under maintenance, others new
    FIELD(int, publicTs);  // opens at

    std::string_view Status() const { return status == 3 ? "hot" : status == 2 ? "maintain" : "new"; }
};
struct ZoneInfoModel {
    RECORD(ZoneInfoModel);
    FIELD(int, id);
    FIELD(int, level);
    FIELD(std::string, nickName);
    FIELD(std::string, img);
};
struct UserZoneInfoModel {
    using Zones = Ordered<int, ZoneInfoModel>;
    RECORD(UserZoneInfoModel);
    FIELD(Zones, playedZones);
    FIELD(ZoneInfoModel, lastZone);
};
struct UserProx_GetZoneListRetVo {
    RECORD(UserProx_GetZoneListRetVo);
    FIELD(bool, isNewUser);
    FIELD(std::vector<ZoneListItemInfoModel>, zonelist);
    FIELD(UserZoneInfoModel, userZoneInfo);
};
inline constexpr Command<UserProx_GetZoneListRetVo(bool getRecommended)> getZoneList{CmdCode::user_getzonelist};
inline constexpr Command<Player(std::string nickName)> loginUserInfo{CmdCode::user_loginuserinfo};

Answer<UserProx_GetZoneListRetVo> GetZoneList(std::string uid, bool getRecommended);
Answer<> UserLogin(std::string uid, int zoneid, std::string nickName);  // the player becomes `me`
bool isNewDay();                                                        // since the sign-in
Answer<> signInAgain();  // the same player, in the background: a failure shows nothing

std::tm GetCurrentDateTime();  // the server's clock, in UTC

// --- Profile ---

inline constexpr Command<Ret_null()> DelUserUid{CmdCode::user_delUserUid};

inline constexpr Command<Ret_null(int tag)> SetAnimation{
    // the opening film was watched
    CmdCode::user_setAnimation, "", [](Player& me, auto&, int tag) {
        if (tag > 0 && !me.baseInfo.animation) me.baseInfo.animation = 1;
    }};

struct HeadImgVo {
    int heroId = 0;
    std::string headImg;
    bool isUnlock = false;
    bool isUsed = false;
    bool isNew = false;
};
std::vector<HeadImgVo> GetHeadImgList();  // the current hero's first, then those of owned heroes
bool isExistNewHeadImg();
inline constexpr Command<Ret_null(std::string img)> ReplaceHeadImg{
    CmdCode::user_replaceHeadImg, "", [](Player& me, auto&, std::string img) { me.baseInfo.headImg = img; }};
inline constexpr Command<Ret_null()> RemoveNewHeadImgTip{CmdCode::user_removeNewHeadImgTip, "", [](Player& me, auto&) {
                                                             for (auto& [_, hero] : me.heros.Dic)
                                                                 if (hero.isUnlock == 1) hero.isNewHeadImgTip = 0;
                                                         }};

struct AnnouncementVo {
    int id = 0;
    bool isRead = false;
};
std::vector<AnnouncementVo> GetAnnouncement();  // of this moment
bool isExistRed_Announcement();
inline constexpr Command<Ret_null(int id)> ReadAnnouncement{CmdCode::user_readAnnouncement, "",
                                                            [](Player& me, auto&, int id) {
                                                                auto& read = me.privateState.announcement_drawed;
                                                                if (!contains(read, id)) read.push_back(id);
                                                            }};

void CheckGuide();  // starts the guide that is due, if any
inline constexpr Command<Ret_null(int guide, bool forceSave)> CompleteNewbieGuide{
    CmdCode::user_completeNewbieGuide, "", [](Player& me, auto&, int guide, bool forceSave) {
        me.UpdateGuideTypeState(guide, forceSave);
        std::erase(me.privateState.funUnlockRecord_3, guide);
    }};
inline constexpr Command<Ret_null(int id)> ResetGuideInfo{CmdCode::user_clearGuideInfo};

struct UIvo_SetNewName {
    int cost = 0;                  // premium currency
    int64_t CountDownSeconds = 0;  // until the next rename, by the device's clock
    int64_t NextRenameTime() const { return deviceNow() + CountDownSeconds; }
    bool CanRename() const { return CountDownSeconds < 1; }
};
UIvo_SetNewName renameTerms(const Player& = mine());
void renamed(Player&, Ret_null&, std::string nick);
inline constexpr Command<Ret_null(std::string nick)> SetUserNickName{CmdCode::user_setNewNickname, "task", renamed};

// --- Fight power ---

inline int curFightPower = 0;  // as the windows last showed it
void OnChangeFightPower(const ChangeFightPowerEvent&);

}  // namespace UserProxy
