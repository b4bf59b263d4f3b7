#pragma once
// The player's mailbox.
#include <algorithm>

#include "net/command.hpp"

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

namespace MailProxy {

struct GetMailListRetVo {
    RECORD(GetMailListRetVo);
    FIELD(std::vector<MailVo>, mailQueue);
};
struct Ret_MailRedTip {
    RECORD(Ret_MailRedTip);
    FIELD(int, redTip);
};
struct DrawAllMailRetVo {
    RECORD(DrawAllMailRetVo);
    FIELD(int, num);             // mails whose attachments were taken
    FIELD(std::string, reward);  // a reward text
    FIELD(std::string, reward_Gem);
    FIELD(std::string, reward_equip);
    FIELD(int, redTip);
    FIELD(Info_Heros, hero);  // empty: the reply brings none

    Items GetReward() const;
};
struct DelMailRetvo {
    RECORD(DelMailRetvo);
    FIELD(int, num);  // deleted
};
struct Ret_QueryNoDealNum {
    RECORD(Ret_QueryNoDealNum);
    FIELD(int, num);
};

inline constexpr Command<GetMailListRetVo()> QueryMyMails{
    CmdCode::cmd_mail_getmaillist, "", [](Player& me, GetMailListRetVo& reply) {  // expired mails no longer count
        me.privateState.redTip_Mail = std::ranges::any_of(reply.mailQueue, &MailVo::isWaiting);
    }};
inline constexpr Command<Ret_MailRedTip(int mailId)> ReadMail{
    CmdCode::cmd_mail_readmail, "",
    [](Player& me, Ret_MailRedTip& reply, int) { me.privateState.redTip_Mail = reply.redTip; }};
void claimed(Player&, DrawAllMailRetVo&);
inline constexpr Command<DrawAllMailRetVo(int mailId)> DrawAMail{
    CmdCode::cmd_mail_DrawReward, "store baseInfo funUnlockRecord_2",
    [](Player& me, DrawAllMailRetVo& reply, int) { claimed(me, reply); }};
inline constexpr Command<DrawAllMailRetVo()> DrawAllMails{CmdCode::cmd_mail_DrawAllRewards,
                                                          "store baseInfo funUnlockRecord_2", claimed};
inline constexpr Command<DelMailRetvo()> Delmails{CmdCode::cmd_mail_delMailReaded};  // those that are read and claimed
inline constexpr Command<Ret_QueryNoDealNum()> QueryMyMailsNotHandledNum{CmdCode::cmd_mail_notReadMailNum};
// For tests: the server mails these items to the player. Both are numbers in digits.
inline constexpr Command<GetMailListRetVo(std::string itemId, std::string num)> SendTestingItems{
    CmdCode::cmd_mail_SendTestItems, "",
    [](Player& me, auto&, std::string, std::string) { me.privateState.redTip_Mail = 1; }};

// Mails feedback to the developers in the background. If no mail server is set, it becomes a file in the user-data
// folder instead.
Answer<> SubmitFeedbackInfo(std::string type, std::string words, std::string contact);

}  // namespace MailProxy
