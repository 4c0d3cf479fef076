#include "programs/MadeFiles.h"

#include <boost/json.hpp>
#include <cstdio>

#include "engine/app/Files.h"

namespace json = boost::json;

MadeFile MadeAssets(const std::string& folder, const std::string& type, json::object assets,
                    json::array labels) {
    json::object file{{"type", type}, {"labels", std::move(labels)}, {"assets", std::move(assets)}};
    return {"content/" + folder + "/" + type + ".json", json::serialize(file)};
}

int WriteMadeFiles(const std::vector<MadeFile>& files, const std::filesystem::path& folder,
                   const engine::Problems& problems) {
    for (auto& problem : problems) std::fprintf(stderr, "content problem: %s\n", problem.c_str());
    if (!problems.empty()) return 1;
    for (auto& [name, text] : files) {
        auto file = folder / name;
        if (engine::ReadFile(file) == text) continue;  // new prices are no reason to pack the art anew
        if (!engine::WriteFile(file, text, engine::ForEverybody))
            return std::fprintf(stderr, "error: %s cannot be written\n", file.c_str()), 1;
    }
    return 0;
}
