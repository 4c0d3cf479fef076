#include "ui/widgets/TabButton.h"

#include <utility>

#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "ui/widgets/TabPage.h"

namespace game {

REGISTER(TabPage);
REGISTER(TabButton);

void TabButton::SetChosen(bool chosen) {
    if (std::exchange(_chosen, chosen) == chosen) return;
    Need<Animation>().Play(chosen ? "Tab_Rise" : "Tab_Sink");
    OnChosen.Raise(chosen);
}

}  // namespace game
