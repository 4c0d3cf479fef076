// Says what each language lacks, and writes lists of it for the translators. Part of the build;
// content/texts/General.json tells them how to go on.

#include <cstdio>

#include "engine/app/Files.h"
#include "programs/Translations.h"

namespace {

std::vector<TextFile> ReadFolder(const std::filesystem::path& folder) {
    std::vector<TextFile> files;
    for (auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
            files.push_back({file.path().string(), engine::ReadFile(file.path()).value_or("")});
    return files;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::fprintf(stderr, "usage: check_texts OUTPUT_FOLDER CONTENT_FOLDER...\n"), 2;
    const std::filesystem::path output = arguments[1];
    std::vector<TextFile> files;
    for (int i = 2; i < count; ++i)
        for (auto& file : ReadFolder(arguments[i])) files.push_back(std::move(file));

    engine::Problems problems;
    const Translations translations(files, problems);
    std::filesystem::remove_all(output);  // what is done is on no list
    for (auto& line : translations.Summary) std::printf("%s\n", line.c_str());
    if (!translations.ToDo.empty()) std::printf("The lists are in %s\n", output.c_str());
    return WriteMadeFiles(translations.ToDo, output, {}) | WriteMadeFiles({}, output, problems);
}
