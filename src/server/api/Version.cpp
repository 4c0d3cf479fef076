#include "engine/base/Version.h"
#include "server/Api.h"

namespace server {
namespace {

struct ServiceVersion {
    std::string Name, Version;
    static constexpr std::string_view JsonNames[] = {"name", "version"};
};
BOOST_DESCRIBE_STRUCT(ServiceVersion, (), (Name, Version))

Answer Status(const Request& request, Desk& desk) {
    if (desk.Options.Maintenance) throw Refusal{503, "The server is in maintenance"};
    if (engine::ReadVersion(request.Path[2]) < desk.Options.OldestClient)
        throw Refusal{404, "This version of the game is too old"};
    return Json(std::vector<ServiceVersion>{{"identity", "1"},
                                            {"cloudsave", "1"},
                                            {"tracking", "1"},
                                            {"ranking", "1"},
                                            {"payment", "1"},
                                            {"store", "1"},
                                            {"guilds", "1"}});
}

const Route Routes[] = {
    {"GET", "status/*/*", Status},  // the channel, "production" or "develop", and the client's version
};

}  // namespace

const std::span<const Route> VersionApi = Routes;

}  // namespace server
