#include "net/userProxy.hpp"

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/sorted.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/eventManager.hpp"
#include "foundation/functions.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "net/shell.hpp"

Answer<UserProxy::UserProx_GetZoneListRetVo> UserProxy::GetZoneList(std::string uid, bool getRecommended) {
    return getZoneList.send(Identity{.uid = uid, .zoneid = 1}, getRecommended);
}

std::tm UserProxy::GetCurrentDateTime() {
    std::time_t now = serverNow();
    std::tm utc;
    gmtime_r(&now, &utc);
    return utc;
}

// When the day ends on which the player last asked to be signed in. The record's own date isn't that: any reply may
// bring a newer one, without what else the new day changed.
static int64_t dayEnds = 0;
bool UserProxy::isNewDay() { return dayEnds && dayEnds != chinaMidnight(serverNow(), 1); }

// Signs the player in: the reply becomes `me`. If the same player signs in again, a failure shows no dialog.
static Answer<> enter(Identity who, std::string nickName, bool again) {
    auto row = UserProxy::loginUserInfo;
    row.silent = again;
    int64_t asked = deviceNow();  // by the time of the reply, that day may be over
    Player player = co_await row.send(who, nickName);
    dayEnds = chinaMidnight(asked + serverTSDiff, 1);  // the reply has set the server's clock
    player.uid = who.uid, player.zoneid = who.zoneid;
    player.ageRange = me.ageRange;  // it comes from the account service, not from this server
    me = std::move(player);
}

Answer<> UserProxy::signInAgain() { return enter({.uid = me.uid, .zoneid = me.zoneid}, me.baseInfo.name, true); }

Answer<> UserProxy::UserLogin(std::string uid, int zoneid, std::string nickName) {
    co_await enter({.uid = uid, .zoneid = zoneid}, nickName, false);
    curFightPower = me.FightPower();
    EventManager::Instance().Subscribe<&OnChangeFightPower>();
    EventManager::Instance().Fire(UserLoginEvent{uid});
}

void UserProxy::OnChangeFightPower(const ChangeFightPowerEvent& change) {
    int now = me.FightPower();
    if (now == curFightPower) return;
    EventManager::Instance().Fire(FightPowerChangedEvent{change.Reason, curFightPower, now});
    curFightPower = now;
}

std::vector<UserProxy::HeadImgVo> UserProxy::GetHeadImgList() {
    std::vector<HeadImgVo> all;
    for (auto& [id, hero] : me.heros.Dic) {
        bool unlocked = hero.isUnlock == 1;
        std::string image = hero.Mo().img.str();
        all.push_back({.heroId = id,
                       .headImg = image,
                       .isUnlock = unlocked,
                       .isUsed = image == me.baseInfo.headImg,
                       .isNew = unlocked && hero.isNewHeadImgTip == 1});
    }
    return sorted(std::move(all), [](const HeadImgVo& image) {
        return image.isUnlock ? (image.heroId == me.heros.CurrentHeroId ? 0 : 1) : 2;
    });
}
bool UserProxy::isExistNewHeadImg() { return std::ranges::any_of(GetHeadImgList(), &HeadImgVo::isNew); }

std::vector<UserProxy::AnnouncementVo> UserProxy::GetAnnouncement() {
    std::vector<AnnouncementVo> current;
    int64_t now = serverNow();
    for (const sm_announcement& row : config().announcement)
        if (number<int64_t>(row.startTs) <= now && now < number<int64_t>(row.endTs))
            current.push_back({row.id, contains(me.privateState.announcement_drawed, row.id)});
    return current;
}
bool UserProxy::isExistRed_Announcement() {
    return std::ranges::any_of(GetAnnouncement(), [](auto& each) { return !each.isRead; });
}

void UserProxy::CheckGuide() {
    int guide = me.isTriggerGuide();
    LogHelper::Log("GuideTypeState-------------", nameOf(E_GuideTypeState(guide)));
    if (!guide) return;
    LogHelper::Log("GuideTypeState-------------进来了");
    shell.startGuide(guide);
}

UserProxy::UIvo_SetNewName UserProxy::renameTerms(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    std::vector<int> prices = config().globalsettings.Rename_Cost.all();
    UIvo_SetNewName is;
    if (!prices.empty()) is.cost = prices[std::min(state.HistoryNames.size(), prices.size() - 1)];
    int64_t next = state.lastRenameTs + config().globalsettings.Rename_Cooldown;
    is.CountDownSeconds = std::max<int64_t>(0, next - deviceNow());
    return is;
}
void UserProxy::renamed(Player& me, Ret_null&, std::string nick) {
    me.baseInfo.cash -= renameTerms(me).cost;
    me.baseInfo.name = nick;
    me.privateState.lastRenameTs = deviceNow();
    me.privateState.HistoryNames.push_back(nick);
}
