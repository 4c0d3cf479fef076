#include "programs/CheckBuildCounts.h"

#include <boost/json.hpp>
#include <map>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/content/Content.h"
#include "engine/describe/ParseJson.h"
#include "park/data/BeautifyObjectData.h"

using namespace engine;
namespace json = boost::json;

namespace {

/// How often each object can be built. Its first stage is there from the start.
using Builds = std::map<std::string, std::int64_t, std::less<>>;

Builds AllBuilds() {
    Builds builds;
    for (auto& object : App::Content().All<game::BeautifyObjectData>())
        builds[object->Name()] = static_cast<std::int64_t>(object->BeautifyObjectVisualData.size()) - 1;
    return builds;
}

/// Conditions come in pairs, such as "EventUnlockStatisticName" and "EventUnlockStatisticAmount".
void CheckPairs(const json::object& record, const Builds& builds, const std::string& file,
                Problems& problems) {
    for (auto& [key, name] : record) {
        if (!key.ends_with("StatisticName") || !name.is_string()) continue;
        auto object = builds.find(std::string_view(name.get_string()));
        auto* amount = record.if_contains(std::string(key.substr(0, key.size() - 4)) + "Amount");
        if (object == builds.end() || !amount || !amount->is_int64() || amount->get_int64() <= object->second)
            continue;
        problems.push_back(file + ": " + std::string(key) + " waits until \"" + object->first +
                           "\" has been built " + std::to_string(amount->get_int64()) +
                           " times, which is possible " + std::to_string(object->second) + " times");
    }
}

void CheckBelow(const json::value& value, const Builds& builds, const std::string& file, Problems& problems) {
    if (auto* record = value.if_object()) {
        CheckPairs(*record, builds, file, problems);
        for (auto& member : *record) CheckBelow(member.value(), builds, file, problems);
    } else if (auto* list = value.if_array()) {
        for (auto& entry : *list) CheckBelow(entry, builds, file, problems);
    }
}

}  // namespace

Problems CheckBuildCounts(const std::filesystem::path& content) {
    Problems problems;
    const Builds builds = AllBuilds();
    for (auto& file : std::filesystem::recursive_directory_iterator(content)) {
        if (file.path().extension() != ".json") continue;
        const std::string text = ReadFile(file.path()).value_or("{}");
        if (text.find("StatisticName") == text.npos) continue;
        CheckBelow(ParseJson(text), builds, file.path().lexically_relative(content).string(), problems);
    }
    return problems;
}
