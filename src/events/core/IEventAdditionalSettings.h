#pragma once

#include <boost/describe/class.hpp>

namespace game {

/// What an event adds to the rest of the game while it runs, such as things that merges give. Cast it to the
/// kind you know.
class IEventAdditionalSettings {
 public:
    virtual ~IEventAdditionalSettings() = default;

 private:
    BOOST_DESCRIBE_CLASS(IEventAdditionalSettings, (), (), (), ())
};

}  // namespace game
