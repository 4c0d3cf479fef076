#pragma once

#include "core/Engine.h"
#include "engine/ui/Button.h"

namespace game {

/// The tab of a page. Its prefab shows it at rest; the clips "Tab_Rise" and "Tab_Sink" bring it to the front
/// and back.
class TabButton : public Button {
 public:
    Signal<bool /*isChosen*/> OnChosen;

    void SetChosen(bool chosen);

 private:
    BOOST_DESCRIBE_CLASS(TabButton, (Button), (), (), ())

    bool _chosen = false;
};

}  // namespace game
