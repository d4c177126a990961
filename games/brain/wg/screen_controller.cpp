/*
 * Moves the game between screens by sliding them sideways. Show puts the new screen into the main
 * or the overlay slot, calls its OnShowing and slides it in while the previous one leaves. The
 * flag isAnimating is held for the length of a slide, and the tween's callback releases it and
 * switches the old screen off.
 */
#include "games/brain/wg/screen_controller.h"

#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "platform/account/notices.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

void UIScreen::play(const std::function<bool()>& start) {
    // Tested before start runs, because start chooses a board and Show would then refuse to go to
    // it.
    if (screens.busy()) return;
    if (start()) screens.Show("game", {});
    else toast("这一关打不开");
}

// Places count in widths of the screen.
Tween UIScreenController::TransitionUIScreen(UIScreen& screen, float from, float to, Ease style) {
    const float width = stage().screen().x;
    return screen.object().at(from * width, 0).moveTo({to * width, 0}, animationSpeed / 1000, style).realTime();
}

void UIScreenController::Show(Name id, Slide slide) {
    if (isAnimating) return;
    const auto found = uiScreens.find(id);
    if (found == uiScreens.end()) return logError("[UIScreenController] No UIScreen exists with the id ", id);
    UIScreen& screen = *found->second;
    UIScreen* leaving = std::exchange(slide.overlay ? overlay : currentUIScreen, &screen);
    // A screen shown again over itself must not be switched off by finish.
    if (leaving == &screen) leaving = nullptr;
    screen.object().at(0, 0).setActive(true);
    screen.OnShowing(slide.data);
    const auto finish = [this, leaving, done = slide.onTweenFinished] {
        // Released before done runs, so that done can call Show itself.
        isAnimating = false;
        if (leaving) leaving->object().setActive(false);
        if (done) done();
    };
    if (!slide.animate) return finish();
    isAnimating = true;
    const float side = slide.fromLeft ? -1 : 1;
    if (leaving) TransitionUIScreen(*leaving, 0, -side, ease::outCubic);
    TransitionUIScreen(screen, side, 0, ease::outCubic).then(finish);
}

void UIScreenController::HideOverlay() {
    // The null test comes first: with no overlay the flag must stay untouched, as no tween would
    // release it.
    if (!overlay || std::exchange(isAnimating, true)) return;
    TransitionUIScreen(*overlay, 0, 1, ease::inCubic).then([this] {
        isAnimating = false;
        std::exchange(overlay, nullptr)->object().setActive(false);
    });
    currentUIScreen->OnShowing({});
}

}  // namespace Tovani::Game::Brain::WG
