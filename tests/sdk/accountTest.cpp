// The account service over the real transport.
#include "tests/sdk/accounts.hpp"

#include <filesystem>

#include "engine/core/recordOps.hpp"
#include "engine/link/host.hpp"
#include "engine/link/http.hpp"
#include "foundation/constants.hpp"
#include "foundation/settings.hpp"
#include "kit/questions.hpp"
#include "sdk/corvidGameSDK.hpp"

using namespace SdkOperations;

// Runs through the life of one account in order, each step building on the state the last one
// left. Login takes the md5 of the password, and an unknown number gets the same refusal as a
// wrong password.
TEST_F(Phone, RegistersChangesAndRecoversThePassword) {
    const std::string phone = "13800000000";
    EXPECT_EQ(asked(login, {phone, md5("lantern1"), "103"}), "账号或密码错误！");
    registerPhone(phone, "lantern1");
    EXPECT_EQ(asked(login, {phone, md5("lantern1"), "103"}), "");
    EXPECT_EQ(asked(registrationCode, {phone, "砂海遗城"}), "该手机号已注册！");

    // A change takes the new password as its md5 but the old one as typed. After a refused change
    // the old password must still be valid, which the next line proves by using it.
    EXPECT_EQ(asked(change, {phone, md5("lantern2"), "a guess"}), "旧密码错误！");
    EXPECT_EQ(asked(change, {phone, md5("lantern2"), "lantern1"}), "");
    EXPECT_EQ(asked(login, {phone, md5("lantern1"), "103"}), "账号或密码错误！");

    // The new server knows only what the first one wrote to its files, so this login shows that
    // the changed password was stored.
    restartServer();
    EXPECT_EQ(asked(login, {phone, md5("lantern2"), "103"}), "");

    EXPECT_EQ(asked(recoveryCode, {"13900000000", "砂海遗城"}), "账号不存在！");
    EXPECT_EQ(asked(recoveryCode, {phone, "砂海遗城"}), "");
    // The wrong code has to differ from the one sent, or a guess would succeed by chance. It is
    // 000000 unless that was sent, and then 000001.
    std::string sent = code(), wrong = sent == "000000" ? "000001" : "000000";
    // Five wrong guesses use up the code, so that even the right one is refused afterwards. Only a
    // newly requested code leads on.
    for (int guess = 0; guess < 5; guess++) EXPECT_EQ(asked(recovery, {phone, md5("x"), wrong}), "验证码错误！");
    EXPECT_EQ(asked(recovery, {phone, md5("x"), sent}), "验证码已失效，请重新获取！") << "no endless guessing";
    EXPECT_EQ(asked(recoveryCode, {phone, "砂海遗城"}), "");
    EXPECT_EQ(asked(recovery, {phone, md5("lantern3"), code()}), "");
    EXPECT_EQ(asked(login, {phone, md5("lantern3"), "103"}), "");

    // The server's files contain nothing with which somebody could log in.
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder.path + "accounts")) {
        std::string text = readFile(entry.path().string()).value();
        EXPECT_EQ(text.find("lantern3"), text.npos);
        EXPECT_EQ(text.find(md5("lantern3")), text.npos);
    }
}

// Whoever renames a member of the accounts' file locks out everybody with a phone number.
TEST_F(Phone, AccountsOutlastNewVersions) {
    // The record is written out as fixed text and not through registration, so it doesn't follow
    // when the server's format changes. The file is named after the md5 of the phone number, and
    // the password it must accept is lantern1.
    const std::string phone = "13800000000";
    std::filesystem::create_directories(folder.path + "accounts");
    writeFile(folder.path + "accounts/" + md5(phone) + ".json",
              R"({"form":2,"phone":"13800000000","uid":"u607689451463","salt":"jBQEGRDejzeyB4zwmPTBB9",)"
              R"("password":"NIjkzTyQK6LZ7oFi5jnxTIxA7UCUkftBfFXOF4lINpQ="})");
    EXPECT_EQ(asked(login, {phone, md5("lantern1"), "103"}), "");
}

TEST_F(Phone, IsAnsweredWhateverItSends) {
    registerPhone("13800000000", "lantern1");
    // Posts the raw text past UserManager::send(), which would only build well-formed requests.
    // Each answer must still parse as an SdkAnswer, with an err other than "0".
    auto post = [](const std::string& text) { return HttpClient().post(FSConfig::Ins().api_url(), text).body; };
    for (const char* text :
         {"", "{", "[]", R"({"ope":"600","cmd":"6001"})", R"({"ope":"600","cmd":"6001","paras":["1"]})", R"({"ope":1})",
          R"({"ope":"604","cmd":"4001","paras":["13700000000",""]})"})
        EXPECT_NE(fromJson<SdkAnswer>(post(text)).err, "0") << text;
    faults.read();  // the server logs each broken text

    // With the server gone, the login must still end in an answer, the one about the network,
    // instead of waiting on.
    server.reset();
    EXPECT_EQ(asked(login, {"13800000000", "", "103"}), "网络出错，请稍候再试！");
    faults.read();
}

