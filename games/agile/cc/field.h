/*
 * Holds the rules of one run together with what the picture remembers of it. The controller in
 * `game` is empty until startRun, and each new run replaces it whole, so a reference to the old
 * one doesn't outlive a restart.
 */
#pragma once
#include <optional>

#include "games/agile/cc/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::CC {

/// The board of feathers. A press counts at once, whatever is still moving.
class Field : public GameScene {
public:
    void startRun() override;
    // Needs a run: before startRun there is no controller to refer to. The same goes for placeOf
    // and blockSize.
    const GameController& run() const { return *game; }
    engine::Vec2 placeOf(int cell) const;
    float blockSize() const;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

private:
    std::optional<GameController> game;
    engine::Ref<look::Friend> flamingo;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<engine::Object> tapGuide, clock, garland;
    // Colours of the feathers that have landed, oldest first, at most eight.
    std::vector<engine::Color> found;
    engine::Vec2 fanFrom;  // where the board opened from
    look::Stamp fanned, missedAt;
    int missed = 0, lastSecond = 0;

    void hit(engine::Vec2 place, engine::Color color, float side);
    void miss(int cell);
    engine::Vec2 garlandPlace(size_t feather) const;
    void drawGarland(engine::Painter& p) const;
    void drawClock(engine::Painter& p, engine::Rect box) const;
    void drawGuide(engine::Painter& p, engine::Rect box) const;
};

}  // namespace Tovani::Game::Agile::CC
