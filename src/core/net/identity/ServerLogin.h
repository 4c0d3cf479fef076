#pragma once

#include "core/net/identity/IdentityRequests.h"
#include "engine/routine/Routine.h"

namespace game {

class NetworkService;

/// The way into the server, gone once in every start: does it accept this version of the game, which account
/// is this device's, a token for it, and the player's consent where that is asked for. The first step that
/// fails ends it, and the game is played offline. Owned by the network service's start.
class ServerLogin : public Owner {
 public:
    explicit ServerLogin(Ref<NetworkService> service) : _service(service) {}

    Routine Run();
    bool Over() const { return _over; }

 private:
    Routine CheckVersion();
    Routine FindAccount();
    Routine ChooseAccount();
    Routine FetchToken();
    Routine CheckTerms();

    void TakeIds(std::int32_t userId, const std::string& supportId);
    void TakeAccount(const IdentityCreateResponse& account);
    template <class Request>
    Shared<Request> Ask(Shared<Request> request);

    enum class Choice { Open, Load, Create };

    Ref<NetworkService> _service;
    bool _versionAccepted = false, _accountUnknown = false, _termsAccepted = false, _over = false;
    Choice _choice = Choice::Open;
};

}  // namespace game
