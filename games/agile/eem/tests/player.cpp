#include "app/play/game_player.h"
#include "games/agile/eem/field.h"

namespace Tovani::Game::Agile::EEM {

static bool endangered(const Nests& nests, engine::Vec2 nest) {
    return std::ranges::any_of(nests.burrs(), [nest](const Nests::Burr& burr) {
        return distance(burr.at + burr.way, nest) + distance(burr.at + burr.way * 2, nest) < 4 &&
               std::abs(burr.way.x != 0 ? burr.at.y - nest.y : burr.at.x - nest.x) < Nests::reach;
    });
}

// To the safe nest that is nearest to the egg.
static void play(app::VirtualPlayer& player) {
    using enum engine::Direction;
    const Nests& nests = player.the<Field>().run();
    const auto cost = [&](engine::Vec2 nest) {
        if (std::abs(nest.x) > 1.5f || std::abs(nest.y) > 1.5f) return 100.0f;
        return (endangered(nests, nest) ? 10 : 0) + distance(nest, nests.egg().value_or(nests.runner()));
    };
    const auto after = [&](engine::Direction way) {
        return cost(nests.runner() + engine::Vec2{1, 0}.rotated(45.0f * static_cast<float>(way)));
    };
    const auto best = std::ranges::min({Right, Up, Left, Down}, {}, after);
    if (after(best) >= cost(nests.runner())) return;
    player.swipe(best);
    player.wait(Nests::moveSeconds);
}

static const app::GamePlayer gamePlayer{"EEM", {.play = play}};

}  // namespace Tovani::Game::Agile::EEM
