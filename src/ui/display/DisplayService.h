#pragma once

#include "core/services/PrefabService.h"
#include "engine/base/ClassName.h"
#include "ui/display/Display.h"

namespace game {

/// Shows the markers that follow things of the world. It is told what a marker follows, and what it shows:
///
///     GetService<DisplayService>().InitDisplay<GarbageDisplay>({.DisplayTarget = Object()},
///                                                              {.Garbage = *this});
///
/// A class's display is the prefab of its name; displays have the label "displays". On the screen nearer
/// things' displays lie over those of farther ones, and all of them over those that lie behind. That is
/// looked after when one is added and when a drag ends, so that they don't flicker while things pass one
/// another.
class DisplayService : public PrefabService {
 public:
    DisplayService() : PrefabService("Display", "displays") {}

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// Throws when there is no such display, or when it can't show the data.
    template <class T>
    T& InitDisplay(BaseDisplayData place, typename T::DataType data = {}) {
        return InitDisplay<T>(ClassName<T>(), std::move(place), std::move(data));
    }
    /// For displays of which there are several prefabs, as for one input mode and another.
    template <class T>
    T& InitDisplay(const std::string& name, BaseDisplayData place, typename T::DataType data = {}) {
        SceneObject& parent = place.IsWorldSpace ? *_worldParent : *_canvasParent;
        _unsorted = true;
        return Open<T>(name, parent, std::move(place), std::move(data));
    }
    /// For one that lies over the buttons, and not below them like the others. The parent fills the screen,
    /// as a `Hud` does.
    template <class T>
    T& InitDisplay(SceneObject& parent, BaseDisplayData place, typename T::DataType data = {},
                   const std::string& name = ClassName<T>()) {
        return Open<T>(name, parent, std::move(place), std::move(data));
    }

    void AllRegistered() override;

 private:
    template <class T>
    T& Open(const std::string& name, SceneObject& parent, BaseDisplayData place, typename T::DataType data) {
        return Make(Preloaded<T>(name), parent, [&](T& made) {
            made.Initialize(std::move(place));
            made.UpdateData(std::move(data));
        });
    }

    void CameraUpdated();
    void SortCanvasDisplays();

    Ref<SceneObject> _canvasParent, _worldParent;
    BOOST_DESCRIBE_CLASS(DisplayService, (PrefabService), (), (), (_canvasParent, _worldParent))

    bool _unsorted = false;
};

}  // namespace game
