#include "animals/feeding/PopupAnimalView.h"

#include <algorithm>

#include "animals/feeding/AnimalHome.h"
#include "animals/feeding/AnimalLevelBadge.h"
#include "animals/feeding/AnimalRewardDescription.h"
#include "animals/feeding/AnimalService.h"
#include "animals/feeding/AnimalViewPuzzleEntry.h"
#include "animals/feeding/AnimalViewRewardEntry.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/util/ScrollToObject.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupAnimalView);

namespace {

constexpr double FlightSeconds = 0.75, SecondsBetweenPieces = 0.1;

}  // namespace

void PopupAnimalView::Fill() {
    auto& animals = GetService<AnimalService>();
    animals.SetSeen(Animal());
    _titleText->SetText(Animal().StoryCharacter->ShownName());
    _home = Instantiate(Animal().Home, *_homeParent);
    _home->ShowLevel(animals.LevelOf(Animal()));
    _figure = _home->MoveIn(Animal());
    AddLevels();
    AddPieces();
    _useButton->OnClicked.Add(this, &PopupAnimalView::Feed);
    animals.OnAnimalExperience.Add(this, &PopupAnimalView::Fed);
    animals.OnAnimalLevelUp.Add(this, &PopupAnimalView::LevelUp);

    Refresh();
    auto& entryOfLevel = _rewardEntries.at(animals.LevelOf(Animal()) - 1);
    SetScrollRectToObjectNormalizedPosition(*_scrollRect, _scrollRect->Window(),
                                            *entryOfLevel->Object().Area());
}

Routine PopupAnimalView::Opening() {
    _home->Rise();
    co_await BasePopup::Opening();
}

Routine PopupAnimalView::Closing() {
    co_await _home->Sink();
    co_await BasePopup::Closing();
}

/// The highest one is on top, and above it what comes again and again.
void PopupAnimalView::AddLevels() {
    for (std::int32_t level = Animal().HighestLevel() + 1; level >= 1; --level) {
        auto& entry = Instantiate(_rewardEntryPrefab, *_rewardParent);
        entry.Setup(Data().AnimalData, level);
        entry.OnSelect.Add(_description.Get(), &AnimalRewardDescription::Toggle);
        entry.OnClaimed.Add(this, &PopupAnimalView::Claimed);
        _rewardEntries.emplace(_rewardEntries.begin(), entry);
    }
}

void PopupAnimalView::AddPieces() {
    for (auto& piece : GetService<AnimalService>().PiecesFor(Animal())) {
        auto& entry = Instantiate(_puzzleEntryPrefab, *_puzzleParent);
        entry.Setup(piece);
        entry.OnSelect.Add(this, &PopupAnimalView::Select);
        _puzzleEntries.emplace_back(entry);
    }
    constexpr float Widest = 3;  // more of them are smaller, or some would lie beside the screen
    _puzzleParent->SetLocalScale(std::min(1.0f, Widest / static_cast<float>(_puzzleEntries.size())));
    SelectFavourite();
}

void PopupAnimalView::RevealLevel() const {
    const std::int32_t level = GetService<AnimalService>().LevelOf(Animal());
    _scrollRect->Reveal(*_rewardEntries.at(level)->Object().Area());
}

void PopupAnimalView::Select(AnimalViewPuzzleEntry& entry) {
    _selected = entry;
    for (auto& each : _puzzleEntries) each->SetSelected(each == _selected);
    _useButton->SetInteractable(entry.Left() > 0);
    const bool hasFood = std::ranges::any_of(_puzzleEntries, [](auto& each) { return each->Left() > 0; });
    _useButton->SetActive(hasFood);
    _noFood->SetActive(!hasFood);
}

void PopupAnimalView::SelectFavourite() {
    auto liking = [](auto& entry) {
        return std::pair(entry->Left() > 0, entry->Piece().AnimalPuzzleItemValue);
    };
    Select(**std::ranges::max_element(_puzzleEntries, {}, liking));
}

void PopupAnimalView::SelectWhatIsLeft() {
    if (_selected->Left() > 0) return Select(*_selected);
    SelectFavourite();
    App::Interface().TakeForNew(*_useButton);  // who taps on may want to keep that for others
}

