// Broken, unreadable and newer save files, and a disk that can't be written.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/core/compress.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/text.hpp"
#include "net/accountService.hpp"
#include "net/mailProxy.hpp"
#include "net/payProxy.hpp"
#include "net/userProxy.hpp"
#include "server/game/answers.hpp"
#include "server/game/orders.hpp"
#include "server/game/players.hpp"
#include "tests/net/online.hpp"

namespace {
struct Saves : testing::Test, Online {
    // The name is the MD5 of the device name that signIn() sends, so what a test writes here is
    // the record the server reads for that player.
    std::string file = folder.path + "players/" + md5("dev-1") + ".json";

    Saves() {
        // The tests provoke failures on purpose, so log lines go to a sink that drops them. The
        // setting outlives the fixture, hence the reset in the destructor.
        redirectLog([](Level, std::string_view) {});
    }
    ~Saves() { redirectLog({}); }
    bool signIn() { return bool(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯"))); }
    // Looks for a part of a text among the messages shown so far, so tests depend neither on their
    // order nor on their full wording.
    bool told(std::string_view words) {
        return std::ranges::any_of(shown, [&](auto& text) { return text.find(words) != text.npos; });
    }
};
}  // namespace

TEST_F(Saves, ABrokenRecordIsReplacedByYesterdays) {
    ASSERT_TRUE(signIn());
    // The list is built once, before the first pass damages the file. The first text breaks off
    // after 500 bytes, while "null" is valid JSON but holds no record.
    for (std::string broken : {readFile(file).value().substr(0, 500), std::string("null")}) {
        // The file is swapped while no server runs, so the next one has to take the damaged text
        // from the disk.
        server.reset();
        writeFile(file, broken);
        server.emplace().handToClient();
        ASSERT_TRUE(signIn());
        EXPECT_EQ(me.baseInfo.name, "阿灯");
        auto mails = resultOf(MailProxy::QueryMyMails());
        ASSERT_TRUE(mails);
        EXPECT_EQ(mails->mailQueue.at(0).title, "存档已恢复");
        // The damaged text is kept beside the record. The second pass expects "null" here, so a
        // newer damaged file replaces the older copy.
        EXPECT_EQ(readFile(file + ".broken"), broken);
    }
    ASSERT_TRUE(resultOf(UserProxy::DelUserUid()));
    for (const char* copy : {"", ".yesterday", ".broken"}) EXPECT_FALSE(fileExists(file + copy)) << copy;
}

TEST_F(Saves, WhatCantBeReadIsLeftAloneAndTold) {
    ASSERT_TRUE(signIn());
    // The text up to the first comma, which is the record's first member, gives way to form 99 and
    // the rest stays as it was.
    std::string whole = readFile(file).value(), newer = "{\"form\":99" + whole.substr(whole.find(','));
    // Clears the messages after the restart, so the words found belong to this sign-in and not to
    // an earlier case.
    auto refused = [&](const char* words) {
        restartServer();
        shown.clear();
        EXPECT_FALSE(signIn());
        EXPECT_TRUE(told(words)) << words;
    };
    writeFile(file, newer);
    refused("请更新游戏");
    EXPECT_EQ(readFile(file), newer);

    deleteFile(file);
    std::filesystem::create_symlink("/proc/self/mem", file);  // can be opened, but not read, as on a failing disk
    refused("存档无法读取");

    // Without yesterday's copy there is nothing to fall back on, so damage now ends in a refusal
    // and the file keeps its content.
    deleteFile(file + ".yesterday");
    writeFile(file, "{");
    refused("存档已损坏");
    EXPECT_EQ(readFile(file), "{");

    deleteFile(file);
    // A directory exists under the name but has no text to read. It must not pass for a missing
    // record, because that would start a new player.
    std::filesystem::create_directory(file);
    refused("存档无法读取");
}

TEST_F(Saves, AFailedSaveRefusesTheCommand) {
    ASSERT_TRUE(signIn());
    std::string whole = readFile(file).value();
    std::filesystem::create_directory(file + ".new");  // nothing can be written there
    EXPECT_FALSE(resultOf(UserProxy::SetUserNickName("点灯人")));
    EXPECT_TRUE(told("存档失败"));
    // The save fails at the name beside the record, so the last good record must still be there
    // byte for byte.
    EXPECT_EQ(readFile(file), whole);
    std::filesystem::remove(file + ".new");
    EXPECT_TRUE(resultOf(UserProxy::SetUserNickName("点灯人"))) << "the name was still free to take";
}

// The goods and the number of their order are in the same save.
TEST_F(Saves, WhatIsPaidComesOnceWhateverFails) {
    ASSERT_TRUE(signIn());
    int64_t id = pay(8001);
    int cash = me.baseInfo.cash;
    // The inner folder keeps the outer one from being empty, so a plain remove() can't clear it
    // away. That is also why remove_all() is needed below.
    std::filesystem::create_directories(file + ".new/full");  // nothing can be written there
    EXPECT_FALSE(resultOf(PayProxy::PayDeliverGoods(id)));
    EXPECT_FALSE(signIn()) << "the goods would come now";
    std::filesystem::remove_all(file + ".new");
    restartServer();
    ASSERT_TRUE(signIn());
    // Measured instead of written down, since the amount depends on the shop's table.
    int bought = me.baseInfo.cash - cash;
    EXPECT_GT(bought, 0);
    EXPECT_EQ(resultOf(MailProxy::QueryMyMails())->mailQueue.at(0).title, "购买的商品已到账");
    EXPECT_EQ(refusalOf(PayProxy::PayDeliverGoods(id)), ErrCode::pay_order_drawed);
    ASSERT_TRUE(signIn());
    EXPECT_EQ(me.baseInfo.cash, cash + bought);
    // If the plain amount were 100, the first purchase would have brought 200, and this one adds
    // half of that, 100.
    ASSERT_TRUE(resultOf(PayProxy::PayDeliverGoods(pay(8001))));
    EXPECT_EQ(me.baseInfo.cash, cash + bought + bought / 2) << "only the first one counts double";

    ASSERT_TRUE(resultOf(UserProxy::DelUserUid()));
    ASSERT_TRUE(signIn());
    EXPECT_EQ(me.baseInfo.cash, cash) << "a new player gets nothing from old orders";
    id = pay(8001);
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-2", 1, "阿灯")));
    EXPECT_EQ(refusalOf(PayProxy::PayDeliverGoods(id)), ErrCode::pay_order_uid) << "another player has paid";

    // A separate order file, in which an order is made but no payment is ever reported.
    Orders orders(folder.path + "unpaid.json");
    const PayOrder wanted{.accountId = me.uid, .amount = join(config().shop[8001].price), .product_id = "8001"};
    const std::string made = nlohmann::json::parse(orders.order(toJson(wanted), "wx")).at("cpOrderId");
    EXPECT_THROW(orders.paidOrder(made, me.uid), Refused) << "nobody has paid";
}

TEST_F(Saves, BrokenOrdersKeepNobodyOut) {
    ASSERT_TRUE(signIn());
    int cash = me.baseInfo.cash;
    pay(8001, "一袋\xE5\x85");  // cut off within a letter
    // This name hides the fixture's file: here it is the list of orders, not the player's record.
    const std::string file = folder.path + "orders.json", whole = readFile(file).value();
    // The copy is damaged too, so no order can be read at all. Signing in must still work, only
    // without the goods.
    for (const char* copy : {"", ".yesterday"}) writeFile(file + copy, "{");
    ASSERT_TRUE(signIn());
    EXPECT_EQ(me.baseInfo.cash, cash);
    writeFile(file, whole);
    ASSERT_TRUE(signIn());
    EXPECT_GT(me.baseInfo.cash, cash) << "the goods come later";
    // The two bytes left of the cut letter come back as one question mark each.
    EXPECT_NE(resultOf(MailProxy::QueryMyMails())->mailQueue.at(0).content.find("一袋??"), std::string::npos);
}

// played.json.gz is the packed save of a player who owns one of each kind. It lacks members that are newer, until this
// makes it again: build/release/evening --players 1 --days 3 --keep tests/config/played.json.gz
TEST_F(Saves, KeepEachNameAndValueOfOlderOnes) {
    using nlohmann::json;
    std::string played = gunzipped(readFile(projectFolder() + "tests/config/played.json.gz").value());
    // flatten() turns nested members into pairs of path and value, so a failure names the exact
    // member that was lost or changed on the way through Account.
    const json kept = json::parse(played).flatten(), read = json::parse(toJson(fromJson<Account>(played))).flatten();
    for (auto& [name, value] : kept.items())
        if (name != "/form") EXPECT_EQ(read.value(name, json("gone")), value) << name;
}

TEST_F(Saves, OneServerHasThePlayers) {
    EXPECT_THROW(LocalServer(), std::runtime_error);
    std::string url = server->url();
    {
        OwnFolder another;
        // The other folder leaves the port as the only thing in dispute. It is cut from the
        // address after the last colon, so an address with ":40123" gives 40123.
        EXPECT_THROW(LocalServer(number<int>(url.substr(url.rfind(':') + 1, 5))), std::runtime_error) << "its port";
    }
    restartServer();
    EXPECT_TRUE(signIn());
}
