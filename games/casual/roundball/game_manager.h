/*
 * Declares the scene that plays a run: it owns the wheel and keeps beside it what only input,
 * sound and picture need. The rules know nothing of these, so whatever must affect the game has to
 * go through the turn given to the wheel.
 */
#pragma once
#include "games/casual/roundball/animate_colors.h"
#include "games/casual/roundball/fading.h"
#include "games/casual/roundball/rules.h"
#include "platform/kit/fingers.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Casual::RoundBall {

/// The switch of the ball's own three sounds.
constexpr const char* audioKey = "Audio";

class GameManager : public GameScene {
public:
    // The reference stays good from run to run, since startRun assigns a new wheel to the same
    // member.
    const Wheel& run() const { return wheel; }

    void awake() override;
    void startRun() override;
    void onResult() override { fading->BeginFade(-1); }
    void update() override;
    void draw(engine::Painter& p) override;

private:
    // Stands in until startRun seeds a real one; running keeps update from advancing it before
    // then.
    Wheel wheel{0};
    bool running = false, AudioEnabled = true;
    bool turned = false;  ///< in this run, by the player
    // Aims at each colour for about 4 s, and isn't set back when a new run starts.
    AnimateColors rim{.colorList = {shell.palette.pop, engine::rgb(0x4FB86A), engine::rgb(0x3AA3D8)}, .changeTime = 4};
    HeldHalf thumbs;
    look::Trail trail{0.3f};
    look::Stamp bounced, sown, died;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<Fading> fading;

    bool waitsForTurn();
    void show(const Wheel::Events& events);
    void sound(const char* name, int variant = 1) const;
    void GameOver();
};

}  // namespace Tovani::Game::Casual::RoundBall
