#include "app/rating/ReviewClient.h"

#include "engine/app/App.h"

namespace game {

int ReviewClient::RequestTicket() {
    _hasTicket = Status == 0;
    return Status;
}

int ReviewClient::Review() {
    _hasTicket = false;
    ++Reviews;
    engine::App::StepAside();
    return Status;
}

}  // namespace game
