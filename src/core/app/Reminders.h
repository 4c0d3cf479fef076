#pragma once

#include "core/services/Service.h"

namespace game {

/// Calls players back who have left: after some time, and when their energy is full again.
class Reminders : public Service {
 public:
    /// The root calls it once, at the end of the start; nothing is scheduled before that.
    void Begin();
    /// Players switch this off in the settings.
    bool AllowNotifications() const { return _allowNotifications; }
    void SetAllowNotifications(bool allow) { _allowNotifications = allow; }

 private:
    BOOST_DESCRIBE_CLASS(Reminders, (Service), (), (), ())

    bool _allowNotifications = true;
};

}  // namespace game
