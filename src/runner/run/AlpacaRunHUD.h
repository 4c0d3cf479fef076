#pragma once

#include <string>

#include "ui/Hud.h"

namespace engine {
class Animation;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunHelper;

/// What lies on the screen during a run: the countdown, what the runner has left and has found, and a few
/// words when something is worth them.
class AlpacaRunHUD : public Hud {
 public:
    /// Shows this run from now on.
    void Follow(AlpacaRunHelper& run);

 private:
    void ShowDistance(std::int32_t metres);
    void ShowItems(std::int32_t count);
    void ShowEnd();
    Routine ShowGo();
    void Notify(const std::string& words, double seconds = 0.5);
    Routine ShowNotification(double seconds);

    Ref<Text> _timerText, _healthText, _scoreText, _distanceText, _inventoryText, _notificationText;
    Ref<Animation> _notification;
    std::string _notificationAnimationStart, _notificationAnimationEnd;
    Ref<SceneObject> _confetti;
    BOOST_DESCRIBE_CLASS(AlpacaRunHUD, (Hud), (), (),
                         (_timerText, _healthText, _scoreText, _distanceText, _inventoryText,
                          _notificationText, _notification, _notificationAnimationStart,
                          _notificationAnimationEnd, _confetti))

    Ref<AlpacaRunHelper> _run;
    std::int32_t _maxHealth = 0;
    RoutineHandle _notifying;
};

}  // namespace game
