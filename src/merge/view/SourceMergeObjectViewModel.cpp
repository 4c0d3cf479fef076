#include "merge/view/SourceMergeObjectViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "ui/display/DisplayService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(SourceMergeObjectViewModel);

/// As soon as it has landed in its cell, or its time would stand there alone.
void SourceMergeObjectViewModel::Started() {
    auto source = GridObject().As<SourceMergeObject>();
    source->OnSpawnCooldownUpdated.Add(this, &SourceMergeObjectViewModel::ShowWaits);
    source->OnOpenCooldownUpdated.Add(this, &SourceMergeObjectViewModel::ShowWaits);
    ShowWaits();
}

void SourceMergeObjectViewModel::Refresh() {
    MergeObjectViewModel::Refresh();
    ShowState();
}

void SourceMergeObjectViewModel::Select() {
    // Carrying it deselects it, so letting go is no tap.
    if (IsSelected()) return Tap();
    MergeObjectViewModel::Select();
}

void SourceMergeObjectViewModel::Tap() {
    auto source = GridObject().As<SourceMergeObject>();
    if (source->State != MergeObjectState::Free) return;
    if (GetService<MergeGridService>().TrySpawnMergeObject(source)) return Play("Item_Give");
    if (source->IsOpen() || source->OpenStarted) return Play("Item_Refuse");
    source->StartOpenCooldown();
}

void SourceMergeObjectViewModel::ShowWaits() {
    ShowState();
    ShowCooldown(*GridObject().As<SourceMergeObject>());
}

void SourceMergeObjectViewModel::ShowState() {
    auto source = GridObject().As<SourceMergeObject>();
    const bool isFree = source->State == MergeObjectState::Free;
    const bool isReady = isFree && source->IsOpen() && !source->IsResting();
    const bool isAsleep = isFree && source->IsResting();
    if (isFree) Sprite().SetAlpha(isAsleep ? 0.55f : 1);
    const bool hasWoken = isReady && _asleep->Active() && GetService<MergeGridService>().MergeGridActive();
    if (hasWoken) GetService<SoundService>().PlaySound("Effects", "Source_Awake");
    _asleep->SetActive(isAsleep);
    _sparkles->SetActive(isReady);
    _energy->SetActive(isReady && !source->Source().OpenNeeded && source->Source().MergeEnergyCosts > 0);
    _closed->SetActive(isFree && !source->IsOpen());
}

void SourceMergeObjectViewModel::ShowCooldown(const SourceMergeObject& source) {
    const bool opens = !source.IsOpen();
    const std::int32_t total = opens ? source.Source().OpenCooldown : source.Source().SpawnObjectCooldown;
    const double left = opens ? source.CurrentOpenCooldown : source.CurrentSpawnObjectCooldown;
    const SourceCooldownDisplayData cooldown{.TotalCooldown = total, .PendingCooldown = left};
    const bool isRunning = left > 0 && (!opens || source.OpenStarted);
    if (!isRunning) {
        if (auto display = std::exchange(_cooldownDisplay, nullptr)) display->Remove();
    } else if (_cooldownDisplay) {
        _cooldownDisplay->UpdateData(cooldown);
    } else {
        _cooldownDisplay = GetService<DisplayService>().InitDisplay<SourceCooldownDisplay>(
            {.DisplayTarget = Object(), .IsWorldSpace = true}, cooldown);
    }
}

void SourceMergeObjectViewModel::Leave() {
    MergeObjectViewModel::Leave();
    // At once, or its time would still be seen over what has come of it.
    if (_cooldownDisplay) _cooldownDisplay->Object().Destroy();
}

}  // namespace game
