#include "merge/board/MergeRewardEventAdditionalSettings.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeRewardEventAdditionalSettings);

void MergeRewardEventAdditionalSettings::CheckContent() const {
    if (!MergeRewardItem) throw std::runtime_error("merges need a \"MergeRewardItem\" that they bring");
}

}  // namespace game
