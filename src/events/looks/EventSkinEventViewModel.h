#pragma once

#include <string>

#include "events/core/EventEntry.h"
#include "events/looks/EventBaseSkinEvent.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace game {

/// What leads to the season of new looks, above the board and beside the park. It has a mark while a look can
/// be bought, and its host jumps for joy.
class EventSkinEventViewModel : public EventEntry<EventBaseSkinEvent> {
 private:
    void ShowPictures() override;
    std::string Progress() const override;
    std::int32_t CountWaiting() const override { return Shown().CountPurchasable(); }
    void ShowWaiting(std::int32_t waiting) override;

    Ref<Image> _icon;
    Optional<SceneObject> _scenery, _character;
    BOOST_DESCRIBE_CLASS(EventSkinEventViewModel, (BaseEventEntry), (), (), (_icon, _scenery, _character))

    Ref<Animator> _figure;
    bool _isDecorated = false;
};

}  // namespace game
