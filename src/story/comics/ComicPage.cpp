#include "story/comics/ComicPage.h"

#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"

namespace game {

REGISTER(ComicPage);

void ComicPage::Activated() {
    if (_entry) Play(*_entry);
}

void ComicPage::NextStep() {
    if (!IsFinished()) Play(*_steps[_begun++]);
}

void ComicPage::SkipToEnd() {
    while (!IsFinished()) NextStep();
}

void ComicPage::Play(Timeline& timeline) {
    if (_playing) _playing->PoseAt(_playing->Length());
    _playing = timeline;
    timeline.Play();
}

}  // namespace game
