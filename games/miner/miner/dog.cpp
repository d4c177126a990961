/*
 * Draws the digger as a dog, reading `Player` without changing it. `update` eases three pose
 * values towards what the player is doing, and `draw` blends them with the frames of the current
 * swing or step into one squash, lean and hop. Body, head and pick are drawn inside that shared
 * transform, while stars and ghost come after it in plain world units.
 */
#include "games/miner/miner/dog.h"

#include "platform/look/palette.h"
#include "platform/look/scenery.h"

// Drawn from the feet up and facing left, in hundredths of the world's unit.
namespace Tovani::Game::Miner {

using namespace engine;

namespace {

constexpr Color fur = rgb(0xF6D2A2), earFur = rgb(0x8F5636), overalls = rgb(0x2FB8A6);

// 0 at rest, 1 at the moment of the blow.
float thrust(const Player& player) {
    if (!player.swing) return 0;
    const float frame = float(player.swing->frame), hit = Player::hitFrame;
    // Speeds up to the blow, stays at 1 for two more frames and then eases back: frame 2 gives
    // 0.25, frames 4 to 6 give 1, frame 9 gives 0.5 and frame 12 gives 0.
    return frame <= hit ? frame * frame / (hit * hit) : 1 - smoothstep(hit + 2, Player::swingFrames, frame);
}

float jumpArc(const Player& player) {
    if (!player.isMoveing() || player.move.type == MoveingType::walking) return 0;
    // Half a sine wave over the jump, so the arc is 0 at both ends and 1 in the middle.
    return std::sin(pi * float(player.move.frame) / float(player.move.length));
}

}  // namespace

void Dog::update(const Player& player, bool inDanger) {
    // Each call covers a quarter of what is left, from 0 to 0.25 and then 0.44, so the pace
    // depends on how often this is called.
    ears += ((player.inAir && !player.isMoveing() ? 1 : jumpArc(player)) - ears) * 0.25f;
    ducked += (float(inDanger) - ducked) * 0.25f;
    // A smash sets 60 frames; letting go at 12 gives the dog time to rise before it can act again.
    flat += (float(player.died || player.smashedFor > 12) - flat) * 0.4f;
}

void Dog::draw(Painter& p, const Player& player) const {
    const Vec2 feet = player.position - Vec2{0, 0.1f};
    if (!player.died) p.glow(feet + Vec2{0, 0.35f}, {0.85f, 0.85f}, rgb(0xFFE9A8, 0.4f));
    const bool digsDown = player.swing && player.swing->toward == SwordToward::down;
    const bool digsUp = player.swing && player.swing->toward == SwordToward::up;
    const float squash = 0.2f * landed.hump(0.18f) + 0.16f * ducked + 0.02f * look::sway(4) - 0.08f * ears +
                         (digsDown ? 0.14f
                          : digsUp ? -0.14f
                                   : 0) *
                             thrust(player);
    // What is lost in height is gained in width; when struck, the shape gives way to a fixed
    // pancake.
    const Vec2 shape = mix(Vec2{1 + squash, 1 - squash}, Vec2{1.35f, 0.42f}, flat);
    // Cheering makes three hops in 1.1 seconds, and the sine is back at 0 when they end.
    const float hop = 0.1f * jumpArc(player) + 0.2f * std::fabs(std::sin(3 * pi * cheered.share(1.1f)));
    const float facing = player.facesLeft ? 1 : -1;
    const float lean = (digsUp ? -6 : 13) * thrust(player) + (player.isMoveing() ? 6 : 0);
    // A negative `facing` mirrors the drawing, so the lean has to change its sign as well. The
    // factor 0.01 turns hundredths into world units.
    p.push(feet + Vec2{0, hop}, lean * facing, shape * Vec2{facing, 1} * 0.01f);
    drawBody(p, player);
    drawHead(p, player);
    if (!player.died) drawPick(p, player);
    p.pop();

    for (int i = 0; i < 3 && flat > 0.5f; ++i) {
        // Three stars a third of a turn apart circle once a second, on a ring pressed flat to look
        // seen from the side.
        const Vec2 round = Vec2{1, 0}.rotated(float(std::fmod(Time::now, 1)) * 360 + 120.0f * float(i));
        p.picture("ui/star", feet + Vec2{0, 0.45f} + round * Vec2{0.28f, 0.07f}, 0.17f, look::sunLight);
    }
    // The ghost appears 0.3 seconds after the death, rises for two seconds and fades during the
    // last 0.9 of them.
    if (const float age = died.since() - 0.3f; player.died && age > 0 && age < 2)
        p.picture("ghost", feet + Vec2{0.1f * look::sway(5), 0.4f + 0.8f * age}, 0.6f,
                  white.alpha(std::min(0.9f, 2 - age)));
}

void Dog::drawBody(Painter& p, const Player& player) const {
    const float stride = player.isMoveing() || ears > 0.5f ? look::sway(22) : 0;
    p.line({12, 14}, Vec2{12, 14} + Vec2{17, 0}.rotated(40 + 25 * look::sway(12)), 7, earFur);
    for (float side : {-1.0f, 1.0f})
        p.ellipse({side * 8 - 2 + side * stride * 5, 4 + std::max(0.0f, side * stride) * 5}, {8, 5}, fur);
    const Rect trunk{-15, 5, 30, 26};
    p.roundBox(trunk, 11, Paint::vertical(trunk, look::lit(overalls), overalls));
}

void Dog::drawHead(Painter& p, const Player& player) const {
    p.push({0, 46 - 4 * ducked}, 0);
    p.picture("dog-head", Vec2(), 56);
    for (float side : {-1.0f, 1.0f}) {
        // The ears stand 14 degrees out at rest and swing up to about 129 in flight.
        p.push({side * 22, 5}, side * (14 + ears * (115 + 16 * look::sway(30)) + 30 * thrust(player) + 50 * flat));
        p.ellipse({0, -11}, {6.5f, 14}, earFur);
        p.pop();
        const Vec2 eye{side * 10.5f - 1.5f, -3.5f};
        // Eyes are shut while flattened, and for a tenth of a second every 3.1 seconds as a blink.
        if (flat > 0.5f || std::fmod(Time::now, 3.1) < 0.1) {
            p.line(eye - Vec2{3, 0}, eye + Vec2{3, 0}, 2.2f, look::ink);
            continue;
        }
        if (ducked > 0.3f) p.circle(eye, 5.5f, white);
        p.ellipse(eye + Vec2{0, 2 * ducked}, {3, 3.7f}, look::ink);
        p.circle(eye + Vec2{1, 1.4f + 2 * ducked}, 1.1f, white);
    }
    p.pop();
}

void Dog::drawPick(Painter& p, const Player& player) const {
    // Left and right share one angle because `draw` has already mirrored the whole dog.
    constexpr float struckAt[]{5, 150, 85, 85}, restAt = 52;  // degrees from upright, by `SwordToward`
    const float angle = player.swing ? mix(restAt, struckAt[int(player.swing->toward)], thrust(player)) : restAt;
    const bool up = player.swing && player.swing->toward == SwordToward::up;
    p.push({-13, 17 + (up ? 26 * thrust(player) : 0)}, angle);
    if (player.swing && player.swing->frame >= 2 && player.swing->frame < 8)
        p.arc({}, 38, 9, 25, 90, white.alpha(0.55f));
    p.line({0, -5}, {0, 33}, 5, rgb(0xB97A45));
    p.polygon({{-20, 24}, {-9, 35}, {0, 37}, {9, 35}, {20, 24}, {8, 29}, {-8, 29}}, rgb(0xE6EEFA));
    p.circle({}, 5.5f, fur);
    p.pop();
}

}  // namespace Tovani::Game::Miner
