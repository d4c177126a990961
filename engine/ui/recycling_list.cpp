/*
 * Shows a long list with a small pool of row objects that are moved and filled again as the
 * content scrolls. A new count or new heights set the content's length and unassign the whole
 * pool; update() then fills after each scroll step. Until rows() has given a show function,
 * nothing is filled.
 */
#include "engine/ui/recycling_list.h"

namespace engine {

void RecyclingList::rows(int newCount, float newHeight, float newSpacing, Make newMake, Show newShow) {
    for (auto& row : pool)
        if (row.object) row.object->destroy();
    pool.clear();
    height = newHeight, spacing = newSpacing;
    make = std::move(newMake), show = std::move(newShow);
    setCount(newCount);
}

void RecyclingList::setCount(int newCount) {
    count = std::max(0, newCount);
    tops.clear();
    fit();
}

void RecyclingList::setHeights(const std::vector<float>& heights) {
    count = static_cast<int>(heights.size());
    // Holds one entry more than there are rows: heights 50 and 80 with lead 0 and spacing 10 give
    // 0, 60, 150.
    tops.assign(1, lead);
    for (float each : heights) tops.push_back(tops.back() + each + spacing);
    fit();
}

void RecyclingList::fit() {
    content().sized(object().size().x, topOf(count) - (count ? spacing : 0));
    refresh();
}

float RecyclingList::topOf(int index) const {
    if (tops.empty()) return lead + static_cast<float>(index) * (height + spacing);
    return tops[static_cast<size_t>(std::clamp(index, 0, count))];
}

int RecyclingList::rowAt(float y) const {
    if (tops.empty()) return static_cast<int>(std::floor((y - lead) / (height + spacing)));
    return static_cast<int>(std::upper_bound(tops.begin(), tops.end(), y) - tops.begin()) - 1;
}

void RecyclingList::refresh() {
    for (auto& row : pool) row.index = -1;
    fill();
}

void RecyclingList::reveal(int index, bool glide) {
    float top = topOf(index), bottom = topOf(index + 1) - spacing - object().size().y;
    // A row already in full view leaves the offset as it is; for one taller than the view, its top
    // wins.
    scrollTo({0, std::min(std::max(offset().y, bottom), top)}, glide);
    fill();
}

void RecyclingList::update() {
    ScrollView::update();
    fill();
}

void RecyclingList::fill() {
    float pitch = height + spacing;
    if (pitch <= 0 || !show) return;
    // A view of 500 with a pitch of 110 needs 5 rows and one more, for when the first is partly
    // cut off.
    auto needed = static_cast<size_t>(std::ceil(object().size().y / pitch)) + 1;
    if (pool.size() < needed) {
        for (auto& row : pool) row.index = -1;  // every index moves to another place of the pool
        while (pool.size() < needed) {
            auto& o = content().child("Row").anchored({0, 1}).pivoted({0, 1}).sized(object().size().x, height);
            pool.push_back({o, -1});
            if (make) make(o);
        }
    }
    int first = std::max(0, rowAt(offset().y));
    for (int i = first; i < first + static_cast<int>(pool.size()); ++i) {
        // With a pool of 6, index 6 takes over the object of index 0, while rows 1 to 5 keep
        // theirs.
        auto& row = pool[static_cast<size_t>(i) % pool.size()];
        if (!row.object) continue;
        row.object->setActive(i < count);
        if (i >= count || row.index == i) continue;
        row.index = i;
        row.object->at(0, -topOf(i));
        row.object->sized(object().size().x, tops.empty() ? height : topOf(i + 1) - topOf(i) - spacing);
        show(*row.object, i);
    }
}

}  // namespace engine
