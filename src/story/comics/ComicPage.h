#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Timeline;
}

namespace game {

/// One page of a comic, in steps: each is a timeline that moves what there is on the page, and begins with a
/// tap. `ComicPopup` turns the pages. Whoever taps on early loses nothing but the movement: what was under
/// way stands at its end at once.
class ComicPage : public Component {
 public:
    /// The last step has begun.
    bool IsFinished() const { return _begun == _steps.size(); }
    void NextStep();
    void SkipToEnd();

    void Activated() override;
    static constexpr std::string_view Needed[] = {"steps"};

 private:
    void Play(Timeline& timeline);

    Optional<Timeline> _entry;  // plays by itself when the page is turned up
    std::vector<Ref<Timeline>> _steps;
    BOOST_DESCRIBE_CLASS(ComicPage, (Component), (), (), (_entry, _steps))

    std::size_t _begun = 0;
    Ref<Timeline> _playing;
};

}  // namespace game
