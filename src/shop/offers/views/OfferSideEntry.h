#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

class IOffer;

/// The button of an offer beside the park, which opens its popup.
class OfferSideEntry : public Component {
 public:
    void Setup(const Shared<IOffer>& offer);

 private:
    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(OfferSideEntry, (Component), (), (), (_icon))
};

}  // namespace game
