#include "story/comics/ComicPopup.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Interface.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "story/comics/ComicPage.h"
#include "story/scenes/CastService.h"

namespace game {

REGISTER(ComicPopup);

void ComicPopup::CheckContent() const {
    for (auto& [identifier, spot] : _castPositions) CheckCast(identifier);
}

PopupManner ComicPopup::Manner() const {
    return {.CloseClip = "Comic_Close",
            .CloseSeconds = 0.6,
            .Screen = {.Shows = Canvases{CanvasName::Popup}, .LocksWorld = true, .HoldsAll = true}};
}

void ComicPopup::Fill() {
    for (auto& page : Data().Pages) {
        _pages.emplace_back(Instantiate(page, *_pageContainer));
        _pages.back()->SetActive(false);
    }
    _fullPageButton->OnClicked.Add(this, &ComicPopup::Click);
    _skipButton->OnClicked.Add(this, &ComicPopup::Skip);
}

Routine ComicPopup::Opening() {
    co_await Until{[this] { return !IsCovered(); }};
    Page().SetActive(true);
    Page().NextStep();
}

bool ComicPopup::IsCovered() const {
    auto place = App::Stage().PlaceOnScreen(_fullPageButton->Object());
    auto hits = place ? App::Interface().HitsAt(*place) : std::vector<Interface::Hit>();
    return hits.empty() || hits[0].Object != &_fullPageButton->Object();
}

void ComicPopup::Click() {
    if (Page().IsFinished()) {
        TurnPage();
    } else {
        Page().NextStep();
    }
}

void ComicPopup::Skip() {
    if (Page().IsFinished()) TurnPage();
    Page().SkipToEnd();
}

void ComicPopup::TurnPage() {
    if (IsLastPage()) return Close();
    App::Stage().Melt(0.2);
    Page().SetActive(false);
    ++_page;
    Page().SetActive(true);
}

Routine ComicPopup::Closing() {
    PrepareThePark();
    if (IsLastPage() && Page().IsFinished()) co_await BasePopup::Closing();
    App::Stage().Melt(0.4);
}

void ComicPopup::PrepareThePark() const {
    const SceneObject& park = GetService<BiomeService>().ParkWorld();
    if (auto& camera = BeautifyCamera::Instance) {
        camera->SetPosition(park.ToWorld(_cameraPosition));
        camera->SetZoom(_cameraZoom);
    }
    auto& cast = GetService<CastService>().CutsceneObjects();
    for (auto& [identifier, spot] : _castPositions)
        if (auto* member = cast.Find(identifier)) (*member)->StandAt(spot);  // others belong to another place
}

}  // namespace game
