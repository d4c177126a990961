/*
 * Fills a list row with its name, description, stars and a shelf of goods that open shop pages.
 * The stars write back into `item`, which is held by reference and must outlive the row.
 */
#include "platform/farm/farm_row.h"

#include "platform/farm/text_lines.h"
#include "platform/front/list_panel.h"
#include "platform/front/web_image.h"
#include "platform/look/star_row.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Object;

void FarmRow::build(Object& row, look::ItemData& item, const std::vector<Entry>& entries) {
    leftLine(row, {40, 50}, 360, item.mName, look::rowTitleSize, look::ink);
    leftLine(row, {280, 52}, 360, item.mFileSize > 0 ? engine::concat(item.mFileSize, "KB ", item.mDesc) : item.mDesc);
    auto& stars = look::place(row, 260, 134, {460, 92}, "Stars").add<look::StarRow>();
    stars.count = item.mStarCount;
    stars.onStarClicked = [&item, &stars](int index) {
        // Tapping index 2 gives 3 stars. Tapping the first star while it is the sole one lit takes
        // it away, the one way back to 0.
        stars.count = item.mStarCount = index == 0 && item.mStarCount == 1 ? 0 : index + 1;
    };
    // The shelf is aligned to the right: the last entry's centre lies at rowWidth - 100, however
    // many there are.
    float x = ListPanel::rowWidth + 72 - 172 * static_cast<float>(entries.size());
    for (const Entry& entry : entries) {
        Object& shelf =
            look::place(row, std::exchange(x, x + 172), 98, {156, 156}).with<look::Card>(36.0f, engine::rgb(0xFFEFCB));
        addWebPicture(shelf.child().sized(116, 116), entry.icon, "package");
        shelf.add<engine::Button>().onTapped = [address = entry.address] {
            CanvasWebView::Show(address.empty() ? ShopPage::index : address);
        };
    }
}

}  // namespace Tovani