/// It may have been food.
void PopupAnimalView::Claimed() {
    Refresh();
    SelectWhatIsLeft();
}

void PopupAnimalView::Refresh() {
    auto& animals = GetService<AnimalService>();
    _levelBadge->Show(animals.LevelOf(Animal()));
    _shownNeed = animals.NeededExperienceOf(Animal());
    ShowExperience(animals.ExperienceOf(Animal()));
    for (auto& entry : _rewardEntries) entry->Refresh();
    for (auto& entry : _puzzleEntries) entry->Refresh();
}

void PopupAnimalView::ShowExperience(std::int32_t experience) {
    _shownExperience = experience;
    _progressText->SetText(Loca::OutOf(experience, _shownNeed));
    _progressSlider->SetValue(static_cast<float>(experience) / _shownNeed);
}

void PopupAnimalView::Feed() {
    const std::int32_t pieces = GetService<AnimalService>().PiecesToLevelUp(Animal(), _selected->Piece());
    if (pieces == 0) return;
    _feeding.Stop();
    _feeding = StartRoutine(Feeding(pieces));
}

Routine PopupAnimalView::Feeding(std::int32_t pieces) {
    constexpr double HappySeconds = 5;
    _figure->SetBool("Happy", true);
    RevealLevel();
    {
        SetInput(false);
        Finally allowInput = [this] {
            if (!IsClosing()) SetInput(true);
        };
        for (std::int32_t i = 0; i < pieces; ++i) {
            ThrowPiece();
            co_await Seconds(SecondsBetweenPieces);
        }
        co_await Seconds(FlightSeconds);
        SelectWhatIsLeft();
    }
    co_await Seconds(HappySeconds);
    _figure->SetBool("Happy", false);
}

/// What it is worth, and to whom, is settled as it leaves.
void PopupAnimalView::ThrowPiece() {
    auto& animals = GetService<AnimalService>();
    const Vector3 start = _selected->Position(), mouth = _home->Mouth().Position();
    const AnimalPuzzleData piece = _selected->Piece();
    auto arrive = [animal = Data().AnimalData, piece, entry = _selected,
                   popup = Ref<PopupAnimalView>(*this)] {
        GetService<AnimalService>().AddPuzzle(*animal, piece, 1);
        if (entry) entry->Arrive();
        if (popup) popup->Chew();
    };
    _selected->Leave();
    GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
        "AnimalPieceEffect", {.StartPosition = start,
                              .TargetPosition = mouth,
                              .InControlPoint = start + Vector3(0, 4),
                              .OutControlPoint = mouth + Vector3(-2.5f, 1),
                              .Duration = FlightSeconds,
                              .Sprite = _selected->Icon(),
                              .OnEffectFinished = {&animals, arrive}});
}

void PopupAnimalView::Chew() {
    _hearts->Object().SetPosition(_home->Mouth().Position());
    _hearts->Play();
    GetService<SoundService>().PlaySound("Effects", "Animal_Eat");
}

void PopupAnimalView::Fed(const game::AnimalData& animal) {
    if (&animal == &Animal()) CountExperience();
}

void PopupAnimalView::CountExperience() {
    _counting.Stop();
    _counting = Tween(*this).Count(_shownExperience, GetService<AnimalService>().ExperienceOf(Animal()), 0.2,
                                   {this, &PopupAnimalView::ShowExperience});
}

void PopupAnimalView::LevelUp(const game::AnimalData& animal, std::int32_t) {
    if (&animal == &Animal()) StartRoutine(Celebrate());
}

/// The bar fills up before it begins anew.
Routine PopupAnimalView::Celebrate() {
    _counting.Stop();
    _counting =
        Tween(*this).Count(_shownExperience, _shownNeed, 0.2, {this, &PopupAnimalView::ShowExperience});
    co_await Seconds(0.3);
    _counting.Stop();
    Refresh();
    _home->GrowTo(GetService<AnimalService>().LevelOf(Animal()));
    RevealLevel();
    _confetti->Play();
    Tween(_levelBadge).PunchScale({0.5f, 0.5f}, 0.7, 6, 0.6f);
    _figure->SetTrigger("Finished");
    GetService<SoundService>().PlaySound("Effects", "Animal_LevelUp");
}

}  // namespace game
