#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A page of a `TabControl`, which shows and hides its object. A page that has something to do then derives
/// from it; one that is shown for the first time just starts.
class TabPage : public Component {
 public:
    /// It is about to be shown again.
    virtual void Refresh() {}
    /// It is hidden now.
    virtual void OnClose() {}
    /// It is about to be destroyed, because the tabs change.
    virtual void OnReset() {}

 private:
    BOOST_DESCRIBE_CLASS(TabPage, (Component), (), (), ())
};

}  // namespace game
