#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "events/advent/PresentNumber.h"
#include "ui/input/ObjectCallbacks.h"

namespace engine {
class Animation;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EventChristmasCalendar;

/// One of the presents in the park. On its day it hops; an opened one stays open, and somebody looks out.
class EventChristmasCalendarPresent : public Component, public virtual IClickable {
 public:
    void Setup(EventChristmasCalendar& calendar, std::int32_t index);
    void Click() override;

    static constexpr std::string_view Needed[] = {"colors", "figures"};

 private:
    /// Of the paper and the ribbon.
    struct Colors {
        engine::Color Paper, Ribbon;
        BOOST_DESCRIBE_CLASS(Colors, (), (Paper, Ribbon), (), ())
    };

    void Wrap();
    void Refresh();
    void Open(bool isSeen);

    Ref<Animation> _animation;
    std::vector<Ref<SpriteRenderer>> _paper, _ribbon;
    Ref<SpriteRenderer> _figure;
    Ref<PresentNumber> _number;
    Ref<SpriteRenderer> _plate;  // on which it stands
    Sprite _plateAhead, _plateToday, _plateDone;
    Ref<SceneObject> _lanterns;    // beside the large ones
    Ref<SceneObject> _light;       // of today's one
    Ref<SpriteRenderer> _film;     // of those that cost an advert, or the item in its place
    std::vector<Colors> _colors;   // in turn, from day to day,
    std::vector<Sprite> _figures;  // as are these
    BOOST_DESCRIBE_CLASS(EventChristmasCalendarPresent, (Component), (), (),
                         (_animation, _paper, _ribbon, _figure, _number, _plate, _plateAhead, _plateToday,
                          _plateDone, _lanterns, _light, _film, _colors, _figures))

    Ref<EventChristmasCalendar> _calendar;
    std::int32_t _index = 0;
    bool _isOpen = false;
};

}  // namespace game
