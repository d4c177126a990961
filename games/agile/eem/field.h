#pragma once
#include "games/agile/eem/farmyard.h"
#include "games/agile/eem/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::EEM {

/// The nests with the fox, and the lanes on which burrs roll in.
class Field : public GameScene {
public:
    static constexpr float unit = 232;  ///< from nest to nest
    void startRun() override;
    void move(engine::Direction direction);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onSwipe(const engine::Swipe& swipe) override { move(swipe.straight); }
    /// A flick too short for a swipe still says where to; a touch without any way leads down.
    void onTap(const engine::Touch& touch) override { move(engine::straightOf(touch.position - touch.start)); }
    void onKey(int key, bool down) override;
    const GameController& run() const { return controller; }

private:
    GameController controller;
    Farmyard farmyard;
    engine::Ref<look::Friend> fox;
    engine::Ref<look::Bursts> bursts;
    float eggAge = 0;
    bool moved = false;

    const DotEnemy* waitingBurr() const;
    void drawWarnings(engine::Painter& p) const;
    engine::Rect visible() const;  ///< of the world, in units, without what the HUD covers
};

}  // namespace Tovani::Game::Agile::EEM
