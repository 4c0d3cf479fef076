#include "players/avatars/PopupAvatar.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "players/avatars/AvatarChoice.h"
#include "players/avatars/AvatarService.h"
#include "players/profile/PlayerProfile.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(PopupAvatar);

void PopupAvatar::Fill() {
    AddFaces();
    AddFrames();
    ShowOwn();
    auto& avatars = GetService<AvatarService>();
    avatars.OnChangeAvatar.Add(this, &PopupAvatar::FaceAnswered);
    avatars.OnChangeFrame.Add(this, &PopupAvatar::FrameAnswered);
    // What was chosen just before it opened may still be on its way.
    GetService<PlayerProfile>().OnChanged.Add(this, [this] {
        if (!_touched) ShowOwn();
    });
}

void PopupAvatar::ShowOwn() {
    _face = GetService<AvatarService>().GetAvatarTemplateOfCurrentUser();
    _frame = GetService<AvatarService>().GetFrameTemplateOfCurrentUser();
    ShowChoice();
}

void PopupAvatar::AddFaces() {
    auto& avatars = GetService<AvatarService>();
    for (auto& face : avatars.AvatarTemplates()) {
        AvatarChoice& choice = Instantiate(_faceChoice, *_containerAvatars);
        choice.Object().SetName("face" + std::to_string(face->Identifier));
        if (!avatars.IsAvatarUnlocked(face->Identifier)) choice.Lock();
        choice.Need<Button>().OnClicked.Add(this, [this, face, &choice] {
            _touched = choice;
            ChooseFace(face);
        });
        _faces.emplace_back(face, choice);
    }
}

/// Those that are locked are a surprise.
void PopupAvatar::AddFrames() {
    auto& avatars = GetService<AvatarService>();
    for (auto& frame : avatars.FrameTemplates()) {
        if (!avatars.IsFrameUnlocked(frame->Identifier)) continue;
        AvatarChoice& choice = Instantiate(_frameChoice, *_containerFrames);
        choice.Object().SetName("frame" + std::to_string(frame->Identifier));
        choice.Need<Button>().OnClicked.Add(this, [this, frame, &choice] {
            _touched = choice;
            ChooseFrame(frame);
        });
        _frames.emplace_back(frame, choice);
    }
}

void PopupAvatar::ChooseFace(const Shared<const AvatarTemplate>& face) {
    if (face == _face) return;
    _face = face;
    ShowChoice();
    GetService<AvatarService>().ChangeAvatarSprite(face->Identifier);
}

void PopupAvatar::ChooseFrame(const Shared<const FrameTemplate>& frame) {
    if (frame == _frame) return;
    _frame = frame;
    ShowChoice();
    GetService<AvatarService>().ChangeAvatarFrame(frame->Identifier);
}

/// The answer to an earlier choice says nothing about the last one.
void PopupAvatar::FaceAnswered(std::int32_t identifier, bool succeeded) {
    if (identifier != _face->Identifier) return;
    if (!succeeded) SayWhy();
    _face = GetService<AvatarService>().GetAvatarTemplateOfCurrentUser();
    ShowChoice();
}

void PopupAvatar::FrameAnswered(std::int32_t identifier, bool succeeded) {
    if (identifier != _frame->Identifier) return;
    if (!succeeded) SayWhy();
    _frame = GetService<AvatarService>().GetFrameTemplateOfCurrentUser();
    ShowChoice();
}

/// What is locked can't be touched, so it was the connection.
void PopupAvatar::SayWhy() { SayAbove(*_touched, Loca::Get(LocaTable::Popup, "avatar_offline")); }

void PopupAvatar::ShowChoice() {
    for (auto& [face, choice] : _faces) choice->Show(face, _frame, face == _face);
    for (auto& [frame, choice] : _frames) choice->Show(_face, frame, frame == _frame);
}

}  // namespace game
