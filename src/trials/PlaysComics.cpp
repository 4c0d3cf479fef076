#include "trials/PlaysComics.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "story/comics/ComicData.h"
#include "story/comics/ComicPopup.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PlaysComics);

void PlaysComics::Created() {
    for (auto& comic : App::Content().All<ComicData>()) {
        Button& button = Instantiate(_button, Object());
        button.Object().SetName(comic->Identifier);
        button.Object().GetInChildren<Text>()->SetText(comic->Identifier);
        button.OnClicked.Add(
            this, [comic] { GetService<PopupService>().OpenPopup<ComicPopup>({.Pages = comic->Pages}); });
    }
}

}  // namespace game
