#pragma once
#include <optional>
#include <string>
#include <vector>

#include "games/puzzles/diamondclassic/menu.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::DiamondClassic {

namespace GlobalConsts {
constexpr const char *SCENE_HOME = "DiamondClassicHome", *SCENE_WORLD_SELECT = "DiamondClassicWorldSelect",
                     *SCENE_MAP_SELECT = "DiamondClassicMapSelect", *SCENE_PLAY = "DiamondClassicMain";
}

/// One level's entry.
struct Player {
    int Level = 1;
    std::string Name;  ///< of its map
    bool UnLocked = false;
    int Stars = 0;
    int64_t HightScore = 0;
};

/// The entries of all levels as an XML document.
struct ProgressSerializer {
    static constexpr const char* key = "DATA";
    std::vector<Player> Maps;

    std::string text() const;
    static std::optional<ProgressSerializer> read(std::string_view text);
    static ProgressSerializer LoadPref();  ///< the shipped one at first, and in place of a broken one
    void SavePref() const;
};

namespace DataLoader {
/// The stored entries, open also as far as the record says: that is all that a new phone knows.
std::vector<Player> DataPlayer(const GameUser& user);
int UnlockCount(const std::vector<Player>& list, int world);
Player nextToPlay(const GameUser& user);  ///< the highest open one, or on a new phone the one after the record's best
}  // namespace DataLoader

void SavePlayer(int level, int64_t score);  ///< keeps a passed level's best and stars, and opens the next

/// The one classic best, which both the record and a settings key hold.
int64_t classicBest(const GameUser& user);
void keepClassicBest(const GameUser& user);

/// What the play scene is to play, and the world that the map shows.
struct MapLoader {
    static inline PlayMode Mode = PlayMode::arcade;
    static inline int level = 0;  ///< 0: the next one to play
};
struct WorldData {
    static inline int world = 0;
};

}  // namespace Tovani::Game::DiamondClassic
