#include "support/DistantGame.h"

#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <stdexcept>

namespace {

/// Until the other end is closed.
void Serve(int line, const std::vector<DistantGame::Step>& steps, const std::string& serverUri) {
    Game game("Practised", serverUri);
    for (int step; ::read(line, &step, sizeof step) == sizeof step;) {
        const int answer = steps.at(step)(game);
        if (::write(line, &answer, sizeof answer) != sizeof answer) return;
    }
}

}  // namespace

DistantGame::DistantGame(std::vector<Step> steps, std::string serverUri) {
    int ends[2];
    if (::socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
        throw std::runtime_error("There is no line to another process");
    std::fflush(stdout);  // or both would write what waits there
    _process = ::fork();
    if (_process == 0) {
        ::prctl(PR_SET_PDEATHSIG, SIGKILL);  // it would wait for ever when the tests break off
        ::close(ends[0]);
        try {
            Serve(ends[1], steps, serverUri);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "The device failed: %s\n", error.what());
        }
        std::fflush(stdout);
        ::_exit(0);
    }
    ::close(ends[1]);
    _line = ends[0];
}

DistantGame::~DistantGame() {
    ::shutdown(_line, SHUT_RDWR);  // closing it is not enough: games that began later hold a copy
    ::close(_line);
    ::waitpid(_process, nullptr, 0);
}

int DistantGame::Do(int step) {
    int answer = 0;
    if (::write(_line, &step, sizeof step) != sizeof step ||
        ::read(_line, &answer, sizeof answer) != sizeof answer)
        throw std::runtime_error("The device has failed");
    return answer;
}
