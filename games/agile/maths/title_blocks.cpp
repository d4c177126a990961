/*
 * Sets the letters up as a row of coloured blocks and sends a shrink and swell through them from
 * left to right, on a timer.
 */
#include "games/agile/maths/title_blocks.h"

#include "platform/look/pieces.h"

namespace Tovani::Game::Agile::MG {

using namespace engine;

void AnimTitle::awake() {
    for (size_t i = 0; i < letters.size(); ++i) {
        // Centres are 88 apart, with 18 more to each side between the words: the first block
        // stands at -326, the fifth at 62.
        const float x = (static_cast<float>(i) - 3.5f) * 88 + (i < 4 ? -18.0f : 18.0f);
        const Color color = i < 4 ? palette.pop : palette.main;
        object().child("Letter").at(x, 0).add<look::Drawing>(
            [this, letter = letters.substr(i, 1), color, i](Painter& p, Rect) {
                look::lipBox(p, Rect::centred({0, 3}, {80, 78}), 20, look::lit(color), color, look::shaded(color), 8);
                p.text(letter, {0, 3}, look::round(54, i < 4 ? white : palette.onMain));
            });
    }
    every(0.3f, 0.2f * static_cast<float>(letters.size()) + 3, [this] { wave(); });
}

void AnimTitle::wave() {
    for (int i = 0; i < object().childCount(); ++i) {
        Object& letter = *object().childAt(i);
        const float wait = 0.25f * static_cast<float>(i);
        letter.scaleTo(0.7f, 1, ease::inBack).delay(wait);
        // The last of eight letters starts at 1.75 and is done at 3.75, within the 4.6 that
        // awake() works out for the timer.
        letter.scaleTo(1, 1, ease::outBack).delay(wait + 1);
    }
}

}  // namespace Tovani::Game::Agile::MG
