/*
 * Opens a panel whose rows are bound to one data source. Each button changes the source and has
 * the same closure run afterwards, which hands the panel the new count and the row builder.
 */
#include "platform/hub/developer/sample_list.h"

#include "platform/farm/farm_row.h"
#include "platform/front/list_panel.h"

namespace Tovani {

void showSampleList() {
    ListPanel* panel = ListPanel::open({.title = "列表", .rowHeight = 196, .gems = false, .strip = 120});
    if (!panel) return;
    auto& source = panel->object().add<look::ListDataSource>(20);
    const auto show = [panel, &source] {
        panel->rows(source.TotalItemCount(), [&source](engine::Object& row, int index) {
            look::ItemData& item = *source.GetItemDataByIndex(index);
            FarmRow::build(row, item, {});
            look::place(row, 870, 98, {156, 100}).add<look::Switch>(item.mChecked).onChanged = [&item](bool on) {
                item.mChecked = on;
            };
        });
    };
    // The first two pass show on as a callback; in the other three the comma operator runs it
    // after the change.
    const std::pair<const char*, std::function<void()>> actions[] = {
        {"重建", [&source, show] { source.RequestRebuild(show); }},
        {"更多", [&source, show] { source.RequestMore(20, show); }},
        {"全选", [&source, show] { source.CheckAllItem(), show(); }},
        {"不选", [&source, show] { source.UnCheckAllItem(), show(); }},
        {"删除", [&source, show] { source.DeleteAllCheckedItem(), show(); }},
    };
    // exchange hands over the old x and steps it by 200: 92, 292, 492, 692, 892. Buttons 184 wide
    // thus leave gaps of 16.
    float x = 92;
    for (const auto& [text, action] : actions)
        look::button(panel->strip(), {std::exchange(x, x + 200), 50}, 184, {.size = look::Size::Small, .text = text},
                     action);
    show();
}

}  // namespace Tovani
