#include "app/play/game_player.h"
#include "engine/physics/body.h"
#include "games/eliminate/hexagon/brick.h"
#include "games/eliminate/hexagon/hexagon_player.h"

namespace Tovani::Game::Eliminate::SH {

// Takes the highest brick, one right of this place (counted from the hexagon's middle) rather than one left of it.
static void takeBrick(app::VirtualPlayer& player, float from) {
    const auto* hexagon = engine::stage().find<HexagonPlayer>();
    if (!hexagon) return;
    Brick* next = std::ranges::max(engine::stage().all<Brick>(), {}, [&](const Brick* brick) {
        return brick->middle().y - (brick->middle().x > hexagon->object().position().x + from ? 0 : 4);
    });
    // The middle of a bent brick may lie outside it.
    const engine::Ref<Brick> aimed = next;
    for (engine::Vec2 beside : {engine::Vec2{}, {0.5f, 0}, {-0.5f, 0}, {0, 0.5f}, {0, -0.5f}})
        if (aimed) player.tapAt(player.inWorld(aimed->middle() + beside));
    player.wait(0.6);
}

// Lets the hexagon come to rest first.
static void play(app::VirtualPlayer& player) {
    if (const auto* hexagon = engine::stage().find<HexagonPlayer>())
        player.waitFor([&] { return hexagon->object().find<engine::Body>()->velocity().length() < 0.3f; }, 1.5);
    takeBrick(player, -lostSideways * 2);
}

static void undermine(app::VirtualPlayer& player) { takeBrick(player, -0.2f); }

static const app::GamePlayer gamePlayer{"Hexagon", {.play = play, .giveUp = undermine, .thinks = 0.5}};

}  // namespace Tovani::Game::Eliminate::SH
