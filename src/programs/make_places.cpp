// Makes what the game and the art packer read of the authors' tables of the park's places. Part of the build.

#include <cstdio>

#include "programs/places/PlaceTable.h"

int main(int count, char** arguments) {
    if (count < 4) return std::fprintf(stderr, "usage: make_places SHAPES OUTPUT_FOLDER TABLE...\n"), 2;
    engine::Problems problems;
    auto files = MakePlaces({arguments + 3, arguments + count}, arguments[1], problems);
    return WriteMadeFiles(files, arguments[2], problems);
}
