#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game::MemoryPuzzle {

struct level {
    int x, y;  ///< columns and rows
    std::vector<std::string_view> images;
};

const std::vector<level>& levels();
const level& levelAt(int index);  ///< after the last they begin again

struct MemoryTile {
    int pairIndex;
    std::string_view image;
    bool placed = false, imageVisible = false, removeTile = false;

    bool canFlip() const { return placed && !imageVisible; }
};

/// One board. Any number of tiles may be turning; they are compared in twos as their turns are completed.
class GameManager {
public:
    static constexpr float effectTime = 0.7f, turnTime = 0.7f, removeTime = 1;
    struct Event {
        enum Kind : uint8_t { placed, matched, mismatched, removed, done } kind;
        int tile1 = 0, tile2 = 0;
    };

    GameManager(const level& entry, engine::Random& random);

    int x, y;
    std::vector<MemoryTile> tiles;   ///< row by row from the top
    std::optional<int> flippedTile;  ///< waits for its partner
    int pairsLeft;
    bool timer = false;
    float time = 0;

    bool flip(int tile);
    std::vector<Event> advance(float seconds);

private:
    struct Turn {
        int tile;
        float left = turnTime;
    };
    struct Removal {
        int tile1, tile2;
        float left = removeTime;
    };
    std::vector<Turn> turns;
    std::vector<Removal> removals;
    float filling = 0;
    int placed = 0;

    void loadGrid(float seconds, std::vector<Event>& events);
    void tileFlipped(int tile, std::vector<Event>& events);
    Event checkTiles(int tile1, int tile2);
};

}  // namespace Tovani::Game::MemoryPuzzle
