// From a cold start to the first scene that is played: design data, account, zone, agreement, game server.
#include "battle/controller/snapshot.hpp"
#include "battle/tables.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/preferences.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/nickname.hpp"
#include "kit/buttons.hpp"
#include "kit/covers.hpp"
#include "kit/levelManager.hpp"
#include "kit/localSettings.hpp"
#include "kit/messages.hpp"
#include "kit/questions.hpp"
#include "kit/sensWords.hpp"
#include "kit/webPages.hpp"
#include "kit/windows.hpp"
#include "net/fightProxy.hpp"
#include "net/gameCfg.hpp"
#include "net/systemProxy.hpp"
#include "net/userProxy.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/battle/openingFilm.hpp"

namespace {
Preference<std::string> zoneName{"ZoneName"};
}  // namespace

// The way in runs through callbacks. start() loads the design data and Init() starts the account
// service; its answer leads to LoginPlatform(), a successful log-in to RefreshAccountById(), and
// the zone list brings up the enter button. A tap on that runs EntranceGame() and then
// LoginGame(), which chooses the first level.
struct UI_LoginWindow : Window<UI_LoginWindow> {
    void created() override;
    void shown() override;
    void started() override { start(); }  // after a log-out the account service answers at once
    void hidden() override;

private:
    Routine start();
    void Init();
    void LoginPlatform(const std::string& platform);
    Routine RefreshAccountById(std::string account);
    void showZone(const UserProxy::UserProx_GetZoneListRetVo&);
    Routine EntranceGame();
    Answer<> LoginGame();

    Obj root, mLoginPanel, mTipsObj, toggle, tencentPanel;
    NameList names{readFile(GetStreamingPath() + "NameList.txt").value_or("")};
    // Kept apart, since a new log-in replaces only the zone request, while a log-out stops the
    // entering too.
    Routine asking, signingIn;
    // True only once the zone list for the account has come; until then the enter button starts a
    // new log-in instead.
    bool hasAccount = false;
    int curSelectedZoneId = 1;
    std::string curPlatform = "TapTap";
};

void UI_LoginWindow::created() {
    // mTipsObj is the enter button itself, so hiding it keeps the player from entering.
    root = ui["Root"], mLoginPanel = root["LoginPanel"], mTipsObj = mLoginPanel["EnterButton"];
    toggle = mLoginPanel["AgreeToggle"], tencentPanel = root["TencentPanel"];

    onTap(root["AccountButton"], CorvidGameSDK::Logout);
    onTap(mTipsObj, [this] { signingIn = EntranceGame(); });
    onTap(mLoginPanel["PrivacyText"], openPrivacyPage);
    onTap(root["FilingText"], [] { openPage(FSConfig::Ins().FilingRegistry_URL); });
    for (auto [button, platform] : {std::pair("btnQQ", "qq"), {"btnWX", "wx"}})
        onTap(tencentPanel[button], [this, platform = std::string(platform)] {
            tencentPanel.hide();
            LoginPlatform(platform);
        });
}

void UI_LoginWindow::shown() {
    SDKCallBack::InitCompelete = [this](auto&) {
        if (GlobalConfig::netType == eNetType::Online_tx)
            tencentPanel.show();
        else
            LoginPlatform(curPlatform);
    };
    SDKCallBack::LoginCompelete = [this](const CorvidGameCallbackData& account) {
        tencentPanel.hide();
        LocalSettings::DefaultUserName = account.data;
        // A late reply for the former account would otherwise overwrite the zone of this one.
        asking.stop();
        asking = RefreshAccountById(account.data);
    };
    // hasAccount is still false here, so a tap on the button tries the log-in again on the same
    // platform.
    SDKCallBack::LoginCancelled = [this](auto&) { mTipsObj.show(); };
    SDKCallBack::LogoutCompelete = [this](auto&) {
        asking.stop(), signingIn.stop();  // or he would enter with the account that he has left
        std::string last = LocalSettings::DefaultUserName;
        if (CorvidGameSDK::plantName != "yyb" || last.empty()) return LoginPlatform(curPlatform);
        mTipsObj.hide();  // that channel stays logged in
        asking = RefreshAccountById(last);
    };
}
void UI_LoginWindow::hidden() {
    // These callbacks hold `this`, so none may stay behind when the window goes.
    SDKCallBack::InitCompelete = SDKCallBack::LoginCompelete = SDKCallBack::LoginCancelled =
        SDKCallBack::LogoutCompelete = {};
}

// No command is sent before the design data is loaded: until then every refusal would end the game.
Routine UI_LoginWindow::start() {
    // After a log-out the design data is still loaded, and only the account part is repeated.
    if (!GameCfg::isRelog) {
        for (;;) {
            // outcome() hands a refusal back as a value, so the loop can show the reason and try
            // again for as long as it takes.
            auto loaded = co_await GameCfg::Init().outcome();
            if (loaded) break;
            UI_LoadingWindow::Instance().Hide();  // it would lie over the question
            co_await NetCue(loaded.refusal.why, E_CueLevel::Mid);
        }
        SharedStaticTool::build();
        SensWordFilter::Init();
    }
    Init();
}

