#include "programs/TextUses.h"

#include <algorithm>
#include <regex>

std::vector<TextUse> FindTextUses(const std::string& source) {
    static const std::string Call = "Loca::Get(";
    static const std::regex Arguments(R"call(\s*(?:LocaTable::|")(\w+)"?\s*,\s*"([^"]*)"\s*\))call");
    std::vector<TextUse> uses;
    for (std::size_t at = source.find(Call); at != std::string::npos; at = source.find(Call, at + 1)) {
        std::smatch match;
        if (!std::regex_search(source.begin() + at + Call.size(), source.end(), match, Arguments,
                               std::regex_constants::match_continuous))
            continue;
        auto line = std::count(source.begin(), source.begin() + at, '\n') + 1;
        uses.push_back({static_cast<int>(line), match[1], match[2]});
    }
    return uses;
}
