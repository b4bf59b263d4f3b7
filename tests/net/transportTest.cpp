// Commands to a server that misbehaves.
#include <gtest/gtest.h>
#include <httplib.h>

#include <set>
#include <thread>

#include "config/store/msgpack.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/log.hpp"
#include "engine/scene/frame.hpp"
#include "foundation/eventManager.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "net/httpHelperLit.hpp"
#include "net/statHelper.hpp"
#include "tests/net/online.hpp"

namespace {
struct Price_ret : Rewarded {
    RECORD(Price_ret, Rewarded);
    FIELD(int, exp);
};
// The first parameter selects the handler in Rogue::ways. A successful reply takes count off the
// cash, so the cash tells which commands took effect: 1 and 10 leave -11.
constexpr Command<Price_ret(std::string how, int count)> buy{
    CmdCode::shop_BuyGift, "gold store",
    [](Player& me, Price_ret&, std::string, int count) { me.baseInfo.cash -= count; },
    E_FightPowerChangeReason::Gem_Set};

// Global because Subscribe takes the listener as a template argument, which leaves no room for a
// captured object. A test has to clear it before it counts.
std::vector<int> powers;
void hearPower(const ChangeFightPowerEvent& event) { powers.push_back(int(event.Reason)); }

// The time is 500 seconds ahead of the device, so a reply that was read shows in serverTSDiff. The
// text in more follows the last member and must bring its own comma.
std::string success(const std::string& result, const std::string& more = "") {
    return deflated("{\"err\":0,\"result\":" + result + ",\"ts\":" + std::to_string(deviceNow() + 500) + more + "}");
}

// Runs an HTTP server on a thread of its own and points the client at it. A command without an
// entry in ways gets an empty success, so a test only describes the faults it needs.
struct Rogue : testing::Test {
    httplib::Server server;
    std::map<std::string, httplib::Server::Handler> ways;  // by the command's first parameter
    std::mutex lock;
    std::vector<std::string> requests;  // the server's threads write here
    std::vector<std::string> shown, logged;
    std::atomic<bool> isDown = false;  // a gateway answers in its place
    // Declared last, so it is joined before the members that the handlers use are destroyed. The
    // stop() in the destructor lets it end.
    std::jthread thread;

    Rogue() {
        server.set_keep_alive_max_count(1);
        server.Post("/", [this](const httplib::Request& request, httplib::Response& response) {
            std::string text = inflated(request.body);
            httplib::Server::Handler act;  // a copy: the test may replace the handler while a slow one still runs
            {
                std::lock_guard hold(lock);
                requests.push_back(text);
                // Searches for the opening bracket and the whole quoted name, so a way matches
                // only at the start of the parameter list and not as a part of a longer name.
                for (auto& [way, does] : ways)
                    if (text.find("[\"" + way + "\"") != std::string::npos) act = does;
            }
            // Comes after the request was noted, so heard() also lists what the gateway turned
            // away.
            if (isDown) return void(response.status = 502);
            act ? act(request, response) : response.set_content(success("{}"), "");
        });
        // Paths below the root take the statistics forms. Noting the lost form as well lets a test
        // count how often it was sent.
        server.Post("/.+", [this](const httplib::Request& request, httplib::Response& response) {
            std::lock_guard hold(lock);
            response.status = requests.empty() ? 500 : 200;  // the first one gets lost
            requests.push_back(request.path + "?" + request.body);
            response.set_content("heard", "");
        });
        // The port is bound before the thread starts, so the address is known and the system can
        // already queue connections.
        FSConfig::Ins().Server_URL = join("http://127.0.0.1:", server.bind_to_any_port("127.0.0.1"), "/");
        thread = std::jthread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
        resultOf(buy("", 0));  // what an earlier test has left unclear goes first
        requests.clear();
        // The exchange above may have moved the clock and changed the player, so both are reset
        // only after it.
        serverTSDiff = 0;
        me = {};
        me.TK = "sesame";
        shell.tip = shell.warning = [this](const std::string& text) { shown.push_back(text); };
        // The mark tells fatal errors from tips and warnings, which share the list.
        shell.fatalError = [this](const std::string& text) { shown.push_back("!" + text); };
        redirectLog([this](Level, std::string_view line) { logged.emplace_back(line); });
    }
    ~Rogue() override {
        server.stop();
        // The callbacks hold a pointer to this fixture and must not outlive it.
        shell = {};
        serverTSDiff = 0;
        LogHelper::EnableLog = false;
        redirectLog({});
    }
    std::vector<std::string> heard() {
        std::lock_guard hold(lock);
        return requests;
    }
    void says(const std::string& way, std::string body) {
        std::lock_guard hold(lock);
        ways[way] = [body](auto&, httplib::Response& response) { response.set_content(body, ""); };
    }
    // Builds tables with nothing but error messages, as number, type and words, and sends them
    // through the packed form that InitMsgp reads.
    static void configure(std::initializer_list<std::tuple<int, int, Text>> faults) {
        GameConfigData tables;
        for (auto [number, type, words] : faults) *tables.errmsg.add(number) = {.type = type, .msg = words};
        GameConfigData::InitMsgp(pack(tables));
    }
};
}  // namespace

