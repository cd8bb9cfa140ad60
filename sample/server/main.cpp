// local_server [GAME_PORT [WEB_PORT]]
#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "sample/server/local_server.h"

int main(int argc, char** argv) try {
    sigset_t end;
    sigemptyset(&end);
    sigaddset(&end, SIGINT);
    sigaddset(&end, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &end, nullptr);  // for all threads, so that sigwait gets them

    const sample::LocalServer server(argc > 1 ? std::atoi(argv[1]) : 8150, argc > 2 ? std::atoi(argv[2]) : 8151);
    std::printf("game port %d, web port %d\n", server.gamePort(), server.webPort());
    std::fflush(stdout);
    int signal;
    sigwait(&end, &signal);
    return 0;
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
}
