#pragma once
#include <array>

#include "engine/data/date_time.h"
#include "games/agile/fp/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::FP {

engine::Color drawerColor(int number);  ///< from the first to the last in even steps of hue

/// The front of one drawer.
class Drawer : public engine::Behaviour {
public:
    static constexpr float side = 216;
    explicit Drawer(int number) : number(number) {}
    int number;
    float open = 0;  ///< 1: sprung open
    void draw(engine::Painter& p) override;
};

/// The owl's cabinet: a drawer follows the finger into the gap.
class Cabinet : public GameScene {
public:
    void startRun() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void start() override;
    void onDestroy() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

    static engine::Vec2 placeOf(int cell);
    const Board& cells() const { return board; }

private:
    Board board;
    std::array<engine::Ref<Drawer>, Board::size> drawers;  // by their numbers
    engine::DateTime began;
    double usedTime = 0;
    int steps = 0;
    struct Held {
        int cell = -1, to = -1, finger = 0;
        engine::Vec2 grip;  // from the finger to the drawer's middle
    } held;
    engine::Ref<look::Friend> owl;
    engine::Ref<look::Bursts> bursts;

    int milliseconds() const;
    float inOrder() const;  // share of the drawers that are where they belong
    Drawer& drawerAt(int cell) { return *drawers[static_cast<size_t>(board[cell])]; }
    void land();
    void letGo(int cell);
    void finish();
    void drawOrder(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::FP
