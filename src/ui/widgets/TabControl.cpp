#include "ui/widgets/TabControl.h"

#include <algorithm>

#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "ui/widgets/TabButton.h"
#include "ui/widgets/TabPage.h"

namespace game {

REGISTER(TabControl);

namespace {

template <class T>
std::vector<Ref<T>> ChildrenOf(const SceneObject& parent) {
    std::vector<Ref<T>> children;
    for (std::size_t i = 0; i < parent.ChildCount(); ++i) {
        if (auto* child = parent.Child(i).Get<T>()) children.push_back(child);
    }
    return children;
}

}  // namespace

void TabControl::Started() {
    if (_pairs.empty()) AddTabs(ChildrenOf<TabButton>(*_tabs), ChildrenOf<TabPage>(*_pages));
}

void TabControl::AddTabs(const std::vector<Ref<TabButton>>& buttons, const std::vector<Ref<TabPage>>& pages) {
    for (std::size_t i = 0; i < std::min(buttons.size(), pages.size()); ++i) {
        auto index = static_cast<std::int32_t>(_pairs.size());
        buttons[i]->OnClicked.Add(this, [this, index] { SetActiveTab(index); });
        _pairs.push_back({buttons[i], pages[i]});
    }
    if (_pairs.empty()) return;
    for (Tab& tab : _pairs) {
        tab.Button->SetChosen(false);
        tab.Page->SetActive(false);
    }
    Hide(Active());
    Show(Active());
}

void TabControl::SetActiveTab(std::int32_t index) {
    Hide(Active());
    _indexActive = index;
    Show(Active());
}

TabControl::Tab& TabControl::Active() { return _pairs.at(std::min(_indexActive, _pairs.size() - 1)); }

// A page may change the tabs when it hears that it goes or comes, so both hold a copy.
void TabControl::Hide(Tab tab) {
    tab.Button->SetChosen(false);
    tab.Page->SetActive(false);
    Guarded(*tab.Page, [&] { tab.Page->OnClose(); });
}

void TabControl::Show(Tab& shown) {
    Tab tab = shown;
    shown.WasShown = true;
    if (tab.WasShown) Guarded(*tab.Page, [&] { tab.Page->Refresh(); });
    tab.Page->SetActive(true);
    tab.Button->SetChosen(true);
}

void TabControl::ResetTabs() {
    for (Tab& tab : std::exchange(_pairs, {})) {
        Guarded(*tab.Page, [&] { tab.Page->OnReset(); });
        for (SceneObject* object : {&tab.Button->Object(), &tab.Page->Object()}) {
            object->SetActive(false);  // until it is gone, it would still take its place among the next ones
            object->Destroy();
        }
    }
}

}  // namespace game
