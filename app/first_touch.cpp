/*
 * Finds a usable button through the visible texts, queues one mouse press on it in SDL, and from
 * then on asks each frame whether it has sunk.
 */
#include "app/first_touch.h"

#include <SDL.h>

#include "engine/scene/stage.h"
#include "engine/ui/visible_texts.h"

namespace app {

using namespace engine;

FirstTouch::Result FirstTouch::step(Vec2 window) {
    constexpr int patience = 600;  // frames
    if (++frames > patience) return Silent;
    if (pressed) return pressed->isPressed() ? Answered : Waiting;
    for (const VisibleText& text : visibleTexts()) {
        Button* button = text.object ? text.object->findAbove<Button>() : nullptr;
        if (!button || !button->usable()) continue;
        // Stage y grows upwards from the lower edge, window y downwards: with a stage 1000 high
        // and a window 500 high, 200 above the middle becomes 250 - 100 = 150.
        const Vec2 at = (text.box.centre() - stage().screen() / 2) * (window.y / stage().screen().y);
        SDL_Event press{};
        press.type = SDL_MOUSEBUTTONDOWN;
        press.button.button = SDL_BUTTON_LEFT;
        press.button.x = static_cast<int>(window.x / 2 + at.x);
        press.button.y = static_cast<int>(window.y / 2 - at.y);
        SDL_PushEvent(&press);
        pressed = *button;
        break;
    }
    return Waiting;
}

}  // namespace app
