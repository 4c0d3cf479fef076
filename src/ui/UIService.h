#pragma once

#include <vector>

#include "core/GameState.h"
#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "ui/CanvasName.h"

namespace engine {
class Group;
}  // namespace engine

namespace game {

class BeautifyHUD;
class BeautifyObject;
class MergeGridHUD;
class TopHUD;
class TransitionHUD;

/// Owns what lies on the screen: its canvases, and the displays around the board and the park. It clears the
/// screen for cutscenes, stories and buildings, and brings everything back when the last of them is over.
/// Others that need all of the screen, such as large popups, call `HideAll` when they open and `ShowAll` when
/// they close. The canvas `Main` always stays as it is.
class UIService : public Service {
 public:
    /// Switches on the displays of a place, and the others off; `ShowAll` does not bring those back.
    void ShowHUDs(GameState state);
    game::TopHUD& TopHUD() const { return *_topHUD; }
    game::MergeGridHUD& MergeGridHUD() const { return *_mergeGridHUD; }
    game::BeautifyHUD& BeautifyHUD() const { return *_beautifyHUD; }
    game::TransitionHUD& TransitionHUD() const { return *_transitionHUD; }

    /// Hides all canvases but the exceptions, which it shows.
    void HideAll(const std::vector<CanvasName>& exceptions = {});
    /// Shows all canvases but the exceptions, which it hides.
    void ShowAll(const std::vector<CanvasName>& exceptions = {});
    /// For popups that had the screen for themselves: shows all canvases, unless a scene, a story or a
    /// building needs the screen by now. Those show them when they are over.
    void GiveScreenBack();
    std::vector<CanvasName> GetActiveCanvasNames() const { return Named(true); }
    std::vector<CanvasName> GetInactiveCanvasNames() const { return Named(false); }

    const Map<CanvasName, Ref<Group>>& CanvasEntries() const { return _canvasEntries; }

    void AllRegistered() override;

 private:
    void Show(bool others, const std::vector<CanvasName>& exceptions);
    std::vector<CanvasName> Named(bool shown) const;

    void AllInitialized();
    /// A cutscene, a story or a building has the screen.
    bool IsSceneShown() const;
    /// Something goes on that needs the screen, and clears up itself when it is over.
    bool IsScreenTaken() const;
    void CutsceneEnded();
    void StoryTriggered();
    void StorySeen();
    void BeautifyStarted(const BeautifyObject& object);
    void BeautifyEnded(const BeautifyObject& object);
    /// Popups that are open now keep the screen for themselves until the last is closed.
    void ShowAllAfterPopups();
    void PopupClosed();

    Map<CanvasName, Ref<Group>> _canvasEntries;
    Ref<game::TopHUD> _topHUD;
    Ref<game::MergeGridHUD> _mergeGridHUD;
    Ref<game::BeautifyHUD> _beautifyHUD;
    Ref<game::TransitionHUD> _transitionHUD;
    BOOST_DESCRIBE_CLASS(UIService, (Service), (), (),
                         (_canvasEntries, _topHUD, _mergeGridHUD, _beautifyHUD, _transitionHUD))

    bool _waitsForPopups = false;
};

}  // namespace game
