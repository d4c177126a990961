#include "games/agile/maths/answer_key.h"

namespace Tovani::Game::Agile::MG {

using namespace engine;

void AnswerKey::draw(Painter& p) {
    const Rect face = object().rect();
    look::pressable(p, face, 60, palette.lit(), palette.main, palette.shaded(), 20, depth());
    p.text(text, face.centre() - Vec2{0, 16 * depth()}, look::round(textSize, palette.onMain));
}

void AnswerKey::onPress(const Touch& touch) {
    Button::onPress(touch);
    pressed(*this);
}

}  // namespace Tovani::Game::Agile::MG
