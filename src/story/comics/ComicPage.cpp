#include "story/comics/ComicPage.h"

#include <stdexcept>

#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"

namespace game {

REGISTER(ComicPage);

void ComicPage::CheckContent() const {
    if (_steps.empty()) throw std::runtime_error("a page needs a step at least");
}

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
