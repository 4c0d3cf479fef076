#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

/// A button of a test scene that opens a message, or offers coins for an advert, with the texts that the
/// scene gives it.
class OpensMessage : public Component {
 public:
    void Created() override;

 private:
    void Open();

    std::string _popup = "PopupStandard", _title, _text, _button;
    OrNone<Sprite> _picture;
    BOOST_DESCRIBE_CLASS(OpensMessage, (Component), (), (), (_popup, _title, _text, _button, _picture))
};

}  // namespace game
