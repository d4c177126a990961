/*
 * Shows the start panel over a resting yard and lets the player change the boss before the run.
 * Opening the menu first puts the stored boss in order, then fillStart builds the preview that
 * later choices refresh. A start fades the screen to dark before the play scene takes over. The
 * two free functions at the end also serve the result panel of a run.
 */
#include "games/crackpot/bt/main_menu.h"

#include "engine/data/settings.h"
#include "engine/scene/ornaments.h"
#include "engine/ui/fader.h"
#include "games/crackpot/bt/boss_controller.h"
#include "games/crackpot/bt/yard.h"
#include "platform/kit/painted_world.h"

namespace Tovani::Game::Crackpot::BT {

using namespace engine;

void MainMenu::awake() {
    // Writes the boss back as Boss reads him, so a stored 99 becomes 0 and OnSelect gives at least
    // 1 from here on.
    BossController::OnSelectBoss(BossController::Boss());
    addPaintedWorld(shell, [this](Painter& p, Rect all) {
        Yard(p, shell.palette, all, MoveShootedCharacter::restingView).draw(0);
    });
}

void MainMenu::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    addStoredBest(panel, "Best:");
    boss_preview = panel.hero();
    InitBoss();
    after(0.6f, [this] { pulseGoButtons(shell); });
}

void MainMenu::InitBoss() {
    // The choice can also be made where no preview was built, so the reference is tested first.
    if (boss_preview) boss_preview->face = BossController::chosen().picture;
}

void MainMenu::OnBoss() {
    BossController::OnBoss(shell, [this] {
        InitBoss();
        if (boss_preview) boss_preview->hop();
    });
}

std::vector<look::Panel::Choice> MainMenu::ways() {
    return {{"ui/user", "老板", [this] { OnBoss(); }}};
}

bool MainMenu::mayStart() {
    // Without a choice the start is refused and the panel of bosses opens in its place.
    if (BossController::OnSelect() <= 0) return OnBoss(), false;
    return leadIn.played(shell, [](auto done) {
        fader().cover(0.6f).then([done] {
            fader().uncover(0.05f);  // the play scene has a veil of its own, which lets touches through
            done();
        });
    });
}

void pulseGoButtons(Shell& shell) {
    for (look::Button* button : shell.canvas().allBelow<look::Button>()) {
        if (button->look.kind != look::Kind::Go) continue;
        // Shrinks the button and lets it grow back, without end; real time keeps the beat going
        // while game time stands still.
        const auto pulse = [&go = button->object()](float t) { go.scaled(1 - 0.2f * Ornaments::pace * t); };
        Tween::start(&button->object(), 0.4f, pulse, ease::inOutSine).loop(-1, true).realTime();
    }
}

void addStoredBest(look::Panel& panel, const char* caption) {
    // A best of 0 means that no distance is stored yet, and the line is left out.
    if (const float best = settings().getFloat("BestScore"); best > 0)
        panel.text(caption + look::grouped(best, 2) + "m");
}

}  // namespace Tovani::Game::Crackpot::BT
