#include "runner/run/CollectibleScript.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Ease.h"
#include "engine/ui/Group.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "ui/effects/EffectService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(CollectibleScript);

namespace {

constexpr float BobSeconds = 2;  // up, and as long down again
constexpr float FlightsASecond = 2.5f;
constexpr float NearRunner = 35;            // in units
constexpr Vector3 Bag{0.4f, 1.5f, -0.05f};  // from the runner's feet

}  // namespace

void CollectibleScript::SetItemData(const Shared<const CollectibleItem>& item) {
    _itemData = item;
    _phase = App::Random().Between(0.0f, 6.0f);
    _side = App::Random().Between(0, 2) ? 1 : -1;
    _turnsPerSecond = _side / App::Random().Between(10.0f, 20.0f);
    _modelContainer->SetSprite(item->ItemImage);
    SetScale(1);
    _disc->SetSprite(_discs.at(static_cast<std::size_t>(item->Rarity)));
}

/// Of whatever shape the picture is, its longer side has the same size.
void CollectibleScript::SetScale(float share) {
    const Vector2 picture = _itemData->ItemImage.Size();
    const float scale = share * _size / std::max({picture.x, picture.y, 1.0f});
    _modelContainer->Object().SetLocalScale({scale * _width, scale, scale});
}

void CollectibleScript::RunnerEntered(PlayerController& runner, double) {
    if (_target) return;
    _target = runner;
    _from = _modelContainer->Position();
    GetService<SoundService>().PlaySound("Effects",
                                         "Run_Find_" + std::to_string(GetValue(_itemData->Rarity)));
    runner.ItemCollected(_itemData);
}

void CollectibleScript::EveryFrame() { _target ? Fly() : Float(); }

void CollectibleScript::Float() {
    const float time = _phase + static_cast<float>(App::Clock().GameSeconds());
    const float up = Eased(Ease::InOutQuart, std::abs(std::fmod(time / BobSeconds, 2.0f) - 1));
    const Vector3 place{0, _height + 0.4f * up - 0.2f};
    _modelContainer->Object().SetLocalPosition(place);
    if (_around) _around->Object().SetLocalPosition(place);
    // It is thin, but never so thin for long that one doesn't know it.
    const float angle = 2 * std::numbers::pi_v<float> * _turnsPerSecond * time, facing = std::cos(angle);
    _width = std::copysign(std::pow(std::abs(facing), 0.25f), facing);
    SetScale(1);
    // Far away nobody sees it lean and its disc pulse, and both take longer to draw.
    const float ahead = Position().z - AlpacaRunHelper::Instance->Player().Position().z;
    const bool isNear = ahead < NearRunner;
    _modelContainer->Object().SetLocalRotation(isNear ? 9 * std::sin(angle) : 0);
    _disc->SetAlpha(isNear ? 0.85f + 0.15f * std::sin(time * 5) : 1);
}

void CollectibleScript::Fly() {
    _flown += FlightsASecond * App::Clock().Delta();
    const float share = std::min(_flown, 1.0f), arc = ValueAt(_collectAnimationCurve, share);
    const Vector3 bag = _target->Position() + Bag;
    _modelContainer->Object().SetPosition(Lerp(_from, bag, share) +
                                          Vector3{_side * 0.6f * arc, 1.6f * arc, 0});
    SetScale(ValueAt(_collectScaleAnimationCurve, share));
    _disc->SetAlpha(1 - share);
    if (_around) {
        _around->Object().SetLocalPosition({0, _height + 4 * share * share});
        _around->SetAlpha(1 - share);
    }
    if (_flown < 1) return;
    auto& effect = GetService<EffectService>().StartWorldEffect("CollectEffect",
                                                                {.StartPosition = bag, .Duration = 0.5});
    effect.Object().SetParent(_target->Object());  // the runner is soon far ahead
    Object().Destroy();
}

}  // namespace game
