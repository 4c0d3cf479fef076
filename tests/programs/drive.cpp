// Plays the game by steps read from the standard input, one a line, and answers each with one line of JSON:
// for whoever wants to walk through a screen and look at it without a display. `help` lists the steps.

#include <boost/json.hpp>
#include <cmath>
#include <functional>
#include <iostream>
#include <sstream>

#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "support/Game.h"
#include "support/Look.h"
#include "support/Pictures.h"

namespace json = boost::json;

namespace {

/// The words of a step, taken one after another.
class Words {
 public:
    explicit Words(const std::string& line) : _stream(line) {}

    std::string Next(const char* what) {
        std::string word;
        if (!(_stream >> word)) throw std::runtime_error(std::string("needs ") + what);
        return word;
    }
    double Number(const char* what) {
        std::string word = Next(what);
        char* end = nullptr;
        double number = std::strtod(word.c_str(), &end);
        if (*end)
            throw std::runtime_error("needs " + std::string(what) + " as a number, not \"" + word + "\"");
        return number;
    }
    double NumberOr(double otherwise) { return (_stream >> std::ws).eof() ? otherwise : Number("a number"); }
    std::string Rest() {
        std::string rest;
        std::getline(_stream >> std::ws, rest);
        return rest;
    }

 private:
    std::istringstream _stream;
};

/// It plays offline unless there is a server to join.
std::string ServerUri() {
    const char* server = std::getenv("TARROWIN_SERVER");
    return server ? server : "";
}

class Player {
 public:
    Player(std::string scene, int pictureWidth) : _game(std::move(scene), ServerUri(), pictureWidth) {}

    json::object Do(const std::string& line) {
        Words words(line);
        std::string name = words.Next("a step");
        for (auto& step : _steps) {
            if (step.Name == name) return step.Do(words);
        }
        throw std::runtime_error("There is no step \"" + name + "\"; try help");
    }

 private:
    struct Step {
        std::string Name, Use;
        std::function<json::object(Words&)> Do;
    };

    json::object Help() const {
        json::array steps;
        for (auto& step : _steps) steps.emplace_back(step.Name + (step.Use.empty() ? "" : " ") + step.Use);
        return {{"steps", steps}};
    }

    Game _game;
    std::vector<Step> _steps{
        {"help", "", [this](Words&) { return Help(); }},
        {"list", "",
         [](Words&) -> json::object {
             return {{"seen", ListSeen()}};
         }},
        {"show", "THING", [this](Words& words) { return Describe(_game.Find(words.Next("a name"))); }},
        {"picture", "FILE",
         [this](Words& words) -> json::object {
             std::string file = words.Rest();
             _game.SavePicture(file);
             return {{"file", file}};
         }},
        {"wait", "SECONDS",
         [this](Words& words) { return _game.Seconds(words.Number("seconds")), json::object(); }},
        {"frames", "COUNT",
         [this](Words& words) {
             return _game.Frames(static_cast<int>(words.Number("a count"))), json::object();
         }},
        {"rest", "SECONDS",  // how many pictures each of them needs while nobody touches anything
         [this](Words& words) -> json::object {
             const double seconds = words.Number("seconds");
             return {{"picturesASecond", std::round(PicturesIn(_game, seconds) / seconds)}};
         }},
        {"tap", "THING or X,Y",
         [this](Words& words) { return _game.Tap(words.Next("a name")), json::object(); }},
        {"press", "THING or X,Y",
         [this](Words& words) { return _game.Press(words.Next("a name")), json::object(); }},
        {"move", "TO [SECONDS]",
         [this](Words& words) {
             std::string to = words.Next("an end");
             return _game.Move(to, words.NumberOr(0.3)), json::object();
         }},
        {"lift", "", [this](Words&) { return _game.Lift(), json::object(); }},
        {"drag", "FROM TO [SECONDS]",
         [this](Words& words) {
             std::string from = words.Next("a start"), to = words.Next("an end");
             return _game.Drag(from, to, words.NumberOr(0.3)), json::object();
         }},
        {"pinch", "THING FROM TO",
         [this](Words& words) {
             std::string what = words.Next("a name");
             float from = static_cast<float>(words.Number("a distance"));
             return _game.Pinch(what, from, static_cast<float>(words.Number("a distance"))), json::object();
         }},
        {"wheel", "THING STEPS",
         [this](Words& words) {
             std::string what = words.Next("a name");
             return _game.Wheel(what, static_cast<float>(words.Number("steps"))), json::object();
         }},
        {"middle", "FROM TO [SECONDS]",
         [this](Words& words) {
             std::string from = words.Next("a start"), to = words.Next("an end");
             return _game.DragMiddle(from, to, words.NumberOr(0.3)), json::object();
         }},
        {"type", "TEXT", [this](Words& words) { return _game.Type(words.Rest()), json::object(); }},
        {"minimise", "", [this](Words&) { return _game.Minimise(), json::object(); }},
        {"restore", "[SECONDS AWAY]",
         [this](Words& words) {
             return _game.Restore(engine::TimeSpan::FromSeconds(words.NumberOr(0))), json::object();
         }},
        {"focus", "0 or 1",
         [this](Words& words) { return _game.SetFocused(words.Number("0 or 1") != 0), json::object(); }},
        {"language", "CODE",
         [](Words& words) {
             game::GetService<game::LocalizationService>().SetLanguage(words.Next("a code, such as \"de\""));
             return json::object();
         }},
        {"restart", "[SECONDS AWAY]",
         [this](Words& words) {
             return _game.Restart(engine::TimeSpan::FromSeconds(words.NumberOr(0))), json::object();
         }},
    };
};

}  // namespace

int main(int count, char** arguments) {
    json::array logged;
    engine::Log::SetSink(
        [&](engine::Log::Level, std::string_view line) { logged.emplace_back(json::string(line)); });
    try {
        // drive [SCENE [WIDTH OF PICTURES]]
        Player player(count > 1 ? arguments[1] : "Main", count > 2 ? std::stoi(arguments[2]) : 360);
        for (std::string line; std::getline(std::cin, line);) {
            if (line.empty()) continue;
            json::object answer;
            try {
                answer = player.Do(line);
                answer["ok"] = true;
            } catch (const std::exception& error) {
                answer = {{"ok", false}, {"error", error.what()}};
            }
            if (!logged.empty()) answer["log"] = std::exchange(logged, {});
            std::cout << json::serialize(answer) << std::endl;
        }
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
