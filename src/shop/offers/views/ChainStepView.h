#pragma once

#include "engine/scene/Component.h"
#include "shop/offers/ChainOffer.h"

namespace engine {
class Image;
}

namespace game {

class OfferItemsRow;

/// A box with what a step of a chain gives. It is of gold where it costs money; of silver or bronze as its
/// author likes.
class ChainStepView : public Component {
 public:
    void Show(const ChainOfferEntry& step);
    OfferItemsRow& Items() const { return *_items; }

 private:
    struct Metal {
        Sprite Box, Cover;
        BOOST_DESCRIBE_CLASS(Metal, (), (Box, Cover), (), ())
    };

    Ref<Image> _box;
    Optional<Image> _cover;
    Ref<OfferItemsRow> _items;
    Metal _bronze, _silver, _gold;
    BOOST_DESCRIBE_CLASS(ChainStepView, (Component), (), (), (_box, _cover, _items, _bronze, _silver, _gold))
};

}  // namespace game
