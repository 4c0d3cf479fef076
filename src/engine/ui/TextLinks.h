#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

/// Lets the links in the text on its object be tapped: `<link=terms>our terms</link>`.
class TextLinks : public Component, public virtual IPressable {
 public:
    Signal<const std::string& /*id*/> OnLinkClicked;

    bool Covers(Vector3 point) const override;
    void Press(const Touch& touch) override;
    void Release(const Touch& touch, bool inside) override;

 private:
    std::string LinkAt(Vector3 point) const;

    BOOST_DESCRIBE_CLASS(TextLinks, (Component), (), (), ())

    std::string _pressed;
};

}  // namespace engine
