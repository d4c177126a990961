/*
 * Draws a gem and moves it smoothly between places. Each coordinate is a Glide that works out its
 * value from the time passed whenever it is asked, so nothing has to be advanced per frame.
 */
#include "games/eliminate/zaz/block.h"

#include "engine/scene/ease.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

const Picture& pictureOf(int colorType) {
    static const std::array<Picture, colorTypes> all{"gem-blue", "gem-green", "gem-purple", "gem-red", "gem-yellow"};
    return all.at(colorType);
}

Color colorOf(int colorType) {
    return rgb(std::array{0x3BA4F5u, 0x6FD04Au, 0xA56CF5u, 0xF5486Eu, 0xFFC42Eu}.at(colorType));
}

// The clamp holds the value at from during the delay and at to once 0.2 s have passed.
float Glide::now() const { return mix(from, to, ease::inQuad(clamp01((began.since() - delay) / 0.2f))); }

void Glide::head(float goal, float wait) {
    // An unchanged goal must not restart a glide that is under way.
    if (goal == to) return;
    // now() has to be read before to and delay change, so that a redirected glide goes on from
    // where it is seen.
    from = now(), to = goal, delay = wait;
    began.mark();
}

void Block::draw(Painter& p) const {
    const Vec2 at = place();
    if (at.y > boardSide / 2 + BLOCK_SIZE) return;  // still to be dealt
    if (selected) p.roundBox(Rect::centred(at, {BLOCK_SIZE + 8, BLOCK_SIZE + 8}), 26, look::paper);
    p.picture(pictureOf(colorType), at, BLOCK_SIZE - (selected ? 10 : 2));
}

}  // namespace Tovani::Game::Eliminate::ZAZ
