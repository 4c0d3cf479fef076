// The game server, for the programs of this machine. `server FILE` serves from that database; its first line
// says where.

#include <sys/prctl.h>
#include <sys/stat.h>

#include <csignal>
#include <cstdio>
#include <exception>

#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "server/http/Room.h"

int main(int count, char** arguments) {
    using namespace server;
    Options options;
    try {
        options = ReadOptions({arguments + 1, arguments + count});
        ::prctl(PR_SET_PDEATHSIG, SIGTERM);  // nobody asks a server whose game has ended
        ::umask(077);                        // other users have no business with the players' saves
        options.MostLines = std::min(options.MostLines, Room::ForLines());
        GameServer game(options);
        HttpServer http({.Answer = [&game](const HttpRequest& request) { return game.Handle(request); },
                         .MayBeLong = [&game](const HttpRequest& head) { return game.MayBeLong(head); },
                         .Hear = [&game](const std::shared_ptr<Line>& line,
                                         const std::string& text) { return game.Hear(line, text); },
                         .LineLifetime = options.LineLifetime});
        std::printf("%s\n", http.Uri().c_str());
        std::fflush(stdout);
        http.Run();
        return 0;
    } catch (const std::invalid_argument& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game server cannot start on %s: %s\n", options.File.c_str(), error.what());
        return 1;
    }
}
