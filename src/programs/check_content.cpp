// Reads everything that the authors made and says, a line each, what is wrong with it. Part of the build.

#include <cstdio>
#include <exception>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"

int main(int count, char** arguments) {
    using namespace engine;
    if (count != 2) return std::fprintf(stderr, "Usage: check_content DATA_FOLDER\n"), 2;
    try {
        Log::SetSink([](Log::Level, std::string_view) {});  // the problems come in one list
        App app(
            {.DataFolder = arguments[1], .PersistentFolder = arguments[1], .Window = false, .Sound = false});
        Problems problems = App::Content().CheckAll();
        for (auto& problem : problems) std::fprintf(stderr, "content problem: %s\n", problem.c_str());
        return problems.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "content problem: %s\n", error.what());
        return 1;
    }
}
