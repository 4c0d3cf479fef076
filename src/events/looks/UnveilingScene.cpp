#include "events/looks/UnveilingScene.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/ClassName.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/Instantiate.h"
#include "events/core/EventService.h"
#include "events/looks/EventBaseSkinEvent.h"
#include "events/looks/SeasonProgress.h"
#include "park/camera/BeautifyCamera.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "story/scenes/CutsceneService.h"

namespace game {

REGISTER(UnveilingScene);

/// One that can't be shown counts as seen: nothing that the player has paid for waits for it.
Routine UnveilingScene::StartCutscene(CutsceneBindings bindings) {
    auto* event = GetService<EventService>().GetEventOfType<EventBaseSkinEvent>();
    if (!event) co_return;
    for (const auto seasons = event->Seasons; auto& season : seasons) {
        SeasonProgress progress(season);
        while (const auto landmark = progress.NextToUnveil()) {
            try {
                co_await Unveil(season, landmark, bindings);
            } catch (...) {
                LogCurrentException(ClassName(*this));
            }
            progress.SetUnveiled(*landmark);
            if (auto& next = season->SceneAfter(*landmark)) GetService<CutsceneService>().StartInTurn(next);
        }
    }
    if (auto& camera = BeautifyCamera::Instance) camera->EndFrame();
}

Routine UnveilingScene::Unveil(Shared<const EventSkinTemplate> season,
                               Shared<const BeautifyObjectData> landmark, CutsceneBindings bindings) {
    auto* object = GetService<BeautifyService>().FindObject(landmark->Name());
    if (!object || !object->IsComplete()) co_return;
    const Vector2 size = object->Need<BeautifyObjectSkin>().Size();
    const float scale = size.x / _width;
    Object().SetPosition(object->Position());
    Object().SetLocalScale(scale);
    _cover->SetLocalScale({size.x / scale, size.y / scale, 1});
    _petals->DestroyChildren();
    Instantiate(season->Petals, *_petals);
    _finale->SetActive(landmark == season->FinalReward);
    BeautifyCamera::Instance->Frame(object->Position(), {}, _zoom * scale);
    co_await Cutscene::StartCutscene(bindings);
    App::Stage().Melt(0.3);  // into the next one, whose cover isn't there yet
}

}  // namespace game
