#pragma once

#include <string>
#include <vector>

#include "programs/MadeFiles.h"

/// What the game and the art packer read of the merge lines, made from the one table that their authors edit:
/// content/merge/lines.json, which tells how to write it. What things are worth is decided here, too.
///
/// `place` names the table in problems. While there are any, the files are of no use.
std::vector<MadeFile> MakeMergeLines(const std::string& table, const std::string& place,
                                     engine::Problems& problems);
