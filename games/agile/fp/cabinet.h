#pragma once
#include <array>

#include "engine/data/date_time.h"
#include "games/agile/fp/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::FP {

/// Colours for rising values, in even steps of hue.
struct BlockColorManager {
    static constexpr float blockValueBegin = 1, blockValueEnd = 50;
    static constexpr float hBegin = 205, hEnd = 335;  ///< degrees
    static constexpr float s = 148, b = 237;          ///< saturation and brightness, of 255
    static engine::Color GetBlockColor(int blockValue);
};

/// The front of one drawer.
class obj_tile : public engine::Behaviour {
public:
    static constexpr float side = 216;
    explicit obj_tile(int num) : num(num) {}
    int num;
    float open = 0;  ///< 1: sprung open
    void draw(engine::Painter& p) override;
};

/// The owl's cabinet: a drawer follows the finger into the gap.
class Cabinet : public GameScene {
public:
    void startRun() override { New_Start(); }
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
    const GameManager& cells() const { return board; }

private:
    GameManager board;
    std::array<engine::Ref<obj_tile>, GameManager::size> p_tile;  // by their numbers
    engine::DateTime play_time;
    double used_time = 0;
    int steps = 0;
    bool forProduct = false;  // judged by the time since the start, pauses included
    struct Held {
        int cell = -1, to = -1, finger = 0;
        engine::Vec2 hh;  // from the finger to the drawer's middle
    } held;
    engine::Ref<look::Friend> owl;
    engine::Ref<look::Bursts> bursts;

    void New_Start();
    int GetSeconds() const;  // since the start, in milliseconds
    float inOrder() const;   // share of the drawers that are where they belong
    obj_tile& drawerAt(int cell) { return *p_tile[static_cast<size_t>(board[cell])]; }
    void land();
    void letGo(int cell);
    void finish();
    void drawAdvice(engine::Painter& p) const;
    void drawOrder(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::FP
