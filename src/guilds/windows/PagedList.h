#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class ScrollView;
class Text;
}  // namespace engine

namespace game {

/// A long list that the server tells page by page, shown five rows at a time, with buttons to leaf through
/// it. Its owner asks the server, and makes the rows; the prefab "PagedList" has the rest.
///
///     _found->OnPageWanted.Add(this, [this](std::int32_t page) { guilds.SearchForGuilds(_word, page); });
///     guilds.OnGuildsSearched.Add(this, [this](const Shared<GuildSearchResponse>& page) {
///         if (!_found->Answered()) return;
///         if (!page) return _found->Stay();
///         _found->Add(*page, page->Guilds, {this, &JoinGuildViewModel::MakeRow});
///     });
///     _found->Begin();
///
/// Each list has one kind of question, whose answers come in the order of the questions.
class PagedList : public Component {
 public:
    static constexpr std::int32_t MaxPerPage = 5;

    /// Ask the server for that page of its own. The buttons rest until the answer.
    Signal<std::int32_t> OnPageWanted;

    /// Drops what is there, and asks for the first page.
    void Begin();
    /// Nothing is there, and nothing is awaited.
    void Clear();
    /// For whoever comes back to it. What is there isn't asked for again.
    void ShowFirst();
    bool IsEmpty() const { return _pages.Empty(); }

    /// To be asked at each answer: only the one to the latest question counts.
    bool Answered();
    /// Takes that answer, and shows the first of its rows. `makeRow` gets an entry and the object to put its
    /// row into.
    template <class Page, class Entry>
    void Add(const Page& page, const std::vector<Entry>& entries,
             const Callback<const Entry&, SceneObject&>& makeRow) {
        Rows rows;
        for (auto& entry : entries)
            rows.push_back({this, [makeRow, entry](SceneObject& list) { makeRow(entry, list); }});
        Add({page.CurrentPage, page.PageAmount, page.TotalEntriesCount}, std::move(rows));
    }
    /// There was no answer: what was seen before comes back, and can be leafed through again.
    void Stay() { Show(_page); }

    void Created() override;

 private:
    using Rows = std::vector<Callback<SceneObject&>>;
    struct Place {
        std::int32_t Page = 0, Last = 0, Total = 0;
    };

    void Ask(std::int32_t serverPage);
    void Add(Place place, Rows rows);
    void ClickNext();
    void ClickPrevious();
    void Show(std::int32_t page);
    void SetLoading(bool loading);

    Ref<ScrollView> _scrollView;
    Ref<SceneObject> _loadingImage, _turning;
    Ref<Button> _nextButton, _previousButton;
    Ref<Text> _pageText;
    BOOST_DESCRIBE_CLASS(PagedList, (Component), (), (),
                         (_scrollView, _loadingImage, _turning, _nextButton, _previousButton, _pageText))

    Map<std::int32_t, Rows> _pages;  // by their numbers here, which begin with 1
    Place _latest;                   // of the server's pages
    std::int32_t _perServerPage = 1;
    std::int32_t _page = 1;
    int _unanswered = 0;
    bool _isAwaited = false;  // the latest of the unanswered questions still counts
};

}  // namespace game
