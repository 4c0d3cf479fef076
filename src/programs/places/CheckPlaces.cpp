#include "programs/places/CheckPlaces.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

class Checker {
 public:
    Checker(const Places& places, Problems& problems) : _problems(problems) {
        // First all of them: a stage may wait for an object of another place.
        for (auto& [file, place] : places)
            for (auto& [identifier, object] : place.Objects)
                if (!_objects.try_emplace(identifier, Entry{file.string() + ": " + identifier, &object})
                         .second)
                    _problems.push_back(file.string() + ": " + identifier + ": there is another one");
        for (auto& [file, place] : places) CheckVisitors(file.string() + ": Visitors.", place);
    }

    void Check() {
        for (auto& [identifier, entry] : _objects) CheckObject(entry.At, *entry.Row);
        if (_problems.empty()) CheckOrder();
    }

 private:
    struct Entry {
        std::string At;
        const ObjectRow* Row;
        std::size_t Built = 1;
    };

    static std::string Place(const std::string& object, std::size_t stage) {
        return object + ".Stages[" + std::to_string(stage) + "]: ";
    }

    void CheckVisitors(const std::string& at, const PlaceRow& place) {
        auto check = [&](const char* what, const std::string& after) {
            if (!after.empty() && !place.Objects.Contains(after))
                _problems.push_back(at + what + ": After: there is no \"" + after + "\" in this place");
        };
        for (auto& walk : place.Visitors.Walks) check("Walks", walk.After);
        check("Vehicle", place.Visitors.Vehicle.After);
    }

    void CheckObject(const std::string& at, const ObjectRow& object) {
        if (object.Name.empty()) _problems.push_back(at + ": needs a Name");
        if (object.Stages.size() < 2) _problems.push_back(at + ": needs two Stages at least");
        if (object.Preview) CheckPreview(at + ".Preview: ", *object.Preview);
        for (auto& look : object.Looks) {
            if (look.Costs.Count() > 1) _problems.push_back(at + ": " + look.Name + " Costs two items");
            if (!look.Show.empty() && (look.Event || (look.Costs.Empty() && !look.PutsItselfOn)))
                _problems.push_back(at + ": " + look.Name +
                                    " has a Show, which is only seen if it Costs something or PutsItselfOn, "
                                    "and without an Event");
        }
        for (std::size_t i = 0; i < object.Stages.size(); ++i) {
            const StageRow& stage = object.Stages[i];
            const std::string place = Place(at, i);
            if (i == 0) {
                CheckFirst(place, stage);
            } else if (i == 1 && object.Preview) {
                CheckBought(place, stage);
            } else {
                CheckPrice(place, stage);
            }
            if (i > 1 && !stage.Adds() && object.Stages[i - 1].Adds())
                _problems.push_back(place + "a Picture can't follow on a stage without one");
            CheckAfter(place, stage.After);
            CheckAfterLooks(place, stage.AfterLooks);
            for (auto& path : stage.Paths)
                if (path.size() != 4)
                    _problems.push_back(place +
                                        "a path needs four numbers: its first cell, and how many "
                                        "cells it has each way");
        }
    }

    void CheckFirst(const std::string& place, const StageRow& stage) {
        if (stage.Adds()) _problems.push_back(place + "the first one needs a Picture");
        if (stage.Coins || !stage.Counts.Empty() || !stage.Wishes.Empty() || stage.Waits() ||
            !stage.Gives.Empty())
            _problems.push_back(place +
                                "the first one is there from the start: it costs nothing, waits for "
                                "nothing and gives nothing");
    }

    void CheckPrice(const std::string& place, const StageRow& stage) {
        if ((stage.Coins > 0) == !stage.Wishes.Empty())
            _problems.push_back(place + "needs either Coins or Wishes");
        if (!stage.Counts.Empty() && stage.Coins == 0)
            _problems.push_back(place + "Counts go with Coins: quests pay for Wishes");
        if (stage.Wishes.Count() > 3) _problems.push_back(place + "three may have Wishes at most");
        if (stage.HideDisplay && !(stage.AutoFinish && (stage.AutoUpgrade || stage.Coins == 0)))
            _problems.push_back(place +
                                "with HideDisplay there is nothing to tap, so it needs AutoFinish, and for "
                                "Coins AutoUpgrade");
        if (stage.HideDisplay && !stage.ShowInHUD && !stage.Wishes.Empty())
            _problems.push_back(
                place + "with HideDisplay and without ShowInHUD there is nowhere to bring its Wishes");
        if (stage.AutoUpgrade && !stage.Wishes.Empty())
            _problems.push_back(place + "AutoUpgrade goes with Coins: quests pay for Wishes");
        for (auto& [character, items] : stage.Thanks)
            if (!stage.Wishes.Contains(character))
                _problems.push_back(place + character + " has Thanks, but no Wishes");
    }

