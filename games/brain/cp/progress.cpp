/*
 * Keeps progress in two places: the user record holds the best level of each pack, the settings
 * hold flags for what is open or completed. FinishLevel writes just the flags, and packState joins
 * both, so either one is enough to open or complete a pack.
 */
#include "games/brain/cp/progress.h"

#include "engine/assets/assets.h"
#include "engine/data/settings.h"

namespace Tovani::Game::Brain::CP {

using engine::concat;
using engine::settings;

namespace {

constexpr Name levelMode = "LP";

// Saved flags are found under these words, so changing them loses what was stored.
std::string packKey(int pack) { return concat("RizavuvUdire_", levelMode, "_level_pack_", pack); }

}  // namespace

int GetPack(const GameUser& user) { return std::clamp(user.number("current_pack"), 1, StandartMode_maxPacks); }

int GetBestLevel(const GameUser& user, int pack) {
    return std::max(1, user.number(concat("best_pack", pack, "_level")));
}

int levelsPassed(const GameUser& user) {
    int passed = 0;
    // Best levels of 11, 5 and 1 give 10 + 4 + 0 = 14.
    for (int pack = 1; pack <= StandartMode_maxPacks; ++pack) passed += GetBestLevel(user, pack) - 1;
    return passed;
}

std::string packName(int pack) { return concat("Level Pack ", pack); }

std::optional<Board> loadBoard(int pack, int level) {
    const std::string name = concat("LevelPack", pack, "/Board", level);
    auto board = readBoard(engine::readTextAsset(name).value_or(""));
    if (!board) engine::logWarning("no board in ", name);
    return board;
}

PackState packState(const GameUser& user, int pack) {
    const std::string key = packKey(pack);
    if (!settings().has(key)) {
        settings().setInt(key, pack == 1);
        settings().setInt(key + "completed", 0);
        settings().setInt(key + "stars", 0);
    }
    const auto finished = [&](int which) { return GetBestLevel(user, which) > StandartMode_maxLevels; };
    // Pack 1 is tested first, so finished is never asked about a pack 0.
    return {pack == 1 || settings().getInt(key) == 1 || finished(pack - 1),
            settings().getInt(key + "completed") == 1 || finished(pack)};
}

void FinishLevel(int pack, int level) {
    // Passing level 3 of pack 1 sets LP1_level-4. The last level completes the pack and opens the
    // next, if there is one.
    if (level < StandartMode_maxLevels) return settings().setInt(concat(levelMode, pack, "_level-", level + 1), 1);
    settings().setInt(packKey(pack) + "completed", 1);
    if (pack < StandartMode_maxPacks) settings().setInt(packKey(pack + 1), 1);
}

}  // namespace Tovani::Game::Brain::CP
