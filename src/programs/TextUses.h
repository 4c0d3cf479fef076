#pragma once

#include <string>
#include <vector>

/// A text that a source file asks for.
struct TextUse {
    int Line;
    std::string Table, Key;
};

/// Finds the calls of `Loca::Get` whose key stands there as it is. What is put together at run time, such as
/// "name_" + id, nobody can know here.
std::vector<TextUse> FindTextUses(const std::string& source);
