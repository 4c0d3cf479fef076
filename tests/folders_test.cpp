#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "engine/app/Files.h"

namespace {

/// The folders of src/ in the order that ARCHITECTURE.md gives them.
std::vector<std::string> Order() {
    const std::string map = engine::ReadFile("ARCHITECTURE.md").value();
    std::smatch line;
    EXPECT_TRUE(std::regex_search(map, line, std::regex("may include those before it: (.*)")));
    const std::string names = line[1];
    const std::regex name("`(\\w+)`");
    std::vector<std::string> order;
    for (std::sregex_iterator i(names.begin(), names.end(), name); i != std::sregex_iterator(); ++i) {
        order.push_back((*i)[1]);
    }
    return order;
}

TEST(FoldersTest, IncludeOnlyWhatStandsBeforeThem) {
    const auto order = Order();
    const std::regex include("#include \"(\\w+)/");
    for (std::size_t place = 0; place < order.size(); ++place) {
        const std::set<std::string> later(order.begin() + place + 1, order.end());
        for (auto& file : std::filesystem::recursive_directory_iterator("src/" + order[place])) {
            const std::string name = file.path().lexically_relative("src").string();
            if (!file.is_regular_file()) continue;
            const std::string text = engine::ReadFile(file.path()).value();
            for (std::sregex_iterator i(text.begin(), text.end(), include); i != std::sregex_iterator();
                 ++i) {
                EXPECT_FALSE(later.contains((*i)[1])) << name << " includes something of " << (*i)[1];
            }
        }
    }
}

}  // namespace
