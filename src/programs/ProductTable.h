#pragma once

#include <string>
#include <vector>

#include "programs/MadeFiles.h"

/// What the game and its server read of the products, made from the one table that their authors edit:
/// content/shop/products.json, which tells how to write it. "prices.json" is the server's price list.
///
/// `place` names the table in problems. While there are any, the files are of no use.
std::vector<MadeFile> MakeProducts(const std::string& table, const std::string& place,
                                   engine::Problems& problems);
