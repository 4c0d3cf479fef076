#include "events/advent/EventChristmasCalendarPresent.h"

#include "core/items/Icons.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "events/advent/EventChristmasCalendar.h"
#include "events/advent/PopupChristmasCalendarMissedDay.h"
#include "events/core/EventService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventChristmasCalendarPresent);

void EventChristmasCalendarPresent::Setup(EventChristmasCalendar& calendar, std::int32_t index) {
    _calendar = calendar;
    _index = index;
    Wrap();
    if (calendar.IsClaimed(index)) Open(false);
    Refresh();
    GetService<EventService>().OnEventUpdated.Add(this, &EventChristmasCalendarPresent::Refresh);
    GetService<ProcessService>().OnNewDay.Add(this, &EventChristmasCalendarPresent::Refresh);
}

void EventChristmasCalendarPresent::Wrap() {
    const Colors& colors = _colors[_index % _colors.size()];
    for (auto& part : _paper) part->SetColor(colors.Paper);
    for (auto& part : _ribbon) part->SetColor(colors.Ribbon);
    _figure->SetSprite(_figures[_index % _figures.size()]);
    _number->SetNumber(_index);
    if (auto& clip = _calendar->OpenClip(_index)) _animation->SetClip(clip);
    const OfferPrice& price = _calendar->MissedDayPrice;
    if (price.OfferPriceType == OfferPriceType::InventoryItem)
        _film->SetSprite(
            Icons::GetSpriteForItem(price.OfferPriceInventoryItemIdentifier, price.OfferPriceSprite));
    constexpr float Large = 1.3f;
    if (!_calendar->IsLarge(_index)) return;
    Object().SetLocalScale(Large);
    _lanterns->SetActive(true);
}

void EventChristmasCalendarPresent::Refresh() {
    if (!_isOpen && _calendar->IsClaimed(_index)) Open(true);
    _film->SetActive(_calendar->CheckForVideoClaim(_index));
    const bool isToday = _calendar->CheckForClaim(_index);
    _plate->SetSprite(_isOpen ? _plateDone : isToday ? _plateToday : _plateAhead);
    if (isToday == _light->Active()) return;
    _light->SetActive(isToday);
    if (isToday) _animation->Play("Present_Today");
    if (!isToday && !_isOpen) _animation->Rest();
}

/// Without anybody seeing how, when it was opened earlier.
void EventChristmasCalendarPresent::Open(bool isSeen) {
    _isOpen = true;
    _animation->Rest();  // it may be in the air
    isSeen ? void(_animation->Play()) : _animation->PoseAt(_animation->Length());
}

void EventChristmasCalendarPresent::Click() {
    // Who flicks the park along may begin on it.
    if (GetService<PopupService>().IsAnyPopupOpen() || GetService<InputService>().HasSlid()) return;
    if (_calendar->CheckForClaim(_index)) return _calendar->Collect(_index);
    if (_calendar->CheckForVideoClaim(_index)) {
        GetService<PopupService>().OpenPopup<PopupChristmasCalendarMissedDay>(
            {.Calendar = _calendar, .Day = _index});
        return;
    }
    Tween(*this).PunchScale({0.15f, -0.12f, 0}, 0.5, 5);
}

}  // namespace game
