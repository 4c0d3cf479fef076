#include "guilds/windows/GuildForm.h"

#include <utility>

#include "core/localization/Loca.h"
#include "engine/base/HiddenLetters.h"
#include "engine/describe/Register.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "guilds/windows/LanguageChoice.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(GuildForm);

void GuildForm::Created() {
    _inputTag->OnChanged.Add(this, [this](const std::string& tag) { OnTagChanged.Raise(tag); });
}

void GuildForm::Show(const GuildMetadata& guild) {
    _inputTag->SetValue(guild.Tag);
    _inputName->SetValue(guild.Name);
    _inputDesc->SetValue(guild.Description);
    _dropdownLanguage->SetCode(guild.LanguageCode);
    _allowInstantJoin->SetOn(guild.InstantJoinAllowed);
    _known = guild;
}

void GuildForm::Follow(const GuildMetadata& guild) {
    const GuildMetadata before = std::exchange(_known, guild);
    auto follow = [&](TextField& field, std::string GuildMetadata::*text) {
        if (field.Value() == before.*text && before.*text != guild.*text) field.SetValue(guild.*text);
    };
    follow(*_inputTag, &GuildMetadata::Tag);
    follow(*_inputName, &GuildMetadata::Name);
    follow(*_inputDesc, &GuildMetadata::Description);
    if (_dropdownLanguage->Code() == before.LanguageCode) _dropdownLanguage->SetCode(guild.LanguageCode);
    if (_allowInstantJoin->IsOn() == before.InstantJoinAllowed)
        _allowInstantJoin->SetOn(guild.InstantJoinAllowed);
}

std::optional<GuildPostData> GuildForm::Read() const {
    for (auto& field : {_inputTag, _inputName, _inputDesc}) {
        if (!field->Value().empty()) continue;
        SayAbove(*field, Loca::Get(LocaTable::Guild, "createguild_error_missingfields"));
        return std::nullopt;
    }
    if (HidesLetters(_inputName->Value())) {
        SayAbove(*_inputName, Loca::Get(LocaTable::Popup, "setusername_hiddenletters"));
        return std::nullopt;
    }
    return GuildPostData{.Tag = _inputTag->Value(),
                         .Name = _inputName->Value(),
                         .LanguageCode = _dropdownLanguage->Code(),
                         .Description = _inputDesc->Value(),
                         .Open = _allowInstantJoin->IsOn()};
}

void GuildForm::Refuse(std::int64_t code, const GuildMetadata& present) {
    constexpr int Tag = 101, Name = 102, Description = 103;
    switch (code) {
        case Tag:
            return Refuse(*_inputTag, present.Tag, Loca::Get(LocaTable::Guild, "createguild_error_tag"));
        case Name:
            return Refuse(*_inputName, present.Name, Loca::Get(LocaTable::Guild, "createguild_error_name"));
        case Description:
            return Refuse(*_inputDesc, present.Description,
                          Loca::Get(LocaTable::Guild, "createguild_error_desc"));
        default:
            SayAbove(*this, Loca::Get(LocaTable::Guild, "createguild_error"));
    }
}

void GuildForm::Refuse(TextField& field, const std::string& present, const std::string& reason) {
    field.SetValue(present);
    OnTagChanged.Raise(_inputTag->Value());
    SayAbove(field, reason);
}

}  // namespace game
