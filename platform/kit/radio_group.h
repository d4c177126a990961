#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game {

/// One of several, side by side: tabs, or a choice; it fills its sized object. With a `preferenceKey` the choice is
/// kept in the enciphered store.
class RadioGroup : public engine::Behaviour {
public:
    RadioGroup(const look::Palette& palette, std::vector<std::string> names, std::string preferenceKey = {})
        : palette(palette), names(std::move(names)), preferenceKey(std::move(preferenceKey)) {}
    std::vector<engine::Ref<engine::Object>> tabContents;  ///< one a name, if any: only the chosen one is active
    std::function<void(int)> onChanged;

    int currentTab() const { return current; }
    void setCurrentTab(int index);

    void awake() override;
    void start() override { show(); }

private:
    void show();
    const look::Palette& palette;
    std::vector<std::string> names;
    std::string preferenceKey;
    std::vector<engine::Ref<look::Button>> buttons;
    int current = 0;
};

}  // namespace Tovani::Game
