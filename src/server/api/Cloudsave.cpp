#include "engine/base/Contains.h"
#include "server/Api.h"

namespace server {
namespace {

Answer Upload(const Request& request, Desk& desk) {
    std::int32_t player = desk.Accounts.Of(request);
    if (request.Body.empty()) throw Refusal{400, "There is nothing to keep"};
    desk.Database.Run("INSERT OR REPLACE INTO saves (account, content) VALUES (?, ?)", player, request.Body);
    return {};
}

Answer SaveOf(std::int32_t player, Desk& desk) {
    Query query(desk.Database, "SELECT content FROM saves WHERE account = ?", player);
    if (!query.Next()) throw Refusal{404, "This player has no save here"};
    return {200, query.Text(0)};
}

Answer Download(const Request& request, Desk& desk) { return SaveOf(desk.Accounts.Of(request), desk); }

Answer DownloadOther(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request), other = ToNumber(request.Path[1]);
    if (other != player && !engine::Contains(desk.Options.Support, player))
        throw Refusal{403, "This account may not read the saves of others"};
    return SaveOf(other, desk);
}

const Route Routes[] = {
    {"POST", "record", Upload},
    {"GET", "record", Download},
    {"GET", "record/*", DownloadOther},
};

}  // namespace

const std::span<const Route> CloudsaveApi = Routes;

}  // namespace server
