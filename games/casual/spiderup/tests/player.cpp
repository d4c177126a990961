/*
 * Plays the climb by looking at the scene: climb asks wayPast for the nearest gap at the next
 * beam, then lets go and presses again in that direction. It repeats this about every 0.3 until
 * the run is over.
 */
#include "app/play/game_player.h"
#include "platform/kit/swing/swing_scene.h"

namespace Tovani::Game::Casual::SpiderUp {

using engine::Rect, engine::Vec2;

// The middle of the nearest way past the next beam.
static Vec2 wayPast(const SwingScene& scene, Vec2 from) {
    auto beams = scene.solids();
    // Beams are 1 thick, so a height above 2 marks some other solid. Beams left more than 0.6
    // below no longer matter; at least one must remain for the search below.
    std::erase_if(beams, [&](const Rect& box) { return box.h > 2 || box.top() < from.y - 0.6f; });
    const float next = std::ranges::min(beams, {}, &Rect::y).centre().y;
    float nearest = 1e9f;
    for (float x = -4; x <= 4; x += 0.5f) {
        // A place is free if a room 2.4 wide fits there. Past a beam from -2.4 to 2.4, starting at
        // x = 1, 3.5 still overlaps and 4 is chosen.
        const auto inTheWay = [room = Rect::centred({x, next}, {2.4f, 1})](const Rect& beam) {
            return beam.overlaps(room);
        };
        if (std::fabs(x - from.x) < std::fabs(nearest - from.x) && std::ranges::none_of(beams, inTheWay)) nearest = x;
    }
    return {nearest, next};
}

// Shoots towards the way past the next beam, again and again.
static void climb(app::VirtualPlayer& player) {
    const auto& scene = player.the<SwingScene>();
    const app::UnsteadyHands hands(player.hands);
    player.letGo();
    player.wait(0.5);
    for (;; player.wait(0.3)) {
        // Looks ahead by the hand's delay plus the 0.3 until the next turn, so the aim fits where
        // the player will be.
        const Vec2 soon = scene.place() + scene.velocity() * (player.late() + 0.3f);
        const Vec2 way = wayPast(scene, scene.place()) + Vec2{0, 0.5f} - soon;
        player.lift();
        // One frame without a finger makes the next touch a new press.
        player.frame();
        player.touch(
            player.inWorld(scene.place() + Vec2{0, 0.5f} + Vec2{way.x, std::max(way.y, 3.0f)}.normalized() * 3));
    }
}

static const app::GamePlayer gamePlayer{"SpiderUp",
                                        {.play = climb, .giveUp = [](app::VirtualPlayer& player) { player.letGo(); }}};

}  // namespace Tovani::Game::Casual::SpiderUp