void UI_LoginWindow::Init() {
    UI_LoadingWindow::Instance().Hide();
    root.show();
    root["VerText"].text("版本号： ", GetVersionName());
    toggle.value(LocalSettings::IsAgreementChecked);
    mLoginPanel.show();
    // Comes last, because the service may answer at once and InitCompelete should find the panel
    // set up.
    CorvidGameSDK::Init();
}

void UI_LoginWindow::LoginPlatform(const std::string& platform) {
    curPlatform = platform;
    // Takes back the former account before the new log-in, so nobody enters with it in the
    // meantime.
    hasAccount = false;
    mTipsObj.hide();
    CorvidGameSDK::Login(platform);
}

// The account is taken by value, since the routine goes on after the caller's string may be gone.
Routine UI_LoginWindow::RefreshAccountById(std::string account) {
    for (;;) {
        auto zones = co_await UserProxy::GetZoneList(account, false).outcome();
        if (zones) {
            showZone(*zones);
            break;
        }
        bool unreadable = ErrCode::err_db == zones.refusal.code;  // the player's record on the server
        // Only for an unreadable record is the server's own reason shown; any other refusal is
        // reported as a failed connection. Both lead to another try.
        co_await NetCue(unreadable ? zones.refusal.why : "连接服务器失败，请检查网络后重试。", E_CueLevel::Mid);
    }
    hasAccount = true;
    mTipsObj.show();
}

// Shows the zone that was played last, else the first.
void UI_LoginWindow::showZone(const UserProxy::UserProx_GetZoneListRetVo& reply) {
    // With no zones the earlier choice stays, which is zone 1 at first.
    if (reply.zonelist.empty()) return;
    auto* zone = itemWith(reply.zonelist, reply.userZoneInfo.lastZone.id, &UserProxy::ZoneListItemInfoModel::zoneid);
    // The last zone may be missing from the list: if it was 7 and the list has 1 to 3, the first
    // entry is taken.
    if (!zone) zone = &reply.zonelist.front();
    zoneName = zone->name;
    curSelectedZoneId = zone->zoneid;
    mLoginPanel["ZoneBox/ZoneText"].text(zone->name);
    // The status counts from 1 and the names of the pictures from 0, so status 2 shows "1".
    mLoginPanel["ZoneBox/Status"].only(join(zone->status - 1));
}

Routine UI_LoginWindow::EntranceGame() {
    if (!hasAccount) co_return LoginPlatform(curPlatform);
    if (!toggle.value()) co_return toast("请同意用户协议与隐私政策后再登录!");
    // Lives until the routine ends, so it covers LoginGame() as well.
    Busy entering(ui);
    LocalSettings::IsAgreementChecked = true;
    LocalSettings::Save();
    {
        Waiting shown;
        co_await UserProxy::UserLogin(LocalSettings::DefaultUserName, curSelectedZoneId, names.GetRandomName());
    }
    co_await LoginGame();
}

Answer<> UI_LoginWindow::LoginGame() {
    auto& levels = LevelManager::Instance();
    hidden(), levels.mCurLevel = E_Level::Main;  // an account that changes from now on begins the game anew
    me.ageRange = CorvidGameSDK::GetUserAge();
    SystemProxy::startHeartbeat();
    // Must come before unfinished() is asked below, or a fight that is already over would be taken
    // up again.
    if (FightProxy::isUnsettled()) SSR::Clear();  // the game ended between a fight's last blow and this
    {
        Waiting shown;
        // The result is ignored on purpose: a refusal here doesn't keep the player out.
        co_await FightProxy::settleLeft().outcome();
    }
    auto left = SSR::unfinished();  // none when it is another account's
    // The mark is set only after the film, so a player who quits during it begins here again.
    if (!me.baseInfo.animation) {   // a new player
        SSR::Clear();
        FightGate_StartInfo first{config().globalsettings.FirstGateId, 0, E_FightModel::MainPlot};
        co_await showWaiting(FightProxy::StartFight(first));
        co_await open<NoviceTimeLineController>();
        co_await showWaiting(UserProxy::SetAnimation(1)).outcome();  // if this is lost, the film is shown once more
        // The first fight has been started on the server above, so the level can be loaded
        // directly.
        levels.LoadLevel(E_Level::Battle);
    } else if (left && (me.gates.GateList.find(left->gateId) || E_FightModel::Tower == left->model)) {
        FightProxy::current = *left;
        levels.LoadLevel(E_Level::Battle);
    } else {
        if (left) LogHelper::LogWarning("断点存档不匹配当前账号,清除!");
        // Reached with no saved fight or with one that doesn't fit, which must not be offered
        // again at the next start.
        SSR::Clear();
        levels.LoadLevel(E_Level::Main);
    }
}
