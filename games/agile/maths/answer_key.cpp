/*
 * Draws the answer keys and reports a press to their owner at once. drawTerm serves the equation
 * on the sheet as well, so signs look the same in both places.
 */
#include "games/agile/maths/answer_key.h"

namespace Tovani::Game::Agile::MG {

using namespace engine;

void drawTerm(Painter& p, std::string_view term, Vec2 at, const TextStyle& style) {
    // These strings must match signs in rules.cpp, as anything else is written with the font.
    if (term != "+" && term != "-" && term != "x" && term != "÷") return p.text(term, at, style);
    const float half = 0.28f * style.size, thick = 0.14f * style.size;
    // A plus turned by 45 degrees makes the cross.
    p.push(at, term == "x" ? 45 : 0);
    p.line({-half, 0}, {half, 0}, thick, style.color);
    if (term == "+" || term == "x") p.line({0, -half}, {0, half}, thick, style.color);
    if (term == "÷")
        for (float side : {-1.0f, 1.0f}) p.circle({0, side * half * 0.9f}, thick * 0.68f, style.color);
    p.pop();
}

void AnswerInGameButton::draw(Painter& p) {
    const Rect face = object().rect();
    look::pressable(p, face, 60, mix(palette.pop, white, 0.14f), palette.pop, mix(palette.pop, look::ink, 0.5f), 20,
                    depth());
    // The text sinks along with the face while the key is down.
    drawTerm(p, text, face.centre() - Vec2{0, 16 * depth()}, look::round(150, white));
}

void AnswerInGameButton::onPress(const Touch& touch) {
    Button::onPress(touch);
    pressed(*this);
}

}  // namespace Tovani::Game::Agile::MG
