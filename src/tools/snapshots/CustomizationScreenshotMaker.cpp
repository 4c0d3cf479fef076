#include "tools/snapshots/CustomizationScreenshotMaker.h"

#include <boost/algorithm/string/replace.hpp>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"

namespace game {

REGISTER(CustomizationScreenshotMaker);

Routine CustomizationScreenshotMaker::TakePictures() {
    // The smallest screen that has room for it.
    const Vector2 picture{static_cast<float>(_width), static_cast<float>(_height)};
    const float scale = std::max(picture.x / ScreenSize.x, picture.y / ScreenSize.y);
    const Vector2 screen{std::round(ScreenSize.x * scale), std::round(ScreenSize.y * scale)};
    Painter painter(static_cast<int>(screen.x), static_cast<int>(screen.y), App::Atlas());
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        Ref<SceneObject> thing = Object().Child(i);
        thing->SetActive(true);
        co_await EndOfFrame();
        Stage stage(App::World(), painter, App::Fonts(), Color::Clear());
        stage.Add(*_camera);
        stage.Draw();
        const std::string name = boost::replace_all_copy(thing->Name(), "/", "_") + ".png";
        painter.SaveCutout(App::Settings().PersistentFolder / name,
                           {std::floor((screen.x - picture.x) / 2), std::floor((screen.y - picture.y) / 2),
                            picture.x, picture.y});
        thing->SetActive(false);
    }
}

}  // namespace game
