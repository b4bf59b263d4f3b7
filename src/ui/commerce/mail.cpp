/*
 * Lists the player's mails and opens one over the list for reading and claiming. Init fetches the
 * queue and fills the rows; show draws one row and binds its tap to read. Claims and deletions
 * that did something call Init again, so the list follows the server, while read only redraws its
 * own row.
 */
#include "app/kit/kit.hpp"
#include "foundation/serverClock.hpp"
#include "net/mailProxy.hpp"

// The list of mails, and over it the one that is read.
struct UI_MailWindow : Window<UI_MailWindow> {
    Obj reading;

    void created() override {
        reading = ui["Panel/ReadMailPanel"];
        onTap(ui["Panel/GetButton"], [this] { takeAll(); });
        onTap(ui["Panel/DelButton"], [this] { deleteRead(); });
    }
    void shown() override {
        // The old rows and panels go first, because Init has to wait for the reply and would leave
        // them standing meanwhile.
        reading.hide();
        ui["Panel/ScrollView/Viewport/Content"].clear();
        ui["Panel/NoMail"].hide();
        Init();
    }

    Routine Init() {
        auto mails = (co_await MailProxy::QueryMyMails()).mailQueue;
        ui["Panel/NoMail"].show(mails.empty());
        ui.fill("Panel/ScrollView/Viewport/Prefab", mails, [this](Obj row, const MailVo& mail) { show(row, mail); });
    }
    void show(Obj row, const MailVo& mail) {
        row["TitleText"].text(mail.title);
        row["Box"].show(mail.IsRewardEmail());
        row["Box"].only(mail.isDrawed() ? "Open" : "Close");
        row["Tips"].show(!mail.readts);
        row["IconBroder/Read"].show(mail.readts);
        row["DateText"].text(dateOf(mail.insertts));
        // A mail past its time counts as 0 hours and not as a negative number. With 100000 seconds
        // left this is 27 hours, shown as 1 day and 3 hours.
        int64_t hours = std::max<int64_t>(0, mail.ExpireTs() - serverNow()) / 3600;
        row["GuoqiText"].text(hours / 24, "天", hours % 24, "小时后过期.");
        onTap(row["ClickImage"], [=, this] { read(row, mail); });
    }

    Routine read(Obj row, MailVo mail) {
        Busy busy(row["ClickImage"]);
        co_await MailProxy::ReadMail(mail.mailId);
        // This is the routine's own copy of the mail. Stamping it and drawing the row again clears
        // the unread mark without a new query, and binds the next tap to the stamped copy.
        mail.readts = int(serverNow());
        show(row, mail);
        reading.show();
        reading["MailCotent/TitleImage/TitleText"].text(mail.title);
        reading["MailCotent/Content/ContentText"].text(mail.content);
        Obj reward = reading["MailCotent/Reward"].show(mail.IsRewardEmail());
        itemCells(*this, "Panel/ReadMailPanel/MailCotent/Reward/ScrollView/Viewport/ItemPrefab", mail.rewardList());
        reward["AlreadyText"].show(mail.isDrawed());
        onTap(reward["GetButton"].show(!mail.isDrawed()), [this, id = mail.mailId] { take(id); });
    }
    Routine take(int id) {
        Busy busy(reading["MailCotent/Reward/GetButton"]);
        showRewards((co_await MailProxy::DrawAMail(id)).GetReward());
        reading.hide();
        Init();
    }
    Routine takeAll() {
        Busy busy(ui["Panel/GetButton"]);
        auto taken = co_await MailProxy::DrawAllMails();
        if (!taken.num) co_return;
        showRewards(taken.GetReward());
        Init();
    }
    Routine deleteRead() {
        Busy busy(ui["Panel/DelButton"]);
        auto deleted = co_await MailProxy::Delmails();
        if (deleted.num) Init();
    }
};
