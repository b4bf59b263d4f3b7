// Runs the local server alone, for games on this machine that are started without their own.
#include <cstdio>

#include "server/localServer.hpp"

int main() try {
    LocalServer server(5080);  // as the packed settings say
    std::printf("%s\nEnter ends it.\n", server.url().c_str());
    std::getchar();
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
