#pragma once

#include <vector>

#include "core/GameState.h"
#include "core/items/Price.h"
#include "core/services/InitializableService.h"
#include "engine/base/DateTime.h"

namespace game {

struct InventoryItem;

/// Knows what the player can pay, and the rules by which energy is refilled: each refill of a day costs twice
/// as much as the one before, and adverts give only so many. Days are those of UTC. Who has never bought a
/// refill is offered one as soon as the energy is used up. `PopupRefillEnergy` does the selling.
class TarrowinMergeShopService : public InitializableService {
 public:
    /// Counts the refills that were ever bought; absent before the first.
    static constexpr const char* EnergyRechargedStat = "EnergyRecharged";

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    bool CanPay(const Price& price) const { return CanPay(std::vector{price}); }
    /// Of several prices for the same item the player needs the sum.
    bool CanPay(const std::vector<Price>& prices) const;
    /// Takes it all from the player; false, and nothing happens, when they can't pay.
    bool Pay(const Price& price) const { return Pay(std::vector{price}); }
    bool Pay(const std::vector<Price>& prices) const;

    // Of today
    Price GetEnergyRechargePrice();
    std::int32_t GetVideoRechargeCounter() { return Today().VideoRechargeCounter; }
    void IncreaseEnergyRecharge();
    void IncreaseVideoRechargeCounter();

    std::int32_t VideoRechargesPerDay() const { return _videoRechargesPerDay; }
    /// The level of the park from which on adverts are offered.
    std::int32_t MinLevelForVideoRecharge() const { return _minLevelForVideoRecharge; }

    void AllRegistered() override;
    void AllInitialized() override;
    void AppQuitting() override;

 private:
    struct TarrowinMergeShopServiceSaveData {
        std::int32_t EnergyRechargeCounter = 1;  // the refills bought, and the next one
        DateTime LastReset;
        std::int32_t VideoRechargeCounter = 0;
        BOOST_DESCRIBE_CLASS(TarrowinMergeShopServiceSaveData, (),
                             (EnergyRechargeCounter, LastReset, VideoRechargeCounter), (), ())
    };

    TarrowinMergeShopServiceSaveData& Today();
    bool IsRefillDue() const;
    void OfferRefill(const InventoryItem& changed, std::int32_t);
    Routine OpenRefill(GameState place);

    std::int32_t _videoRechargesPerDay = 3, _minLevelForVideoRecharge = 2;
    BOOST_DESCRIBE_CLASS(TarrowinMergeShopService, (InitializableService), (), (),
                         (_videoRechargesPerDay, _minLevelForVideoRecharge))

    TarrowinMergeShopServiceSaveData _saveData;
};

}  // namespace game
