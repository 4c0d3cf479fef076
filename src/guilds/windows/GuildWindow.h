#pragma once

#include <utility>

#include "core/services/GetService.h"
#include "ui/popup/PopupService.h"

namespace game {

/// What the two guild windows have in common: `PopupGuild` for who is in a guild, and `PopupNoGuild` for all
/// others. It sits beside the popup, and leads to the other one as soon as the player gets into a guild or
/// out of it. When the open line is lost, it closes the window and says so. Rows find it above them:
///
///     Object().GetInParents<GuildWindow>()->HandOver();
class GuildWindow : public Component {
 public:
    static constexpr PopupLayer Layer = PopupLayer::Guild;

    /// Closes the window, and opens the other one; once, whoever asks for it and how often.
    void HandOver();
    /// What it asks the player lies above it, and goes with it.
    template <class T>
    T& Ask(typename T::DataType data) {
        T& question = GetService<PopupService>().OpenPopup<T>(std::move(data), PopupLayer::GuildQuestion);
        _question = &question;
        return question;
    }
    /// That guilds can't be reached, and what helps.
    static void TellUnavailable();
    /// Only the window is seen, and what rises from it.
    static PopupManner Manner() {
        return {.ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
    }

    void Created() override;
    void AppPaused(bool paused) override;

 private:
    bool _forMembers = false;
    BOOST_DESCRIBE_CLASS(GuildWindow, (Component), (), (), (_forMembers))

    void FollowGuild();
    void FollowLine(bool isAvailable);
    bool Leave();

    Ref<BasePopup> _question;
};

}  // namespace game
