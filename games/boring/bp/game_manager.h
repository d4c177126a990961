#pragma once
#include "engine/physics/body.h"
#include "games/boring/bp/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::BP {

/// A falling piece. It takes the stored gravity when it starts, and goes when it has left the field.
class Obstacle : public engine::Behaviour {
public:
    Obstacle(const look::Palette& palette, Piece piece) : piece(piece), palette(palette) {}
    const Piece piece;
    engine::Ref<engine::Body> body;

    float distanceTo(Vec2 place) const;  ///< from its edge
    void awake() override;
    void start() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
};

/// The protector: each frame a fifth of the way to where the finger last was.
class PlayerMovement : public engine::Behaviour {
public:
    explicit PlayerMovement(Shell& shell) : shell(shell) {}
    bool moved = false;  ///< in this run
    Vec2 pointer;

    void place();
    void awake() override;
    void fixedUpdate() override;
    void update() override;
    void onContact(const engine::Contact& contact) override;
    void draw(engine::Painter& p) override;

private:
    Shell& shell;
    engine::Ref<engine::Body> body;
    look::Stamp struck;
    int chain = 0;  // pieces struck in one shove
};

class GameManager : public GameScene {
public:
    void startRun() override;
    void dropWave(int wave);
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const look::Gesture shove = look::Gesture::drag({protectorPlace, {1.9f, 0}}, 0.7f);  // as the first run shows it
    ObstacleSpawn spawn;
    engine::Ref<PlayerMovement> player;
    engine::Ref<look::Friend> seedling;
    look::Stamp opened = look::Stamp::now(), thunder, burst;
    float sheltered = 0;  // seconds of this run; the day goes on with them
    float alarm = 0;      // how near the nearest piece is, 0 to 1

    bool waits() const { return !player->moved && shell.user().best_score == 0; }  ///< in the first run
    float guardRadius() const { return bubbleRadius * breathe(opened.since()); }
    void sweep();
    void drawInvitation(engine::Painter& p) const;
    void OnGameOver(const Obstacle& hit);
};

}  // namespace Tovani::Game::Boring::BP
