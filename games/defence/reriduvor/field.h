#pragma once
#include "games/defence/reriduvor/effects.h"
#include "games/defence/reriduvor/temple.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::ReridUvor {

/// The temple court, and the finger that turns the lion.
class Field : public GameScene {
public:
    ReridGameManager run{engine::dice()};

    void startRun() override;
    void onPause(bool) override { finger = -1; }
    void onResult() override;
    void fillStart(look::Panel& panel) override;
    look::Readings readings() const override;

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

private:
    /// An imp that was batted away, and the "+1" it leaves.
    struct Punch {
        Vec2 at, FloatDirection;
        int kind;
        look::Stamp when = look::Stamp::now();
    };

    engine::Ref<FirstTouch> first;
    engine::Ref<look::Bursts> bursts;
    engine::Color tint;
    ReridShaker shaker;
    std::vector<Punch> punches;
    look::Stamp hit, levelled, warned, whirred;
    int finger = -1, newLevel = 0, warning = 0;
    float swingVolume = 0;
    bool pressed = false, slowMo = false;

    bool isNew() const;  ///< the player has still to learn how
    void keepLevel(const ReridScoreManager& scores);
    void show(const Event& event);
    void swing();
    void drawPlay(engine::Painter& p) const;
    void drawMessages(engine::Painter& p) const;
};

}  // namespace Tovani::Game::ReridUvor
