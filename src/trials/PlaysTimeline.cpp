#include "trials/PlaysTimeline.h"

#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

namespace game {

REGISTER(PlaysTimeline);

void PlaysTimeline::Created() {
    _timeline->Bind(_part, *_player);
    Need<Button>().OnClicked.Add(this, &PlaysTimeline::Play);
    _moment->OnValueChanged.Add(this, &PlaysTimeline::Pose);
}

void PlaysTimeline::Play() {
    const float from = _moment->Share() < 1 ? _moment->Share() : 0;
    _timeline->Play(from * _timeline->Length());
}

void PlaysTimeline::Pose(float share) { _timeline->PoseAt(share * _timeline->Length()); }

}  // namespace game
