#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "runner/event/CollectibleItem.h"

namespace engine {
class Text;
}

namespace game {

class AlpacaRunAlbumItem;
class EventAlpacaRun;

/// Stickers of the album below a title, found or not.
class AlpacaRunAlbumItemGroup : public Component {
 public:
    void Setup(const EventAlpacaRun& event, const std::string& name,
               const std::vector<Shared<const CollectibleItem>>& items);
    /// Those that are found.
    const std::vector<Ref<AlpacaRunAlbumItem>>& UnlockedAlbumItems() const { return _unlockedAlbumItems; }

 private:
    Ref<Text> _groupName;
    Ref<SceneObject> _itemsContainer;
    Template<AlpacaRunAlbumItem> _itemPrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunAlbumItemGroup, (Component), (), (),
                         (_groupName, _itemsContainer, _itemPrefab))

    std::vector<Ref<AlpacaRunAlbumItem>> _unlockedAlbumItems;
};

}  // namespace game
