#include "server/GameServer.h"

#include "engine/base/Log.h"

namespace server {
namespace {

const struct {
    std::string_view Name;
    const std::span<const Route>& Routes;
} Apis[] = {
    {"version", VersionApi},   {"identity", IdentityApi}, {"cloudsave", CloudsaveApi},
    {"tracking", TrackingApi}, {"ranking", RankingApi},
};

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

Answer GameServer::Handle(const HttpRequest& http) {
    try {
        Request request(http);
        if (const int* status = _desk.Options.Fail.Find(request.Api))
            return {*status, "This API is told to answer so"};
        Transaction transaction(_desk.Database);
        Answer answer = Dispatch(request);
        transaction.Commit();
        return answer;
    } catch (const Refusal& refusal) {
        return {refusal.Status, refusal.Reason};
    } catch (const std::exception& error) {
        engine::Log::Error("[GameServer] ", error.what());
        return {500, "The server has failed"};
    }
}

bool GameServer::IsPlayer(const HttpRequest& http) {
    try {
        _desk.Accounts.Of(Request(http));
        return true;
    } catch (const Refusal&) {
        return false;
    } catch (const std::exception& error) {
        engine::Log::Error("[GameServer] ", error.what());
        return false;
    }
}

Answer GameServer::Dispatch(const Request& request) {
    for (auto& [name, routes] : Apis) {
        if (name != request.Api) continue;
        for (const Route& route : routes) {
            if (route.Verb == request.Verb && Matches(route.Path, request.Path))
                return route.Handle(request, _desk);
        }
    }
    throw Refusal{404, "There is nothing at this address"};
}

}  // namespace server
