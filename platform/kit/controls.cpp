/*
 * Builds small controls inside a sized object, with helpers for a lock and a grid. The tab group
 * and the number field make their buttons in awake(), and a tap leads to setCurrentTab() or
 * change(), which set the value before they tell the listener. The number field writes its label
 * at every update, the tab group shows its choice only at the start and after a change.
 */
#include "platform/kit/controls.h"

#include "platform/kit/settings_store.h"
#include "platform/look/meter.h"
#include "platform/look/motion.h"

namespace Tovani::Game {

using namespace engine;

void RadioGroup::awake() {
    constexpr float gap = 16;
    const int count = static_cast<int>(names.size());
    // The stored index may lie beyond the names, so it is brought into range before it picks a
    // button.
    if (!preferenceKey.empty()) current = std::clamp(CSettingsStore::getInt(preferenceKey), 0, count - 1);
    const Vec2 cell = cellSize(object().size(), count, 1, {gap, 0});
    for (int i = 0; i < count; ++i)
        buttons.emplace_back(look::button(object(), cell / 2 + Vec2{(cell.x + gap) * static_cast<float>(i), 0}, cell.x,
                                          {.size = look::Size::Small, .text = names[i], .palette = &palette},
                                          [this, i] { setCurrentTab(i); }));
}

// Choosing the current tab again does nothing. The new choice is shown before onChanged is called,
// so the listener finds its content active.
void RadioGroup::setCurrentTab(int index) {
    if (std::exchange(current, index) == index) return;
    if (!preferenceKey.empty()) CSettingsStore::setInt(preferenceKey, index);
    show();
    if (onChanged) onChanged(index);
}

void RadioGroup::show() {
    for (int i = 0; i < std::ssize(buttons); ++i) {
        buttons[i]->look.kind = i == current ? look::Kind::Game : look::Kind::Plain;
        if (i < std::ssize(tabContents) && tabContents[i]) tabContents[i]->setActive(i == current);
    }
}

void UpDownNumber::awake() {
    const Vec2 size = object().size();
    minus = look::iconButton(object(), {56, size.y / 2}, "ui/minus", [this] { change(-1); }).object();
    plus = look::iconButton(object(), {size.x - 56, size.y / 2}, "ui/add", [this] { change(1); }).object();
    label = look::label(object(), size / 2, {}, look::round(look::panelTitleSize), size.x - 256);
}

void UpDownNumber::change(int by) {
    const int next = std::clamp(number + by, min, max);
    // exchange gives the old number, so equality means that a limit stopped the step: at 10 of 10,
    // plus leaves 10 and calls onMaxReached.
    if (std::exchange(number, next) == next) {
        look::refuse(label->object());
        if (by > 0 && onMaxReached) onMaxReached();
    } else if (onNumberChanged) {
        onNumberChanged(number);
    }
}

void UpDownNumber::update() {
    label->text = showsMax ? concat(number, "/", max) : concat(number);
    // Faded at the limit but not switched off, since plus must still be able to report
    // onMaxReached.
    minus->setAlpha(number > min ? 1 : 0.4f);
    plus->setAlpha(number < max ? 1 : 0.4f);
}

void CProgress::draw(Painter& p) {
    const Rect bar = object().rect();
    const float share = clamp01(current / maxProgress);
    look::drawGlossyMeter(p, bar, share, palette.main, palette.deep.alpha(0.2f));
    for (float target : targetsPercent) {
        const Vec2 at{bar.x + bar.w * target / 100, bar.centre().y};
        p.picture("ui/star", at, bar.h * 2.3f, look::white);
        p.picture("ui/star", at, bar.h * 1.8f, share * 100 >= target ? look::sun : look::sand);
    }
}

void showLock(Object& item, bool isLock) {
    Object* lock = item.find("Lock");
    // The lock is made by the first call that needs it and then only switched, so repeated calls
    // don't pile up locks.
    if (lock) return lock->setActive(isLock);
    if (!isLock) return;
    item.child("Lock").stretched().add<look::Drawing>(
        [](Painter& p, Rect box) { p.picture("locked", box.centre(), box.h * 0.55f); });
}

Vec2 cellSize(Vec2 room, int columns, int rows, Vec2 spacing, bool square) {
    const Vec2 count{static_cast<float>(columns), static_cast<float>(rows)};
    // Gaps lie only between cells: a width of 632 with three columns and a spacing of 16 leaves
    // 600, so 200 a cell.
    const Vec2 free = room - spacing * (count - Vec2{1, 1});
    return {free.x / count.x, square ? free.x / count.x : free.y / count.y};
}

}  // namespace Tovani::Game
