#include "park/skins/BeautifyObjectSkin.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Timeline.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "events/core/EventService.h"
#include "park/camera/BeautifyCamera.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/ISkinEvent.h"
#include "ui/effects/EffectService.h"
#include "ui/popup/Turn.h"
#include "ui/ScreenClaim.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(BeautifyObjectSkin);

void BeautifyObjectSkin::Setup(Shared<BeautifyObjectSaveData> record) {
    _record = record;
    for (auto& skin : Skins())
        if (skin.IsCounted())
            GetService<StatisticService>()
                .OnUpdated(skin.UnlockedBy.StatisticName)
                .Add(this, [this] {
                    if (UnlockCounted()) GetService<BeautifyService>().CheckVisualStates();
                });
    GetService<BeautifyService>().OnBeautifyObjectVisualChanged.Add(this, &BeautifyObjectSkin::Show);
    Show();
    UnlockCounted();
}

const std::vector<BeautifyObjectSkinData>& BeautifyObjectSkin::Skins() const {
    return Need<BeautifyObject>().BeautifyObjectData()->BeautifyObjectSkinData;
}

bool BeautifyObjectSkin::IsAvailable() const { return Need<BeautifyObject>().IsComplete(); }

bool BeautifyObjectSkin::IsUnlocked(std::int32_t skin) const {
    return skin == 0 || Contains(_record->UnlockedSkins, skin);
}

bool BeautifyObjectSkin::IsListed(std::int32_t skin) const {
    const BeautifyObjectSkinData& data = Skins()[skin];
    if (!data.IsSkinEventSkin || IsUnlocked(skin)) return true;
    auto* event = GetService<EventService>().GetEventOfType<ISkinEvent>();
    return event && event->Offers(data);
}

bool BeautifyObjectSkin::HasChoice() const {
    for (std::int32_t skin = 1; std::size_t(skin) < Skins().size(); ++skin)
        if (IsListed(skin)) return true;
    return false;
}

/// An update may have taken away the one that the player had chosen.
std::int32_t BeautifyObjectSkin::SelectedSkin() const {
    const std::int32_t selected = _record->SelectedSkinIndex;
    const bool isThere = selected > 0 && std::size_t(selected) < std::min(_models.size(), Skins().size());
    return isThere && IsUnlocked(selected) ? selected : 0;
}

Vector3 BeautifyObjectSkin::CameraTarget() const {
    const Vector2 cells = Skins()[ActualSkin()].CameraTarget;
    return Position() + Vector3{cells.x, 0, cells.y};
}

void BeautifyObjectSkin::ChangeSkin(std::int32_t skin) {
    if (IsUnlocked(skin)) {
        _record->SelectedSkinIndex = skin;
        _preview.reset();
    } else {
        _preview = skin;
    }
    Show();
}

void BeautifyObjectSkin::ResetSkin() {
    _preview.reset();
    Show();
}

// Owning them. One counts as the player's before anything is taken for it: whoever hears of that may look.

bool BeautifyObjectSkin::UnlockSkin(std::int32_t skin) {
    const BeautifyObjectSkinData& data = Skins().at(skin);
    if (IsUnlocked(skin) || !data.UnlockCostFulfilled()) return false;
    Own(skin);
    if (data.HasPrice()) GetService<TarrowinMergeShopService>().Pay(data.Cost);
    if (data.Show) StartRoutine(Perform(skin));
    ChangeSkin(skin);
    GetService<BeautifyService>().CheckVisualStates();
    return true;
}

void BeautifyObjectSkin::Own(std::int32_t skin) {
    _record->UnlockedSkins.push_back(skin);
    TrackEvent("Skin_" + Need<BeautifyObject>().BeautifyObjectData()->Name() + "_" + Skins()[skin].SkinName);
}

