/*
 * Applies the replies to mail claims and sends the player's feedback. Feedback is put together by
 * the caller's thread and delivered in the background, by mail or as a file. The outcome, an empty
 * text or a fault, then settles the Answer.
 */
#include "net/mailProxy.hpp"

#include "engine/core/files.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/mail.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"

Items MailProxy::DrawAllMailRetVo::GetReward() const {
    // Rewarded holds lists of texts, so each of the reply's single texts becomes a list of one.
    Rewarded got;
    got.reward = {reward};
    got.reward_equip = {reward_equip};
    got.reward_Gem = {reward_Gem};
    return got.items();
}

void MailProxy::claimed(Player& me, DrawAllMailRetVo& reply) {
    // Copying an empty dictionary would wipe out the player's heroes.
    if (!reply.hero.Dic.empty()) me.heros = reply.hero;
    me.privateState.redTip_Mail = reply.redTip;
}

static std::string deliver(const Mail& mail) {
    if (!mail.server.empty()) {
        std::string fault = sendMail(mail);
        return fault.empty() ? "" : "SMTP错误: " + fault;
    }
    std::string file = join(GetUserDataPath(), "Feedback-", deviceNow(), ".txt");
    return writeFile(file, join(mail.subject, "\n\n", mail.text)) ? "" : "IO错误: " + file;
}
Answer<> MailProxy::SubmitFeedbackInfo(std::string type, std::string words, std::string contact) {
    Answer<> sent;
    if (contact.empty() || (type.empty() && words.empty())) return sent;  // nobody to reply to, or nothing to send
    std::string text = join("玩家邮箱/电话: ", contact, '\n');
    if (!type.empty()) text += join("反馈内容类型:", type, '\n');
    if (!words.empty()) text += join("反馈内容:\n", words);
    const FSConfig& settings = FSConfig::Ins();
    // The mail is complete before the work starts and the task holds its own copy, so deliver
    // needs neither `me` nor FSConfig.
    Mail mail{.server = settings.mailServer,
              .port = settings.mailPort,
              .sender = settings.mailSender,
              .password = settings.mailAuthorizationCode_qoruvi,
              .recipient = settings.mailRecipient,
              .subject = join("岚川异录游戏玩家反馈 玩家账号为 - ", me.uid),
              .text = text};
    inBackground([mail] { return deliver(mail); },
                 [sent](const std::string& fault) {
                     if (fault.empty()) {
                         LogHelper::Log("邮件发送成功！");
                         sent.arrive();
                     } else {
                         LogHelper::LogError(fault);
                         sent.fail({.why = fault});
                     }
                 });
    return sent;
}
