#include "shop/VideoButton.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(VideoButton);

void VideoButton::SetData(std::string, Shared<IAdMediationReward>) {}

}  // namespace game
