#include "tools/snapshots/CustomizationScreenshotMaker.h"

#include <boost/algorithm/string/replace.hpp>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"

namespace game {

REGISTER(CustomizationScreenshotMaker);

Routine CustomizationScreenshotMaker::TakePictures() {
    const float side = static_cast<float>(_side), height = side * ScreenSize.y / ScreenSize.x;
    Painter painter(_side, static_cast<int>(height), App::Atlas());
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        Ref<SceneObject> thing = Object().Child(i);
        thing->SetActive(true);
        co_await EndOfFrame();
        Stage stage(App::World(), painter, App::Fonts(), Color::Clear());
        stage.Add(*_camera);
        stage.Draw();
        const std::string name = boost::replace_all_copy(thing->Name(), "/", "_") + ".png";
        painter.SaveCutout(App::Settings().PersistentFolder / name,
                           {0, std::floor((height - side) / 2), side, side});
        thing->SetActive(false);
    }
}

}  // namespace game
