#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct PayoutDefinitionTemplate;

/// Something that an offer of the race holds. One alone needs no number.
class AlpacaRunItemViewModel : public Component {
 public:
    void Setup(const PayoutDefinitionTemplate& payout);

 private:
    Ref<Image> _icon;
    Ref<Text> _amount;
    BOOST_DESCRIBE_CLASS(AlpacaRunItemViewModel, (Component), (), (), (_icon, _amount))
};

}  // namespace game
