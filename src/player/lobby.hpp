#pragma once
// Small records that lobby windows show.
#include "foundation/enums.hpp"
#include "player/player.hpp"

// Stamina for sale, and for adverts (GuangGao). Times are the server's.
struct BuyTiliVo {
    int tili_guanggao = 0;  // for one advert
    int tili_buy = 0;       // for one purchase
    int tili_buy_cost = 0;
    int tili_guanggao_RemainNum = 0;  // today
    int tili_buy_RemainNum = 0;
    E_ShopBuyType buyType{};  // of adverts: GuangGao or DownTs
    int64_t guangGao_downTs = 0;
};
BuyTiliVo buyTili(const Player& = mine());

// How far `points` lie on the way from one box to the next: 0 before the first one, above 1 beyond the second.
inline float wayBetween(int box, int next, int points) {
    return points > box ? float(points - box) / float(next - box) : 0;
}

struct AnnouncementVo {
    int id = 0;
    bool isRead = false;
};

struct HeadImgVo {
    int heroId = 0;
    std::string headImg;
    bool isUnlock = false;
    bool isUsed = false;
    bool isNew = false;
};

struct LevelUpgradeVo {
    int oldLevel = 0, newLevel = 0;
    Items reward;
};

struct MailVo {
    RECORD(MailVo);
    FIELD(int, mailId);
    FIELD(std::string, sender_uid);  // unused
    FIELD(std::string, sender_name);
    FIELD(int, type);
    FIELD(std::string, title);
    FIELD(std::string, content);
    FIELD(std::string, appendix);  // a reward text
    FIELD(int64_t, drawedts);      // when that was claimed
    FIELD(int64_t, insertts);      // when it was sent
    FIELD(int64_t, readts);

    bool isDrawed() const { return drawedts > 0; }
    bool IsRewardEmail() const { return !appendix.empty(); }
    bool isWaiting() const { return !readts || (IsRewardEmail() && !isDrawed()); }  // to be read or claimed
    Items rewardList() const { return ParsItemContentStr(appendix); }
    int64_t ExpireTs() const { return insertts + 7 * 86400; }
};

// What an upgrade changes.
struct AttrVo {
    E_AttrType type{};
    std::string val, lastVal;  // before and after
};
