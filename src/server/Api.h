#pragma once

#include <span>
#include <string_view>

#include "engine/describe/Json.h"
#include "server/Accounts.h"
#include "server/Lines.h"
#include "server/Options.h"
#include "server/Profiles.h"
#include "server/TrialStore.h"

namespace server {

// To answer another request, add a `Route` to the table of its API, api/NAME.cpp, and a function that
// returns an `Answer` or throws a `Refusal`. Only `desk.Accounts.Of(request)` tells who asks. What is kept
// lies in the tables that Tables.h lists.

/// What the handlers work with.
struct Desk {
    explicit Desk(const server::Options& options)
        : Options(options),
          Database(options.File),
          Accounts(Database, options.TokenLifetime),
          Profiles(Database),
          GuildNames(Database, "guilds", "id", {"name", "tag"}),
          Store(Database, options.Prices, options.AllowAfter),
          Lines(options.MostLines) {}

    server::Options Options;
    server::Database Database;
    server::Accounts Accounts;
    server::Profiles Profiles;
    NameIndex GuildNames;
    TrialStore Store;
    server::Lines Lines;
};

/// What a client can ask of an API. An asterisk in the path stands for any text: "fetch/*".
struct Route {
    std::string_view Verb, Path;
    Answer (*Handle)(const Request&, Desk&);
};

/// The APIs, each in a file of its own, or several. A new table is listed in GameServer.cpp as well.
extern const std::span<const Route> VersionApi, IdentityApi, CloudsaveApi, TrackingApi, RankingApi,
    PaymentApi, StoreApi, GuildsApi, GuildMembersApi, GuildRecruitmentsApi, GuildChatApi;

/// An answer that the client reads as JSON.
template <class T>
Answer Json(const T& content, int status = 200) {
    return {status, engine::ToJson(content), "application/json"};
}

/// The body as a described record; refuses one that does not fit.
template <class T>
T ReadBody(const Request& request) {
    T record;
    engine::Problems problems = engine::FromJson(request.Body, record);
    if (!problems.empty()) throw Refusal{400, problems.front()};
    return record;
}

}  // namespace server
