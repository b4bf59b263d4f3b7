/*
 * Sets up new players, brings returning ones up to date at sign-in, and answers the commands on
 * names, head images, guides and the regular requests of the client. A level of 0 marks an account
 * that has never signed in; several functions here rely on it. Sign-in first fills such an account
 * and then runs the same steps for everyone. Another function compares an account before and after
 * a change and notes which functions and skills have opened.
 */
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "foundation/nickname.hpp"
#include "foundation/serverClock.hpp"
#include "net/skillBook.hpp"
#include "net/systemProxy.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "server/game/kit.hpp"
#include "server/saves.hpp"

// Adds heroes that the player's record lacks, still locked. An update may have brought new ones.
static void addNewHeroes(Account& who) {
    // Compares the type and not the row's id, so a hero held under a row of another star level
    // isn't added again.
    auto known = [&who](int type) {
        return std::ranges::any_of(who.heros.Dic, [type](auto& item) { return item.value.Mo().typeID == type; });
    };
    for (const sm_hero& hero : config().hero)
        if (hero.starLv == 1 && !known(hero.typeID)) who.heros.Dic[hero.id] = {.Id = hero.id};
}

void startAsNewPlayer(Account& who, const std::string& nickName) {
    const sm_globalsettings& settings = config().globalsettings;
    Info_UserBase& base = who.baseInfo;
    base.firstLogin = deviceNow();
    // From here on the account no longer counts as new.
    base.level = 1;
    base.maxXp = xpToNext(1);
    base.tili_ts = deviceNow();
    base.tili = settings.tili_RecoverrMax;
    base.gold = settings.Init_Player_gold;
    base.cash = settings.Init_Player_cash;
    // The default name ends in a number from 0 to 99999 taken from the user id. Two players may
    // get the same one.
    base.name = nickName.empty() ? join("旅人", std::hash<std::string>{}(who.uid) % 100000) : nickName;

    int own = settings.CreateUserGame_defaultHeroId;
    // Must come before the next line: the brackets make an entry that is missing, and that one
    // would lack its Id.
    addNewHeroes(who);
    who.heros.Dic[own].isUnlock = 1;
    who.heros.CurrentHeroId = own;
    base.headImg = config().hero[own].img;

    // Opens the tutorial and also the lobby's first gate, so that a player who loses the tutorial can go on.
    for (const sm_gate& gate : config().gate)
        if (E_FightModel::MainPlot == gateType(gate) && !gate.unlockGateId) {
            // Each main story gate without a gate before it is entered in the list. The last of
            // them in the table becomes the current one.
            who.gates.GateList[gate.gateId].GateId = gate.gateId;
            who.gates.CurrentGateId = who.gates.UnlockedGatesMaxId = gate.gateId;
        }
    who.privateState.day7_drawed_newPlayer_startTs = deviceNow();
    who.task.day7_startTs = deviceNow();
}

namespace {
constexpr int zone = 1;
constexpr const char* zoneName = "归灯渡";

std::vector<int> unlockedSkills(const Player& who) {
    std::vector<int> types;
    for (auto& skill : UI_SkillBooks::skills())
        if (skill.isUnlocked(who)) types.push_back(skill.Mo().typeId);
    return types;
}
void welcome(Account& who) {
    sendMail(who, "欢迎来到归灯渡",
             "点灯人：\n\n路上要吃饭，也要添油。这些盘缠你带着，省着点花。灯一盏一盏地点，不急。\n\n——渡娘",
             "1,1000;3,30");
}
}  // namespace

