/*
 * Fades a coloured sheet over the screen in real time.
 */
#include "engine/ui/fader.h"

#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"

namespace engine {

Tween Fader::cover(float seconds) {
    // A fade still running the other way would pull at the same alpha.
    object().stopTweens();
    return object().fadeTo(1, seconds).realTime();
}
Tween Fader::uncover(float seconds) {
    object().stopTweens();
    return object().fadeTo(0, seconds).realTime();
}
void Fader::draw(Painter& p) { p.rect(object().rect(), color); }

Fader& fader() {
    static Ref<Fader> only;
    // The reference is empty at first and once the sheet is destroyed; then a new one is made.
    if (!only) {
        auto& sheet = Canvas::onto(10000, "Fader").keep().child("Sheet").stretched();
        sheet.setAlpha(0);
        only = sheet.add<Fader>();
    }
    return *only;
}

}  // namespace engine
