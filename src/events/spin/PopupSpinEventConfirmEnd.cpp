#include "events/spin/PopupSpinEventConfirmEnd.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/spin/EventBaseSpinEvent.h"

namespace game {

REGISTER(PopupSpinEventConfirmEnd);

void PopupSpinEventConfirmEnd::Fill() {
    auto& event = *Data().SpinEvent;
    std::string text = Loca::Get(LocaTable::Events, "popup_spin_event_confirm_end_turns_left");
    text = Loca::Filled(text, "$value1", Loca::Number(event.TurnsOfRun()));
    const std::string name = "spin_event_" + event.CurrentTemplate().Name() + "_name";
    _descriptionText->SetText(Loca::Filled(text, "$value2", Loca::Get(LocaTable::Events, name)));
    _background->SetSprite(event.CurrentTemplate().PopupBackground);
    _confirmButton->OnClicked.Add(this, &PopupSpinEventConfirmEnd::Confirm);
    _cancelButton->OnClicked.Add(this, &PopupSpinEventConfirmEnd::Close);
}

void PopupSpinEventConfirmEnd::Confirm() {
    Close();
    if (Data().Popup) Data().Popup->Close();
}

}  // namespace game
