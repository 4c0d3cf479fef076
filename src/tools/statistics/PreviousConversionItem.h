#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

/// A share as authors read it, the same in every language: "25.00 %".
std::string PercentText(float share);

/// How many of those who had a stage went on to the next one, as a bar. What is left of it, those who
/// stopped, shows in the colour of its ground.
class PreviousConversionItem : public Component {
 public:
    void SetName(const std::string& name) { _previousConversionItemName->SetText(name); }
    /// Where a stage waits for several, only the last of them to be reached tells who stopped; the others
    /// fade.
    void Show(float ratio, bool fades);

 private:
    Ref<Image> _previousConversionBar;
    Ref<Text> _previousConversion, _previousConversionItemName;
    BOOST_DESCRIBE_CLASS(PreviousConversionItem, (Component), (), (),
                         (_previousConversionBar, _previousConversion, _previousConversionItemName))
};

}  // namespace game
