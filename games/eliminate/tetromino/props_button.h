/*
 * Draws one prop button from its caption, price and remaining uses, which TetrominoProps writes
 * into it.
 */
#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game::Eliminate::TT {

/// A prop on offer: its name, its price in gems, and how many uses are left.
class TetrominoPropsButton : public look::IconButton {
public:
    static constexpr engine::Vec2 size{300, 128};
    TetrominoPropsButton(const char* icon, std::string name, std::string price)
        : IconButton(icon, std::move(name)), price(std::move(price)) {}
    int left = 0;

    // Whatever is pushed here has to be popped in reverse order, or the shift and fading would
    // leak into later drawing.
    void draw(engine::Painter& p) override {
        const engine::Rect face = object().rect();
        look::whiteKey(p, face, 44, 12, depth());
        p.push({face.x, -10 * depth()});
        // Fading at zero is only a look; the refusal itself happens in TetrominoProps::bindData,
        // which checks the stored count.
        p.pushAlpha(left > 0 ? 1 : 0.45f);
        p.picture(icon, engine::Vec2{50, 0}, 56, look::ink);
        p.text(caption, {92, 26}, look::body(look::noteSize, look::ink, look::Align::Left));
        p.picture("gem-stone", engine::Vec2{112, -28}, 42);
        p.text(price, {138, -28}, look::round(look::noteSize, look::berry, look::Align::Left));
        p.text("剩 " + std::to_string(left), {274, -28}, look::body(look::noteSize, look::ink2, look::Align::Right));
        p.popAlpha();
        p.pop();
    }

private:
    std::string price;
};

}  // namespace Tovani::Game::Eliminate::TT
