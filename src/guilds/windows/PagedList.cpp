#include "guilds/windows/PagedList.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(PagedList);

namespace {

std::int32_t PagesFor(std::int32_t entries) {
    return (entries + PagedList::MaxPerPage - 1) / PagedList::MaxPerPage;
}

}  // namespace

void PagedList::Created() {
    _nextButton->OnClicked.Add(this, &PagedList::ClickNext);
    _previousButton->OnClicked.Add(this, &PagedList::ClickPrevious);
}

void PagedList::Begin() {
    Clear();
    Ask(1);
}

void PagedList::Clear() {
    _pages.Clear();
    _latest = {};
    _isAwaited = false;
    Show(1);
}

void PagedList::ShowFirst() {
    _isAwaited = false;
    Show(1);
}

void PagedList::Ask(std::int32_t serverPage) {
    ++_unanswered;
    _isAwaited = true;
    SetLoading(true);
    OnPageWanted.Raise(serverPage);
}

bool PagedList::Answered() {
    if (_unanswered > 0) --_unanswered;
    return _unanswered == 0 && std::exchange(_isAwaited, false);
}

void PagedList::Add(Place place, Rows rows) {
    _latest = place;
    auto count = static_cast<std::int32_t>(rows.size());
    if (place.Page <= 1) _perServerPage = std::max(PagesFor(count), 1);
    std::int32_t first = _perServerPage * (place.Page - 1) + 1;
    for (std::int32_t i = 0; i < count; ++i) _pages[first + i / MaxPerPage].push_back(std::move(rows[i]));
    Show(_pages.Contains(first) ? first : _page);  // guilds may have gone since the page before
}

void PagedList::ClickNext() {
    if (_pages.Contains(_page + 1)) return Show(_page + 1);
    Ask(_latest.Page + 1);
}

void PagedList::ClickPrevious() { Show(_page - 1); }

void PagedList::Show(std::int32_t page) {
    _page = page;
    SetLoading(false);
    Area& list = _scrollView->Content();
    ClearAtOnce(list.Object());
    if (auto* rows = _pages.Find(page)) {
        for (auto& makeRow : *rows) makeRow(list.Object());
    }
    _scrollView->StopMoving();
    list.SetAnchoredPosition({});  // from the top
    _pageText->SetText(Loca::OutOf(page, std::max(PagesFor(_latest.Total), page)));
    _turning->SetActive(!_pages.Empty());
}

void PagedList::SetLoading(bool loading) {
    _loadingImage->SetActive(loading);
    _scrollView->SetActive(!loading);
    _nextButton->SetInteractable(!loading && (_pages.Contains(_page + 1) || _latest.Page < _latest.Last));
    _previousButton->SetInteractable(!loading && _page > 1);
}

}  // namespace game
