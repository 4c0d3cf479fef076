#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Puts all that may be in the main shop's flash sale into it, on whose object it sits, and opens it.
class FillsFlashSale : public Component {
 public:
    void Created() override;

 private:
    void Fill();

    BOOST_DESCRIBE_CLASS(FillsFlashSale, (Component), (), (), ())
};

}  // namespace game
