#include "programs/CheckNames.h"

#include <boost/algorithm/string/predicate.hpp>
#include <boost/json.hpp>
#include <map>
#include <set>

#include "core/statistics/DefaultStatisticName.h"
#include "engine/app/Files.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/ParseJson.h"
#include "merge/objects/MergeObjectState.h"

using namespace engine;
namespace json = boost::json;

namespace {

/// How often each text stands in quotes.
using Quotes = std::map<std::string, int, std::less<>>;

void FindQuotes(const std::string& text, Quotes& quotes) {
    for (std::size_t start = text.find('"'); start != text.npos; start = text.find('"', start + 1)) {
        std::size_t end = start + 1;
        while (end < text.size() && text[end] != '"' && text[end] != '\n') end += text[end] == '\\' ? 2 : 1;
        if (end >= text.size()) return;
        if (text[end] == '"') ++quotes[text.substr(start + 1, end - start - 1)];
        start = end;
    }
}

/// Where content names something, and what is wrong when nothing else does.
struct Use {
    std::string File, Problem, Name;
};

/// None for members whose names are checked elsewhere, or are no names.
std::string ProblemOf(std::string_view member) {
    static const std::set<std::string_view> counts{"unlockedBy",         "comesWith",
                                                   "leavesWith",         "StoryStartIdentifier",
                                                   "StoryEndIdentifier", "LockConditionName"};
    static const std::set<std::string_view> things{"pointsAt",         "lightsUp",         "partsToHide",
                                                   "partsToShow",      "finishIdentifier", "beautifyObject",
                                                   "QuestProviderName"};
    const bool isCount = boost::iends_with(member, "Statistic") ||
                         boost::iends_with(member, "StatisticName") || member.ends_with("StatisticKey") ||
                         counts.contains(member);
    if (!isCount && !things.contains(member)) return "";
    return std::string(member) + (isCount ? ": nothing counts" : ": there is no");
}

/// `problem` is that of the member which holds the value.
void FindUses(const json::value& value, const std::string& problem, const std::string& file,
              std::vector<Use>& uses) {
    if (auto* list = value.if_array()) {
        for (auto& entry : *list) FindUses(entry, problem, file, uses);
    } else if (auto* record = value.if_object()) {
        for (auto& [key, member] : *record) FindUses(member, ProblemOf(key), file, uses);
    } else if (value.is_string() && !value.get_string().empty() && !problem.empty()) {
        uses.push_back({file, problem, std::string(value.get_string())});
    }
}

/// Many are put together from such texts: "Story_TheDrawer", "Grass_SourceFeed_lvl_2", "topHUD/Coin".
bool IsPutTogether(std::string_view name, const Quotes& quotes) {
    if (name.find_first_not_of("0123456789_") == name.npos) return true;
    auto isQuoted = [&](std::string_view part) {
        const std::string text(part);
        return quotes.contains(text) || quotes.contains(text + "_") || quotes.contains("_" + text) ||
               quotes.contains("_" + text + "_");
    };
    for (std::size_t end = name.find_first_of("_/"); end != name.npos;
         end = name.find_first_of("_/", end + 1)) {
        const std::string_view rest = name.substr(end + 1);
        if (isQuoted(name.substr(0, end)) && (isQuoted(rest) || IsPutTogether(rest, quotes))) return true;
    }
    return false;
}

}  // namespace

Problems CheckNames(const std::filesystem::path& content, const std::filesystem::path& sources) {
    Quotes quotes, used;
    for (auto& [state, name] : NamedValues<game::MergeObjectState>) ++quotes[name];
    for (auto& [count, name] : NamedValues<game::DefaultStatisticName>) ++quotes[name];
    std::vector<Use> uses;
    for (auto& folder : {content, sources}) {
        for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (!file.is_regular_file()) continue;
            const std::string text = ReadFile(file.path()).value_or("");
            FindQuotes(text, quotes);
            const std::string name = file.path().lexically_relative(content).string();
            if (file.path().extension() == ".json" &&
                !name.starts_with("tests/"))  // they count what they like
                FindUses(ParseJson(text), "", name, uses);
        }
    }
    for (auto& use : uses) ++used[use.Name];
    Problems problems;
    for (auto& use : uses)
        if (quotes[use.Name] <= used[use.Name] && !IsPutTogether(use.Name, quotes))
            problems.push_back(use.File + ": " + use.Problem + " \"" + use.Name + "\"");
    return problems;
}
