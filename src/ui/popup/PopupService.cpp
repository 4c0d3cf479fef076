#include "ui/popup/PopupService.h"

#include <algorithm>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Area.h"
#include "engine/ui/Group.h"
#include "ui/popup/Turn.h"
#include "ui/UIService.h"

namespace game {

REGISTER(PopupService);

void PopupService::AllRegistered() {
    GetService<SaveService>().Keep(this, "PopupServiceSave", &PopupService::_popupSaveData);
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &PopupService::OnStatisticUpdated);
}

/// The last game may have ended before their turn came.
void PopupService::AllInitialized() {
    auto& statistics = GetService<StatisticService>();
    for (auto& trigger : _popupTrigger)
        if (!trigger.RepeatableTrigger &&
            statistics.HasReached(trigger.StatisticName, trigger.StatisticAmount))
            StartRoutine(Trigger(trigger));
}

BasePopup& PopupService::OpenPopup(const Template<SceneObject>& prefab, PopupLayer layer, bool forceOpen) {
    BasePopup& popup = Instantiate(prefab.As<BasePopup>(), Layer(layer));
    Admit(popup, forceOpen);
    return popup;
}

SceneObject& PopupService::Layer(PopupLayer layer) {
    Ref<Canvas>& canvas = _popupLayers[layer];
    if (!canvas) {
        const auto order = static_cast<std::int32_t>(layer);
        SceneObject& object = _popupParent->AddChild("PopupLayer_" + std::to_string(order));
        object.Add<Area>().SetSize(ScreenSize);
        canvas = object.Add<Canvas>();
        canvas->SetOverrideSorting(true);
        canvas->SetSortingOrder(order + _additionalLayer);
    }
    return canvas->Object();
}

void PopupService::Admit(BasePopup& popup, bool forceOpen) {
    popup.OnClose.Add(this, &PopupService::PopupClosed);
    if (popup.Type() == PopupType::NonStackable && !forceOpen && (IsAnyPopupOpen() || IsHeld())) {
        popup.SetActive(false);
        _popupQueue.push_back(popup);
    } else {
        Show(popup);
    }
    OnPopupOpened.Raise(popup);
}

void PopupService::Show(BasePopup& popup) {
    _openPopups.push_back(popup);
    try {
        popup.Open();
    } catch (...) {
        popup.CloseAtOnce();
        throw;
    }
}

void PopupService::PopupClosed(BasePopup& popup) {
    if (std::erase(_popupQueue, &popup)) return;
    std::erase(_openPopups, &popup);
    if (!IsAnyPopupOpen()) _takenOver.clear();
    OnPopupClosed.Raise();
}

void PopupService::TakeOver(ScreenClaim screen) {
    if (!IsAnyPopupOpen() || !screen.ClearsCanvases()) return;
    screen.Change({.Shows = Canvases{CanvasName::Popup}});
    _takenOver.push_back(std::move(screen));
}

BasePopup& PopupService::Uppermost() const {
    auto layer = [](auto& popup) { return popup->Object().template GetInParents<Canvas>()->SortingOrder(); };
    Ref<BasePopup> uppermost = _openPopups.front();
    for (auto& popup : _openPopups) {
        if (layer(popup) >= layer(uppermost)) uppermost = popup;
    }
    return *uppermost;
}

bool PopupService::IsHeld() { return GetService<UIService>().Screen().HoldsAll; }

void PopupService::EveryFrame() {
    if (IsAnyPopupOpen() && App::Pointer().Struck(Pointer::Key::Escape)) {
        Uppermost().PressCloseButton();
    }
}

bool PopupService::IsAnyPopupLeaving() const {
    const auto popups = _popupParent->AllInChildren<BasePopup>();
    return std::ranges::any_of(popups, [](const BasePopup* popup) {
        return popup->IsClosing() && popup->Need<Group>().Alpha() > 0;
    });
}

void PopupService::OpenNext() {
    if (_popupQueue.empty() || IsAnyPopupOpen() || IsAnyPopupLeaving()) return;
    Ref<BasePopup> next = _popupQueue.front();
    _popupQueue.erase(_popupQueue.begin());
    next->SetActive(true);
    Show(*next);
}

void PopupService::CloseAllPopup() {
    for (auto& popup : std::vector(_openPopups)) {
        if (popup) popup->Close();
    }
}

void PopupService::OnStatisticUpdated(const std::string& name, std::int32_t amount) {
    for (std::size_t i = _popupTrigger.size(); i-- > 0;) {
        const PopupTrigger& trigger = _popupTrigger[i];
        if (trigger.StatisticName != name || amount < trigger.StatisticAmount) continue;
        StartRoutine(Trigger(trigger));
    }
}

Routine PopupService::Trigger(PopupTrigger trigger) {
    auto has = [&](const std::vector<std::string>& list) { return Contains(list, trigger.Identifier); };
    if (has(_firing) || (!trigger.RepeatableTrigger && has(_popupSaveData.TriggeredPopups))) co_return;
    _firing.push_back(trigger.Identifier);
    Finally done = [&] { std::erase(_firing, trigger.Identifier); };
    const Turn turn(ByItself::Notice);
    co_await turn.Come();
    if (IsOutOfDate(trigger)) co_return;
    OpenPopup(trigger.Popup.As<SceneObject>());
    if (!has(_popupSaveData.TriggeredPopups)) _popupSaveData.TriggeredPopups.push_back(trigger.Identifier);
}

bool PopupService::IsOutOfDate(const PopupTrigger& trigger) const {
    return GetService<StatisticService>().HasReached(trigger.HideStatisticName, trigger.HideStatisticAmount);
}

}  // namespace game
