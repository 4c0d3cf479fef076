#pragma once

#include <boost/describe.hpp>
#include <string>

#include "engine/base/DateTime.h"
#include "shop/offers/OfferType.h"

namespace game {

struct OfferDurationSaveData {
    engine::DateTime OfferEndDate;  // of the run that goes on, or of the latest one
    BOOST_DESCRIBE_CLASS(OfferDurationSaveData, (), (OfferEndDate), (), ())
};

/// What is saved of an offer. The kinds add what has been bought.
struct BaseOfferSaveData {
    std::string OfferId;
    game::OfferType OfferType = game::OfferType::None;
    game::OfferDurationSaveData OfferDurationSaveData;
    bool Deactivated = false;  // it has ended, and waits for its next run
    std::int32_t ActivatedAmount = 0;

    virtual ~BaseOfferSaveData() = default;
    BOOST_DESCRIBE_CLASS(BaseOfferSaveData, (),
                         (OfferId, OfferType, OfferDurationSaveData, Deactivated, ActivatedAmount), (), ())
};

}  // namespace game
