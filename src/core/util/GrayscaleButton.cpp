#include "core/util/GrayscaleButton.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GrayscaleButton);

void GrayscaleButton::UpdateLook() {
    Button::UpdateLook();
    for (auto& image : _renderers) image->SetGrey(!Interactable());
}

}  // namespace game
