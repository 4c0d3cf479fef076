#pragma once

#include "ui/adverts/StandInAdNetwork.h"

namespace game {

/// An advert network in a bad hour: it takes its time, often has nothing, can't always show what it has, and
/// tells of a reward some seconds after the advert has closed.
class MoodyAdNetwork : public StandInAdNetwork {
 public:
    void Load(const std::string& placement, const std::string&) override {
        StartRoutine(LoadSometimes(placement));
    }
    void Show(const std::string& placement) override;

 private:
    void Ended(const std::string& placement, bool watched) override;
    Routine LoadSometimes(std::string placement);
    Routine RewardLate(std::string placement);

    BOOST_DESCRIBE_CLASS(MoodyAdNetwork, (StandInAdNetwork), (), (), ())
};

}  // namespace game
