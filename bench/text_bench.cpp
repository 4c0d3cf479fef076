#include <benchmark/benchmark.h>

#include "engine/base/Utf8.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/paint/Painter.h"
#include "engine/scene/World.h"
#include "engine/text/Fonts.h"
#include "engine/text/GlyphPages.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "RunningGame.h"

using namespace engine;

namespace {

/// A page with fields, without the game.
struct FormsPage {
    PlayerFolder Folder;
    engine::App App{SettingsFor({540, 1170}, Folder)};
    DateTime Now{2026, 1, 1};

    FormsPage() {
        engine::App::Scenes().Load("Forms");
        for (int i = 0; i < 3; ++i) Frame();
    }
    void Frame(bool draw = false) {
        Now = Now + TimeSpan::FromSeconds(1.0 / 60);
        App.Frame(1.0f / 60, Now, draw);
    }
};

/// A letter typed into a text of 250, and taken away again. `ratio` is a key's time per layout of such a
/// text.
void TypingIntoALongText(benchmark::State& state) {
    FormsPage page;
    SceneObject& object = *App::World().Root().Find("aboutField");
    TextField& field = object.Need<TextField>();
    Text& text = *object.Find("text")->Get<Text>();
    std::string letters;
    while (letters.size() < 250) letters += "ducks and geese ";
    field.SetValue(letters.substr(0, 250));
    field.StartTyping();
    App::Pointer().Strike(Pointer::Key::End);
    page.Frame();
    TextStyle style;
    double keys = 0, layouts = 0;
    for (auto _ : state) {
        auto start = Time::now();
        App::Pointer().Type("x");
        page.Frame();
        App::Pointer().Strike(Pointer::Key::Backspace);
        page.Frame();
        keys += SecondsSince(start) / 2;
        start = Time::now();
        benchmark::DoNotOptimize(App::Fonts().Lay(field.Value(), style, text.Layout().Size));
        layouts += SecondsSince(start);
    }
    if (field.Value().size() != 250) state.SkipWithError("The text has changed");
    state.counters["key_us"] = keys / static_cast<double>(state.iterations()) * 1e6;
    state.counters["ratio"] = keys / layouts;
}
BENCHMARK(TypingIntoALongText);

/// Emoji that no text has shown yet, each as large as in a chat. `ratio` is what one takes per new letter of
/// a font.
void NewEmoji(benchmark::State& state) {
    PlayerFolder folder;
    engine::App app(SettingsFor({1080, 2340}, folder));
    TextStyle style;
    style.Size = 38;
    std::vector<Quad> quads;
    double emoji = 0, letters = 0;
    int count = 0;
    auto draw = [&](char32_t code, double& seconds) {
        const TextLayout text = App::Fonts().Lay(ToUtf8(std::u32string(1, code)), style, {400, 100});
        const auto start = Time::now();
        App::Fonts().Draw(text, style, {.Corner = {100, 500}}, App::Painter(), quads);
        seconds += SecondsSince(start);
        quads.clear();
    };
    for (auto _ : state) {
        App::Painter().Glyphs().Clear();
        for (int i = 0; i < 50; ++i, ++count) {
            draw(U'\U0001F400' + i, emoji);  // animals, one after another
            draw(U'一' + i, letters);
        }
    }
    state.counters["emoji_us"] = emoji / count * 1e6;
    state.counters["ratio"] = emoji / letters;
}
BENCHMARK(NewEmoji);

}  // namespace