TEST_F(Rogue, EveryExchangeEndsWithOneReply) {
    configure({{303, 0, "?"}});
    std::string good = success("{\"gold\":5}");
    says("empty", "");
    says("cut", good.substr(0, good.size() / 2));
    says("no deflate", "<html>");
    says("no JSON", deflated("busy"));
    says("no record", deflated("[1]"));
    says("nothing", deflated("null"));
    says("wrong", success("{\"gold\":\"much\"}"));
    // One byte more than 2 MiB.
    says("large", std::string((2 << 20) + 1, 'x'));
    // Deflate shrinks at best about 1000 to 1, so these 100 MiB of blanks travel as some 100 KB.
    // Only a limit on the inflated text can stop them.
    says("endless", deflated(std::string(100 << 20, ' ')));
    ways["late"] = [](auto&, auto&) { std::this_thread::sleep_for(std::chrono::milliseconds(1500)); };
    ways["missing"] = [](auto&, httplib::Response& response) { response.status = 404; };
    ways["torn"] = [](auto&, httplib::Response& response) {
        // Promises 100 bytes and gives up before the first, so the connection breaks within the
        // body.
        response.set_content_provider(100, "", [](size_t, size_t, httplib::DataSink&) { return false; });
    };
    struct {
        const char* way;
        ErrCode want;
        const char* words;
    } rows[] = {
        {"empty", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"no JSON", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"no record", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"nothing", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"wrong", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"cut", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"no deflate", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"large", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"endless", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"late", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"torn", ErrCode::exchange_failed, "网络失败! 请检查网络环境!"},
        {"missing", ErrCode::http_status, "NotFound: Not Found"},
    };
    for (auto [way, want, words] : rows) {
        // An optional, so that it can end in the middle of the pass, before the command that has
        // to succeed.
        std::optional<OneTry> once{std::in_place};
        // Less than the 1500 milliseconds that the handler sleeps, so the client gives up first.
        if (way == std::string("late")) httpHelper().client.limits.milliseconds = 900;
        auto reply = resultOf(buy(way, 1));
        EXPECT_EQ(reply.refusal.code, want) << way;
        EXPECT_EQ(reply.refusal.why, words) << way;
        EXPECT_EQ(me.baseInfo.cash, 0) << way;
        EXPECT_EQ(serverTSDiff, 0) << "a reply made here knows nothing of the server's clock";
        // From here on the same command gets a good answer, which shows whether the client asks
        // again.
        says(way, success("{}"));
        once.reset();
        EXPECT_TRUE(resultOf(buy("well", 0))) << "after " << way;
        // The failed command cost 1 and "well" costs 0, so -1 means that the failed one was
        // settled afterwards. After "large" the cash stays at 0. The exchange() clears it for the
        // next row.
        EXPECT_EQ(std::exchange(me.baseInfo.cash, 0), way == std::string("large") ? 0 : -1) << "a late reply counts";
        serverTSDiff = 0;
    }
    auto all = heard();
    // Each of the 12 rows sends its own command and one "well", so 24 different texts remain once
    // repeats are merged. A repeat with other bytes would add to them.
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), 2 * std::size(rows)) << "the same bytes each time";
    EXPECT_EQ(refusalOf(buy(std::string(1 << 20, 'x'), 1)), ErrCode::exchange_failed);
    EXPECT_EQ(heard().size(), all.size()) << "too large to be sent";
    FSConfig::Ins().Server_URL = "http://127.0.0.1:1/";
    EXPECT_EQ(refusalOf(buy("nobody", 1)), ErrCode::exchange_failed);
}

