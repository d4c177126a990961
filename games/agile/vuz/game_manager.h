#pragma once
#include "games/agile/vuz/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::VUZ {

/// Shows the hillside and the face that hops down it.
class VUZGameManager : public GameScene {
public:
    VUZPlayerController ball{engine::Random(engine::dice().next())};
    int index = 0;  ///< of the character

    void awake() override;
    void startRun() override { began.mark(); }
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    bool waits() const;  ///< the first run, for its first touch

private:
    engine::Ref<engine::Camera> camera;
    look::Stamp began, landed, refilled, died;
    int sky = 0, taps = 0;

    Vec2 underBall() const;
    void onLanded(VUZPlayerController::Landing landing);
    void drawWall(engine::Painter& p);
    void drawArrow(engine::Painter& p);
    void drawBall(engine::Painter& p);
};

}  // namespace Tovani::Game::Agile::VUZ
