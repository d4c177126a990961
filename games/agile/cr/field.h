#pragma once
#include <cstdlib>
#include <optional>

#include "games/agile/cr/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::CR {

/// The candy under the gumdrop machine. A touch left of the middle turns it left, one right of it right.
class Field : public GameScene {
public:
    Level level = shell.user().level ? Level::HARD : Level::MEDIUM;  ///< of the next run; at first that of the last one

    void startRun() override;
    void fillStart(look::Panel& panel) override;
    const GameController& controller() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;

private:
    const bool isSwipe = std::getenv("ORCHARD_WHEEL_SWIPE");  // for developers: swipes turn it, in place of taps
    std::optional<GameController> game;
    engine::Ref<look::Friend> lollipop;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<engine::Object> candyPlace;
    GameController::Landing landed{};
    look::Stamp landedAt, pressedAt[2];
    bool turned = false;

    bool waitsForTurn() const;
    void choose(Level mode);
    void turn(int way);
    void land(GameController::Landing landing);
    void drawTop(engine::Painter& p) const;
    void drawMachine(engine::Painter& p) const;
    void drawArrows(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::CR
