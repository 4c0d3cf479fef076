// Makes what the game and the art packer read of the authors' table of merge lines. Part of the build.

#include <cstdio>

#include "engine/app/Files.h"
#include "programs/MergeLineTable.h"

int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "usage: make_merge_lines TABLE OUTPUT_FOLDER\n"), 2;
    engine::Problems problems;
    auto files = MakeMergeLines(engine::ReadFile(arguments[1]).value_or(""), arguments[1], problems);
    for (auto& problem : problems) std::fprintf(stderr, "content problem: %s\n", problem.c_str());
    if (!problems.empty()) return 1;
    for (auto& [name, text] : files) {
        auto file = std::filesystem::path(arguments[2]) / name;
        if (engine::ReadFile(file) == text) continue;  // new prices are no reason to pack the art anew
        if (!engine::WriteFile(file, text, engine::ForEverybody))
            return std::fprintf(stderr, "error: %s cannot be written\n", file.c_str()), 1;
    }
    return 0;
}
