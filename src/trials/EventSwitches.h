#pragma once

#include "core/services/Service.h"
#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace game {

/// Offers and ends the events of a test scene at will, by the same road as the calendar: each is unlocked by
/// a count of its own, needs no rest, and has no other windows than one that begins today, which the advent
/// calendar takes for the 12th.
class EventSwitches : public Service {
 public:
    void Offer(const std::string& identifier);
    /// Its time is up at once, and it isn't offered any more.
    void End(const std::string& identifier);

    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(EventSwitches, (Service), (), (), ())
};

/// Has a button for each event, which offers or ends it.
class PopupEventSwitches : public Popup<> {
 private:
    void Fill() override;
    void Switch(const std::string& identifier);

    Template<SceneObject> _switchTemplate;
    Ref<SceneObject> _content;
    BOOST_DESCRIBE_CLASS(PopupEventSwitches, (BasePopup), (), (), (_switchTemplate, _content))
};

}  // namespace game
