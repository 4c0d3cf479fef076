#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "engine/app/Files.h"

namespace {

/// What a pattern's first group matches in a text, each time.
std::vector<std::string> AllIn(const std::string& text, const char* pattern) {
    const std::regex regex(pattern);
    std::vector<std::string> all;
    for (std::sregex_iterator i(text.begin(), text.end(), regex); i != std::sregex_iterator(); ++i) {
        all.push_back((*i)[1]);
    }
    return all;
}

/// The files below a folder, by their paths from here.
std::vector<std::string> FilesIn(const char* folder) {
    std::vector<std::string> files;
    for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.is_regular_file()) files.push_back(file.path().string());
    }
    return files;
}

std::string Read(const std::string& file) { return engine::ReadFile(file).value(); }

/// Where in the order that file of src/ stands: a part of a folder may come before the rest.
std::ptrdiff_t PlaceOf(const std::string& file, const std::vector<std::string>& order) {
    for (auto folder = file; !folder.empty();) {
        folder.resize(folder.find_last_of('/') == folder.npos ? 0 : folder.find_last_of('/'));
        auto place = std::find(order.begin(), order.end(), folder);
        if (place != order.end()) return place - order.begin();
    }
    return -1;
}

TEST(FoldersTest, IncludeOnlyWhatStandsAboveThem) {
    const auto order = AllIn(Read("ARCHITECTURE.md"), "\n\\| `src/([\\w/]+)/`");
    for (auto& file : FilesIn("src")) {
        const std::string name = file.substr(4);
        if (name.starts_with("server/")) continue;  // a program of its own
        const auto place = PlaceOf(name, order);
        EXPECT_GE(place, 0) << "ARCHITECTURE.md has no line for the folder of " << name;
        for (auto& included : AllIn(Read(file), "#include \"(\\w+/[^\"]+)\""))
            EXPECT_LE(PlaceOf(included, order), place) << name << " includes " << included;
    }
}

TEST(FoldersTest, TheMapLeadsToWhatExists) {
    const auto paths = AllIn(Read("ARCHITECTURE.md"), "`([\\w./]+(?:/|\\.h|\\.cpp|\\.json))`");
    EXPECT_GT(paths.size(), 50u);
    std::filesystem::path folder;  // the last one named, in which files may lie that are named without theirs
    for (auto& path : paths) {
        EXPECT_TRUE(std::filesystem::exists(path) || std::filesystem::exists(folder / path)) << path;
        if (path.ends_with('/')) folder = path;
    }
}

/// Also in the heads of files to which the map leads.
TEST(FoldersTest, TestScenesThatAreNamedExist) {
    std::string scenes, comments = Read("ARCHITECTURE.md") + Read("README.md");
    for (auto& folder : {"src", "content"}) {
        for (auto& file : FilesIn(folder)) {
            if (file.ends_with(".svg")) continue;
            const std::string text = Read(file);
            if (text.find("\"type\": \"Scene\"") != text.npos) scenes += text;
            if (text.find("./play ") != text.npos) comments += text.substr(0, text.find("{ \"type\""));
        }
    }
    for (auto& scene : AllIn(comments, "\\./play ([A-Z][a-z]\\w*)"))
        EXPECT_NE(scenes.find("\"" + scene + "\": {"), scenes.npos) << scene;
}

}  // namespace
