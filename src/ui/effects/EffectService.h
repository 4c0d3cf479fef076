#pragma once

#include "core/services/PrefabService.h"
#include "ui/effects/BaseEffect.h"

namespace game {

/// Starts what flies, sparkles and fades away again. Effects are prefabs with the label "effects"; what one
/// takes is up to its class.
///
///     auto& effects = GetService<EffectService>();
///     effects.StartWorldEffect("Effect_Puff", {.StartPosition = place});
///     effects.StartCanvasEffect<FlyingSparkleEffect>("DeliveredThingEffect", {
///         .StartPosition = thing, .TargetPosition = wish, .Duration = 0.5, .Sprite = apple,
///         .OnEffectFinished = {this, &Wish::Receive}});
///
/// On the canvas they lie over everything but the highest popups. So they end as soon as something else is
/// seen there: when a popup opens or closes, or the player goes elsewhere. Places are the world's; those of
/// the board are the same on the canvas.
class EffectService : public PrefabService {
 public:
    EffectService() : PrefabService("Effect", "effects") {}

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All throw when there is no such effect.
    template <class T = BaseEffect>
    T& StartCanvasEffect(const std::string& name, typename T::EffectData data) {
        T& effect = StartLastingEffect<T>(name, std::move(data));
        EndWithView(effect);
        return effect;
    }
    /// On the canvas, too, but it goes on whatever opens: the player sees what they get arrive.
    template <class T = BaseEffect>
    T& StartLastingEffect(const std::string& name, typename T::EffectData data) {
        return Start<T>(name, std::move(data), *_canvasParent);
    }
    template <class T = BaseEffect>
    T& StartWorldEffect(const std::string& name, typename T::EffectData data) {
        return Start<T>(name, std::move(data), *_worldParent);
    }

    /// Where on the canvas an effect begins that shall be seen at this place of the screen, such as a thing
    /// of the park: `OnCanvas(*App::Stage().PlaceOnScreen(thing))`.
    Vector3 OnCanvas(Vector2 screen) const;
    /// Where what flies to a thing of the interface lands. One that has been scrolled away, such as a card in
    /// the row above the board, lies behind the screen's edge.
    Vector3 LandingAt(const SceneObject& target) const;

 private:
    template <class T>
    T& Start(const std::string& name, typename T::EffectData data, SceneObject& parent) {
        return Make(Preloaded<T>(name), parent, [&](T& effect) { effect.StartEffect(std::move(data)); });
    }
    static void EndWithView(BaseEffect& effect);

    Ref<SceneObject> _canvasParent, _worldParent;
    BOOST_DESCRIBE_CLASS(EffectService, (PrefabService), (), (), (_canvasParent, _worldParent))
};

}  // namespace game
