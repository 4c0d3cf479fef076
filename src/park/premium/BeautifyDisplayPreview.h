#pragma once

#include "ui/display/Display.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class BeautifyObject;

struct BeautifyDisplayPreviewData {
    Ref<game::BeautifyObject> BeautifyObject;
};

/// The marker above a premium object that sleeps. A tap wakes it, to be looked at. `PremiumObjects` opens and
/// removes it.
class BeautifyDisplayPreview : public Display<BeautifyDisplayPreviewData> {
 public:
    void Created() override;

 private:
    void Refresh() override;
    void Press();

    Ref<Button> _button;
    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(BeautifyDisplayPreview, (BaseDisplay), (), (), (_button, _icon))
};

}  // namespace game
