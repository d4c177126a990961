/*
 * Shows a bobbing line of text and a hand while a run waits for its first touch.
 */
#include "platform/kit/start_prompt.h"

#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game {

using namespace engine;

void addStartPrompt(Shell& shell, std::string text, std::function<look::Gesture()> waiting, float raised) {
    Object& prompt = shell.over().child("Start prompt").ordered(9);
    // Outside play the hand gets an empty gesture. The text asks the hand whether it shows, so the
    // two come and go together.
    const auto& hand = prompt.add<look::Hand>(
        [&shell, waiting = std::move(waiting)] { return shell.playing() ? waiting() : look::Gesture{}; });
    prompt.add<look::Drawing>([&hand, raised, text = std::move(text)](Painter& p, Rect) {
        if (hand.showing()) drawPromptLine(p, text, raised);
    });
}

void drawPromptLine(Painter& p, std::string_view text, float raised) {
    const TextStyle style = look::round(50, look::ink);
    // With (0,0) mid-screen, minus half the height is the bottom edge.
    const Vec2 at{0, -stage().screen().y / 2 + stage().bottomInset + 190 + raised + 6 * look::sway(3.9f)};
    p.roundBox(Rect::centred(at, measureText(text, style) + Vec2{96, 48}), 54, look::paper);
    p.text(text, at, style);
}

}  // namespace Tovani::Game
