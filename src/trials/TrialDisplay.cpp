#include "trials/TrialDisplay.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(TrialDisplay);

void TrialDisplay::Created() {
    Need<Button>().OnClicked.Add(this, [this] { Data().OnClick(*this); });
}

void TrialDisplay::Refresh() {
    _icon->SetSprite(Data().Icon);
    Data().OnRefresh(*this);
}

}  // namespace game
