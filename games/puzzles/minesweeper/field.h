/*
 * Joins one run of the rules to its picture and its input. Touches, keys and frame updates arrive
 * through the overridden scene methods, and placeOf and cellAt stand between cells and places.
 * What the rules have done comes back as events, which show takes one at a time.
 */
#pragma once
#include "games/puzzles/minesweeper/camera_pinch_zoom.h"
#include "games/puzzles/minesweeper/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::MineSweeper {

/// The lawn under its leaves: tells taps from pans and pinches, and shows what the run does.
class Field : public GameScene {
public:
    void awake() override;
    void startRun() override;
    look::Readings readings() const override;

    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    // With pressed emptied, a touch that was taken away leaves no cell behind.
    void onCancel(const engine::Touch&) override { pressed.reset(); }
    void onKey(int key, bool down) override;

    // Empty until a run is put in. A GameManager can't be copied, so it has to be built in place.
    std::optional<GameManager> run;
    engine::Vec2 placeOf(Index cell) const;

private:
    engine::Rect window() const;
    std::optional<Index> cellAt(engine::Vec2 onScreen) const;
    void steerCamera();
    void SetToggle(bool flag);
    void show(const Event& event);
    void OnShowGameover(bool win);
    void drawCell(engine::Painter& p, Index cell) const;
    void drawAbove(engine::Painter& p, Index cell) const;

    std::optional<CameraPinchZoom> camera;
    // Both grids start without cells and need the board's size before a cell is looked up in them.
    CellGrid<look::Stamp> changed{0, 0}, woken{0, 0};
    std::optional<Index> pressed, trodden;
    look::Stamp pressBegan, rustled, ended;
    engine::Color evening = engine::clear;
    int openedByTap = 0;
    engine::Ref<look::Friend> hedgehog;
    engine::Ref<look::Bursts> bursts;
};

}  // namespace Tovani::Game::MineSweeper
