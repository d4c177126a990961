#pragma once
#include "games/boring/fr/rules.h"
#include "games/boring/fr/valley.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::FR {

/// The finger, the camera and the picture round a `Climb`.
class GameManager : public GameScene {
public:
    Climb climb{engine::dice()};

    void startRun() override;
    void onPause(bool) override { speedAtPause = climb.time; }
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    float imageTransparency = 0;  // rises before the scene's first run, which waits for it
    float speedAtPause = 0;       // after a pause it comes back with the next cake
    float pointerX = 0, trailingX = 0;
    Valley valley;
    Event landing{};
    look::Stamp landed;
    look::Trail trail{0.45f};

    void GameOver(Vec2 at);
    void drawCake(engine::Painter& p, const Platform& platform) const;
    void drawChick(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Boring::FR
