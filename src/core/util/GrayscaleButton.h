#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

/// A button whose pictures turn grey with it when it can't be used.
class GrayscaleButton : public Button {
 protected:
    void UpdateLook() override;

 private:
    std::vector<Ref<Image>> _renderers;
    BOOST_DESCRIBE_CLASS(GrayscaleButton, (Button), (), (), (_renderers))
};

}  // namespace game
