/*
 * Keeps an account's mails, with the newest in front, and answers the requests about them.
 * Requests for a single mail go through one lookup that treats an expired mail as missing, even
 * while its gift keeps it stored. Claiming has two steps: the mail is marked and its gift handed
 * out, then the reply is built from the rewards gathered in the account during this command, so
 * the second step must come last.
 */
#include <algorithm>

#include "engine/core/contains.hpp"
#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/mailProxy.hpp"
#include "server/game/kit.hpp"

using namespace MailProxy;

// The new id is one above the highest that the account holds now: ids 3 and 7 give 8, and an empty
// list gives 1. The highest is searched for instead of taken from the front mail, so the order of
// the list doesn't matter here.
void sendMail(Account& who, std::string title, std::string content, std::string reward) {
    auto& mails = who.mails;
    int last = 0;
    for (const MailVo& mail : mails) last = std::max(last, mail.mailId);
    mails.insert(mails.begin(), {.mailId = last + 1,
                                 .sender_name = "归灯渡",
                                 .title = title,
                                 .content = content,
                                 .appendix = reward,
                                 .insertts = deviceNow()});
    who.privateState.redTip_Mail = 1;
}

namespace {
bool isThere(const MailVo& mail) { return deviceNow() < mail.ExpireTs(); }
bool isOwed(const MailVo& mail) { return mail.IsRewardEmail() && !mail.isDrawed(); }
int notHandled(Account& who) {
    return int(std::ranges::count_if(who.mails, [](auto& mail) { return isThere(mail) && mail.isWaiting(); }));
}
// The reference points into the vector, so it is good only until a mail is added or erased.
MailVo& mailOf(Account& who, int id) {
    auto isMeant = [id](const MailVo& mail) { return mail.mailId == id && isThere(mail); };
    return needed(itemThat(who.mails, isMeant), ErrCode::email_not_found);
}
// An expired mail with an unclaimed gift is hidden, not deleted, because today's date may be wrong.
GetMailListRetVo list(Account& who) {
    // Two groups survive the clean-up: mails that haven't expired, and expired ones with an
    // unclaimed gift. The copy below then leaves out the second group, so the reply can be shorter
    // than the stored list.
    std::erase_if(who.mails, [](auto& mail) { return !isThere(mail) && !isOwed(mail); });
    GetMailListRetVo reply;
    std::ranges::copy_if(who.mails, std::back_inserter(reply.mailQueue), isThere);
    return reply;
}

// Doesn't check whether the gift was claimed before, so the caller must. A claimed mail also
// counts as read, but an earlier reading time is kept.
void take(Account& who, MailVo& mail) {
    mail.drawedts = deviceNow();
    if (!mail.readts) mail.readts = mail.drawedts;
    give(who, mail.rewardList());
}
DrawAllMailRetVo taken(Account& who, int mails) {
    DrawAllMailRetVo reply;
    reply.num = mails;
    reply.reward = Implode(who.got.reward, ";");
    reply.reward_equip = Implode(who.got.reward_equip, ",");
    reply.reward_Gem = Implode(who.got.reward_Gem, ",");
    // Counted after the claims, so the mails just taken no longer light the red tip on their own
    // account.
    reply.redTip = notHandled(who) > 0;
    reply.hero = who.heros;
    return reply;
}
}  // namespace

void mailAnswers(Answers& answer) {
    answer(QueryMyMails, list);
    answer(ReadMail, [](Account& who, int id) {
        MailVo& mail = mailOf(who, id);
        if (!mail.readts) mail.readts = deviceNow();
        return Ret_MailRedTip{notHandled(who) > 0};
    });
    answer(DrawAMail, [](Account& who, int id) {
        MailVo& mail = mailOf(who, id);
        // Both checks must come before the claim, since nothing after them stops a second payout.
        if (!mail.IsRewardEmail()) throw Refused{ErrCode::email_no_appendix};
        if (mail.isDrawed()) throw Refused{ErrCode::email_appendix_drawed};
        take(who, mail);
        return taken(who, 1);
    });
    // With nothing to claim this replies with 0 mails, where the request for a single mail
    // refuses.
    answer(DrawAllMails, [](Account& who) {
        int mails = 0;
        for (MailVo& mail : who.mails)
            if (isThere(mail) && isOwed(mail)) take(who, mail), mails++;
        return taken(who, mails);
    });
    answer(Delmails,
           [](Account& who) { return DelMailRetvo{int(std::erase_if(who.mails, std::not_fn(&MailVo::isWaiting)))}; });
    answer(QueryMyMailsNotHandledNum, [](Account& who) { return Ret_QueryNoDealNum{notHandled(who)}; });
    answer(SendTestingItems, [](Account& who, const std::string& item, const std::string& count) {
        std::string items = join(number<int>(item), ',', number<int>(count));
        // Checked before the mail exists, so a refusal here leaves no mail behind.
        limitPieces(ParsItemContentStr(items));
        sendMail(who, "测试物品", "测试用的物品，请查收。", items);
        return list(who);
    });
}
