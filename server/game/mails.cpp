#include "server/game/mails.hpp"

#include <algorithm>

#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/mailProxy.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"
#include "server/game/players.hpp"

using namespace MailProxy;

void sendMail(Player& who, std::string title, std::string content, std::string reward) {
    auto& mails = accountOf(who).mails;
    int last = 0;
    for (const MailVo& mail : mails) last = std::max(last, mail.mailId);
    MailVo mail{.mailId = last + 1, .sender_name = "归灯渡", .title = title, .content = content};
    mail.appendix = reward;
    mail.insertts = int(deviceNow());
    mails.insert(mails.begin(), mail);
    who.privateState.redTip_Mail = 1;
}

namespace {
int notHandled(Player& who) { return int(std::ranges::count_if(accountOf(who).mails, &MailVo::isWaiting)); }
MailVo& find(Player& who, int id) {
    for (MailVo& mail : accountOf(who).mails)
        if (mail.mailId == id) return mail;
    throw Refused{ErrCode::email_not_found};
}
GetMailListRetVo list(Player& who) {
    std::erase_if(accountOf(who).mails, [](auto& mail) { return mail.ExpireTs() <= deviceNow(); });
    return {accountOf(who).mails};
}

void take(Player& who, MailVo& mail, Rewarded& got) {
    mail.drawedts = int(deviceNow());
    if (!mail.readts) mail.readts = mail.drawedts;
    give(who, got, mail.rewardList());
}
DrawAllMailRetVo taken(Player& who, int mails, const Rewarded& got) {
    DrawAllMailRetVo reply;
    reply.num = mails;
    reply.reward = Implode(got.reward, ";");
    reply.reward_equip = Implode(got.reward_equip, ",");
    reply.reward_Gem = Implode(got.reward_Gem, ",");
    reply.redTip = notHandled(who) > 0;
    reply.hero = who.heros;
    return reply;
}
}  // namespace

void mailAnswers(Answers& answer) {
    answer(QueryMyMails, list);
    answer(ReadMail, [](Player& who, int id) {
        MailVo& mail = find(who, id);
        if (!mail.readts) mail.readts = int(deviceNow());
        return Ret_MailRedTip{notHandled(who) > 0};
    });
    answer(DrawAMail, [](Player& who, int id) {
        MailVo& mail = find(who, id);
        if (!mail.IsRewardEmail()) throw Refused{ErrCode::email_no_appendix};
        if (mail.isDrawed()) throw Refused{ErrCode::email_appendix_drawed};
        Rewarded got;
        take(who, mail, got);
        return taken(who, 1, got);
    });
    answer(DrawAllMails, [](Player& who) {
        Rewarded got;
        int mails = 0;
        for (MailVo& mail : accountOf(who).mails)
            if (mail.IsRewardEmail() && !mail.isDrawed()) take(who, mail, got), mails++;
        return taken(who, mails, got);
    });
    answer(Delmails, [](Player& who) {
        return DelMailRetvo{int(std::erase_if(accountOf(who).mails, std::not_fn(&MailVo::isWaiting)))};
    });
    answer(QueryMyMailsNotHandledNum, [](Player& who) { return Ret_QueryNoDealNum{notHandled(who)}; });
    answer(SendTestingItems, [](Player& who, const std::string& item, const std::string& count) {
        sendMail(who, "测试物品", "测试用的物品，请查收。", join(number<int>(item), ',', number<int>(count)));
        return list(who);
    });
}
