// Makes what the game and the art packer read of the authors' table of merge lines. Part of the build.

#include <cstdio>

#include "engine/app/Files.h"
#include "programs/MergeLineTable.h"

int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "usage: make_merge_lines TABLE OUTPUT_FOLDER\n"), 2;
    engine::Problems problems;
    auto files = MakeMergeLines(engine::ReadFile(arguments[1]).value_or(""), arguments[1], problems);
    return WriteMadeFiles(files, arguments[2], problems);
}