// Expects the same account before and after a change, and adds to the records of the later one
// what has opened in between.
void noteUnlocks(const Account& before, Account& after) {
    if (!before.baseInfo.level) return;  // a new player: nothing is news
    Info_PrivateState& state = after.privateState;
    for (const sm_fun_unlock& row : config().fun_unlock) {
        auto type = E_FunUnlockType(row.id);
        // News is only what wasn't reached before and is unlocked now. What was open already is
        // skipped, so it isn't noted twice.
        if (UserProxy::isReached(type, before) || !UserProxy::isUnlock_FunType(type, after)) continue;
        state.funUnlockRecord.push_back(row.id);
        if (type == E_FunUnlockType::FirstRecharge) state.firstRechargeUI_OpenTip = 1;
    }
    // Skills have no record of the change itself, so both full lists are built and the difference
    // is taken.
    auto old = unlockedSkills(before);
    for (int type : unlockedSkills(after))
        if (!contains(old, type)) state.skillUnlockRecord.push_back(type);
    noteGuides(after);
}

void accountAnswers(Answers& answer, Orders& orders) {
    using namespace UserProxy;
    answer(getZoneList, [](Account& who, bool) {
        UserProx_GetZoneListRetVo reply;
        // The account is only read here. A new player gets the zone without a user entry.
        reply.isNewUser = !who.baseInfo.level;
        reply.zonelist.push_back({.zoneid = zone, .name = zoneName, .status = 3});
        ZoneInfoModel played{zone, who.baseInfo.level, who.baseInfo.name, who.baseInfo.headImg};
        if (!reply.isNewUser) reply.userZoneInfo = {{{zone, played}}, played};
        return reply;
    });
    answer(loginUserInfo, [&orders](Account& who, const std::string& nickName) {
        // Comes before any change, because the steps below read the design tables.
        if (!GameConfigData::IsReady()) throw Refused{ErrCode::err_server_maintaining};
        if (!who.baseInfo.level) {
            startAsNewPlayer(who, nickName);
            welcome(who);
        }
        // These steps run at every sign-in, also right after the setup of a new player, so they
        // must do no harm when repeated.
        addNests(who);
        addNewHeroes(who);
        newDay(who);
        continueGates(who);
        continueTasks(who);
        try {
            deliverMissed(who, orders);
        } catch (const SaveFault&) {}  // the log has it, and the goods come with a later sign-in
        bookTime(who);
        countOnline(who);
        renewRanks(who);
    });

    answer(SetAnimation);
    answer(ReplaceHeadImg, [](Account& who, const std::string& image) {
        // One unlocked hero with this image is enough to accept it. The images of locked heroes
        // are refused.
        for (auto& [_, hero] : who.heros.Dic)
            if (hero.isUnlock == 1 && hero.Mo().img == image) return;
        throw Refused{ErrCode::err_illegal};
    });
    answer(RemoveNewHeadImgTip);
    answer(ReadAnnouncement);
    answer(CompleteNewbieGuide);
    // Removes every copy of the id; an id that isn't in the list changes nothing.
    answer(ResetGuideInfo, [](Account& who, int id) { std::erase(who.privateState.funUnlockRecord_3, id); });
    answer(ResetUnlockInfo);
    answer(SetUserNickName, [](Account& who, const std::string& nick) {
        auto terms = renameTerms(who);
        constexpr size_t longest = 400;  // bytes: the ten signs of the client's field may be composed emoji
        // The tidied name must have something left, but the length is measured on the name as
        // sent.
        if (tidyName(nick).empty() || nick.size() > longest || !terms.CanRename()) throw Refused{ErrCode::err_illegal};
        // Cash equal to the cost is enough. This function only refuses: it neither takes the cash
        // nor sets the name.
        if (who.baseInfo.cash < terms.cost) throw Refused{ErrCode::notenough_cash_msg};
    });

    answer(SystemProxy::Heartbeat, [](Account& who) { countOnline(who); });
    answer(SystemProxy::request, [](Account& who, uint32_t since) {
        SystemProxy::SystemProxyRetVo reply;
        // Only broadcasts after the client's own mark are asked for. The red tips are copied as
        // they stand and not cleared.
        reply.sysMessage = broadcastsSince(since);
        reply.redTip_mail = who.privateState.redTip_Mail;
        reply.redTip_MainGate = who.privateState.redTip_RewardMainGateRank;
        reply.redTip_FightPower = who.privateState.redTip_RewardFightPowerRank;
        return reply;
    });
}
