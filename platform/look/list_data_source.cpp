/*
 * Makes up numbered rows with random sizes and stars and hands out pointers into its vector.
 * Filling, rebuilding and loading more all go through ExtendItems, which also records the total
 * that a rebuild restores. Pointers from the getters do not outlast a refill, a growth or a
 * deletion.
 */
#include "platform/look/list_data_source.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"

namespace look {

ItemData* ListDataSource::GetItemDataByIndex(int index) {
    return index >= 0 && index < TotalItemCount() ? &itemRows[static_cast<std::size_t>(index)] : nullptr;
}

ItemData* ListDataSource::GetItemDataById(int id) {
    const auto found = std::ranges::find(itemRows, id, &ItemData::mId);
    return found == itemRows.end() ? nullptr : &*found;
}

void ListDataSource::SetDataTotalCount(int count) {
    itemRows.clear();
    ExtendItems(count);
}

void ListDataSource::ExtendItems(int count) {
    // The goal is set before the loop, since the row count grows within it: 20 rows and 5 more
    // give ids 20 to 24.
    itemTotal = TotalItemCount() + count;
    for (int i = TotalItemCount(); i < itemTotal; ++i)
        itemRows.push_back({i, engine::concat("Item", i), engine::concat("Item description ", i),
                            engine::dice().range(20, 999), engine::dice().range(0, 6)});
}

void ListDataSource::RequestRebuild(std::function<void()> onFinished) {
    // A new request takes the place of one still waiting, and the second starts over.
    refreshPending.stop();
    refreshPending = after(1, [this, onFinished] {
        SetDataTotalCount(itemTotal);
        if (onFinished) onFinished();
    });
}

void ListDataSource::RequestMore(int count, std::function<void()> onFinished) {
    loadPending.stop();
    loadPending = after(1, [this, count, onFinished] {
        ExtendItems(count);
        if (onFinished) onFinished();
    });
}

void ListDataSource::CheckAllItem(bool checked) {
    for (ItemData& item : itemRows) item.mChecked = checked;
}

bool ListDataSource::DeleteAllCheckedItem() {
    return std::erase_if(itemRows, [](const ItemData& item) { return item.mChecked; }) > 0;
}

}  // namespace look
