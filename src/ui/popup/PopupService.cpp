#include "ui/popup/PopupService.h"

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Area.h"
#include "ui/UIService.h"

namespace game {

REGISTER(PopupService);

void PopupService::AllRegistered() {
    GetService<SaveService>().Keep(this, "PopupServiceSave", &PopupService::_popupSaveData);
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &PopupService::OnStatisticUpdated);
}

BasePopup& PopupService::OpenPopup(const Template<SceneObject>& prefab, std::int32_t layer, bool forceOpen) {
    BasePopup& popup = Instantiate(prefab.As<BasePopup>(), Layer(layer));
    Admit(popup, forceOpen);
    return popup;
}

SceneObject& PopupService::Layer(std::int32_t layer) {
    Ref<Canvas>& canvas = _popupLayers[layer];
    if (!canvas) {
        SceneObject& object = _popupParent->AddChild("PopupLayer_" + std::to_string(layer));
        object.Add<Area>().SetSize(ScreenSize);
        canvas = object.Add<Canvas>();
        canvas->SetOverrideSorting(true);
        canvas->SetSortingOrder(layer + _additionalLayer);
    }
    return canvas->Object();
}

void PopupService::Admit(BasePopup& popup, bool forceOpen) {
    popup.OnClose.Add(this, &PopupService::PopupClosed);
    if (popup.Type() == PopupType::NonStackable && !forceOpen && IsAnyPopupOpen()) {
        popup.SetActive(false);
        _popupQueue.push_back(popup);
    } else {
        Show(popup);
    }
    OnPopupOpened.RaiseGuarded(popup);
}

void PopupService::Show(BasePopup& popup) {
    _openPopups.push_back(popup);
    if (auto shown = popup.Manner().HidesAllBut) GetService<UIService>().HideAll(*shown);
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
    ShowCanvases(popup);
    OnPopupClosed.RaiseGuarded();
    OpenNext();
}

void PopupService::ShowCanvases(BasePopup& closed) {
    for (std::size_t i = _openPopups.size(); i-- > 0;) {
        auto shown = _openPopups[i]->Manner().HidesAllBut;
        if (!shown) continue;
        if (closed.Manner().HidesAllBut) GetService<UIService>().HideAll(*shown);
        return;
    }
    Guarded(closed, [&] { closed.ShowCanvases(); });
}

void PopupService::OpenNext() {
    if (_popupQueue.empty() || IsAnyPopupOpen() || !TakesPart()) return;  // not while the game ends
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
        Guarded(*this, [&] { Trigger(trigger); });
    }
}

void PopupService::Trigger(const PopupTrigger& trigger) {
    auto has = [&](const std::vector<std::string>& list) { return Contains(list, trigger.Identifier); };
    if (has(_firing) || (!trigger.RepeatableTrigger && has(_popupSaveData.TriggeredPopups))) return;
    if (IsOutOfDate(trigger)) return;
    if (!has(_popupSaveData.TriggeredPopups)) _popupSaveData.TriggeredPopups.push_back(trigger.Identifier);
    _firing.push_back(trigger.Identifier);
    Finally done = [&] { std::erase(_firing, trigger.Identifier); };
    OpenPopup(trigger.Popup);
}

bool PopupService::IsOutOfDate(const PopupTrigger& trigger) const {
    return GetService<StatisticService>().HasReached(trigger.HideStatisticName, trigger.HideStatisticAmount);
}

}  // namespace game
