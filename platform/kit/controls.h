#pragma once
#include "platform/look/pieces.h"

/// Small controls; each fills its sized object.
namespace Tovani::Game {

/// One of several, side by side: tabs, or a choice. With a `preferenceKey` the choice is kept in the enciphered store.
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

/// "3/10" between a minus and a plus.
class UpDownNumber : public engine::Behaviour {
public:
    explicit UpDownNumber(int number, int min = 0, int max = 1000) : number(number), min(min), max(max) {}
    int number, min, max;
    bool showsMax = true;
    std::function<void(int)> onNumberChanged;
    std::function<void()> onMaxReached;  ///< plus was tapped in vain

    void change(int by);
    void awake() override;
    void update() override;

private:
    engine::Ref<engine::Label> label;
    engine::Ref<engine::Object> minus, plus;
};

/// A bar with stars on it that light up as it reaches them.
class CProgress : public engine::Behaviour {
public:
    explicit CProgress(const look::Palette& palette, std::vector<float> targetsPercent = {})
        : palette(palette), targetsPercent(std::move(targetsPercent)) {}
    const look::Palette& palette;
    std::vector<float> targetsPercent;
    float current = 0, maxProgress = 1000;
    void draw(engine::Painter& p) override;
};

/// A padlock over a prop that can't be used yet.
void showLock(engine::Object& item, bool isLock);

/// The size of the cells of a grid that fills `room`.
engine::Vec2 cellSize(engine::Vec2 room, int columns, int rows, engine::Vec2 spacing, bool square = false);

}  // namespace Tovani::Game
