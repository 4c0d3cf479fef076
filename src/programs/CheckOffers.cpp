#include "programs/CheckOffers.h"

#include <map>
#include <set>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "events/pass/EventBattlePass.h"
#include "park/data/BeautifyObjectData.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/ItemCollectionOffer.h"
#include "shop/offers/views/ChainOfferViewModel.h"
#include "shop/offers/views/DefaultViewModel.h"
#include "shop/offers/views/FlashSaleViewModel.h"
#include "shop/offers/views/PopupOffer.h"
#include "shop/starterpack/PopupStarterpack.h"

using namespace game;

namespace {

template <class... Kinds>
std::vector<Shared<const BaseOfferData>> AllOf() {
    std::vector<Shared<const BaseOfferData>> all;
    auto add = [&](auto&& offers) { all.insert(all.end(), offers.begin(), offers.end()); };
    (add(App::Content().All<Kinds>()), ...);
    return all;
}

/// Who sells which product, and gives what it is for.
using Sellers = std::map<std::string, std::string>;

Sellers SellersInThePark() {
    Sellers sellers;
    for (auto& object : App::Content().All<BeautifyObjectData>()) {
        if (!object->BeautifyObjectPreviewData) continue;
        for (auto& price : object->BeautifyObjectPreviewData->BeautifyObjectPreviewPriceData)
            if (!price.ProductId.empty()) sellers[price.ProductId] = object->Name();
    }
    return sellers;
}

void SellPasses(Sellers& sellers) {
    const auto event = App::Content().GetPrefab<EventBattlePass>("BattlePass");
    sellers[event->PremiumProduct->ProductId] = "the pass";
    for (auto& pass : event->BattlePassTemplates)
        if (pass->PremiumProduct) sellers[pass->PremiumProduct->ProductId] = pass->Name();
}

/// The kind of offers that a shelf or a popup knows how to show. With one of another kind it doesn't open,
/// and nor does a shop where it is on a shelf.
OfferType ShownBy(const SceneObject& view, OfferType otherwise) {
    if (view.Get<DefaultViewModel>() || view.Get<PopupOffer>()) return OfferType::Default;
    if (view.Get<ChainOfferViewModel>() || view.Get<PopupStarterpack>()) return OfferType::Chain;
    if (view.Get<FlashSaleViewModel>()) return OfferType::FlashSale;
    return view.Get<ItemCollectionViewModel>() ? OfferType::ItemCollection : otherwise;
}

}  // namespace

Problems CheckOffers() {
    Problems problems;
    std::set<std::string> offers;
    Sellers sellers = SellersInThePark();
    for (auto& product : App::Content().All<ProductTemplate>())
        if (product->AutoCreditPayout && sellers.contains(product->ProductId))
            problems.push_back("who buys \"" + product->ProductId +
                               "\" gets what it gives itself, and not \"" + sellers[product->ProductId] +
                               "\"");
    for (auto& offer :
         AllOf<ItemCollectionOfferData, DefaultOfferData, FlashSaleOfferData, ChainOfferData>()) {
        const std::string& name = offer->OfferId();
        if (!offers.insert(name).second)
            problems.push_back("Two offers are called \"" + name + "\", and saves would mix them up");
        const OfferType kind = offer->OfferType();
        auto check = [&](const Template<SceneObject>& view, OfferType otherwise) {
            if (view && ShownBy(*view, otherwise) != kind)
                problems.push_back("\"" + view.Name() + "\" can't show \"" + name +
                                   "\": it is not for offers of its kind");
        };
        check(offer->OfferPrefab, OfferType::None);
        check(offer->PopupPrefab, kind);  // some show all kinds
        for (auto* price : offer->Prices()) {
            if (!price->ProductTemplate || price->PaysOutByItself()) continue;
            auto [seller, isOnly] = sellers.try_emplace(price->ProductTemplate->ProductId, name);
            if (isOnly) continue;
            problems.push_back("\"" + seller->first + "\" is sold twice, in \"" + seller->second +
                               "\" and in \"" + name +
                               "\": who pays for it later would get the wrong things");
        }
    }
    SellPasses(sellers);
    for (auto& product : App::Content().All<ProductTemplate>())
        if (!product->AutoCreditPayout && !sellers.contains(product->ProductId))
            problems.push_back("nothing gives players what they buy with \"" + product->ProductId +
                               "\": once its seller is gone, it needs \"Gives\" for who still pays for it");
    return problems;
}
