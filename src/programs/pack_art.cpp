#include <cstdio>

#include "engine/art/PackArt.h"

/// Packs the game's pictures; the build runs it whenever one of them has changed.
int main(int count, char** arguments) {
    if (count != 5) {
        std::fprintf(stderr, "usage: pack_art ART_FOLDER EMOJI_FOLDER OUTPUT_FOLDER MADE_ART_FOLDER\n");
        return 2;
    }
    try {
        auto faults = engine::art::PackArt(arguments[1], arguments[2], arguments[3], arguments[4]);
        for (const std::string& fault : faults) std::fprintf(stderr, "error: %s\n", fault.c_str());
        return faults.empty() ? 0 : 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "error: %s\n", e.what());
        return 1;
    }
}
