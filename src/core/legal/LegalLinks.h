#pragma once

#include "core/legal/PublisherAddresses.h"
#include "engine/scene/Component.h"

namespace game {

/// Opens the terms of service and the privacy policy in the browser, from the links "terms" and "privacy" of
/// the text on its object.
class LegalLinks : public Component {
 public:
    void Created() override;

 private:
    void Open(const std::string& link);

    Shared<const PublisherAddresses> _addresses;
    BOOST_DESCRIBE_CLASS(LegalLinks, (Component), (), (), (_addresses))
};

}  // namespace game
