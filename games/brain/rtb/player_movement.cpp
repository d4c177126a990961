/*
 * Rolls a cheese over a small strip of tiles by swipes. A release settles the new position at once
 * and marks the time; drawing then works out the pose from the old position, the direction and the
 * time gone by, so there is no state to step between frames. As the painter is flat, the solid
 * shapes are slanted onto the screen here, and the order of painting decides what covers what.
 */
#include "games/brain/rtb/player_movement.h"

#include "engine/sound/sound.h"

namespace Tovani::Game::Brain::RTB {

using namespace engine;

namespace {

// One cell is 74 wide, and a step away goes 0.4 of a cell right and 0.55 up. Cell 4,1, the middle
// of the tiles, lands at x 0.
Vec2 slanted(Vec3 place) { return Vec2{place.x - 4 + 0.4f * (place.z - 1), place.y + 0.55f * place.z - 1.15f} * 74; }

// The corners go round the face in order; across and along are half its edges.
Path faceOf(const Affine& pose, Vec3 middle, Vec3 across, Vec3 along) {
    const Vec2 corners[]{slanted(pose * (middle - across - along)), slanted(pose * (middle + across - along)),
                         slanted(pose * (middle + across + along)), slanted(pose * (middle - across + along))};
    return Path::rounded(corners, 4);
}

}  // namespace

void PlayerMovement::onRelease(const Touch& touch) {
    const Vec2 diffPos = touch.position - touch.start;
    const auto roll = rollOfSwipe(diffPos.x, diffPos.y, 0.25f);
    // A swipe during a roll is dropped, not kept for later.
    if (!roll || isMoving()) return;
    const Block next = now.rolled(*roll);
    // The near corner is enough for the low edges and the far one for the high. From 3,0 a roll
    // down would put the standing block at y -2, so it is refused.
    if (next.at.x < 0 || next.at.y < 0 || next.far().x >= columns || next.far().y >= rows) {
        sounds().play("drop");
        return;
    }
    // Adds the last roll's quarter turn to the pose before way is overwritten; before the first
    // roll there is none to add.
    if (rolled.marked()) turned = tipped(placeOf(stepOf(way)), 90) * turned;
    before = std::exchange(now, next);
    way = *roll;
    rolled.mark();
    after(rollTime, [] { sounds().play("swipe"); });
}

void PlayerMovement::draw(Painter& p) {
    // Far rows come first so that nearer tiles cover them, and the cheese comes last.
    for (int row = rows - 1; row >= 0; --row)
        for (int column = 0; column < columns; ++column)
            for (float y : {-0.14f, 0.0f})
                p.fill(faceOf({}, placeOf({column, row}) + Vec3{0, y, 0}, {0.47f, 0, 0}, {0, 0, 0.47f}),
                       y < 0                ? glaze
                       : (row + column) % 2 ? chinaBlue
                                            : white);
    drawCheese(p);
    if (!rolled.marked()) p.text("滑一下试试", {170, 70 + 4 * look::sway(3)}, look::body(look::bodySize, look::ink2));
}

void PlayerMovement::drawCheese(Painter& p) const {
    const float share = rolled.marked() ? rolled.share(rollTime) : 0;
    const Affine pose =
        Affine::of(centreInRoll(before, way, share), tipped(placeOf(stepOf(way)), 90 * share) * turned, {1, 1, 1});
    const Vec3 halves[]{{1, 0, 0}, {0, 0.5f, 0}, {0, 0, 0.5f}};
    for (int face = 0; face < 6; ++face) {
        const Vec3 middle = halves[face / 2] * (face % 2 ? 1 : -1);
        const Vec3 across = halves[(face / 2 + 1) % 3], along = halves[(face / 2 + 2) % 3];
        const Vec3 out = (pose * middle - pose.origin).normalized();
        // This points at the viewer: slanted sends it to no shift at all, as 0.4 - 0.4 and 0.55 -
        // 0.55 are 0. Change the two together, or faces in sight will go missing.
        if (dot(out, Vec3{0.4f, 0.55f, -1}) < 0.01f) continue;
        const Color color = mix(mix(cheeseYellow, look::sunLip, 0.6f * clamp01(out.x)), white, 0.35f * clamp01(out.y));
        p.fill(faceOf(pose, middle, across, along), color);
        for (Vec3 hole : {Vec3{-0.42f, 0.4f, 0.17f}, {0.4f, 0.05f, 0.12f}, {-0.15f, -0.55f, 0.1f}}) {
            Vec2 rim[14];
            for (int i = 0; i < 14; ++i) {
                // The hole's x and y are shares of the half edges, but its radius is in cells, so
                // it stays round on the long faces.
                const Vec2 round = Vec2{hole.z, 0}.rotated(360.0f * i / 14);
                rim[i] = slanted(pose * (middle + across * hole.x + along * hole.y + across.normalized() * round.x +
                                         along.normalized() * round.y));
            }
            p.polygon(rim, mix(color, rgb(0xC76F08), 0.55f));
        }
    }
}

}  // namespace Tovani::Game::Brain::RTB
