#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "engine/app/Files.h"

namespace {

/// The folders of src/ in the order that ARCHITECTURE.md gives them.
std::vector<std::string> Order() {
    const std::string map = engine::ReadFile("ARCHITECTURE.md").value();
    std::smatch line;
    EXPECT_TRUE(std::regex_search(map, line, std::regex("may include those before it: (.*)")));
    const std::string names = line[1];
    const std::regex name("`([\\w/]+)`");
    std::vector<std::string> order;
    for (std::sregex_iterator i(names.begin(), names.end(), name); i != std::sregex_iterator(); ++i) {
        order.push_back((*i)[1]);
    }
    return order;
}

/// Where in the order that file stands: a part of a folder may come before the rest.
std::ptrdiff_t PlaceOf(const std::string& file, const std::vector<std::string>& order) {
    for (auto folder = file; !folder.empty();) {
        folder.resize(folder.find_last_of('/') == folder.npos ? 0 : folder.find_last_of('/'));
        auto place = std::find(order.begin(), order.end(), folder);
        if (place != order.end()) return place - order.begin();
    }
    return -1;
}

TEST(FoldersTest, IncludeOnlyWhatStandsBeforeThem) {
    const auto order = Order();
    const std::regex include("#include \"(\\w+/[^\"]+)\"");
    for (auto& file : std::filesystem::recursive_directory_iterator("src")) {
        const std::string name = file.path().lexically_relative("src").string();
        const auto place = file.is_regular_file() ? PlaceOf(name, order) : -1;
        if (place < 0) continue;
        const std::string text = engine::ReadFile(file.path()).value();
        for (std::sregex_iterator i(text.begin(), text.end(), include); i != std::sregex_iterator(); ++i)
            EXPECT_LE(PlaceOf((*i)[1], order), place) << name << " includes " << (*i)[1];
    }
}

}  // namespace
