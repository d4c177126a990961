#pragma once
#include "games/boring/cte/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::CTE {

/// The fingers and the picture round a `Barn`.
class GameManager : public GameScene {
public:
    Barn barn;

    void startRun() override { barn = {}; }
    void onPause(bool) override { barn.player.fingerIndex = -1; }
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<FirstTouch> first;
    BackgroundMovement background;
    look::Stamp caught, missed;
    Vec2 brokenAt;
    float trailingX = 0;  // follows the catcher: the goose leans by the difference

    void drag();
    void OnGameOver(Vec2 at);
    void drawCatcher(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Boring::CTE
