#include "core/net/dialogs/FakePopupTermsPrivacy.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/app/Browser.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextLinks.h"

namespace game {

REGISTER(FakePopupTermsPrivacy);

void FakePopupTermsPrivacy::OpenFakePopup(Callback<> accept) { _accept = accept; }

void FakePopupTermsPrivacy::Created() {
    _buttonAccept->OnClicked.Add(this, &FakePopupTermsPrivacy::OnAcceptClicked);
    _textDesc->OnLinkClicked.Add(this, &FakePopupTermsPrivacy::OnLinkClicked);
}

void FakePopupTermsPrivacy::OnAcceptClicked() {
    Close();
    _accept();
}

void FakePopupTermsPrivacy::OnLinkClicked(const std::string& id) {
    std::string address;
    if (boost::icontains(id, "terms")) {
        address = _termsAddress;
    } else if (boost::icontains(id, "privacy")) {
        address = _privacyAddress;
    }
    if (!address.empty()) OpenInBrowser(address);
}

}  // namespace game
