#include "guilds/windows/GuildChatViewModel.h"

#include <algorithm>
#include <unordered_map>

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildChatDateViewModel.h"
#include "guilds/windows/GuildChatMessageViewModel.h"
#include "guilds/windows/GuildHistoryEntryViewModel.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(GuildChatViewModel);

namespace {

/// Gives each of these records a line. Those that have one keep it; lines of others go.
template <class View, class Record, class Make>
void ShowAll(std::vector<Ref<View>>& views, const std::vector<Shared<Record>>& records, const Make& make) {
    std::unordered_map<const Record*, Ref<View>> there;
    for (auto& view : views) there.emplace(view->Record().Get(), view);
    views.clear();
    for (auto& record : records) {
        if (auto old = there.find(record.Get()); old != there.end()) {
            views.push_back(old->second);
            there.erase(old);
            views.back()->Refresh();
        } else {
            views.emplace_back(make(*record));
            views.back()->SetRecord(record);
        }
    }
    for (auto& [record, view] : there) {
        view->SetActive(false);  // it goes at the end of the frame only
        view->Object().Destroy();
    }
}

}  // namespace

void GuildChatViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnGuildMessagesUpdated.Add(this, [this] {
        if (!TakesPart()) return;
        KeepPlace([this] { RefreshChatMessages(); });
        if (_inputMessage->Value() != GetService<GuildService>().ChatDraft()) ShowDraft();  // it was said
    });
    guilds.OnGuildHistoryUpdated.Add(this, [this] {
        if (TakesPart()) KeepPlace([this] { RefreshHistory(); });
    });
    guilds.OnOwnGuildMemberUpdated.Add(this, [this] {
        if (!TakesPart()) return;
        KeepPlace([this] {  // somebody may have another role or name
            for (auto& message : _messageViewModels) message->Refresh();
            for (auto& entry : _historyEntryViewModels) entry->Refresh();
        });
    });
    guilds.OnGuildMessageNotSent.Add(this, &GuildChatViewModel::TakeBack);
    _chatScrollRect->OnScrolled.Add(this, &GuildChatViewModel::ShowScrollButton);
    _scrollToBottomButton->OnClicked.Add(this, &GuildChatViewModel::ScrollToBottom);
    _sendMessageButton->OnClicked.Add(this, [this] {
        OnClickSendMessage();
        App::Interface().TypeInto(_inputMessage);  // there may be more to say
    });
    _inputMessage->OnEntered.Add(this, &GuildChatViewModel::OnClickSendMessage);
    _inputMessage->OnChanged.Add(this, [this](const std::string& text) {
        GetService<GuildService>().SetChatDraft(text);
        ShowInput();
    });
    _pinFilterToggle->OnValueChanged.Add(this, &GuildChatViewModel::RefreshVisibility);
    _systemFilterToggle->OnValueChanged.Add(this, &GuildChatViewModel::RefreshVisibility);
}

void GuildChatViewModel::Activated() {
    RefreshChatMessages();
    RefreshHistory();
    ShowDraft();
    _container->Need<Layout>().Arrange();
    ScrollToBottom();
}

/// What changes the lines leaves the newest one in sight, or the one that was being read.
template <class Change>
void GuildChatViewModel::KeepPlace(const Change& change) {
    const bool follows = _chatScrollRect->IsAtEnd();
    Area& window = _chatScrollRect->Window();
    auto heightOf = [&](const SceneObject& line) { return window.Object().ToLocal(line.Position()).y; };
    SceneObject* read = nullptr;
    for (std::size_t i = 0; i < _container->ChildCount() && !follows && !read; ++i) {
        SceneObject& line = _container->Child(i);
        if (line.Active() && window.Contains(line.Area()->WorldCenter())) read = &line;
    }
    const float before = read ? heightOf(*read) : 0;
    change();
    _container->Need<Layout>().Arrange();
    if (follows) {
        ScrollToBottom();
    } else if (read && read->Active() && heightOf(*read) != before) {
        const float hidden = _chatScrollRect->Content().Size().y - window.Size().y;
        const float moved = heightOf(*read) - before;
        _chatScrollRect->SetNormalizedPosition(
            {0, _chatScrollRect->NormalizedPosition().y + moved / std::max(hidden, 1.0f)});
    }
    ShowScrollButton();
}

void GuildChatViewModel::RefreshChatMessages() {
    GuildService::Chat messages;
    const auto& chat = GetService<GuildService>().GuildChat();
    if (chat) messages = *chat;
    std::ranges::stable_sort(messages, {}, [](auto& message) { return message->SendDateTime; });
    const std::int32_t own = GetService<NetworkService>().UserId();
    ShowAll(_messageViewModels, messages, [&](const ChatMessage& message) {
        return &Instantiate(
            message.SenderId == own ? _ownGuildChatMessageVMPrefab : _otherGuildChatMessageVMPrefab,
            *_container);
    });
    _emptyNotice->SetActive(chat && messages.empty());
    RefreshSorting();
}

