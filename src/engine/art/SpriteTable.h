#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace engine::art {

/// What an author wrote about one sprite.
struct SpriteEntry {
    std::string Name;     // "UI/Check"
    std::string Picture;  // an emoji, or the file name of a shape
    std::string Color;    // empty: as drawn
    std::string Shows;    // an emoji that lies on the shape
    float Size = 0;       // longer side of what is visible, in canvas units; 0: the picture's own size
    float Shadow = 0;     // how far below it lies, in canvas units
    std::string Place;    // for what is said of its faults
};

/// Reads the sprite table of every atlas: each JSON file in content/art is one and bears its name. Code and
/// prefabs name a sprite with that: "MergeObjects/plant_1".
///
///     {
///         "Emoji": { "Size": 112, "Shadow": 6 },  // of every emoji below that says nothing else
///         "Sprites": {
///             "plant_1": "🌱",
///             "bubble": "bubble.svg",
///             "button": { "Picture": "button.svg", "Color": "orange" },
///             "ticket": { "Picture": "ticket.svg", "Shows": "🎡" },
///         }
///     }
///
/// Pictures are emoji, or small SVGs in content/art/shapes, drawn in canvas units. A colour of
/// colors.json there paints either. A shape with `data-border` on its root stretches in nine parts.
///
/// A table that the build writes says with "Place" where its author wrote the sprite.
/// Comments and trailing commas are fine. What is wrong is added to the faults, a line each.
std::vector<SpriteEntry> ReadSpriteTables(const std::filesystem::path& folder,
                                          std::vector<std::string>& faults);

}  // namespace engine::art
