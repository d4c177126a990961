/*
 * Keeps up to Capacity items in a fixed array beside a count, so a list needs no heap and can be
 * part of a constexpr object. The constructor fills it from the front, and reading goes by the
 * count.
 */
#pragma once

#include <array>
#include <cstddef>
#include <initializer_list>

namespace Tovani::Game {

/// A list of a few items that lives inside constant data.
template <class Item, std::size_t Capacity>
class ShortList {
public:
    constexpr ShortList() = default;
    constexpr ShortList(std::initializer_list<Item> list) {
        // The list may hold at most Capacity items; in a constant expression a longer one does not
        // compile, because the write would leave the array.
        for (const Item& item : list) items[count++] = item;
    }

    constexpr const Item* begin() const { return items.data(); }
    // Stops at the count, so a loop does not see the unused slots behind it.
    constexpr const Item* end() const { return items.data() + count; }
    constexpr std::size_t size() const { return count; }
    constexpr bool empty() const { return count == 0; }
    // The index must be below size(); slots from there up to Capacity hold only value-initialised
    // items.
    constexpr const Item& operator[](std::size_t index) const { return items[index]; }

private:
    std::array<Item, Capacity> items{};
    std::size_t count = 0;
};

}  // namespace Tovani::Game
