/*
 * Builds a cat from plain shapes once at start. The tail is a child object of its own, so that it
 * can wag while the body keeps still.
 */
#include "platform/home/decor_cat.h"

#include "platform/kit/movers.h"
#include "platform/look/pieces.h"

namespace Tovani {

void DecorCat::start() {
    using engine::Painter, engine::Rect, engine::Vec2;
    static constexpr engine::Color fur = engine::rgb(0xF9B93E), stripe = engine::rgb(0xE8932C);
    engine::Object& tail = object().child("Tail").at(18, 10);
    tail.add<look::Drawing>([](Painter& p, Rect) {
        // Both strokes share the point (28, 4), so the tail bends there without a gap.
        p.line({}, {28, 4}, 11, stripe);
        p.line({28, 4}, {42, 22}, 11, stripe);
    });
    Game::wag(tail);
    object().child("Body").add<look::Drawing>([](Painter& p, Rect) {
        p.roundBox({-28, 0, 56, 60}, 25, fur);
        p.ellipse({0, 24}, {14, 20}, look::paper);
        for (float side : {-1.0f, 1.0f}) p.ellipse({side * 13, 4}, {11, 7}, stripe);
        p.picture("cat-face", Vec2{0, 74}, 72);
    });
}

}  // namespace Tovani
