#pragma once

#include "engine/base/Shared.h"
#include "shop/offers/IOffer.h"
#include "ui/popup/PopupType.h"

namespace game {

/// What the popup of an offer is opened with.
struct PopupDataOffer {
    PopupType Type = PopupType::NonStackable;
    Shared<IOffer> Offer;
};

}  // namespace game
