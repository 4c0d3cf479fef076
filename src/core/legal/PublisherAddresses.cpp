#include "core/legal/PublisherAddresses.h"

#include <stdexcept>

#include "engine/base/Contains.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(PublisherAddresses);

void PublisherAddresses::CheckContent() const {
    if (!Support.empty() && (!Contains(Support, '@') || Contains(Support, ':')))
        throw std::runtime_error("no letter gets to \"" + Support +
                                 "\": \"Support\" is a mailbox, such as \"help@example.com\"");
    for (auto& page : {Imprint, Privacy, Terms})
        if (!page.empty() && page.find("://") == page.npos)
            throw std::runtime_error("\"" + page + "\" opens nothing without \"https://\" before it");
}

}  // namespace game
