/*
 * Fetches files from the content server to the device and reads them back. The transfer runs in
 * the background, while the coroutine awaiting it polls an atomic number once a frame and hands it
 * to a callback. Two paths lead to a fetch: reading a missing file, once the player agrees, and
 * the start of the game, where a dialog works through a list one file at a time. A file that fails
 * there doesn't stop the ones after it.
 */
#include "flow/resources.hpp"

#include <atomic>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/preferences.hpp"
#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/http.hpp"
#include "foundation/install.hpp"
#include "foundation/settings.hpp"
#include "kit/covers.hpp"
#include "kit/questions.hpp"
#include "kit/windows.hpp"

std::string_view ResourceHelper::GetPlatStr() {
    const std::string& channel = ::GetPlatStr();
    // A channel without a pair falls through to "dev", for which CheckDllUrl has a folder of its
    // own.
    for (auto [name, folder] :
         {std::pair("yyb", "and_yyb"), {"taptap", "and"}, {"hykb", "and"}, {"hw", "and_hw"}, {"mi", "and_mi"}})
        if (channel == name) return folder;
    return "dev";
}
std::string ResourceHelper::CheckDllUrl(std::string_view clientVer, std::string_view plat) {
    // The folder follows the game's own channel; plat only travels in the query. "and" and
    // "and_mi" keep this default.
    std::string_view channel = GetPlatStr(), folder = "/bkfo2019";
    if (channel == "dev") folder = "/bkfo2019_dev";
    if (channel == "and_hw") folder = "/bkfo2019_hw";
    if (channel == "and_yyb") folder = "/bkfo2019_yyb";
    return join("https://", FSConfig::Ins().Production_Host, folder,
                "/Gameserver/Amfphp/service_call/InquireApi/CheckUpdateDLL.php?clientVer=", clientVer, "&plat=", plat);
}

Answer<> ResourceHelper::download(std::string name, std::function<void(float)> progress) {
    // Shared, because the background job may still write to it after this coroutine is gone.
    auto there = std::make_shared<std::atomic<float>>(0.f);
    auto load = [=] {
        HttpClient client({.milliseconds = 0, .bytes = 256 << 20, .idleSeconds = 60});
        client.progress = [there](float part) { *there = part; };
        HttpReply reply = client.get(join(FSConfig::Ins().ContentServer_URL, "bkfo/Res/UpdateAndroid/", name));
        // Only a reply with status 200 is written, so an error page can't replace a stored file. A
        // failed write counts as a failed download.
        bool came = reply.status == 200 && writeFile(renewedFile(name), reply.body);
        came ? logInfo(name, "下载完成") : logWarning(name, "下载失败！");
        return came;
    };
    Answer<> done;
    inBackground(load, [done](bool came) { came ? done.arrive() : done.fail(); });
    // progress is called from here and not from the transfer, so it may touch windows. The last
    // value can go unseen, since the loop ends once the answer is settled.
    while (done.open()) {
        progress(*there);
        co_await nextFrame();
    }
    co_await done;
}

Answer<std::string> ResourceHelper::LoadArchive(std::string name) {
    if (!fileExists(packedFile(name))) {
        bool again = co_await ask(join(name, "加载资源失败，是否重新下载该资源？"));
        auto& screen = UI_LoadingWindow::Instance();
        if (again) {
            screen.Show();
            std::function<void(float)> show = [&screen](float part) { screen.SetProgress(part * 100); };
            // outcome() makes a failure a value, so the screen is hidden either way.
            co_await download(name, show).outcome();
            screen.Hide();
        }
    }
    // The path is looked up again, since a download may have changed it. Refusal, failure and an
    // unreadable file all give an empty string.
    co_return readFile(packedFile(name)).value_or("");
}

namespace {
Preference<int> haveAll{"BKFO_DownloadList"};
}

struct UI_DownloadDialog : PopUp<UI_DownloadDialog> {
    Routine loading;

    Answer<> Init(const std::vector<std::string>& names) {
        loading = load(names);
        return closed;
    }
    // Takes the names by value: the coroutine outlives the call, and a reference could dangle
    // after the first suspension.
    Routine load(std::vector<std::string> names) {
        size_t count = 0, came = 0;
        for (const std::string& name : names) {
            count++;
            // Copies the current count: the second of five files at a quarter shows 25% and 2/5.
            std::function<void(float)> show = [=, this, all = names.size()](float part) {
                ui["Panel/ContentText"].text("正在下载：", name, " (", int(part * 100), "%)  (总进度：", count, "/",
                                             all, ")");
            };
            auto loaded = co_await ResourceHelper::download(name, show).outcome();
            came += bool(loaded);
            co_await wait(0.1f);
        }
        haveAll = came == names.size();  // else the next start tries again
        close();
    }
};

Answer<> renewFiles() {
    std::vector<std::string> names;
    std::string list = readFile(packedFile("ResDownloadList")).value_or("");
    for (std::string_view name : split(list, '\n'))
        if (name = trim(name); !name.empty()) names.emplace_back(name);
    if (!names.empty() && !haveAll) co_await open<UI_DownloadDialog>(names);
}
