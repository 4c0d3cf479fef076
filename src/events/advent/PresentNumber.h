#pragma once

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/draw/WorldVisual.h"
#include "engine/text/Fonts.h"

namespace game {

/// The number on a present, around its object's place. Where the object's scale makes cells of the
/// interface's units, it is as large as its style says.
class PresentNumber : public WorldVisual {
 public:
    void SetNumber(std::int32_t number);
    void Draw(Drawing& drawing) const override;

 private:
    Shared<const TextStyle> _style;
    BOOST_DESCRIBE_CLASS(PresentNumber, (WorldVisual), (), (), (_style))

    TextLayout _text;
};

}  // namespace game
