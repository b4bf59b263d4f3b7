// Runs the local server alone, for games whose settings.json names it:
//     {"Server_URL": "http://127.0.0.1:5080/qvtm2024server/Gameserver/App/",
//      "ContentServer_URL": "http://127.0.0.1:5080/",
//      "SDKServer_URL": "http://127.0.0.1:5080/", "PayRecords_URL": "http://127.0.0.1:5080/"}
// Text messages to phones appear here.
#include <cstdio>

#include "config/store/store.hpp"
#include "server/localServer.hpp"

int main() try {
    // The design data. In the game the client loads it; without it the server refuses every login.
    loadDesignTables();
    textMessage = [](const std::string& phone, const std::string& words) {
        std::printf("%s: %s\n", phone.c_str(), words.c_str());
    };
    LocalServer server(5080);
    std::printf("%s\nEnter ends it.\n", server.url().c_str());
    std::getchar();
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