TEST_F(Rogue, NobodyPaysTwiceBehindAGateway) {
    configure({});
    OneTry once;
    isDown = true;
    EXPECT_EQ(refusalOf(buy("first", 1)), ErrCode::http_status);
    // The second command must not overtake one whose outcome is unknown, so it fails as well while
    // the gateway stands in between.
    EXPECT_EQ(refusalOf(buy("second", 10)), ErrCode::http_status) << "the first may have been executed";
    isDown = false;
    EXPECT_TRUE(resultOf(buy("second", 10)));
    EXPECT_EQ(me.baseInfo.cash, -11) << "the first one's reply came late";
    auto sent = heard();
    std::erase_if(sent, [](auto& text) { return text.find("\"first\"") == text.npos; });
    // "first" goes out once for itself and again ahead of both attempts at "second", so there are
    // at least three.
    EXPECT_GT(sent.size(), 2u);
    EXPECT_EQ(std::set(sent.begin(), sent.end()).size(), 1u) << "the same bytes each time";

    // This way stays broken when it is asked again, unlike in the test above. The next command
    // must not wait behind it for good.
    says("broken", "");
    EXPECT_FALSE(resultOf(buy("broken", 1)));
    EXPECT_TRUE(resultOf(buy("other", 0))) << "the server answers, so the broken one is given up";
}

TEST_F(Rogue, RepliesBringWhatReplacesThePlayers) {
    Player before;
    before.baseInfo.gold = 7;
    // An item that the later reply doesn't list, to show that the items are replaced as a whole
    // and not merged.
    before.store.items[9] = 9;
    me = before;
    EXPECT_TRUE(resultOf(buy("nothing new", 0)));
    EXPECT_EQ(me, before);

    // The gold is the new total, not an addition. Item 5 comes twice in the reward, and piece 99
    // isn't in the store.
    says("much", success(R"({"gold":50,"exp":3,"more":[{}],"store":{"items":{"5":6},"equip":{"31":{"typeId":501}}},
                             "reward":["1,2;5,1","5,5"],"reward_equip":["31","99"],"reward_Gem":[]})",
                         ",\"DN\":7"));
    EventManager::Instance().Subscribe<&hearPower>();
    // Delivers what earlier exchanges have left in the queue, so that only the events of the next
    // command are counted.
    EventManager::Instance().update(0);
    powers.clear();
    auto reply = resultOf(buy("much", 2));
    ASSERT_TRUE(reply);
    EXPECT_EQ(reply->exp, 3);
    EXPECT_EQ(me.baseInfo.gold, 50);
    EXPECT_EQ(me.baseInfo.cash, -2);
    EXPECT_EQ(me.store.items, (Info_Store::Counts{{5, 6}}));
    std::string items;
    for (auto& item : reply->items()) items += item.uid + "=" + item.ToString() + " ";
    // Item 5 is merged from 1 and 5 into 6. Piece 31 gets its type 501 from the store that came
    // with the same reply, and 99 is left out.
    EXPECT_EQ(items, "=1,2 =5,6 31=501,1 ");
    EXPECT_TRUE(powers.empty()) << "told in the next frame";
    EventManager::Instance().update(0);
    // The reason is the one given as the last part of the command buy.
    EXPECT_EQ(powers, std::vector{int(E_FightPowerChangeReason::Gem_Set)});
    EXPECT_NEAR(double(serverTSDiff), 500, 1);
    // With RespVo as the reply type the caller gets the envelope, and so DN, which stands beside
    // the result and not in it.
    constexpr Command<RespVo(std::string how)> whole{CmdCode::shop_BuyGift};
    EXPECT_EQ(resultOf(whole("much"))->DN, 7);

    constexpr Command<Ret_null(std::string how)> begin{CmdCode::fight_startFight, "gold"};
    for (auto result : {"[]", "[1]", "\"well\"", "1", "true", "null", "{\"gold\":51}"}) {
        says("begin", success(result));
        EXPECT_TRUE(resultOf(begin("begin"))) << "nothing is expected, and there is " << result;
    }
    // Though the command expects nothing, the gold in the last result still reached the player.
    EXPECT_EQ(me.baseInfo.gold, 51);
}

