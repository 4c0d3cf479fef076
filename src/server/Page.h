#pragma once

#include <algorithm>
#include <boost/describe.hpp>
#include <cstdint>
#include <string_view>
#include <vector>

namespace server {

/// A part of a long list, which players leaf through. The first one is 1.
template <class Item>
struct Page {
    static constexpr std::int64_t Size = 20;

    Page(std::int64_t total, std::int32_t number)
        : Total(static_cast<std::int32_t>(total)),
          LastPage(static_cast<std::int32_t>(std::max((total + Size - 1) / Size, std::int64_t{1}))),
          CurrentPage(std::max(number, 1)) {}

    /// How many items lie before it.
    std::int64_t Offset() const { return (CurrentPage - 1) * Size; }

    std::int32_t Total, LastPage, CurrentPage;
    std::vector<Item> Items;

    static constexpr std::string_view JsonNames[] = {"total", "lastPage", "currentPage", "items"};
    BOOST_DESCRIBE_CLASS(Page, (), (Total, LastPage, CurrentPage, Items), (), ())
};

}  // namespace server
