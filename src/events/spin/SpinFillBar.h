#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "events/spin/SpinKind.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

class EventBaseSpinEvent;

/// The bar beside a machine. Parts fill it, and once it is full, a tap takes what it holds.
class SpinFillBar : public Component {
 public:
    void Show(EventBaseSpinEvent& event, SpinKind kind);
    /// Whether what it holds can be taken now.
    void SetInteractable(bool is);
    /// Takes it; nothing when it isn't full.
    void Collect();
    /// Where parts fly to.
    SceneObject& PartPlace() const;

    void Created() override;

 private:
    void Refresh();

    Ref<Text> _amountText;
    Ref<Slider> _slider;
    Ref<Image> _rewardIcon, _partIcon;
    Ref<Button> _collectButton;
    BOOST_DESCRIBE_CLASS(SpinFillBar, (Component), (), (),
                         (_amountText, _slider, _rewardIcon, _partIcon, _collectButton))

    Ref<EventBaseSpinEvent> _event;
    SpinKind _kind = SpinKind::Normal;
};

}  // namespace game
