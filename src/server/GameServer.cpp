#include "server/GameServer.h"

#include "engine/base/Finally.h"
#include "engine/base/Log.h"
#include "server/guilds/TrialGuilds.h"

namespace server {
namespace {

const struct {
    std::string_view Name;
    const std::span<const Route>& Routes;
} Apis[] = {
    {"version", VersionApi},     {"identity", IdentityApi},
    {"cloudsave", CloudsaveApi}, {"tracking", TrackingApi},
    {"ranking", RankingApi},     {"payment", PaymentApi},
    {"store", StoreApi},         {"guilds", GuildsApi},
    {"guilds", GuildMembersApi}, {"guilds", GuildRecruitmentsApi},
    {"guilds", GuildChatApi},
};

/// What a game says first on its line.
struct Introduction {
    std::string UserJWT;
};
BOOST_DESCRIBE_STRUCT(Introduction, (), (UserJWT))
constexpr std::string_view IntroductionStart = "1-~#";

template <class Work>
bool Succeeds(const Work& work) {
    try {
        return work();
    } catch (const Refusal&) {
        return false;
    } catch (const std::exception& error) {
        engine::Log::Error("[GameServer] ", error.what());
        return false;
    }
}

bool Matches(std::string_view pattern, const std::vector<std::string>& path) {
    for (std::size_t i = 0; i < path.size(); ++i) {
        std::size_t end = std::min(pattern.find('/'), pattern.size());
        std::string_view part = pattern.substr(0, end);
        if (part != "*" && part != path[i]) return false;
        if (end == pattern.size()) return i + 1 == path.size();
        pattern.remove_prefix(end + 1);
    }
    return false;
}

}  // namespace

/// Does all of it or nothing, and only then tells the players that it concerns: they must find it.
template <class Work>
auto GameServer::AsOne(const Work& work) {
    engine::Finally forget = [this] { _desk.Lines.Forget(); };
    Transaction transaction(_desk.Database);
    auto result = work();
    transaction.Commit();
    _desk.Lines.Deliver();
    return result;
}

GameServer::GameServer(const Options& options) : _desk(options), _patience(options.MostChanges) {
    if (!options.TrialGuilds) return;
    Transaction transaction(_desk.Database);
    AddTrialGuilds(_desk);
    transaction.Commit();
}

Answer GameServer::Handle(const HttpRequest& http) {
    try {
        Request request(http);
        if (const int* status = _desk.Options.Fail.Find(request.Api))
            return {*status, "This API is told to answer so"};
        Answer answer = AsOne([&] { return Dispatch(request); });
        if (LosesAnswerTo(request)) return {504, "This answer is told to get lost"};
        return answer;
    } catch (const Refusal& refusal) {
        return {refusal.Status, refusal.Reason};
    } catch (const std::exception& error) {
        engine::Log::Error("[GameServer] ", error.what());
        return {500, "The server has failed"};
    }
}

bool GameServer::LosesAnswerTo(const Request& request) {
    int* left = request.Path.empty() ? nullptr : _desk.Options.Lose.Find(request.Api + "/" + request.Path[0]);
    return left && (*left)-- > 0;
}

bool GameServer::MayBeLong(const HttpRequest& head) {
    return Succeeds([&] {
        const Request request(head);
        return request.Api == "cloudsave" && _desk.Accounts.Of(request) > 0;
    });
}

bool GameServer::Hear(const std::shared_ptr<Line>& line, const std::string& text) {
    auto hear = [&] {
        if (!text.starts_with(IntroductionStart))
            return _desk.Options.PassOn && _desk.Lines.PassOn(line, text);
        Introduction introduction;
        if (!engine::FromJson(text.substr(IntroductionStart.size()), introduction).empty()) return false;
        const std::int32_t player = _desk.Accounts.OfBearer(introduction.UserJWT);
        _patience.Try(player);
        return _desk.Lines.Add(player, line);
    };
    return Succeeds([&] { return AsOne(hear); });
}

Answer GameServer::Dispatch(const Request& request) {
    for (auto& [name, routes] : Apis) {
        if (name != request.Api) continue;
        for (const Route& route : routes) {
            if (route.Verb != request.Verb || !Matches(route.Path, request.Path)) continue;
            if (route.Verb != "GET") {
                if (auto player = _desk.Accounts.FindByBearer(request.Token))
                    _patience.Try(*player, request.Body.size());
            }
            return route.Handle(request, _desk);
        }
    }
    throw Refusal{404, "There is nothing at this address"};
}

}  // namespace server
