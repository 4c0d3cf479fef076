#include "ui/popup/PopupGate.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupGate);

void PopupGate::Open(Callback<>) {}
void PopupGate::OpenPayment(const std::string&, Callback<>) {}

}  // namespace game