struct Tally {
    int arrived = 0, failed = 0;
};
// A coroutine that nobody waits for. Its parameters live in its own frame, so the shared tally
// stays valid even if the test returns early.
static Answer<> watch(Answer<Price_ret> answer, int index, std::shared_ptr<Tally> tally) {
    auto reply = co_await answer.outcome();
    // The number of replies so far equals the index only if replies come in the order of the
    // commands.
    EXPECT_EQ(index, tally->arrived++);
    EXPECT_TRUE(reply) << index;
    if (!reply) tally->failed += reply.refusal.code == ErrCode::exchange_failed;
}

TEST_F(Rogue, ThousandsOfCommandsEndOnceAndInOrder) {
    configure({});
    constexpr int count = 1000;
    std::atomic<int> asked = 0;
    ways["go"] = [&](auto&, httplib::Response& response) {
        // Tears every tenth request, repeats included. If nothing else fails, 1000 good replies
        // take 1111 requests, 111 of them torn.
        if (asked++ % 10 == 9)
            response.set_content_provider(100, "", [](size_t, size_t, httplib::DataSink&) { return false; });
        else
            response.set_content(success("{}"), "");
    };
    auto tally = std::make_shared<Tally>();
    for (int i = 0; i < count; i++) watch(buy("go", i), i, tally);
    exchangeAll();
    EXPECT_EQ(tally->arrived, count);
    EXPECT_EQ(tally->failed, 0);
    auto sent = heard();
    EXPECT_GT(sent.size(), size_t(count)) << "what was torn is sent again";
    // unique() merges only neighbours, so reaching 1000 also proves that a repeat directly follows
    // its original, before the next command.
    sent.erase(std::unique(sent.begin(), sent.end()), sent.end());
    ASSERT_EQ(sent.size(), size_t(count)) << "as the same bytes";
    for (int i = 1; i < count; i++) {
        // The digits begin 5 characters after the start of "SN": with its quotes and colon. The
        // numbers must rise by one without a gap.
        auto number = [&](int at) { return std::stoi(sent[at].substr(sent[at].find("\"SN\":") + 5)); };
        ASSERT_EQ(number(i), number(i - 1) + 1);
    }
}

