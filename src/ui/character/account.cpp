// The account: name, picture, gift codes, logout and deletion.
#include "engine/link/host.hpp"
#include "foundation/nickname.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "kit/sensWords.hpp"
#include "net/activeProc.hpp"
#include "net/gameCfg.hpp"
#include "net/userProxy.hpp"
#include "sdk/corvidGameSDK.hpp"

struct UI_RoleInfoWindow : Window<UI_RoleInfoWindow> {
    Obj panel, ChangImgPanel, renamePanel, DelUserPanel;
    // The picture picked in the panel but not yet sent. OpenChangeImgPanel() sets it back to the
    // current one, so confirming without a pick sends the picture already in use.
    std::string chosenImage;

    void created() override {
        panel = ui["Panel"];
        ChangImgPanel = panel["ChangImgPanel"], renamePanel = panel["RenamePanel"],
        DelUserPanel = panel["DelUserPanel"];
        onTap(panel["RoleIcon"], [this] { OpenChangeImgPanel(); });
        onTap(ChangImgPanel["OKButton"], [this] { replaceImage(); });
        onTap(panel["RenameButton"], [this] { OpenRenamePanel(); });
        onTap(renamePanel["RenameButton"], [this] { rename(); });
        onTap(panel["DuihuanButton"], [this] { redeem(); });
        onTap(panel["btn_CopyID"], [] {
            // The message appears only if the host reports that the text was copied.
            if (host::copyText(me.uid)) toast("已复制");
        });
        onTap(panel["DelButton"], [this] { DelUserPanel.show(); });
        onTap(DelUserPanel["OKButton"], [this] { deleteUser(); });
        onTap(panel["LogoutButton"], [] { logOut(); });
    }
    void shown() override {
        // The window may have been closed with one of these still open, and a code left in the
        // field would be there again.
        for (Obj part : {ChangImgPanel, renamePanel, DelUserPanel}) part.hide();
        panel["InputField"].text("");
    }
    void changed() override {
        const Info_UserBase& base = me.baseInfo;
        panel["Tips"].show(UserProxy::isExistNewHeadImg());
        panel["RoleName/NameText"].text(base.name);
        panel["RoleUID/UIDText"].text(me.uid);
        panel["LVText"].text("等级.", base.level);
        panel["RoleIcon/Icon"].pic(base.headImg);
        // The divisor is kept at 1 or more, so a maximum of 0 cannot lead to a division by zero.
        // With 50 of 200 points the bar is filled to 0.25.
        panel["ExpSlider"].amount(float(base.xp) / float(std::max(1, base.maxXp)));
    }

    void OpenChangeImgPanel() {
        choose(me.baseInfo.headImg);
        ChangImgPanel.show().fill("ScrollView/Viewport/Prefab", UserProxy::GetHeadImgList(),
                                  [this](Obj row, const UserProxy::HeadImgVo& image) {
                                      row["Active"].show(image.isUsed);
                                      row["Lock"].show(!image.isUnlock);
                                      // The tap handler sits on this part, so hiding it is what
                                      // keeps a locked picture from being chosen.
                                      row["ClickImage"].show(image.isUnlock);
                                      row["Tips"].show(image.isNew);
                                      row["IconImage"].pic(image.headImg).grey(!image.isUnlock);
                                      onTap(row["ClickImage"], [this, row, name = image.headImg] {
                                          // The list is not filled again after a tap, so the mark
                                          // of this row is taken away by hand. The call below
                                          // names no picture: it clears the notice of new pictures
                                          // as a whole, and is skipped if there is none.
                                          row["Tips"].hide();
                                          choose(name);
                                          if (UserProxy::isExistNewHeadImg()) UserProxy::RemoveNewHeadImgTip();
                                      });
                                  });
    }
    void choose(const std::string& image) {
        chosenImage = image;
        ChangImgPanel["RoleIcon/Icon"].pic(image);
    }
    Routine replaceImage() {
        Busy busy(ChangImgPanel["OKButton"]);
        // Sends what was chosen last. The panel is hidden only after the wait, so it stays open
        // while the request runs.
        co_await UserProxy::ReplaceHeadImg(chosenImage);
        ChangImgPanel.hide();
    }

    void OpenRenamePanel() {
        // Read once for the whole panel. Either the button and the cost are shown or the waiting
        // time, never both, and the time is written only here, so it does not count down while the
        // panel is open.
        auto terms = UserProxy::renameTerms();
        renamePanel.show();
        for (auto part : {"RenameButton", "CostText"}) renamePanel[part].show(terms.CanRename());
        renamePanel["CoolDwon"].show(!terms.CanRename());
        renamePanel["CostText"].text(terms.cost < 1 ? "本次改名免费" : join("本次改名需要花费", terms.cost, "元宝"));
        renamePanel["CoolDwon/TimeText"].text(hoursOf(terms.CountDownSeconds));
    }
    Routine rename() {
        // Tidied before the checks, so that the test for an empty name, the word filter and the
        // server all see the same text.
        std::string name = tidyName(renamePanel["InputField"].words());
        if (name.empty()) co_return toast("输入名称不能为空！");
        if (SensWordFilter::HasSenswords(name)) co_return toast("输入的名称包含敏感词！");
        // The cost is asked for again, as the terms may have changed since the panel was opened.
        if (me.baseInfo.cash < UserProxy::renameTerms().cost) co_return toast("元宝不够！");
        Busy busy(renamePanel["RenameButton"]);
        co_await UserProxy::SetUserNickName(name);
        toast("改名成功");
        renamePanel.hide();
    }

    Routine redeem() {
        Busy busy(panel["DuihuanButton"]);
        // An own copy of the text, so the request does not depend on the field while it waits.
        std::string code(panel["InputField"].words());
        co_await ActiveProc::DrawPackageByCode(0, code);
        toast("兑换成功,请前往邮箱查收邮件");
        panel["InputField"].text("");  // or the next code would be added to it
    }
    // The order matters: the local record is dropped only after the server has answered the
    // deletion, and quitting comes last because nothing after it can be relied on to run.
    Routine deleteUser() {
        Busy busy(DelUserPanel["OKButton"]);
        co_await UserProxy::DelUserUid();
        FightProxy::forgetEnd();  // the next player on this device may get the same number
        host::quit();
    }
    static void logOut() {
        // Set before the level is loaded, so that whatever runs during loading already finds it.
        GameCfg::isRelog = true;
        LevelManager::Instance().LoadLevel(E_Level::Login);  // first, so that the answer to Logout starts nothing here
        CorvidGameSDK::Logout();
    }
};
