#include "events/spin/PopupSpinEventStart.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/spin/EventBaseSpinEvent.h"

namespace game {

REGISTER(PopupSpinEventStart);

void PopupSpinEventStart::Fill() {
    auto& machine = Data().SpinEvent->CurrentTemplate();
    const std::string key = TextPrefix() + machine.Name();
    _titleText->SetText(Loca::Get(LocaTable::Events, key + "_title"));
    _descriptionText->SetText(Loca::Get(LocaTable::Events, key + "_description"));
    _background->SetSprite(machine.PopupBackground);
    _startButton->OnClicked.Add(this, &PopupSpinEventStart::Close);
}

}  // namespace game
