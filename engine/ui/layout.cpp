/*
 * Places the active children of an object in a row, column or grid. arrange() gathers them with
 * their sizes, lets the derived kind's place() set corners measured right and down from the upper
 * left, then turns these into positions.
 */
#include "engine/ui/layout.h"

namespace engine {

void Layout::arrange() {
    now.items.clear();
    for (int i = 0; i < object().childCount(); ++i) {
        auto child = object().childAt(i);
        if (!child->activeSelf()) continue;
        // Inner layouts go first, since they may change the size read on the next line.
        if (auto inner = child->find<Layout>()) inner->arrange();
        now.items.push_back({child, child->size(), {}});
    }
    now.size = object().size(), now.spacing = spacing, now.align = align, now.padding = padding, now.fits = fits;
    if (now == seen) return;

    Vec2 edges{padding.left + padding.right, padding.top + padding.bottom};
    Vec2 content = place(now.items, now.size - edges), size = now.size;
    if (fits) {
        Vec2 axes = grows();
        // An axis without a size takes that of the content even if the layout doesn't grow along
        // it.
        if (axes.x > 0 || size.x == 0) size.x = content.x + edges.x;
        if (axes.y > 0 || size.y == 0) size.y = content.y + edges.y;
        if (size != now.size) object().sized(size);
    }
    Rect box = object().rect();
    Vec2 spare = size - edges - content;
    // Upwards is positive here, so align.y = 1 leaves the spare room below the content and 0
    // leaves it above.
    Vec2 upperLeft{box.x + padding.left + spare.x * align.x, box.top() - padding.top - spare.y * (1 - align.y)};
    for (auto& item : now.items) {
        Rect own = item.object->rect();
        Vec2 anchor = item.object->anchor(), from{box.x + box.w * anchor.x, box.y + box.h * anchor.y};
        Vec2 lowerLeft = upperLeft + Vec2{item.corner.x, -item.corner.y - item.size.y};
        // A position counts from the child's anchor point in the box, and `own` holds where its
        // lower left corner lies from its origin.
        Vec2 at = lowerLeft - Vec2{own.x, own.y} - from;
        item.object->at(at.x, at.y, item.object->position().z);
    }
    // The new size is stored because the next call will read it from the object; the old one would
    // look like a change.
    now.size = size;
    seen = now;
}

Vec2 Row::place(std::vector<Item>& items, Vec2) {
    float width = 0, height = 0;
    for (auto& i : items) {
        i.corner.x = width;
        width += i.size.x + spacing.x;
        height = std::max(height, i.size.y);
    }
    for (auto& i : items) i.corner.y = (height - i.size.y) * (1 - align.y);
    // Each item added a gap after it, so the last is taken off: widths 30 and 50 with a spacing of
    // 10 give 100 - 10 = 90.
    return {items.empty() ? 0 : width - spacing.x, height};
}

Vec2 Column::place(std::vector<Item>& items, Vec2) {
    float width = 0, height = 0;
    for (auto& i : items) {
        i.corner.y = height;
        height += i.size.y + spacing.y;
        width = std::max(width, i.size.x);
    }
    for (auto& i : items) i.corner.x = (width - i.size.x) * align.x;
    return {width, items.empty() ? 0 : height - spacing.y};
}

Vec2 Grid::place(std::vector<Item>& items, Vec2 room) {
    // A room of 320 with cells of 100 and gaps of 10 gives 330.01 / 110, so 3; the .01 makes up
    // for rounding. There is at least one column, which also keeps the divisions below from
    // dividing by 0.
    int across =
        columns > 0 ? columns : std::max(1, static_cast<int>((room.x + spacing.x + 0.01f) / (cell.x + spacing.x)));
    // Rounded up: 7 items in 3 columns need (7 + 2) / 3 = 3 rows.
    int count = static_cast<int>(items.size()), down = (count + across - 1) / across;
    for (int i = 0; i < count; ++i) {
        auto& item = items[static_cast<size_t>(i)];
        if (item.size != cell) item.object->sized(cell);
        item.size = cell;
        item.corner = Vec2{static_cast<float>(i % across), static_cast<float>(i / across)} * (cell + spacing);
    }
    if (count == 0) return {};
    // Fewer items than columns take up only their own width.
    return Vec2{static_cast<float>(std::min(across, count)), static_cast<float>(down)} * (cell + spacing) - spacing;
}

}  // namespace engine
