/*
 * Steps a number between two bounds with buttons that call `change`, while `update` copies the
 * public fields to the label, so they can be set directly.
 */
#include "platform/kit/up_down_number.h"

#include "engine/core/concat.h"
#include "platform/look/motion.h"

namespace Tovani::Game {

using namespace engine;

void UpDownNumber::awake() {
    const Vec2 size = object().size();
    minus = look::iconButton(object(), {56, size.y / 2}, "ui/minus", [this] { change(-1); }).object();
    plus = look::iconButton(object(), {size.x - 56, size.y / 2}, "ui/add", [this] { change(1); }).object();
    label = look::label(object(), size / 2, {}, look::round(look::panelTitleSize), size.x - 256);
}

void UpDownNumber::change(int by) {
    const int next = std::clamp(number + by, min, max);
    // A number that clamping leaves as it was had already reached its bound; 8 + 5 with a maximum
    // of 10 still counts as a change, to 10.
    if (std::exchange(number, next) == next) {
        look::refuse(label->object());
        if (by > 0 && onMaxReached) onMaxReached();
    } else if (onNumberChanged) {
        onNumberChanged(number);
    }
}

void UpDownNumber::update() {
    label->text = showsMax ? concat(number, "/", max) : concat(number);
    minus->setAlpha(number > min ? 1 : 0.4f);
    plus->setAlpha(number < max ? 1 : 0.4f);
}

}  // namespace Tovani::Game