void GuildChatViewModel::RefreshHistory() {
    GuildService::History entries;
    if (const auto& history = GetService<GuildService>().GuildHistory()) {
        std::ranges::copy_if(*history, std::back_inserter(entries),
                             [](auto& entry) { return ConcernsAll(entry->Action); });
    }
    std::ranges::stable_sort(entries, {}, [](auto& entry) { return entry->At; });
    ShowAll(_historyEntryViewModels, entries,
            [&](auto&) { return &Instantiate(_guildHistoryEntryVMPrefab, *_container); });
    RefreshSorting();
}

/// Of lines with the same time, the later one gets the next second that is free, for good.
std::map<DateTime, SceneObject*> GuildChatViewModel::LinesByTime() {
    std::map<DateTime, SceneObject*> lines;
    auto add = [&](SceneObject& line, DateTime& time) {
        while (!lines.try_emplace(time, &line).second) time = time + TimeSpan::FromSeconds(1);
    };
    for (auto& view : _messageViewModels) add(view->Object(), view->Record()->SendDateTime);
    for (auto& view : _historyEntryViewModels) add(view->Object(), view->Record()->At);
    return lines;
}

void GuildChatViewModel::RefreshSorting() {
    std::size_t place = 0, days = 0;
    auto put = [&](SceneObject& line) {
        line.SetActive(true);
        if (&_container->Child(place) != &line) line.SetSiblingIndex(place);
        ++place;
    };
    DateTime day;
    for (auto& [time, line] : LinesByTime()) {
        if (const DateTime its = OnDeviceClock(time).Date(); its > day) {
            day = its;
            if (days == _chatDateViewModels.size())
                _chatDateViewModels.emplace_back(Instantiate(_chatDateVMPrefab, *_container));
            _chatDateViewModels[days]->SetDay(day);
            put(_chatDateViewModels[days++]->Object());
        }
        put(*line);
    }
    for (std::size_t i = days; i < _chatDateViewModels.size(); ++i) {
        _chatDateViewModels[i]->SetActive(false);
        _chatDateViewModels[i]->Object().Destroy();
    }
    _chatDateViewModels.resize(days);
}

/// The filters count when they are set; the next new line shows all again.
void GuildChatViewModel::RefreshVisibility() {
    const bool pinned = _pinFilterToggle->IsOn(), system = _systemFilterToggle->IsOn();
    SceneObject* header = nullptr;
    for (std::size_t i = 0; i < _container->ChildCount(); ++i) {
        SceneObject& line = _container->Child(i);
        const auto* message = line.Get<GuildChatMessageViewModel>();
        const bool isEvent = line.Get<GuildHistoryEntryViewModel>();
        if (line.Get<GuildChatDateViewModel>()) header = &line;
        if (&line == _emptyNotice) continue;
        const bool shown = (message && ((!pinned && !system) || (pinned && message->Record()->Pinned))) ||
                           (isEvent && (!pinned || system));
        line.SetActive(shown);
        if (shown && header) header->SetActive(true);
    }
    _container->Need<Layout>().Arrange();
    ScrollToBottom();
}

void GuildChatViewModel::ShowScrollButton() { _scrollToBottomButton->SetActive(!_chatScrollRect->IsAtEnd()); }

void GuildChatViewModel::ScrollToBottom() {
    _chatScrollRect->SetNormalizedPosition({0, 0});
    ShowScrollButton();
}

/// The lines end above the field, which grows with what is written.
void GuildChatViewModel::ShowInput() {
    constexpr int Longest = 255;
    _characterCountText->SetText(Loca::OutOf(Utf16Length(_inputMessage->Value()), Longest));
    const bool follows = _chatScrollRect->IsAtEnd();
    Area &lines = _chatScrollRect->Window(), &field = *_inputMessage->Object().Area();
    const float top = lines.Object().LocalPosition().y + lines.Bounds().Top();
    const float bottom = field.Object().LocalPosition().y + field.Bounds().Top();
    constexpr float Gap = 12;
    lines.SetSize({lines.Size().x, top - bottom - Gap});
    if (follows) ScrollToBottom();
}

void GuildChatViewModel::ShowDraft() {
    _inputMessage->SetValue(GetService<GuildService>().ChatDraft());
    ShowInput();
}

void GuildChatViewModel::OnClickSendMessage() {
    auto& guilds = GetService<GuildService>();
    const std::string message = _inputMessage->Value();
    if (IsBlank(message) || !guilds.UserInGuild()) return;  // or not yet: the guild is still loading
    guilds.SendGuildChatMessage(message);
    ShowDraft();
    ScrollToBottom();
}

/// A message could not be sent. It stands in the field again, as soon as nothing else does.
void GuildChatViewModel::TakeBack() {
    if (_inputMessage->Value().empty()) ShowDraft();
    if (TakesPart()) SayAbove(*_inputMessage, Loca::Get(LocaTable::Guild, "chat_not_sent"));
}

}  // namespace game
