/*
 * Runs one board on the seconds passed to advance: flip shows a tile and queues its turn, a
 * finished turn is compared with the tile waiting in flippedTile, and a match queues the removal
 * of the pair. What happened comes back as events. The clock starts with the first finished turn
 * and stops when the last pair has gone.
 */
#include "games/puzzles/memorypuzzle/game_manager.h"

#include <algorithm>

#include "engine/core/log.h"

namespace Tovani::Game::MemoryPuzzle {

static std::vector<std::string_view> getRandomSprites(std::vector<std::string_view> images, int pairs,
                                                      engine::Random& random) {
    if (std::ssize(images) < pairs) return engine::logError("Not enough images"), std::vector<std::string_view>{};
    // The list is a copy, so the shuffle leaves the level's own order alone.
    random.shuffle(images);
    images.resize(pairs);
    return images;
}

GameManager::GameManager(const level& entry, engine::Random& random) : x(entry.x), y(entry.y), pairsLeft(x * y / 2) {
    if (x * y % 2) engine::logError("Odd number of tiles");
    int pair = 0;
    // pair++ is evaluated once for the two copies, so both tiles share a pairIndex.
    for (std::string_view image : getRandomSprites(entry.images, pairsLeft, random))
        tiles.insert(tiles.end(), 2, {pair++, image});
    random.shuffle(tiles);
}

bool GameManager::flip(int tile) {
    if (!tiles[tile].canFlip()) return false;
    tiles[tile].imageVisible = true;
    turns.push_back({tile});
    return true;
}

std::vector<GameManager::Event> GameManager::advance(float seconds) {
    std::vector<Event> events;
    if (timer) time += seconds;
    loadGrid(seconds, events);
    for (Removal& removal : removals) {
        if ((removal.left -= seconds) > 0) continue;
        events.push_back({Event::removed, removal.tile1, removal.tile2});
        // The last removals can end in the same call; taking the timer down with the first of them
        // keeps done from being sent twice.
        if (pairsLeft == 0 && std::exchange(timer, false)) events.push_back({Event::done});
    }
    std::erase_if(removals, [](const Removal& removal) { return removal.left <= 0; });
    // Turns come after removals, so a pair matched now loses none of its removeTime before the
    // next call.
    for (Turn& turn : turns)
        if ((turn.left -= seconds) <= 0) tileFlipped(turn.tile, events);
    std::erase_if(turns, [](const Turn& turn) { return turn.left <= 0; });
    return events;
}

void GameManager::loadGrid(float seconds, std::vector<Event>& events) {
    filling += seconds;
    // Tile n is due at 0.7 * n / (x * y) seconds: on a 2 by 3 board tile 3 comes at 0.35. A long
    // frame places several.
    while (placed < std::ssize(tiles) &&
           filling >= effectTime * static_cast<float>(placed) / static_cast<float>(x * y)) {
        tiles[placed].placed = true;
        events.push_back({Event::placed, placed++});
    }
}

void GameManager::tileFlipped(int tile, std::vector<Event>& events) {
    timer = true;
    if (const auto waiting = std::exchange(flippedTile, {})) events.push_back(checkTiles(tile, *waiting));
    else flippedTile = tile;
}

GameManager::Event GameManager::checkTiles(int tile1, int tile2) {
    if (tiles[tile1].pairIndex != tiles[tile2].pairIndex) {
        // Both can be flipped again at once, while a matched pair stays visible and so fails
        // canFlip.
        tiles[tile1].imageVisible = tiles[tile2].imageVisible = false;
        return {Event::mismatched, tile1, tile2};
    }
    --pairsLeft;
    tiles[tile1].removeTile = tiles[tile2].removeTile = true;
    removals.push_back({tile1, tile2});
    return {Event::matched, tile1, tile2};
}

}  // namespace Tovani::Game::MemoryPuzzle
