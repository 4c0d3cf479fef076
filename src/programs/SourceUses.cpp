#include "programs/SourceUses.h"

#include <algorithm>
#include <functional>
#include <regex>

namespace {

/// Visits each place where that call is followed by such arguments.
void ForEachCall(const std::string& source, const std::string& call, const std::regex& arguments,
                 const std::function<void(int line, const std::smatch&)>& visit) {
    for (std::size_t at = source.find(call); at != std::string::npos; at = source.find(call, at + 1)) {
        std::smatch match;
        if (!std::regex_search(source.begin() + at + call.size(), source.end(), match, arguments,
                               std::regex_constants::match_continuous))
            continue;
        visit(static_cast<int>(std::count(source.begin(), source.begin() + at, '\n') + 1), match);
    }
}

}  // namespace

std::vector<TextUse> FindTextUses(const std::string& source) {
    // The key may hold calls of its own; a "+" in it ends the search, as it puts the key together.
    static const std::regex Arguments(
        R"call(\s*(?:LocaTable::|")(\w+)"?\s*,((?:[^()+;]|\((?:[^()]|\([^()]*\))*\))*)\))call");
    static const std::regex Key(R"key((?:^|[?:])\s*"([^"]*)")key");
    std::vector<TextUse> uses;
    ForEachCall(source, "Loca::Get(", Arguments, [&](int line, const std::smatch& match) {
        const std::string keys = match[2];
        for (std::sregex_iterator key(keys.begin(), keys.end(), Key), end; key != end; ++key)
            uses.push_back({line, match[1], (*key)[1]});
    });
    static const std::regex Notice(R"notice("([^"]*)"\s*[,}])notice");
    ForEachCall(source, "LocalizationKey = ", Notice, [&](int line, const std::smatch& match) {
        uses.push_back({line, "Notifications", match[1]});
    });
    return uses;
}

std::vector<PlacementUse> FindPlacementUses(const std::string& source) {
    static const std::regex Arguments(R"call(\s*"([^"]*)"\s*\))call");
    std::vector<PlacementUse> uses;
    ForEachCall(source, "AdPlacement(", Arguments, [&](int line, const std::smatch& match) {
        uses.push_back({line, match[1]});
    });
    return uses;
}
