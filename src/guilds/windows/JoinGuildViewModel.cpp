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
    } else {  // a server that fails has not said that there are none
        _suggestions->Stay();
        if (TakesPart()) SayAbove(*_inputSearch, Loca::Get(LocaTable::Guild, "applytoguild_error"));
    }
    _noGuilds->SetActive(page && _suggestions->IsEmpty());
}

void JoinGuildViewModel::OnClickSearch() {
    if (_inputSearch->Value().empty()) {
        // The suggestions got lost, and the player was told to try again.
        if (_suggestions->IsEmpty() && !_noGuilds->Active()) return ResetView();
        return SayAbove(*_inputSearch, Loca::Get(LocaTable::Guild, "applyguild_error_missingfields"));
    }
    _searched = _inputSearch->Value();
    ShowSuggestions(false);
    _searchResults->Begin();
}

void JoinGuildViewModel::Found(const Shared<GuildSearchResponse>& page) {
    if (!_searchResults->Answered()) return;
    if (page && !page->Guilds.empty())
        return _searchResults->Add(*page, page->Guilds, {this, &JoinGuildViewModel::MakeRow});
    // A server that fails has said nothing of names.
    const auto reason = Loca::Get(LocaTable::Guild, page ? "searchguild_error" : "applytoguild_error");
    if (TakesPart()) SayAbove(*_inputSearch, reason);
    ResetView();
}

void JoinGuildViewModel::MakeRow(const Shared<GuildMetadata>& guild, SceneObject& list) {
    auto& prefab = guild->InstantJoinAllowed ? _openGuildVMPrefab : _applyToGuildVMPrefab;
    Instantiate(prefab, list).SetData(guild, {this, &JoinGuildViewModel::OnClickApply});
}

void JoinGuildViewModel::OnClickApply(ApplyToGuildViewModel& row) {
    const auto guild = row.Guild();
    if (guild->InstantJoinAllowed) return Apply(&row, guild, "");
    auto send = [this, guild, row = Ref(&row)](const std::string& text) { Apply(row, guild, text); };
    Object().GetInParents<GuildWindow>()->Ask<PopupSendMessage>(
        {.GuildMetadata = guild, .OnMessageSendClicked = {this, send}});
}

/// The window runs it: whoever looks at another tab meanwhile still wants to know.
void JoinGuildViewModel::Apply(Ref<ApplyToGuildViewModel> row, const Shared<GuildMetadata>& guild,
                               const std::string& text) {
    Object().GetInParents<GuildWindow>()->StartRoutine(Applying(row, guild, text));
}

Routine JoinGuildViewModel::Applying(Ref<ApplyToGuildViewModel> row, Shared<GuildMetadata> guild,
                                     std::string text) {
    constexpr int CannotApply = 404, AlreadySent = 409;
    auto apply = GetService<GuildService>().ApplyToGuild(guild, text);
    if (!apply) co_return;
    if (row) row->SetWaiting(true);
    co_await apply;
    if (row) row->SetWaiting(false);

    auto& window = *Object().GetInParents<PopupNoGuild>();
    if (window.IsClosing()) co_return;  // another guild was faster
    const Component& place = row ? static_cast<const Component&>(*row) : *this;
    const auto code = apply->StatusCode();
    if (apply->Succeeded()) {
        if (code == GuildService::Joined) window.Need<GuildWindow>().HandOver();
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
