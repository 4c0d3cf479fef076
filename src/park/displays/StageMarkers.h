#pragma once

#include <string>

#include "core/services/Service.h"
#include "engine/base/Map.h"

namespace game {

class BeautifyDisplay;
class BeautifyObject;

/// Keeps a marker above each park object whose next stage is open, or is paid for and waits to be built. An
/// object has one marker at most, and the stages themselves know of none.
class StageMarkers : public Service {
 public:
    void AllRegistered() override;

    /// The marker's button above that object, or none.
    SceneObject* FindButton(const std::string& identifier) const;
    /// Whether a finger would find that marker now, on the screen and under no other button.
    bool IsInReach(const std::string& identifier) const;

 private:
    void ShowAll();
    void Show(const BeautifyObject& object);

    BOOST_DESCRIBE_CLASS(StageMarkers, (Service), (), (), ())

    Map<std::string, Ref<BeautifyDisplay>> _markers;  // by the objects' identifiers
};

}  // namespace game
