#include "platform/catalogue/catalogue.h"

#include <algorithm>
#include <array>

#include "platform/catalogue/rows/agility_games.h"
#include "platform/catalogue/rows/aim_puzzle_games.h"
#include "platform/catalogue/rows/arcade_games.h"
#include "platform/catalogue/rows/ball_games.h"
#include "platform/catalogue/rows/block_and_action_games.h"
#include "platform/catalogue/rows/board_games.h"
#include "platform/catalogue/rows/casual_games.h"
#include "platform/catalogue/rows/defence_games.h"
#include "platform/catalogue/rows/flying_games.h"
#include "platform/catalogue/rows/match_and_merge_games.h"
#include "platform/catalogue/rows/mining_games.h"
#include "platform/catalogue/rows/path_puzzle_games.h"
#include "platform/catalogue/rows/picture_puzzle_games.h"
#include "platform/catalogue/rows/racing_games.h"
#include "platform/catalogue/rows/reflex_games.h"
#include "platform/catalogue/rows/score_attack_games.h"
#include "platform/catalogue/rows/slide_puzzle_games.h"

namespace Tovani::Game {
namespace {

constexpr std::size_t gameCount = 91;

/// Puts every row at its place on the farm tree. A place taken twice or left free doesn't compile.
template <std::size_t... Sizes>
constexpr std::array<GameSpec, gameCount> inFarmOrder(const GameSpec (&... groups)[Sizes]) {
    static_assert((Sizes + ...) == gameCount);
    std::array<GameSpec, gameCount> games{};
    const auto place = [&games](const auto& group) {
        for (const GameSpec& game : group) {
            GameSpec& slot = games[game.farm.order];
            if (!slot.code.empty()) throw "two games at one place of the farm tree";
            slot = game;
        }
    };
    (place(groups), ...);
    return games;
}

constexpr std::array<GameSpec, gameCount> games =
    inFarmOrder(Rows::agilityGames, Rows::aimPuzzleGames, Rows::arcadeGames, Rows::ballGames, Rows::blockAndActionGames,
                Rows::boardGames, Rows::casualGames, Rows::defenceGames, Rows::flyingGames, Rows::matchAndMergeGames,
                Rows::miningGames, Rows::pathPuzzleGames, Rows::picturePuzzleGames, Rows::racingGames,
                Rows::reflexGames, Rows::scoreAttackGames, Rows::slidePuzzleGames);

bool equalIgnoringCase(Name left, Name right) {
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

std::span<const GameSpec> farmOrder() { return catalogue().subspan(1); }

const GameSpec* findByDappid(Name dappid) {
    return find([&](const GameSpec& game) { return equalIgnoringCase(game.dappid, dappid); });
}

const GameSpec* findByServerPath(Name path) {
    return find([&](const GameSpec& game) {
        return equalIgnoringCase(game.registerPath(), path) || equalIgnoringCase(game.gameOverPath(), path);
    });
}

const GameSpec* findByScene(Name scene) {
    const auto owns = [&](const GameSpec& game) { return std::ranges::find(game.scenes, scene) != game.scenes.end(); };
    if (std::ranges::count_if(games, owns) == 1) return find(owns);
    return findByDappid(scene);
}

}  // namespace Tovani::Game
