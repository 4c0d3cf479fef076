#pragma once

#include "events/spin/PopupSpinEventStart.h"

namespace game {

/// A machine leaves town.
class PopupSpinEventEnd : public PopupSpinEventStart {
    std::string TextPrefix() const override { return "spin_event_end_"; }

    BOOST_DESCRIBE_CLASS(PopupSpinEventEnd, (PopupSpinEventStart), (), (), ())
};

}  // namespace game
