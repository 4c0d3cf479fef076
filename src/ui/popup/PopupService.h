#pragma once

#include <string>
#include <vector>

#include "core/services/PrefabService.h"
#include "engine/base/ClassName.h"
#include "ui/popup/Popup.h"
#include "ui/popup/PopupTrigger.h"

namespace engine {
class Canvas;
}

namespace game {

/// Which popup lies over which, from the lowest to the highest. Of those on one layer, the latest is on top.
enum class PopupLayer : std::int32_t {
    Lowest = 1,   // where most open
    Animal = 10,  // over the list of animals
    Event = 20,   // and other occasions, such as comics
    Shop = 30,    // and missions that have a window
    Guild = 32,
    GuildQuestion = 34,
    WorldMap = 40,
    Detail = 50,  // more about what another popup shows
    Reward = 70,
    Notice = 100,  // what the player must see, whatever is open
    Payment = 999,
};

/// Opens popups, each on its layer:
///
///     GetService<PopupService>().OpenPopup<PopupStandard>({.TextTitle = title}, PopupLayer::Notice);
///
/// A popup of the type `NonStackable` waits while another is open or somebody's `ScreenClaim` `HoldsAll`,
/// unless `forceOpen` is set. Then it opens when the `PopupGate` lets it in. Popups are prefabs with the
/// label "popups"; a class's popup is the prefab of its name.
class PopupService : public PrefabService {
 public:
    PopupService() : PrefabService("Popup", "popups") {}

    /// Somebody has asked for a popup, which is open now or waits. It is not raised again when it opens
    /// later.
    Signal<BasePopup&> OnPopupOpened;
    /// One has closed, and none that waited has taken its place yet.
    Signal<> OnPopupClosed;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// Throws when there is no such popup, or when it can't show the data.
    template <class T>
    T& OpenPopup(typename T::DataType data = {}, PopupLayer layer = PopupLayer::Lowest,
                 bool forceOpen = false) {
        return Open(Preloaded<T>(ClassName<T>()), std::move(data), layer, forceOpen);
    }
    /// With `own` in place of the class's prefab, where an author has named one, such as for one of several
    /// passes.
    template <class T>
    T& OpenPopup(typename T::DataType data, const Template<T>& own, PopupLayer layer = PopupLayer::Lowest,
                 bool forceOpen = false) {
        return Open(own ? own : Preloaded<T>(ClassName<T>()), std::move(data), layer, forceOpen);
    }
    /// For popups of which there are several prefabs, as for one event after another.
    template <class Data>
    Popup<Data>& OpenPopup(const Template<SceneObject>& prefab, Data data,
                           PopupLayer layer = PopupLayer::Lowest, bool forceOpen = false)
        requires std::is_class_v<Data>
    {
        return Open(prefab.As<Popup<Data>>(), std::move(data), layer, forceOpen);
    }
    BasePopup& OpenPopup(const Template<SceneObject>& prefab, PopupLayer layer = PopupLayer::Lowest,
                         bool forceOpen = false);
    /// One that shows what its prefab says, and needs no class: `OpenPopup("PopupParkRules")`.
    BasePopup& OpenPopup(const std::string& name, PopupLayer layer = PopupLayer::Lowest,
                         bool forceOpen = false) {
        return OpenPopup(Preloaded<SceneObject>(name), layer, forceOpen);
    }

    /// One of exactly that class; those that wait do not count.
    template <class T>
    bool CheckPopupOpen() const {
        for (auto& popup : _openPopups) {
            const BasePopup& open = *popup;
            if (typeid(open) == typeid(T)) return true;
        }
        return false;
    }
    bool IsAnyPopupOpen() const { return !_openPopups.empty(); }
    bool IsAnyPopupWaiting() const { return !_popupQueue.empty(); }
    /// Some count as closed before they are gone, such as pages. The next one would blur such a popup along
    /// with the park, and keep that behind itself.
    bool IsAnyPopupLeaving() const;
    /// It is open, and no other lies over it, so the player sees what happens there.
    bool IsUppermost(const BasePopup& popup) const { return IsAnyPopupOpen() && &Uppermost() == &popup; }
    /// The first of those that wait, once no other is open or leaves. Called by the gate.
    void OpenNext();
    /// Those that wait go on waiting, and the first of them opens.
    void CloseAllPopup();
    /// Takes over the screen from what had it for itself and is over, such as a scene. While popups are open,
    /// only they are seen; with the last of them all comes back.
    void TakeOver(ScreenClaim screen);

    void AllRegistered() override;
    void AllInitialized() override;
    /// Escape presses the close button of the uppermost popup.
    void EveryFrame() override;

 private:
    struct PopupSaveData {
        std::vector<std::string> TriggeredPopups;
        BOOST_DESCRIBE_CLASS(PopupSaveData, (), (TriggeredPopups), (), ())
    };

    template <class T>
    T& Open(const Template<T>& prefab, typename T::DataType data, PopupLayer layer, bool forceOpen) {
        T& popup = Instantiate(prefab, Layer(layer));
        popup.SetData(std::move(data));
        Admit(popup, forceOpen);
        return popup;
    }

    SceneObject& Layer(PopupLayer layer);
    void Admit(BasePopup& popup, bool forceOpen);
    void Show(BasePopup& popup);
    void PopupClosed(BasePopup& popup);
    BasePopup& Uppermost() const;
    static bool IsHeld();  // by somebody whose claim `HoldsAll`

    void OnStatisticUpdated(const std::string& name, std::int32_t amount);
    Routine Trigger(PopupTrigger trigger);
    bool IsOutOfDate(const PopupTrigger& trigger) const;

    Ref<SceneObject> _popupParent;
    std::int32_t _additionalLayer = 0;  // added to a layer for its sorting order
    std::vector<PopupTrigger> _popupTrigger;
    BOOST_DESCRIBE_CLASS(PopupService, (PrefabService), (), (),
                         (_popupParent, _additionalLayer, _popupTrigger))

    std::vector<Ref<BasePopup>> _openPopups, _popupQueue;  // the oldest first
    std::vector<ScreenClaim> _takenOver;
    Map<PopupLayer, Ref<Canvas>> _popupLayers;
    PopupSaveData _popupSaveData;
    std::vector<std::string> _firing;  // triggers whose popup is being opened, or waits for that
};

}  // namespace game
