/*
 * Merges the rows of all groups into one array while compiling, placed by farm order, and answers
 * lookups from it. The array is constant and lives as long as the program, so spans and pointers
 * into it stay valid. A lookup walks it from the front and gives the first match; a scene's name
 * is first turned into a dappid.
 */
#include "platform/catalogue/catalogue.h"

#include <algorithm>
#include <array>

#include "engine/scene/scenes.h"
#include "platform/catalogue/rows/agile.h"
#include "platform/catalogue/rows/boring.h"
#include "platform/catalogue/rows/brain.h"
#include "platform/catalogue/rows/casual.h"
#include "platform/catalogue/rows/crackpot.h"
#include "platform/catalogue/rows/defence.h"
#include "platform/catalogue/rows/eliminate.h"
#include "platform/catalogue/rows/explore.h"
#include "platform/catalogue/rows/miner.h"
#include "platform/catalogue/rows/puzzles.h"
#include "platform/catalogue/rows/racing.h"

namespace Tovani::Game {
namespace {

/// Puts every row at its place on the farm tree. A place taken twice or left free doesn't compile.
template <std::size_t... Sizes>
constexpr std::array<GameSpec, (Sizes + ...)> inFarmOrder(const GameSpec (&... groups)[Sizes]) {
    std::array<GameSpec, (Sizes + ...)> games{};
    const auto place = [&games](const auto& group) {
        for (const GameSpec& game : group) {
            // There are as many places as games, so orders below the count that never repeat fill
            // them all. A throw reached while compiling stops the build.
            if (game.farm.order >= std::ssize(games)) throw "a place of the farm tree is free";
            GameSpec& slot = games[game.farm.order];
            // An empty code marks a free slot, so every row needs one.
            if (!slot.code.empty()) throw "two games at one place of the farm tree";
            slot = game;
        }
    };
    (place(groups), ...);
    return games;
}

constexpr auto games = inFarmOrder(Rows::agile, Rows::boring, Rows::brain, Rows::casual, Rows::crackpot, Rows::defence,
                                   Rows::eliminate, Rows::explore, Rows::miner, Rows::puzzles, Rows::racing);

bool equalIgnoringCase(Name left, Name right) {
    // Changes ASCII letters alone, whatever the locale.
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; };
    return std::ranges::equal(left, right, {}, lower, lower);
}

template <class Condition>
const GameSpec* find(Condition condition) {
    const auto found = std::ranges::find_if(games, condition);
    return found == games.end() ? nullptr : &*found;
}

}  // namespace

std::span<const GameSpec> catalogue() { return games; }

// Order 0 is left out, so index 0 here is order 1.
std::span<const GameSpec> farmOrder() { return catalogue().subspan(1); }

const GameSpec* findByDappid(Name dappid) {
    return find([&](const GameSpec& game) { return equalIgnoringCase(game.dappid, dappid); });
}

const GameSpec* findByServerPath(Name path) {
    return find([&](const GameSpec& game) {
        // The paths are built anew for each game tried, and the strings live until the comparison
        // is done.
        return equalIgnoringCase(game.registerPath(), path) || equalIgnoringCase(game.gameOverPath(), path);
    });
}

const GameSpec* findByScene(Name scene) {
    const engine::SceneInfo* found = engine::scenes::find(scene, {});
    return findByDappid(found ? Name(found->game) : scene);
}

}  // namespace Tovani::Game
