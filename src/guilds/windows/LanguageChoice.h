#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Makes the drop-down on its object one of languages, for a guild: first all of them, which has no code.
class LanguageChoice : public Component {
 public:
    void Created() override;

    std::string Code() const;
    /// One that isn't in the list counts as all languages.
    void SetCode(const std::string& code);

 private:
    BOOST_DESCRIBE_CLASS(LanguageChoice, (Component), (), (), ())

    std::vector<std::string> _languageCodes{""};  // of the options, in their order
};

}  // namespace game
