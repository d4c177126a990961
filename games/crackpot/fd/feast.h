/*
 * Puts a scene round one public `GameManager`, which holds the rules of a run and which the tests
 * and the automatic player reach directly. The private fields belong to the presentation and take
 * no part in the score. The title scene derives from this one.
 */
#pragma once
#include "games/crackpot/fd/effects.h"
#include "games/crackpot/fd/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Crackpot::FD {

/// The finger, the picture and the sounds round a `GameManager`.
class Feast : public GameScene {
public:
    GameManager manager;

    void awake() override;
    void startRun() override;
    void update() override;

private:
    engine::Ref<FirstTouch> first;
    engine::Ref<engine::Object> world;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<CameraShake> camera;
    look::Stamp bit, inflated, thrown, ticked, exploded, hiccuped;
    // The cook starts at x 0 and the spawner's height, where the first item will appear.
    Vec2 explodedAt, cook{0, Spawner::height};
    float gape = 0;
    int streak = 0;  // the combo before this bite

    std::optional<float> finger() const;
    void show(const Event& event);
    void showBite(const Event& event);
    void banner(const char* icon, std::string text);
    void drawWorld(engine::Painter& p, engine::Rect all) const;
    void drawSigns(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Crackpot::FD
