// Makes what the game and its server read of the authors' table of products. Part of the build.

#include <cstdio>

#include "engine/app/Files.h"
#include "programs/ProductTable.h"

int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "usage: make_products TABLE OUTPUT_FOLDER\n"), 2;
    engine::Problems problems;
    auto files = MakeProducts(engine::ReadFile(arguments[1]).value_or(""), arguments[1], problems);
    return WriteMadeFiles(files, arguments[2], problems);
}
