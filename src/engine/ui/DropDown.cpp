#include "engine/ui/DropDown.h"

#include "engine/describe/Register.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/OptionList.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(DropDown);

namespace {

/// The canvas with which the object lies over others.
Canvas& LayerOf(const SceneObject& object) {
    Canvas* canvas = object.GetInParents<Canvas>();
    while (!canvas->StandsAlone()) canvas = canvas->Object().Parent()->GetInParents<Canvas>();
    return *canvas;
}

}  // namespace

void DropDown::Created() {
    Button::Created();
    OnClicked.Add(this, &DropDown::Open);
    SetChosen(_chosen);
}

void DropDown::Deactivated() {
    Button::Deactivated();
    Close();
}

void DropDown::SetOptions(std::vector<std::string> options) {
    Close();
    _options = std::move(options);
    SetChosen(0);
}

void DropDown::SetChosen(int option) {
    _chosen = option;
    const bool isThere = option >= 0 && option < static_cast<int>(_options.size());
    _chosenText->SetText(isThere ? _options[option] : "");
}

void DropDown::Open() {
    Close();
    _openList = Instantiate(*_list, LayerOf(Object()).Object());
    _openList->OnChosen.Add(this, &DropDown::Choose);
    _openList->SetActive(true);
    _openList->Show(_options, _chosen, *Object().Area());
}

void DropDown::Close() {
    if (_openList) std::exchange(_openList, nullptr)->Object().Destroy();
}

void DropDown::Choose(int option) {
    Close();
    if (option == _chosen) return;
    SetChosen(option);
    OnChosen.Raise(option);
}

}  // namespace engine
