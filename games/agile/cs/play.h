/*
 * The run as a scene: it owns the rules, the view and the moments that the two share. awake() has
 * to come first, since it sets the camera that update() and draw() use.
 */
#pragma once
#include "games/agile/cs/home.h"
#include "games/agile/cs/rules.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::CS {

class Play : public GameScene {
public:
    const GameController& controller() const { return game; }

    void awake() override;
    void onResult() override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    GameController game;
    // Indexed by the colour numbers of the rules; awake() shuffles it.
    std::array<engine::Color, colorCount> colorList{look::sun, look::valueColor(5), engine::rgb(0x45B8FF),
                                                    look::valueColor(0)};
    engine::Ref<engine::Camera> camera;
    look::Stamp glowed, died;
    // Read once, when the scene is built, so a later change of look doesn't reach this object.
    int skin = playerBalls().worn();
    bool jumped = false;

    void show(GameController::Events events);
    void Die();
    void drawSection(engine::Painter& p, const Section& section, engine::Rect seen) const;
    void drawItem(engine::Painter& p, const Item& item, Vec2 at) const;
    void drawBall(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::CS
