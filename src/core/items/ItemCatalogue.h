#pragma once

#include <optional>
#include <string>

#include "core/items/InventoryItem.h"
#include "core/items/ItemId.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"

namespace game {

/// A kind of item, as content/items.json describes it. Its key is the item's identifier.
struct ItemKind : Asset {
    OrNone<Sprite> Icon;  // none for mere counters, which players never see
    /// The class by which saves know its stack.
    std::string Stack = "BeautifyItemStackable";
    BOOST_DESCRIBE_CLASS(ItemKind, (Asset), (Icon, Stack), (), ())

    void CheckContent() const;
};

/// What the game knows of items. Most are lines in content/items.json. A feature whose items are made of its
/// own content, such as the things of the board, answers for them; what is written in that file goes first.
class ItemCatalogue {
 public:
    /// Asked in the content check, too, when there are no services.
    struct Source {
        /// None when it has no such item.
        std::optional<Sprite> (*Icon)(const std::string& identifier);
        /// A text in the player's language.
        std::string (*Name)(const std::string& identifier);
        Shared<InventoryItemStackable> (*NewStack)(const std::string& identifier);
    };
    /// `REGISTER_ITEMS` calls it.
    static bool Add(const Source& source);

    static bool Knows(const std::string& identifier);
    /// Empty for what it does not know.
    static Sprite Icon(const std::string& identifier);
    static std::string Name(const std::string& identifier);
    /// An empty stack of the class that saves know the item by; none when it does not know the item.
    static Shared<InventoryItemStackable> NewStack(const std::string& identifier);
};

/// Lets a feature answer for its items. Stands in a .cpp file, at namespace scope.
#define REGISTER_ITEMS(...) \
    [[maybe_unused]] static const bool registeredItems = ::game::ItemCatalogue::Add(__VA_ARGS__)

}  // namespace game
