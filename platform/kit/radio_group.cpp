/*
 * Lays out one button a name and holds the choice as one index. `awake` reads the kept index and
 * builds the buttons, `start` shows it, and `setCurrentTab` changes it later. `show` sets button
 * looks and tab contents from that index, so that they agree.
 */
#include "platform/kit/radio_group.h"

#include "platform/kit/grid_layout.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

using namespace engine;

void RadioGroup::awake() {
    constexpr float gap = 16;
    const int count = static_cast<int>(names.size());
    // A kept index may be past the end once there are fewer names. At least one name is needed.
    if (!preferenceKey.empty()) current = std::clamp(CSettingsStore::getInt(preferenceKey), 0, count - 1);
    const Vec2 cell = cellSize(object().size(), count, 1, {gap, 0});
    for (int i = 0; i < count; ++i)
        buttons.emplace_back(look::button(object(), cell / 2 + Vec2{(cell.x + gap) * static_cast<float>(i), 0}, cell.x,
                                          {.size = look::Size::Small, .text = names[i], .palette = &palette},
                                          [this, i] { setCurrentTab(i); }));
}

void RadioGroup::setCurrentTab(int index) {
    // Choosing the current tab again does nothing, not even `onChanged`.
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

}  // namespace Tovani::Game
