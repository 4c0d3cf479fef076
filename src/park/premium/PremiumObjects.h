#pragma once

#include <string>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "park/premium/BeautifyObjectPreviewData.h"

namespace game {

class BeautifyDisplayPreview;
class BeautifyObject;
struct BeautifyObjectData;
struct StandardPopupData;

/// Offers the park's premium objects: those that sleep until the player buys them. Each that has an icon gets
/// a marker with it at the moment when enough has happened, and then its preview opens once by itself, as
/// soon as the player looks at the park and nothing else is going on there. What is bought builds itself.
class PremiumObjects : public Service {
 public:
    void AllRegistered() override;

    Signal<const BeautifyObjectData&> OnPackageGiven;

    /// Gives the player what is in an object's package, wherever both of them are. It is paid for. Who has it
    /// already, as when a payment was allowed too late, gets the diamonds that it costs.
    void GivePackage(const BeautifyObjectData& object, BeautifyObjectPreviewPriceType paidWith);

    /// It is a premium object that nobody has bought.
    static bool IsForSale(const BeautifyObject& object);

 private:
    void ShowMarkers(bool isArrival);
    void ShowMarker(BeautifyObject& object, bool isArrival);
    Routine OfferOnce(Ref<BeautifyObject> object);
    void OpenPreview(BeautifyObject& object);
    bool GiveBack(const BeautifyObjectData& object);
    Routine Tell(StandardPopupData message);

    BOOST_DESCRIBE_CLASS(PremiumObjects, (Service), (), (), ())

    Map<std::string, Ref<BeautifyDisplayPreview>> _markers;  // by the objects' identifiers
};

}  // namespace game
