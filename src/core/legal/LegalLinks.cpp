#include "core/legal/LegalLinks.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/app/Browser.h"
#include "engine/describe/Register.h"
#include "engine/ui/TextLinks.h"

namespace game {

REGISTER(LegalLinks);

void LegalLinks::Created() { Need<TextLinks>().OnLinkClicked.Add(this, &LegalLinks::Open); }

void LegalLinks::Open(const std::string& link) {
    std::string address;
    if (boost::icontains(link, "terms")) {
        address = _addresses->Terms;
    } else if (boost::icontains(link, "privacy")) {
        address = _addresses->Privacy;
    }
    if (!address.empty()) OpenInBrowser(address);
}

}  // namespace game
