/*
 * Joins the rules, the layout and the touches of one board. The owner sets both callbacks before
 * play begins, reads game for the clock and the score, and calls ReNew() or letGo() from outside.
 * The table itself never advances the clock.
 */
#pragma once
#include "games/brain/cn/rules.h"
#include "games/brain/cn/toys.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/bursts.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::CN {

/// The rug with its cells and stations, and the finger that lays the track.
class Table : public engine::Behaviour {
public:
    Table(const look::Palette& palette, const ObjectMap& map);

    const ObjectMap map;
    GamePlaying game;
    const GridLayout layout;
    std::function<void()> onStation, onWin;

    Rect rug() const;
    void ReNew();
    // Drags are ignored from here until the next press; the path stays.
    void letGo() { finger = -1; }
    bool isHeld() const { return finger >= 0; }
    float rideSeconds() const { return 1 + 0.2f * static_cast<float>(map.size); }  ///< of the train, after the win

    void awake() override;
    void update() override;
    void draw(Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

private:
    void report(Vec2 place);
    void layTrack();
    float trainAt() const;
    void drawCell(Painter& p, Index cell) const;
    void drawNumber(Painter& p, Index cell) const;

    // Not a copy: the palette has to outlive the table.
    const look::Palette& palette;
    look::Bursts* bursts = nullptr;
    LineControl line;
    // trainPassed is the index in the path of the next cell the train will reach.
    int finger = -1, trainPassed = 0;
    Vec2 fingerAt;
    CellGrid<look::Stamp> entered, refused;
    // built starts the entrance of the cells, won the ride of the train.
    look::Stamp built = look::Stamp::now(), won;
};

}  // namespace Tovani::Game::Brain::CN
