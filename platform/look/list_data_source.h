#pragma once
#include <vector>

#include "engine/scene/behaviour.h"

namespace look {

struct ItemData {
    int mId = 0;
    std::string mName, mDesc;
    int mFileSize = 0, mStarCount = 0;
    bool mChecked = false;
};

/// Numbered items for a list whose rows bring their own content.
class ListDataSource : public engine::Behaviour {
public:
    explicit ListDataSource(int itemTotal = 10'000) { SetDataTotalCount(itemTotal); }

    int TotalItemCount() const { return static_cast<int>(itemRows.size()); }
    ItemData* GetItemDataByIndex(int index);
    ItemData* GetItemDataById(int id);
    void SetDataTotalCount(int count);
    /// These two take a second.
    void RequestRebuild(std::function<void()> onFinished);
    void RequestMore(int count, std::function<void()> onFinished);
    void CheckAllItem(bool checked = true);
    void UnCheckAllItem() { CheckAllItem(false); }
    bool DeleteAllCheckedItem();  ///< the next rebuild brings them back

private:
    void ExtendItems(int count);
    std::vector<ItemData> itemRows;
    int itemTotal = 0;
    engine::Running refreshPending, loadPending;
};

}  // namespace look
