#include "programs/CheckPictures.h"

#include <set>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/paint/Atlas.h"

using namespace engine;

namespace {

/// Whatever stands in quotes and could be a picture: "UI/Check".
void FindNames(const std::filesystem::path& folder, std::set<std::string, std::less<>>& names) {
    for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        const std::string text = ReadFile(file.path()).value_or("");
        for (std::size_t slash = text.find('/'); slash != text.npos; slash = text.find('/', slash + 1)) {
            const std::size_t start = text.find_last_of("\"\n", slash),
                              end = text.find_first_of("\"\n", slash);
            if (start != text.npos && end != text.npos) names.insert(text.substr(start + 1, end - start - 1));
        }
    }
}

}  // namespace

Problems CheckPictures(const std::filesystem::path& content, const std::filesystem::path& sources) {
    std::set<std::string, std::less<>> names;
    for (auto& folder : {content, sources}) FindNames(folder, names);
    Problems problems;
    for (auto& picture : App::Atlas().Pictures())
        if (!names.contains(picture.Name))
            problems.push_back("nothing uses the picture \"" + std::string(picture.Name) + "\"");
    return problems;
}
