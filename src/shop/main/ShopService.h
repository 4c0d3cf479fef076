#pragma once

#include <vector>

#include "core/process/Process.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "shop/main/ShopCategory.h"
#include "ui/adverts/AdPlacement.h"

namespace game {

/// One of the things that the flash sale has at the moment.
struct FlashSaleItem {
    ItemId Identifier;  // of the `ShopItem`
    std::int32_t BuyableAmount = 0;
    BOOST_DESCRIBE_CLASS(FlashSaleItem, (), (Identifier, BuyableAmount), (), ())
};

/// What the main shop sells: its categories, and a flash sale of a few things drawn by chance, which makes
/// room for others after some hours, or as soon as the player pays for that.
///
/// A feature with something for the sale puts it into `PossibleFlashSaleItems`, or adds itself to
/// `OnFlashSaleStart` and calls `StartFlashSale` with a choice of its own. Until one does, the sale is empty,
/// and the shop shows none. What is for sale must also be in the service's own list, which has the prices.
class ShopService : public InitializableService, public UnlockAble {
 public:
    /// New things are due. Whoever listens begins the sale in place of the service.
    Signal<> OnFlashSaleStart;
    /// They are about to be drawn.
    Signal<> OnBeforeStartFlashSale;
    Signal<> OnFlashSaleUpdated;
    Signal<const FlashSaleItem&> OnFlashItemBought;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    const std::vector<Shared<const ShopCategory>>& GetShopCategories() const { return _shopCategories; }

    // The flash sale. There is none while the service is locked.
    std::vector<ShopItem>& PossibleFlashSaleItems() { return _possibleFlashSaleItems; }
    std::vector<FlashSaleItem> CurrentFlashSaleItems() const;
    DateTime NextFlashSaleRefresh() const { return _save.FlashSaleRefresh; }
    /// All that may ever be in it.
    const std::vector<ShopItem>& FlashSaleItems() const { return _flashSaleItems; }
    /// What one of them costs and gives, or none.
    const ShopItem* GetFlashSaleShopItem(const ItemId& identifier) const;
    /// Draws anew: some of these first, which leave the list, and then some of the possible ones.
    void StartFlashSale(std::vector<ShopItem>& wanted);
    /// Takes one out before its time.
    void DeleteFlashSaleItem(const ItemId& identifier);
    /// False, and nothing happens, when it is sold out or the player can't pay.
    bool BuyFlashSaleItem(const ItemId& identifier);
    /// Draws anew for the price, or for an advert that the player has watched.
    bool BuyFlashSaleRefresh(bool video);
    const Price& RefreshSalePrice() const { return _refreshSalePrice; }
    const AdPlacement& RefreshSaleVideoPlacement() const { return _refreshSaleVideoPlacement; }

    void AllRegistered() override;
    void AllInitialized() override;
    void Unlock() override { InitFlashSale(); }

 private:
    struct ShopSaveData {
        DateTime FlashSaleRefresh;  // when others take the place of these
        std::vector<FlashSaleItem> FlashSaleItems;
        BOOST_DESCRIBE_CLASS(ShopSaveData, (), (FlashSaleRefresh, FlashSaleItems), (), ())
    };

    void SaveDataReady();
    void InitFlashSale();
    void DrawFrom(std::vector<ShopItem>& items);
    void StartTimer();
    FlashSaleItem* Find(const ItemId& identifier);

    std::vector<Shared<const ShopCategory>> _shopCategories;
    std::vector<ShopItem> _flashSaleItems;
    std::int32_t _flashSaleOfferAmount = 4, _questItemsAmount = 1, _maxBuyLimitPerItem = 2;
    std::int32_t _refreshInterval = 24;  // hours
    Price _refreshSalePrice;
    AdPlacement _refreshSaleVideoPlacement;
    BOOST_DESCRIBE_CLASS(ShopService, (InitializableService, UnlockAble), (), (),
                         (_shopCategories, _flashSaleItems, _flashSaleOfferAmount, _questItemsAmount,
                          _maxBuyLimitPerItem, _refreshInterval, _refreshSalePrice,
                          _refreshSaleVideoPlacement))

    std::vector<ShopItem> _possibleFlashSaleItems;
    ShopSaveData _save;
    Shared<Process> _timer;
};

}  // namespace game