    void CheckBought(const std::string& place, const StageRow& stage) {
        if (stage.Adds() || stage.Coins || !stage.Wishes.Empty() || stage.Waits())
            _problems.push_back(place +
                                "is built when the object is bought, so it has a Picture, but no price " +
                                "and nothing to wait for");
    }

    void CheckPreview(const std::string& place, const PreviewRow& preview) {
        if (preview.Name.empty() || preview.Show.empty() || preview.Brings.Empty())
            _problems.push_back(place + "needs a Name, a Show, and something that it Brings");
        if (preview.Popup.empty() && preview.Brings.Count() + preview.Gives.Count() > 6)
            _problems.push_back(place + "six things at most leave it in sight, those that it Gives included");
        if (preview.Costs.Empty() && preview.Adverts <= 0)
            _problems.push_back(place + "needs Costs or Adverts");
        if (preview.Costs.Count() > 1) _problems.push_back(place + "Costs two items");
        if (preview.After.Count() != (preview.Icon.empty() ? 0 : 1))
            _problems.push_back(place + "needs an Icon and one thing in After, or neither");
        CheckAfter(place, preview.After);
        for (auto& [identifier, seconds] : preview.Wakes) {
            auto object = _objects.find(identifier);
            if (object == _objects.end() || !object->second.Row->Preview)
                _problems.push_back(place + "Wakes: " + identifier + " has no Preview");
        }
    }

    void CheckAfter(const std::string& place, const Map<std::string, std::int32_t>& after) {
        for (auto& [identifier, level] : after) {
            if (identifier == Merges) continue;
            auto object = _objects.find(identifier);
            if (object == _objects.end())
                _problems.push_back(place + "After: there is no \"" + identifier + "\"");
            else if (level < 2 || std::size_t(level) > object->second.Row->Stages.size())
                _problems.push_back(place + "After: " + identifier + " is never built to stage " +
                                    std::to_string(level));
        }
    }

    void CheckAfterLooks(const std::string& place, const Map<std::string, std::int32_t>& after) {
        for (auto& [identifier, look] : after) {
            auto object = _objects.find(identifier);
            if (object == _objects.end() || look < 1 || std::size_t(look) > object->second.Row->Looks.size())
                _problems.push_back(place + "AfterLooks: \"" + identifier + "\" has no look " +
                                    std::to_string(look));
        }
    }

    /// First as a player who buys nothing, then as one who buys everything.
    void CheckOrder() {
        Build(false);
        const auto withoutPurchase = _objects;
        Build(true);
        for (auto& [identifier, object] : _objects) {
            const std::size_t before = withoutPurchase.at(identifier).Built;
            if (object.Built < object.Row->Stages.size()) {
                _problems.push_back(Place(object.At, object.Built) +
                                    "never opens, since what it waits for waits for it");
            } else if (before < object.Built && !object.Row->Preview) {
                _problems.push_back(Place(object.At, before) +
                                    "never opens for players who buy nothing, since it waits for what has a "
                                    "Preview");
            }
        }
    }

    /// Whatever is open, until nothing is any more.
    void Build(bool buys) {
        for (bool goesOn = true; std::exchange(goesOn, false);)
            for (auto& [identifier, object] : _objects)
                while (object.Built < object.Row->Stages.size() && (buys || !object.Row->Preview) &&
                       IsOpen(object.Row->Stages[object.Built]))
                    ++object.Built, goesOn = true;
    }

    bool IsOpen(const StageRow& stage) const {
        auto isBuilt = [&](auto& condition) {
            auto& [identifier, level] = condition;
            return identifier == Merges || _objects.at(identifier).Built >= std::size_t(level);
        };
        auto hasLooks = [&](auto& condition) {  // which come once all is built
            auto& [identifier, look] = condition;
            const Entry& object = _objects.at(identifier);
            return object.Built == object.Row->Stages.size();
        };
        return std::ranges::all_of(stage.After, isBuilt) && std::ranges::all_of(stage.AfterLooks, hasLooks);
    }

    std::map<std::string, Entry> _objects;  // of all places
    Problems& _problems;
};

}  // namespace

void CheckPlaces(const Places& places, Problems& problems) { Checker(places, problems).Check(); }

}  // namespace game
