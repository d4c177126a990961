#pragma once
#include "games/boring/cm/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::CM {

/// The finger, the picture and the meters round a `Hunt`.
class GameManager : public GameScene {
public:
    Hunt hunt;

    void startRun() override;
    void onPause(bool) override { hunt.creator.release(); }
    void awake() override;
    void fixedUpdate() override;
    void lateUpdate() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<FirstTouch> first;
    engine::Ref<look::Friend> bigGhost;
    look::Stamp stepped, ropeReward, timeReward;
    bool ropeLow = false;  // once red, its number stays so

    void show(const Event& event);
    void drawMeters(engine::Painter& p, engine::Rect screen) const;
};

}  // namespace Tovani::Game::Boring::CM
