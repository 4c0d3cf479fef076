#include "core/localization/LocalizedText.h"

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(LocalizedText);

void LocalizedText::CheckContent() const { CheckText(_table, _key); }

void LocalizedText::Created() {
    auto& localization = GetService<LocalizationService>();
    localization.OnStringsLoaded.Add(this, &LocalizedText::Show);
    if (localization.HasStrings()) Show();
}

void LocalizedText::Show() { Need<Text>().SetMarkup(Loca::Get(_table, _key)); }

}  // namespace game
