/*
 * Lets the scene callbacks drive one GameManager, which holds the rules and the play time, while
 * Field keeps the stamps and places for its drawing. The test and the virtual player reach the run
 * through round() and placeOf().
 */
#pragma once
#include <optional>

#include "games/agile/qt/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::QT {

/// The pond with nine lily pads, and the frog that flicks its tongue at each right one.
class Field : public GameScene {
public:
    void startRun() override;
    void onPause(bool paused) override;
    look::Readings readings() const override;
    int time() const { return game ? game->playTime() : 0; }  ///< milliseconds
    // Needs a game in place, since dereferencing an empty optional is undefined; time() falls back
    // to 0 instead.
    const GameManager& round() const { return *game; }
    engine::Vec2 placeOf(int tile) const;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

private:
    struct Ring {
        engine::Vec2 place;
        look::Stamp began;
    };
    // Optional because GameManager has no default constructor: it needs a Random to shuffle its
    // grid.
    std::optional<GameManager> game;
    engine::Ref<look::Friend> frog;
    engine::Ref<engine::Object> ReadyPanel, nextText;
    std::vector<Ring> rings;
    engine::Vec2 caught;  // where the tongue goes
    look::Stamp surfaced, caughtAt, closedAt, missedAt;
    int missed = 0;

    engine::Routine ReadyProcess();
    void end();
    void drawTongue(engine::Painter& p) const;
    void drawReady(engine::Painter& p, engine::Rect box, look::Stamp shown) const;
};

}  // namespace Tovani::Game::Agile::QT
