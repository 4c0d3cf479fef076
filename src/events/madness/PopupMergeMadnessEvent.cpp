#include "events/madness/PopupMergeMadnessEvent.h"

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupMergeMadnessEvent);

void PopupMergeMadnessEvent::CheckContent() const {
    for (int line = _firstLine; line <= _lastLine; ++line)
        CheckText("Popup", "merge_madness_" + std::to_string(line));
}

void PopupMergeMadnessEvent::Fill() {
    const int line = App::Random().Between(_firstLine, _lastLine + 1);
    _speechBubbleText->SetText(Loca::Get(LocaTable::Popup, "merge_madness_" + std::to_string(line)));
    _startButton->OnClicked.Add(this, &PopupMergeMadnessEvent::Close);
}

}  // namespace game
