/*
 * Lists the player's mails and opens one of them over the list. shown() forgets the old list and
 * ask() fetches a new one, which changed() turns into rows. Reading a mail marks it in the local
 * list, while claiming or deleting fetches the list again. The open mail is remembered by its id,
 * so it can be filled again from a newer list.
 */
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "net/mailProxy.hpp"

// The list of mails, and over it the mail that the player reads.
struct UI_MailWindow : Window<UI_MailWindow> {
    Obj reading;
    std::optional<std::vector<MailVo>> mails;  // none until the server has answered
    int chosen = 0;                            // the mail that is open

    void created() override {
        reading = ui["Panel/ReadMailPanel"];
        onTap(ui["Panel/GetButton"], [this] { takeAll(); });
        onTap(ui["Panel/DelButton"], [this] { deleteRead(); });
    }
    void shown() override {
        reading.hide();
        mails.reset();
        ask();
    }
    Answer<> ask() { mails = (co_await MailProxy::QueryMyMails()).mailQueue; }

    void changed() override {
        auto all = mails.value_or(std::vector<MailVo>());
        // Needs an answer as well as an empty list, so the notice doesn't appear while the server
        // is still being asked.
        ui["Panel/NoMail"].show(mails && all.empty());
        ui.fill("Panel/ScrollView/Viewport/Prefab", all, [this](Obj row, const MailVo& mail) { show(row, mail); });
        for (const MailVo& mail : all)
            if (mail.mailId == chosen && reading.active()) showReading(mail);
    }
    void show(Obj row, const MailVo& mail) {
        row["TitleText"].text(mail.title);
        row["Box"].show(mail.IsRewardEmail());
        row["Box"].only(mail.isDrawed() ? "Open" : "Close");
        row["Tips"].show(!mail.readts);
        row["IconBroder/Read"].show(mail.readts);
        row["DateText"].text(dateOf(mail.insertts));
        // Whole hours, rounded down: 180000 seconds are 50 hours, shown as 2 days and 2 hours.
        int64_t hours = secondsUntil(mail.ExpireTs()) / 3600;
        row["GuoqiText"].text(hours / 24, "天", hours % 24, "小时后过期.");
        onTap(row["ClickImage"], [this, row, id = mail.mailId] { read(row, id); });
    }
    void showReading(const MailVo& mail) {
        reading["MailCotent/TitleImage/TitleText"].text(mail.title);
        reading["MailCotent/Content/ContentText"].text(mail.content);
        Obj reward = reading["MailCotent/Reward"].show(mail.IsRewardEmail());
        itemCells(*this, "Panel/ReadMailPanel/MailCotent/Reward/ScrollView/Viewport/ItemPrefab", mail.rewardList());
        reward["AlreadyText"].show(mail.isDrawed());
        onTap(reward["GetButton"].show(!mail.isDrawed()), [this, id = mail.mailId] { take(id); });
    }

    Routine read(Obj row, int id) {
        Busy busy(row["ClickImage"]);
        co_await MailProxy::ReadMail(id);
        // Marks the mail here with the server's time, which spares another query for the list.
        for (MailVo& mail : *mails)
            if (mail.mailId == id) mail.readts = serverNow();
        // Set before the panel opens, because changed() finds the mail to show by this id.
        chosen = id;
        reading.show();
    }
    Routine take(int id) {
        Busy busy(reading["MailCotent/Reward/GetButton"]);
        showRewards((co_await MailProxy::DrawAMail(id)).GetReward());
        reading.hide();
        // The claimed state comes from the server's new list; nothing is marked here.
        co_await ask();
    }
    Routine takeAll() {
        Busy busy(ui["Panel/GetButton"]);
        auto taken = co_await MailProxy::DrawAllMails();
        // Nothing was claimed, so there are no rewards to show and the list is still right.
        if (!taken.num) co_return;
        showRewards(taken.GetReward());
        co_await ask();
    }
    Routine deleteRead() {
        Busy busy(ui["Panel/DelButton"]);
        auto deleted = co_await MailProxy::Delmails();
        if (deleted.num) co_await ask();
    }
};