TEST_F(Rogue, RefusalsAreToldInOnePlace) {
    struct {
        const char *reply, *want;
    } rows[] = {
        {R"({"err":1,"errmsg":""})", "tip"},
        {R"({"err":1,"errmsg":"own words"})", "own words"},
        {R"({"err":2})", "!last"},
        {R"({"err":3,"errmsg":"x"})", ""},
        {R"({"err":4,"errmsg":"x"})", ""},
        {R"({"err":1021})", "!消息超时,或者本地设备时间与现实时间差距较大!"},
        {R"({"err":1,"result":"unreadable"})", "tip"},
    };
    auto told = [&](const std::string& reply) {
        says("no", deflated(reply));
        shown.clear();
        EXPECT_FALSE(resultOf(buy("no", 1)));
        EXPECT_LE(shown.size(), 1u);
        return shown.empty() ? "" : shown[0];
    };
    // Type 0 is shown as a tip or warning, type 1 as a fatal error and type 2 not at all. Number 4
    // has no row and stays silent even with words of its own, while 1021 shows a fixed text
    // instead of "late".
    configure({{1, 0, "tip"}, {2, 1, "last"}, {3, 2, "hidden"}, {1021, 1, "late"}});
    for (auto [reply, want] : rows) EXPECT_EQ(told(reply), want) << reply;
    // This byte is nil in MessagePack, so no error messages are known. The server's own words are
    // then shown as a fatal error.
    GameConfigData::InitMsgp("\xc0");
    EXPECT_EQ(told(R"({"err":1,"errmsg":"maintenance"})"), "!maintenance") << "before the tables are there";
    EXPECT_EQ(told(R"({"err":1})"), "");
}

TEST_F(Rogue, FormsGoBesideTheCommandsAndEventsUntilTheyAreHeard) {
    StatHelper& statistics = StatHelper::Instance();
    statistics.AddEvent("e_k_7", "1", "1");
    EXPECT_TRUE(statistics.statLogs.empty()) << "nobody is counted";
    // Put into the list directly, since AddEvent takes nothing while no player is signed in.
    statistics.statLogs.push_back({"雾", "a&b", "1"});
    while (heard().size() < 2) Frame().run(0.01f);
    // Ten more frames give a form that was already heard the chance to go out a third time, which
    // would fail the comparison below.
    for (int frame = 0; frame < 10; frame++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frame().run(0.01f);
    }
    // The question mark is the one that the handler puts between path and body. The letter is sent
    // as its three UTF-8 bytes, and the & within the value as %26, so it can't split the form.
    std::string event =
        "/service_call/InquireApi/ReportStatLog.php?eventName=%E9%9B%BE&EArgKey=a%26b&EArgValue=1&UID=-&zoneid=0";
    EXPECT_EQ(heard(), (std::vector{event, event}));

    // A request that can't connect must still end, or the loop below would run forever.
    auto refused = HttpHelperLit::Get("http://127.0.0.1:1/");
    while (refused.open()) awaitArrival(), runArrived();
    EXPECT_FALSE(resultOf(refused));
}

TEST_F(Rogue, TheTokenReachesTheServerAndNoLog) {
    LogHelper::EnableLog = true;
    // The token holds escaped quotes, so hiding it must not stop at the first quote inside.
    says("in", success(R"({"TK":"open \"sesame\"","exp":1})"));
    // The result breaks off within the token, so the log can't rely on a reply that parses.
    says("half", success(R"({"TK":"sesame)"));
    resultOf(buy("in", 1));
    // The comma keeps the temporary alive until the end of the statement, so it covers the
    // exchange.
    OneTry(), resultOf(buy("half", 1));
    auto sent = heard();
    EXPECT_NE(sent[0].find(R"("paras":["in",1])"), std::string::npos) << sent[0];
    EXPECT_NE(sent[0].find(R"("TK":"sesame")"), std::string::npos);
    std::string all;
    for (auto& line : logged) all += line + "\n";
    EXPECT_EQ(all.find("sesame"), std::string::npos) << all;
    EXPECT_NE(all.find(R"("TK":"******")"), std::string::npos) << all;
    // Shows that replies were logged at all; otherwise a silent log would pass the search for the
    // token.
    EXPECT_NE(all.find("[RECV:]("), std::string::npos) << all;
}
