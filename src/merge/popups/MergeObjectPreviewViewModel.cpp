#include "merge/popups/MergeObjectPreviewViewModel.h"

#include <cmath>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"

namespace game {

REGISTER(MergeObjectPreviewViewModel);

namespace {

/// "12%", and "2.5%" where it has decimals, two at most.
std::string Percent(float share) {
    const long hundredths = std::lround(share * 10'000);
    std::string decimals = std::to_string(100 + hundredths % 100).substr(1);
    decimals.erase(decimals.find_last_not_of('0') + 1);
    if (!decimals.empty()) decimals.insert(0, Loca::Get(LocaTable::General, "decimal_separator"));
    return Loca::Number(hundredths / 100) + decimals + Loca::Get(LocaTable::General, "percent");
}

}  // namespace

void MergeObjectPreviewViewModel::Created() {
    if (auto* button = Get<Button>()) button->OnClicked.Add(this, [this] { OnSelect.Raise(_kind); });
}

void MergeObjectPreviewViewModel::Setup(const ObjectSpawnProbability& thing) {
    _kind = thing.MergeObject;
    const bool hasChance = thing.Probability > 0, showsChance = hasChance && thing.ShowChance;
    bool isKnown = hasChance || _kind->Level == 1 || GetService<MergeGridService>().IsSeen(*_kind);

    _bgImage->SetSprite(_kind.As<const SourceMergeObjectTemplate>() ? _sourceBG : _mergeBG);
    _bgImage->SetAlpha(isKnown ? 1 : 0.5f);
    _objectIcon->SetSprite(_kind->Sprite);
    _objectIcon->SetActive(isKnown);
    _secret->SetActive(!isKnown);
    _chance->SetActive(showsChance);
    if (showsChance) _text->SetText(Percent(thing.Probability));
    if (_arrow) _arrow->SetActive(_kind->Level > 1);
    if (auto* button = Get<Button>()) button->SetInteractable(isKnown);
}

void MergeObjectPreviewViewModel::ShowSelected(const MergeObjectTemplate& selected) {
    _frame->SetActive(&selected == _kind.Get());
}

}  // namespace game
