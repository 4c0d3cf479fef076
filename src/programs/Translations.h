#pragma once

#include <string>
#include <vector>

#include "engine/describe/JsonReader.h"
#include "programs/MadeFiles.h"

/// A content file, by its path.
struct TextFile {
    std::string Place, Text;
};

/// Holds the texts of every language against the English ones. Answers what is left to do for translators:
/// files such as "de/Popup.json", in the form of those in content/texts, with the texts that German lacks
/// (players read them in English), those that are too long for their place, and those that English no longer
/// has.
///
/// Names, whose keys are what they say, are missing only in a language that has most of the others.
///
/// What players would see broken is a problem: a text with other places to fill, or other tags, than the
/// English one. Of files that hold no texts nothing is said.
struct Translations {
    Translations(const std::vector<TextFile>& files, engine::Problems& problems);

    std::vector<MadeFile> ToDo;
    /// A line for each language: how much there is to do.
    std::vector<std::string> Summary;
};