TEST_F(Phone, TellsHowLongAMinorHasPlayed) {
    registerPhone("13800000000", "lantern1");
    auto report = [](std::string_view key) {
        std::string text = "addTs=0&pid=13800000000";
        // The right side is worked out before += appends to the text. The signature therefore
        // covers "addTs=0&pid=13800000000" followed by the key, but not "&sign=" itself.
        text += "&sign=" + md5(join(text, key));
        return fromJson<RealInfo_ret>(HttpClient().post(FSConfig::Ins().realReport_url(), text).body);
    };
    EXPECT_NE(report("a guess").ret, 0);
    // An account without a proven name counts as a minor, "01". The number given next carries the
    // birth date 1949-12-31, which turns this into "00".
    EXPECT_EQ(report(FSConfig::Ins().keyStr).data.ageType, "01");
    EXPECT_EQ(asked(verify, {"13800000000", "阿灯", "11010519491231002X"}), "");
    RealInfo_ret adult = report(FSConfig::Ins().keyStr);
    EXPECT_EQ(adult.ret, 0);
    EXPECT_EQ(adult.data.ageType, "00");
    EXPECT_TRUE(adult.data.isRealname);
}

TEST(Channel, NoLogShowsWhatAPlayerSignsInWith) {
    HeardLog log;
    const std::string message = R"({"data":"sesame","action":"news","msg":"of the channel"})";
    // The message comes in twice, once directly and once through the host without a listener.
    // Action and msg must show in the log, data must not.
    CorvidGameSDK::OnSDKCallBack(message);
    host::listen({});
    host::say(message);
    runArrived();
    std::string all = log.read();
    EXPECT_NE(all.find("news of the channel"), all.npos) << all;
    EXPECT_EQ(all.find("sesame"), all.npos) << all;
}

TEST(Channel, TellsTheAgeOfEachPlayerWhoSignsIn) {
    for (int age : {12, 40}) {
        host::offer("GetUserAge", [age](auto&) { return std::to_string(age); });
        EXPECT_EQ(CorvidGameSDK::GetUserAge(), age);
    }
    // An empty function withdraws the offer. Without an answer from the host the age is 99.
    host::offer("GetUserAge", {});
    EXPECT_EQ(CorvidGameSDK::GetUserAge(), 99) << "nobody knows it";
}

// The channel asks whether the player wants to leave, and tells the game when he does.
TEST(Channel, AsksOnceBeforeTheGameEnds) {
    // This flag is global, so the test sets it back at its end, or later tests would run as if
    // inside a channel.
    GlobalConfig::is_SDK = true;
    int asked = 0, ended = 0;
    host::offer("OnExitGame", [&](auto&) { return join(asked++); });
    host::offer("foceExit", [&](auto&) { return join(ended++); });
    // Asking only calls OnExitGame. The game ends when the channel's own message arrives, so ended
    // is still 0 here.
    askToLeave();
    EXPECT_EQ(ended, 0);
    CorvidGameSDK::OnSDKCallBack(R"({"action":"exitSuccees"})");
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(ended, 1);
    // Both functions refer to the local counters and must be withdrawn before these go out of
    // scope.
    for (auto method : {"OnExitGame", "foceExit"}) host::offer(method, {});
    GlobalConfig::is_SDK = false;
}

TEST(Inspection, FindsWhatCanNotBeRight) {
    using namespace RegexInspection;
    // An empty fault means that the text is accepted. In the ID number 11010519491231002X the
    // weighted digits add up to 167, which leaves 2 modulo 11 and so demands X, in either case;
    // the same number ending in 1 fails. The one starting with 10 ends in the correct digit 9, so
    // only its province can be at fault.
    struct {
        std::string (*inspect)(std::string_view);
        const char *text, *fault;
    } rows[] = {
        {AccountInspection, "", "手机号不能为空"},
        {AccountInspection, "13800000000", ""},
        {AccountInspection, "013800000000", ""},
        {AccountInspection, "1380000000", "手机号错误，请输入正确手机号！"},
        {AccountInspection, "113800000000", "手机号错误，请输入正确手机号！"},
        {PassWordInspection, "1234567890123456789012345", ""},
        {PassWordInspection, "12345", "密码格式错误，请输入6～20位非空字符！"},
        {PassWordInspection, "      ", "密码格式错误，请输入6～20位非空字符！"},
        {OldPassWordInspection, "", "旧密码不能为空"},
        {CodeInspection, "abc123456", ""},
        {CodeInspection, "12345a6", "验证码错误！"},
        {NameInspection, "阿灯", ""},
        {NameInspection, "Ada L.", ""},
        {NameInspection, "阿D", "姓名错误！"},
        {NameInspection, "灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯灯", "姓名错误！"},
        {IDCardInspection, "11010519491231002X", ""},
        {IDCardInspection, "11010519491231002x", ""},
        {IDCardInspection, "110105194912310021", "身份证号错误！"},
        {IDCardInspection, "101105194912310029", "身份证号错误！"},  // no such province
        {IDCardInspection, "110105900230123", "身份证号错误！"},     // the 30th of February
        {IDCardInspection, "110105900228123", ""},
        {IDCardInspection, "11010519491231002", "身份证号错误！"},
    };
    for (auto& [inspect, text, fault] : rows) EXPECT_EQ(inspect(text), fault) << text;
}
