#include "programs/CheckConditions.h"

#include <boost/json.hpp>
#include <map>

#include "animals/feeding/AnimalData.h"
#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/content/Content.h"
#include "engine/describe/ParseJson.h"
#include "park/data/BeautifyLevelData.h"
#include "park/data/BeautifyObjectData.h"

using namespace engine;
namespace json = boost::json;

namespace {

/// How far each count goes that comes to an end.
using Ends = std::map<std::string, std::int64_t, std::less<>>;

Ends AllEnds() {
    Ends ends{{"BeautifyLevel", std::ssize(App::Content().All<game::BeautifyLevelData>())}};
    for (auto& animal : App::Content().All<game::AnimalData>())
        ends["Animal_" + animal->Name() + "_Level"] = animal->HighestLevel();
    // The first stage of an object is there from the start.
    for (auto& object : App::Content().All<game::BeautifyObjectData>())
        ends[object->Name()] = std::ssize(object->BeautifyObjectVisualData) - 1;
    return ends;
}

/// Conditions come in pairs, such as "EventUnlockStatisticName" and "EventUnlockStatisticAmount".
const json::value* AmountFor(const json::object& record, std::string_view name) {
    if (name == "unlockedBy") return record.if_contains("unlockAmount");
    if (!name.ends_with("StatisticName")) return nullptr;
    const std::string stem(name.substr(0, name.size() - 4));
    auto* amount = record.if_contains(stem + "Amount");
    return amount ? amount : record.if_contains(stem + "Value");
}

void CheckPairs(const json::object& record, const Ends& ends, const std::string& file, Problems& problems) {
    for (auto& [key, name] : record) {
        auto* amount = name.is_string() ? AmountFor(record, key) : nullptr;
        if (!amount || !amount->is_int64()) continue;
        auto end = ends.find(std::string_view(name.get_string()));
        if (end == ends.end() || amount->get_int64() <= end->second) continue;
        problems.push_back(file + ": " + std::string(key) + " waits until \"" + end->first + "\" is " +
                           std::to_string(amount->get_int64()) + ", and it never gets beyond " +
                           std::to_string(end->second));
    }
}

void CheckBelow(const json::value& value, const Ends& ends, const std::string& file, Problems& problems) {
    if (auto* record = value.if_object()) {
        CheckPairs(*record, ends, file, problems);
        for (auto& member : *record) CheckBelow(member.value(), ends, file, problems);
    } else if (auto* list = value.if_array()) {
        for (auto& entry : *list) CheckBelow(entry, ends, file, problems);
    }
}

}  // namespace

Problems CheckConditions(const std::filesystem::path& content) {
    Problems problems;
    const Ends ends = AllEnds();
    for (auto& file : std::filesystem::recursive_directory_iterator(content)) {
        if (file.path().extension() != ".json") continue;
        const std::string text = ReadFile(file.path()).value_or("{}");
        if (text.find("StatisticName") == text.npos && text.find("unlockedBy") == text.npos) continue;
        CheckBelow(ParseJson(text), ends, file.path().lexically_relative(content).string(), problems);
    }
    return problems;
}
