/*
 * Slides panels in and out. animateWindows looks two levels down, at the windows on each veil, and
 * hangs a transition on a panel that has none. Each transition then watches its own panel, playing
 * the entry once and the exit once it starts to close. The exit ends by destroying the veil.
 */
#include "games/puzzles/blockpuzzle/window_transition.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

constexpr float way = 600, leavingTime = 0.5f;

void WindowTransition::animateWindows(Object& canvas) {
    for (const Object* veil : canvas.children())
        for (Object* window : veil->children())
            if (window->find<look::Panel>() && !window->find<WindowTransition>())
                window->add<WindowTransition>().lateUpdate();
}

void WindowTransition::lateUpdate() {
    auto& window = *object().find<look::Panel>();
    if (!std::exchange(arrived, true)) OnWindowAdded(window);
    if (window.isClosing() && !std::exchange(removed, true)) OnWindowRemove(window);
}

void WindowTransition::OnWindowAdded(look::Panel& window) {
    Object &content = object(), &backLay = window.veil();
    // Centres the panel by its edges, not its origin: a veil 1000 high with edges at 100 and -300
    // gives y = 500 + 100 = 600.
    const Vec2 place{0, backLay.size().y / 2 - (window.upperEdge() + window.lowerEdge()) / 2};
    content.stopTweens();
    content.at(place.x - way, place.y).moveTo(place, TransitionDuration, ease::outBack).realTime();
    backLay.stopTweens();
    backLay.setAlpha(0);
    backLay.fadeTo(1, TransitionDuration).realTime();
}

void WindowTransition::OnWindowRemove(look::Panel& window) {
    Object &content = object(), &backLay = window.veil();
    // Drops an entry still under way, which would pull against the exit.
    content.stopTweens();
    content.moveBy({way, 0, 0}, leavingTime, ease::inBack).realTime();
    backLay.stopTweens();
    // Waits 0.15 seconds, so that the fade of 0.35 ends together with the slide of 0.5.
    backLay.fadeTo(0, TransitionDuration).delay(leavingTime - TransitionDuration).realTime().then([&backLay] {
        backLay.destroy();
    });
}

}  // namespace Tovani::Game::BlockPuzzle
