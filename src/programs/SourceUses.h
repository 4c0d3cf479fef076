#pragma once

#include <string>
#include <vector>

/// A text that a source file asks for.
struct TextUse {
    int Line;
    std::string Table, Key;
};

/// What a source file has an advert for.
struct PlacementUse {
    int Line;
    std::string Placement;
};

/// Finds the calls of `Loca::Get` whose key stands there as it is, or is chosen there among several, and the
/// keys of notifications. What is put together at run time, such as "name_" + id, nobody can know here: the
/// record or component that it is put together for checks it in its `CheckContent`.
std::vector<TextUse> FindTextUses(const std::string& source);

/// Finds where an `AdPlacement` is made of a name that stands there as it is.
std::vector<PlacementUse> FindPlacementUses(const std::string& source);
