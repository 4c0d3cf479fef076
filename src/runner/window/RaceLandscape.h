#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/ui/Image.h"

namespace game {

struct RunTheme;

/// The landscape of the race as a picture behind a page: sky and far hills, a way that leads there, and trees
/// beside it. It takes its colours and trees from the runs themselves, so a new landscape needs no more.
/// Where an author has set a picture for the race's window, that is shown instead.
class RaceLandscape : public Image {
 public:
    void Created() override;
    void Draw(Drawing& drawing) const override;

    static constexpr std::string_view Needed[] = {"kinds"};

 private:
    void DrawPicture(Drawing& drawing, const Rect& area) const;
    void DrawRow(Drawing& drawing, const Rect& area, int row) const;

    float _horizon = 0.6f;            // its height, as a share of the picture's
    std::vector<std::string> _kinds;  // of what stands there: letters of the landscape, see RunTheme
    Ref<SceneObject> _places;         // one thing stands on each of its children
    Optional<SceneObject> _clouds;
    BOOST_DESCRIBE_CLASS(RaceLandscape, (Image), (), (), (_horizon, _kinds, _places, _clouds))

    Shared<const RunTheme> _theme;
};

}  // namespace game
