#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "engine/scene/Template.h"
#include "story/scenes/CutsceneSpot.h"
#include "ui/popup/Popup.h"

namespace game {

class ComicPage;

struct ComicPopupData {
    PopupType Type = PopupType::NonStackable;
    std::vector<Template<ComicPage>> Pages;
};

/// Plays a comic on the whole screen: a tap begins the next step, and after a page's last one turns the page.
/// It begins once nothing covers it, such as the loading screen. When it goes, the park behind it is ready
/// for how the story goes on: the camera and some of the cast have their places.
class ComicPopup : public Popup<ComicPopupData> {
 public:
    PopupManner Manner() const override;
    void CheckContent() const;

 private:
    void Fill() override;
    Routine Opening() override;
    Routine Closing() override;

    void Click();
    /// Shows at once how the page ends, or how the next one does.
    void Skip();
    /// Behind the last page the comic is over.
    void TurnPage();
    ComicPage& Page() const { return *_pages[_page]; }
    bool IsLastPage() const { return _page + 1 == _pages.size(); }
    bool IsCovered() const;
    void PrepareThePark() const;

    Ref<SceneObject> _pageContainer;
    Ref<Button> _skipButton, _fullPageButton;
    Vector3 _cameraPosition;  // in the park, like the others
    float _cameraZoom = 0;
    Map<std::string, CutsceneSpot> _castPositions;
    BOOST_DESCRIBE_CLASS(ComicPopup, (BasePopup), (), (),
                         (_pageContainer, _skipButton, _fullPageButton, _cameraPosition, _cameraZoom,
                          _castPositions))

    std::vector<Ref<ComicPage>> _pages;
    std::size_t _page = 0;
};

}  // namespace game
