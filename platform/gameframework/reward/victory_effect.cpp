/*
 * Shows a short celebration, confetti or sparks, on a banner popup that takes itself away after
 * two seconds. Both ways of showing it hang their bursts on a child of the popup, so they end with
 * it.
 */
#include "platform/gameframework/reward/victory_effect.h"

#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "platform/front/popup.h"
#include "platform/look/running_game.h"

namespace Tovani::Game {

namespace {
constexpr float lasts = 2;
}

VictoryEffectsController* VictoryEffectsController::Get() {
    return popup<VictoryEffectsController>(Layer::banner, "VictoryEffects");
}

void VictoryEffectsController::Show() {
    object().child("Confetti").add<look::Bursts>(runningPalette()).confetti();
    object().destroy(lasts);
}

void VictoryEffectsController::Show(engine::Vec3 position) {
    auto camera = engine::Camera::main();
    // The screen place counts from a corner, the sparks from the middle: in a 1080 by 1920 popup,
    // (540, 960) becomes (0, 0).
    engine::Vec2 at = (camera ? camera->toScreen(position) : position.xy()) - object().size() / 2;
    auto& bursts = object().child("Sparks").add<look::Bursts>(runningPalette());
    every(0, 0.35f, [&bursts, at] { bursts.spark(at, 160); });
    object().destroy(lasts);
}

void VictoryEffectsController::update() { object().setAlpha(engine::stage().findByTag("Pause") ? 0 : 1); }

void VictoryEffectsController::PlayBlastParticle(float delaySeconds) {
    if (auto effect = Get()) effect->after(delaySeconds, [effect] { effect->Show(); });
}

}  // namespace Tovani::Game