/// Those that have been reached, now or while another place was loaded.
bool BeautifyObjectSkin::UnlockCounted() {
    const std::int32_t before = ActualSkin();
    bool isNew = false;
    std::int32_t putOn = 0;
    for (std::int32_t skin = 1; std::size_t(skin) < Skins().size(); ++skin) {
        const BeautifyObjectSkinData& data = Skins()[skin];
        if (!data.IsCounted() || IsUnlocked(skin) || !data.UnlockedBy.IsMet()) continue;
        Own(skin);
        isNew = true;
        if (!data.ChangeOnUnlock) continue;
        _record->SelectedSkinIndex = skin;
        _preview.reset();
        putOn = data.IsSkinEventSkin ? 0 : skin;  // those of events have a scene of their own
    }
    const bool isShownOff = putOn != 0 && IsAvailable();
    if (isShownOff) _preview = before;  // until the player sees it change
    if (isNew) Show();
    if (isShownOff) StartRoutine(ShowOff(putOn));
    return isNew;
}

bool BeautifyObjectSkin::WaitsForSkin() const {
    bool waits = false;
    for (std::int32_t skin = 1; std::size_t(skin) < Skins().size(); ++skin) {
        const BeautifyObjectSkinData& data = Skins()[skin];
        const bool comesByItself = data.IsCounted() && !data.IsSkinEventSkin && data.ChangeOnUnlock;
        if (comesByItself && IsUnlocked(skin)) return false;
        waits = waits || comesByItself;
    }
    return waits;
}

// Showing them

void BeautifyObjectSkin::Show() {
    const bool isAvailable = IsAvailable();
    const std::int32_t shown = isAvailable ? ActualSkin() : 0;
    _looks->SetActive(isAvailable);
    for (std::size_t i = 0; i < _models.size(); ++i) _models[i]->SetActive(i == std::size_t(shown));
    const bool hasOwnThings = shown != 0 && _models[shown]->Find("around");
    for (auto& things : _usualThings) things->SetActive(!hasOwnThings);
    if (std::exchange(_shown, shown) != shown) {
        StopTweens(_models[shown]);
        _models[shown]->SetLocalScale({0.9f, 0.6f, 1});
        Tween(_models[shown]).Scale(1, 0.4, Ease::OutBack);
    }
    OnSkinChanged.Raise();
}

/// It has put something on by itself. The player sees that as soon as they have eyes for it, unless they have
/// put on something else by then.
Routine BeautifyObjectSkin::ShowOff(std::int32_t skin) {
    const Turn turn(ByItself::NewLook, &GetService<BeautifyService>(), &BeautifyService::IsOnScreen);
    co_await turn.Come();
    if (SelectedSkin() != skin) co_return;
    App::Stage().Melt(0.2);  // the interface goes
    ScreenClaim screen(this, {.Shows = Canvases{}, .LocksWorld = true, .HoldsPopups = true});
    ResetSkin();
    if (auto& camera = BeautifyCamera::Instance) camera->Frame(CameraTarget(), {}, Skins()[skin].Zoom);
    co_await Seconds(0.6);
    co_await Perform(skin);
    App::Stage().Melt(0.2);
    if (auto& camera = BeautifyCamera::Instance) camera->EndFrame();
}

Routine BeautifyObjectSkin::Perform(std::int32_t skin) {
    co_await (Skins()[skin].Show ? PlayShow(skin) : Leap(skin));
    GetService<StatisticService>().SetStatistic(
        Skins()[skin].ShownStatistic(Need<BeautifyObject>().BeautifyObjectData()->Name()), 1);
}

Routine BeautifyObjectSkin::PlayShow(std::int32_t skin) {
    Ref<Timeline> show = Instantiate(Skins()[skin].Show, Object());
    Finally end = [&] {
        if (show) show->Object().Destroy();
    };
    show->Bind("model", *_models[skin]);
    co_await Seconds(show->Play());
}

Routine BeautifyObjectSkin::Leap(std::int32_t skin) {
    GetService<EffectService>().StartWorldEffect("Build_Done", {.StartPosition = Position(), .Duration = 2});
    GetService<SoundService>().PlaySound("Effects", "Build_Done");
    Tween(_models[skin]).PunchScale({0.12f, 0.2f, 0}, 0.8, 5);
    co_await Seconds(1.5);
}

}  // namespace game
