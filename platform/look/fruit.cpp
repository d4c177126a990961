/*
 * Paints a fruit in two layers, the skin first and then a face or lock over it, with sizes and
 * offsets as shares of the height.
 */
#include "platform/look/fruit.h"

#include "engine/core/concat.h"
#include "platform/look/palette.h"

namespace look {

using engine::Painter;
using engine::Picture;
using engine::Vec2;

namespace {

// The white round that the friend stands in, in shares of the fruit's height.
constexpr float roundBelowMiddle = 0.076f, faceSize = 0.456f;

}  // namespace

Fruit::Fruit(const Tovani::Game::GameSpec& game)
    : skin(engine::concat("fruit-", nameOf(game.palette))), face(game.friendIcon) {}

void Fruit::draw(Painter& p, Vec2 centre, float height) const {
    p.picture(skin, centre, height);
    p.picture(face, centre - Vec2{0, roundBelowMiddle * height}, faceSize * height);
}

void Fruit::drawGreen(Painter& p, Vec2 centre, float height) const {
    // Created at the first call and then shared by all fruits.
    static const Picture green("fruit-locked"), lock("ui/lock");
    // At a height of 200 this lies 15.2 below the centre.
    const Vec2 middle = centre - Vec2{0, roundBelowMiddle * height};
    p.picture(green, centre, height);
    p.picture(lock, middle, 0.34f * height, engine::rgb(0x6F9070));
}

}  // namespace look
