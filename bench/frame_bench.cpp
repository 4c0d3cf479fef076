#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "PlainLoop.h"
#include "Settings.h"

using namespace engine;
using Time = std::chrono::steady_clock;

namespace {

constexpr float FrameSeconds = 1.0f / 60;

// So small that clearing the picture costs nothing beside the rest.
constexpr int Width = 36, Height = 78;

/// Lets only the middle pixel of the picture be drawn, by everything below its object.
struct OnePixel : Component {
    float Size = 0;  // of a pixel, in world units
    void ShapeDrawing(Drawing& drawing) const override { drawing.ClipTo(Object(), {0, 0, Size, Size}); }
};

/// A busy board, where nothing moves: 63 cells, 63 items, and 200 elements on nine canvases, every second of
/// them a button. All of it lies over the middle pixel, so that nothing can be left out.
class BusyBoard {
 public:
    BusyBoard() : _app(SettingsFor({Width, Height})) {
        SceneObject& scene = App::World().Root().AddChild("scene");
        scene.Add<OnePixel>();
        SceneObject& camera = Instantiate(App::Content().GetPrefab("BoardCamera"), scene);
        scene.Get<OnePixel>()->Size = 2 * camera.Get<Camera>()->OrthographicSize() / Height;
        for (int cell = 0; cell < 63; ++cell) {
            scene.AddChild("tile").Add<SpriteRenderer>().SetSprite(
                App::Atlas().Find(cell % 2 ? "Tilemaps/board_1" : "Tilemaps/board_2"));
            scene.AddChild("item").Add<SpriteRenderer>().SetSprite(NextItem());
        }
        for (int i = 0; i < 200; ++i) {
            if (i % 23 == 0) scene.AddChild("canvas").Add<Canvas>().SetSortingOrder(i);
            SceneObject& element = scene.Child(scene.ChildCount() - 1).AddChild("element");
            element.Add<Area>().SetSize({137, 137});
            element.Add<Image>().SetSprite(NextItem());
            if (i % 2) element.Add<Button>();
        }
        for (int i = 0; i < 3; ++i) Frame(true);
    }
    void Frame(bool draw) {
        _now = _now + TimeSpan::FromSeconds(FrameSeconds);
        _app.Frame(FrameSeconds, _now, false);
        if (draw) App::Stage().Draw();  // a frame would leave out what is on the screen already
    }

 private:
    Sprite NextItem() {
        static constexpr const char* items[] = {"plant_1", "plant_2", "wood_1", "wood_2",
                                                "love_1",  "feed_1",  "tool_1"};
        return App::Atlas().Find(std::string("MergeObjects/") + items[_items++ % std::size(items)]);
    }

    App _app;
    DateTime _now{2026, 1, 1};
    int _items = 0;
};

/// Both in turns, so that a busy machine slows them alike. `ratio` is the frame's time per plain loop.
void FrameAgainstPlainLoop(benchmark::State& state) {
    BusyBoard board;
    PlainLoop plain(App::Stage().Quads(), Width, Height);
    Time::duration ours{}, theirs{};
    for (auto _ : state) {
        auto start = Time::now();
        board.Frame(true);
        auto middle = Time::now();
        plain.Frame();
        ours += middle - start;
        theirs += Time::now() - middle;
    }
    using Micros = std::chrono::duration<double, std::micro>;
    state.counters["quads"] = App::Stage().Quads().size();
    state.counters["frame_us"] = Micros(ours).count() / state.iterations();
    state.counters["plain_us"] = Micros(theirs).count() / state.iterations();
    state.counters["ratio"] = Micros(ours) / Micros(theirs);
}
BENCHMARK(FrameAgainstPlainLoop)->MinWarmUpTime(0.2);

/// How fast game time runs when nobody looks, as in tests.
void FramesWithoutDrawing(benchmark::State& state) {
    BusyBoard board;
    auto start = Time::now();
    for (auto _ : state) board.Frame(false);
    state.counters["times_real_time"] =
        state.iterations() * FrameSeconds / std::chrono::duration<double>(Time::now() - start).count();
}
BENCHMARK(FramesWithoutDrawing);

}  // namespace
