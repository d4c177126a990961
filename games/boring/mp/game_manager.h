/*
 * Declares the scene that feeds the held finger to a Pool and keeps only what the picture needs
 * beside it: time marks, the trail and the blended colour.
 */
#pragma once
#include "games/boring/mp/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::MP {

/// The finger, the picture and the mode button round a `Pool`.
class GameManager : public GameScene {
public:
    // Its borders are empty until awake sets them from the camera's view.
    Pool pool{engine::dice(), {}};

    void startRun() override;
    void onRunLeft(Leaving why) override;
    void fillStart(look::Panel& panel) override;
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    Vec2 pointer = SpawnPoint, struckAt;
    engine::Color ballColor;
    int countdown = 0;
    look::Stamp struck, skimmed, lost;
    look::Trail trail{0.3f};
    engine::Ref<look::Button> modeButton;
    engine::Ref<FirstTouch> first;

    void Press();
    void countDown();
    void show(const Event& event);
    // Carries a position on by the time left since the last fixed step, so motion looks smooth at
    // other frame rates.
    Vec2 shownAt(Vec2 at, Vec2 velocity) const { return at + velocity * pool.sinceStep; }
    void drawBall(engine::Painter& p, const MoveBall& ball) const;
};

}  // namespace Tovani::Game::Boring::MP
