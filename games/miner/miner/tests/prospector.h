/*
 * Chooses a test player's next move by trying moves out on copies of the game. prospect() has
 * imagine() play near columns and props forward under the real rules and keeps the move with the
 * best outcome; towards() gives the next single step to a column, and perform() applies a move
 * directly to a game. Callers ask standsReady() first.
 */
#pragma once
#include "games/miner/miner/game_control.h"

namespace Tovani::Game::Miner::test {

/// What a player does next; nothing at all means to wait.
struct Deed {
    // The three fields are alternatives: the functions below set at most one of them.
    std::optional<SwordToward> strike;
    PlayerDirection walk = PlayerDirection::idle;
    MinerPropsType prop = BlockType::empty;
};

inline bool standsReady(const GameControl& game) { return game.player.canStep(game.maps) && !game.player.swing; }

/// Towards a column, and down from there.
inline Deed towards(const GameControl& game, int column) {
    const Player& player = game.player;
    const int side = (column > player.posX) - (column < player.posX);
    const Block* below = game.maps.ray(player.position, Player::reach(SwordToward::down));
    // With nothing underfoot, or a block about to go, the digger will fall, so it waits.
    if (!below || below->queued) return {};
    // On the goal row the wanted column no longer matters: any way down leads to the next level. A
    // block that is already breaking isn't struck again.
    if (side == 0 || player.posY == Maps::goalRow) return below->smashIn ? Deed{} : Deed{SwordToward::down};
    const SwordToward blow = side < 0 ? SwordToward::left : SwordToward::right;
    const Block* ahead = game.maps.ray(player.position, Player::reach(blow));
    if (ahead && ahead->queued) return {};
    // Rock is struck first; a free cell or a pick-up is simply walked into.
    return ahead && isBlock(ahead->blockType) ? Deed{blow} : Deed{.walk = PlayerDirection(side)};
}

inline void perform(GameControl& game, const Deed& deed) {
    if (deed.strike) game.attack(*deed.strike);
    // Also called with idle and, below, with empty, which therefore have to do nothing.
    game.walk(deed.walk);
    game.UsePropsItem(deed.prop);
}

/// The energy and props that are left after digging a column down to the lower edge of the screen.
inline float imagine(GameControl game, int column, MinerPropsType prop) {
    // Looks seven rows ahead at most: from row 10 the trial ends at row 17.
    const int level = game.maps.LEVEL, goal = std::min(game.player.posY + 7, Maps::goalRow);
    game.UsePropsItem(prop);
    int frame = 0;
    // The limit of 900 frames ends trials in which the digger gets stuck.
    for (; frame < 900 && game.player.posY < goal && game.maps.LEVEL == level && !game.player.died; ++frame) {
        // After using a prop it waits 30 frames, so that the effect is seen before digging changes
        // the mine.
        if (standsReady(game) && (prop == BlockType::empty || frame > 30)) perform(game, towards(game, column));
        game.advance();
    }
    // 400 frames weigh as much as 1 health. In level 2, 60 health after 200 frames with 3000
    // points gives 60 - 0.5 + 3 = 62.5.
    float worth = float(game.player.health) - float(frame) / 400 + (level == 1 ? 0 : float(game.maps.score) / 1000);
    // Dying or getting stuck at row 30 gives -70, below the trials that succeed; among failures
    // the deeper one wins.
    if (game.player.died || frame == 900) return -100.0f + float(game.player.posY);
    for (const auto& [kind, number] : game.backpack.BackpackList)
        worth += float(number) * (kind == BlockType::crystalEnergyBlue ? 20 : game.player.health < 15 ? 1 : 3.2f);
    // A full bag costs 3, as further pick-ups would be lost.
    return worth - (game.backpack.QueryPropsCount() >= Backpack::pickUpLimit ? 3 : 0);
}

/// Thinks each near column and each prop on the bar through, by the game's own rules.
inline Deed prospect(const GameControl& game) {
    const Player& player = game.player;
    if (player.posY == Maps::goalRow) return towards(game, player.posX);
    float best = -1000;
    Deed deed;
    // Up to seven columns, cut off at the walls: from column 1 it tries 0 to 4.
    for (int column = std::max(0, player.posX - 3); column <= std::min(player.posX + 3, Maps::W - 1); ++column)
        if (const float worth = imagine(game, column, BlockType::empty); worth > best)
            best = worth, deed = towards(game, column);
    for (int i = 0; i < std::min<int>(5, game.ListPropsItems.size()); ++i) {
        const auto [kind, number] = game.ListPropsItems[i];
        if (number < 1) break;
        if (kind == BlockType::crystalEnergyBlue && player.health <= 80) return {.prop = kind};
        // Only a strictly better result replaces the choice, so on a tie the prop is kept for
        // later.
        if (const float worth = imagine(game, player.posX, kind); worth > best) best = worth, deed = {.prop = kind};
    }
    return deed;
}

}  // namespace Tovani::Game::Miner::test
