#include "net/mailProxy.hpp"

#include "engine/core/files.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/mail.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"

Items MailProxy::DrawAllMailRetVo::GetReward() const {
    Rewarded got;
    got.reward = {reward};
    got.reward_equip = {reward_equip};
    got.reward_Gem = {reward_Gem};
    return got.items();
}

void MailProxy::drawn(Player& me, DrawAllMailRetVo& reply) {
    if (!reply.hero.Dic.empty()) me.heros = reply.hero;
    me.privateState.redTip_Mail = reply.redTip;
}

static std::string deliver(const Mail& mail) {
    if (!mail.server.empty()) return sendMail(mail);
    std::string file = join(GetUserDataPath(), "Feedback-", deviceNow(), ".txt");
    return writeFile(file, join(mail.subject, "\n\n", mail.text, '\n')) ? "" : "it can't be kept";
}
Answer<> MailProxy::SubmitFeedbackInfo(std::string type, std::string words, std::string contact) {
    const FSConfig& settings = FSConfig::Ins();
    Mail mail{.server = settings.mailServer,
              .port = settings.mailPort,
              .sender = settings.mailSender,
              .password = settings.mailAuthorizationCode_qoruvi,
              .recipient = settings.mailRecipient,
              .subject = join("岚川异录游戏玩家反馈 玩家账号为 - ", me.uid),
              .text = join("玩家邮箱/电话: ", contact, "\n反馈内容类型:", type, "\n反馈内容:\n", words)};
    Answer<> sent;
    inBackground([mail] { return deliver(mail); },
                 [sent](const std::string& fault) {
                     if (fault.empty()) {
                         LogHelper::Log("邮件发送成功！");
                         sent.arrive();
                     } else {
                         LogHelper::LogError("邮件发送失败: ", fault);
                         sent.fail({.why = fault});
                     }
                 });
    return sent;
}
