#include "ui/UIService.h"

#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "ui/widgets/BlurHelper.h"

namespace game {

REGISTER(UIService);

namespace {

bool IsSeen(CanvasName canvas, const ScreenNeeds& screen) {
    return (!screen.Shows || Contains(*screen.Shows, canvas)) && !Contains(screen.Hides, canvas);
}

/// Adds a later claim.
void Add(ScreenNeeds& screen, const ScreenNeeds& needs) {
    if (needs.Shows) screen.Shows = needs.Shows;
    if (!needs.InputMode.empty()) screen.InputMode = needs.InputMode;
    screen.Hides.insert(screen.Hides.end(), needs.Hides.begin(), needs.Hides.end());
    screen.LocksWorld |= needs.LocksWorld;
    screen.HoldsPopups |= needs.HoldsPopups || needs.HoldsAll;
    screen.HoldsAll |= needs.HoldsAll;
    screen.Blurs |= needs.Blurs;
}

}  // namespace

void UIService::Register() {
    for (auto* hud : Object().AllInChildren<game::Hud>(true)) _huds.emplace_back(hud);
    Service::Register();
}

ScreenNeeds UIService::Screen() const {
    ScreenNeeds screen;
    for (auto& each : _claims) {
        auto claim = each.lock();
        if (!claim || claim->Owner.Over()) continue;
        if (claim->Needs.Final) screen = {};
        Add(screen, claim->Needs);
        if (claim->Needs.Final) return screen;
    }
    return screen;
}

void UIService::LateInFrame() {
    std::erase_if(_claims, [](auto& claim) { return claim.expired(); });
    const ScreenNeeds screen = Screen();
    for (auto& [name, canvas] : _canvasEntries) {
        if (name == CanvasName::Main) continue;
        const bool isSeen = IsSeen(name, screen);
        canvas->SetAlpha(isSeen ? 1 : 0);
        canvas->SetInteractable(isSeen);
        canvas->SetBlocksPointer(isSeen);
    }
    if (std::exchange(_isBlurred, screen.Blurs) != screen.Blurs) {
        screen.Blurs ? _blur->StartBlur() : _blur->EndBlur();
    }
}

void UIService::ShowHUDs(GameState state) {
    for (auto& hud : _huds) hud->ShowIn(state);
}

void UIService::HideAll(const Canvases& exceptions) { _switched = {this, {.Shows = exceptions}}; }

void UIService::ShowAll(const Canvases& exceptions) {
    _switched = exceptions.empty() ? ScreenClaim() : ScreenClaim(this, {.Hides = exceptions});
}

Canvases UIService::Named(bool shown) const {
    const ScreenNeeds screen = Screen();
    Canvases names;
    for (auto& [name, canvas] : _canvasEntries) {
        if (name != CanvasName::Main && IsSeen(name, screen) == shown) names.push_back(name);
    }
    return names;
}

}  // namespace game
