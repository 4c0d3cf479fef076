#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/describe/JsonReader.h"

/// A file that the build makes of an author's table. Its name is its path below the folder of all made files:
/// art/ for the art packer, content/ for the game.
struct MadeFile {
    std::string Name, Text;
};

/// A content file with assets of one type.
MadeFile MadeAssets(const std::string& folder, const std::string& type, boost::json::object assets,
                    boost::json::array labels = {});

/// Writes those that have changed, or prints the problems instead. Answers the program's exit code.
int WriteMadeFiles(const std::vector<MadeFile>& files, const std::filesystem::path& folder,
                   const engine::Problems& problems);

/// Nothing in a table names an asset; with links given, the reader is as strict as with all content.
struct NoLinks : engine::Links {
    std::shared_ptr<const engine::Prefab> FindPrefab(std::string_view) override { return nullptr; }
    std::pair<std::shared_ptr<void>, const engine::TypeTable*> FindAsset(const std::type_info&,
                                                                         std::string_view) override {
        return {};
    }
};
