// Reads everything that the authors made and says, a line each, what is wrong with it, and which texts the
// code asks for that nobody has written, adverts that no network has, names that lead nowhere, and pictures
// that nothing uses. Part of the build.

#include <cstdio>
#include <exception>
#include <set>

#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/app/Installation.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "programs/CheckConditions.h"
#include "programs/CheckGifts.h"
#include "programs/CheckNames.h"
#include "programs/CheckOffers.h"
#include "programs/CheckPictures.h"
#include "programs/SourceUses.h"
#include "ui/adverts/AdPlacement.h"

namespace {

using namespace engine;

Problems CheckSources(const std::filesystem::path& sources) {
    Problems problems;
    for (auto& file : std::filesystem::recursive_directory_iterator(sources)) {
        if (!file.is_regular_file()) continue;
        auto check = [&](int line, auto doCheck) {
            try {
                doCheck();
            } catch (const std::exception& error) {
                problems.push_back(file.path().string() + ":" + std::to_string(line) + ": " + error.what());
            }
        };
        const std::string source = ReadFile(file.path()).value_or("");
        for (auto& use : FindTextUses(source)) check(use.Line, [&] { game::CheckText(use.Table, use.Key); });
        for (auto& use : FindPlacementUses(source))
            check(use.Line, [&] { game::AdPlacement(use.Placement).CheckContent(); });
    }
    return problems;
}

/// A mistake in a prefab is in all that build on it, too, and is told once: by what it is and the object's
/// own name.
std::string WithoutPlace(const std::string& problem) {
    const std::size_t object = problem.find(": ") + 2, end = problem.find(": ", object);
    const std::size_t slash = end == problem.npos ? 0 : problem.rfind('/', end);
    return slash > object && slash != problem.npos ? problem.substr(slash) : problem;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "Usage: check_content DATA_FOLDER SOURCE_FOLDER\n"), 2;
    try {
        Log::SetSink([](Log::Level, std::string_view) {});  // the problems come in one list
        App app(
            {.DataFolder = arguments[1], .PersistentFolder = arguments[1], .Window = false, .Sound = false});
        Problems problems = App::Content().CheckAll();
        if (problems.empty()) {  // else what a mistake leaves out would be missed in many other places, too
            const std::filesystem::path content = std::filesystem::path(arguments[1]) / "content";
            for (auto& found :
                 {CheckSources(arguments[2]), CheckConditions(content), CheckNames(content, arguments[2]),
                  CheckGifts(), CheckOffers(), CheckPictures(content, arguments[2])})
                problems.insert(problems.end(), found.begin(), found.end());
        }
        std::set<std::string> told;
        for (auto& problem : problems)
            if (told.insert(WithoutPlace(problem)).second)
                std::fprintf(stderr, "content problem: %s\n", problem.c_str());
        if (!problems.empty()) return 1;
        ListInstalledFiles(arguments[1]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "content problem: %s\n", error.what());
        return 1;
    }
}
