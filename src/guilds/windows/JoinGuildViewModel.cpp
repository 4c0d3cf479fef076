#include "guilds/windows/JoinGuildViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "guilds/GuildService.h"
#include "guilds/windows/ApplyToGuildViewModel.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/PagedList.h"
#include "guilds/windows/PopupNoGuild.h"
#include "guilds/windows/PopupSendMessage.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(JoinGuildViewModel);

void JoinGuildViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnCurrentGuildPaginationUpdated.Add(this, &JoinGuildViewModel::Suggested);
    guilds.OnGuildsSearched.Add(this, &JoinGuildViewModel::Found);
    guilds.OnApplyToGuild.Add(this, &JoinGuildViewModel::OnApplyToGuild);
    _suggestions->OnPageWanted.Add(&guilds, &GuildService::GetPaginatedGuildSuggestion);
    _searchResults->OnPageWanted.Add(
        this, [this](std::int32_t page) { GetService<GuildService>().SearchForGuilds(_searched, page); });

    _inputSearch->OnEntered.Add(this, &JoinGuildViewModel::OnClickSearch);
    _searchButton->OnClicked.Add(this, &JoinGuildViewModel::OnClickSearch);
    _deleteSearchButton->OnClicked.Add(this, &JoinGuildViewModel::ResetView);
}

void JoinGuildViewModel::Activated() { ResetView(); }

void JoinGuildViewModel::ResetView() {
    _inputSearch->SetValue("");
    _searchResults->Clear();
    ShowSuggestions(true);
    if (_suggestions->IsEmpty()) {
        _suggestions->Begin();
    } else {
        _suggestions->ShowFirst();
    }
}

void JoinGuildViewModel::ShowSuggestions(bool shown) {
    _suggestions->SetActive(shown);
    _searchResults->SetActive(!shown);
    _deleteSearchButton->SetActive(!shown);
    _noGuilds->SetActive(false);
}

void JoinGuildViewModel::Suggested(const Shared<GuildSearchResponse>& page) {
    if (!_suggestions->Answered()) return;
    if (page) {
        _suggestions->Add(*page, page->Guilds, {this, &JoinGuildViewModel::MakeRow});
    } else {
        _suggestions->Stay();
    }
    _noGuilds->SetActive(_suggestions->IsEmpty());
}

void JoinGuildViewModel::OnClickSearch() {
    if (_inputSearch->Value().empty())
        return SayAbove(*_inputSearch, Loca::Get(LocaTable::Guild, "applyguild_error_missingfields"));
    _searched = _inputSearch->Value();
    ShowSuggestions(false);
    _searchResults->Begin();
}

void JoinGuildViewModel::Found(const Shared<GuildSearchResponse>& page) {
    if (!_searchResults->Answered()) return;
    if (page && !page->Guilds.empty())
        return _searchResults->Add(*page, page->Guilds, {this, &JoinGuildViewModel::MakeRow});
    if (TakesPart()) SayAbove(*_inputSearch, Loca::Get(LocaTable::Guild, "searchguild_error"));
    ResetView();
}

void JoinGuildViewModel::MakeRow(const Shared<GuildMetadata>& guild, SceneObject& list) {
    auto& prefab = guild->InstantJoinAllowed ? _openGuildVMPrefab : _applyToGuildVMPrefab;
    Instantiate(prefab, list).SetData(guild, {this, &JoinGuildViewModel::OnClickApply});
}

void JoinGuildViewModel::OnClickApply(ApplyToGuildViewModel& row) {
    if (_isApplying) return;
    _applicant = &row;
    auto guild = row.Guild();
    if (guild->InstantJoinAllowed) return Apply(guild, "");
    Object().GetInParents<GuildWindow>()->Ask<PopupSendMessage>(
        {.GuildMetadata = guild,
         .OnMessageSendClicked = {this, [this, guild](const std::string& text) { Apply(guild, text); }}});
}

void JoinGuildViewModel::Apply(const Shared<GuildMetadata>& guild, const std::string& text) {
    _isApplying = true;
    if (_applicant) _applicant->SetWaiting(true);
    GetService<GuildService>().ApplyToGuild(guild, text);
}

void JoinGuildViewModel::OnApplyToGuild(bool success, std::int64_t code) {
    constexpr int CannotApply = 404, AlreadySent = 409;
    if (!std::exchange(_isApplying, false)) return;
    if (_applicant) _applicant->SetWaiting(false);
    const Component& place = _applicant ? static_cast<const Component&>(*_applicant) : *this;
    auto& window = *Object().GetInParents<PopupNoGuild>();
    if (success) {
        if (code == GuildService::Joined) Object().GetInParents<GuildWindow>()->HandOver();
        if (code == GuildService::Waits) window.ShowApplications();
    } else if (code == CannotApply && window.IsCoolingDown()) {
        window.UpdateTabs(PopupNoGuild::Cooldown);  // the player has to wait, wherever they ask
    } else if (code == CannotApply) {
        SayAbove(place, Loca::Get(LocaTable::Guild, "applytoguild_error_cannotapply"));
    } else if (code == AlreadySent) {
        SayAbove(place, Loca::Get(LocaTable::Guild, "applytoguild_error_alreadysent"));
    } else {
        SayAbove(place, Loca::Get(LocaTable::Guild, "applytoguild_error"));
    }
}

}  // namespace game
