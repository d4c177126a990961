/*
 * Turns level choices and progress into stored values and back. The game record holds the level
 * being played, while the plain settings hold unlocked counts, best moves, stars and the continue
 * point. A choice read from either passes through shipped(), so callers get one that is in range.
 * OnComplete() advances the progress, and restore() repeats it level by level to rebuild progress
 * from the record's totals.
 */
#include "games/brain/urb/prefs.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::URB {

using engine::concat, engine::settings;

namespace {

// Gives names such as "ZorezaZodi_unlocked_level_Star_3". Saved progress is found under them, so a
// changed form would lose it.
std::string worldKey(std::string_view what, std::string_view mode, int world) {
    return concat("ZorezaZodi_", what, "_", mode, "_", world);
}
/// Or the first level, where what was stored names none.
Selection shipped(Selection at) {
    // An empty or unknown mode becomes Star, and world and level are kept if in range: {"x", 2, 5}
    // gives Star, 2, 5.
    if (at.mode != "Classic") at.mode = "Star";
    const bool exists = at.world >= 0 && at.world < Const::NUMWORLD && at.level >= 0 && at.level < Const::NUMLEVEL;
    return exists ? at : Selection{at.mode};
}
std::string levelKey(std::string_view what, const Selection& at) {
    return concat(worldKey(what, at.mode, at.world), "_", at.level);
}

}  // namespace

Selection Selection::of(const GameUser& user) {
    const std::string mode = user["current_mode"].text();
    if (mode.empty()) return Prefs::continuePlay();
    return shipped({mode, user.number("current_world"), user.number("current_level")});
}

void Selection::putInto(GameUser& user) const {
    user.set("current_mode", mode);
    user.set("current_world", world);
    user.set("current_level", level);
    // Counted from 1, unlike "current_level" above.
    user.level = level + 1;
}

engine::Json levelRecord(const Selection& at) {
    return levelJson(concat(at.mode, "/World_", at.world, "/Level_", at.level));
}

std::optional<Level> GetLevel(const Selection& at) { return Level::read(levelRecord(at)); }

namespace Prefs {

int GetUnlockedLevel(std::string_view mode, int world) {
    return std::clamp(settings().getInt(worldKey("unlocked_level", mode, world)), 0, Const::NUMLEVEL);
}

bool IsWorldUnlocked(std::string_view mode, int world) {
    return world == 0 || settings().getInt(worldKey("unlock_world", mode, world)) == 1;
}

int GetCompletedLevel() {
    int passed = 0;
    for (int world = 0; world < Const::NUMWORLD; ++world)
        passed += GetUnlockedLevel("Classic", world) + GetUnlockedLevel("Star", world);
    return passed;
}

// A mode's best stops at the 60 levels of a world; what the total counts beyond both was passed in a later one.
void restore(const GameUser& user) {
    constexpr int all = Const::NUMWORLD * Const::NUMLEVEL;
    if (user.total_completed <= GetCompletedLevel()) return;
    // With a total of 65, 60 in Classic and 2 in Star, 3 are beyond. Classic is full, so it takes
    // them for its world 1. Star comes second, so the continue point ends there if Star has passed
    // levels.
    int beyond = std::max(0, user.total_completed - user.number("best_classic_level") - user.number("best_star_level"));
    for (const char* mode : {"Classic", "Star"}) {
        int passed =
            std::clamp(user.number(mode == std::string_view("Star") ? "best_star_level" : "best_classic_level"), 0,
                       Const::NUMLEVEL);
        if (passed == Const::NUMLEVEL) {
            const int more = std::min(beyond, all - passed);
            passed += more;
            beyond -= more;
        }
        // Must rise from 0, because OnComplete() advances the count only for the level next in
        // line. For example, i = 62 is world 1, level 2.
        for (int i = 0; i < passed; ++i) {
            const Selection at{mode, i / Const::NUMLEVEL, i % Const::NUMLEVEL};
            // Three stars are assumed, but stars already stored are kept.
            if (GetNumStar(at) == 0) settings().setInt(levelKey("num_star", at), 3);
            OnComplete(at);
        }
    }
}

int bestMove(const Selection& at) { return settings().getInt(levelKey("best_move", at), -1); }
int GetNumStar(const Selection& at) { return std::clamp(settings().getInt(levelKey("num_star", at)), 0, 3); }

// Doesn't call save() itself; OnComplete(), which follows a solve, ends in setContinuePlay(),
// which does.
void noteSolved(const Selection& at, int moves, int stars) {
    if (bestMove(at) == -1 || moves < bestMove(at)) settings().setInt(levelKey("best_move", at), moves);
    settings().setInt(levelKey("num_star", at), stars);
}

void OnComplete(const Selection& at) {
    const bool last = at.level == Const::NUMLEVEL - 1;
    // A level passed again leaves the count alone. Passing level 59 for the first time makes it 60
    // and opens the next world.
    if (at.level == GetUnlockedLevel(at.mode, at.world)) {
        settings().setInt(worldKey("unlocked_level", at.mode, at.world), at.level + 1);
        if (last) settings().setInt(worldKey("unlock_world", at.mode, at.world + 1), 1);
    }
    if (!last) setContinuePlay({at.mode, at.world, at.level + 1});
    else setContinuePlay(at.world + 1 < Const::NUMWORLD ? Selection{at.mode, at.world + 1, 0} : at);
}

Selection continuePlay() {
    return shipped({settings().getText("ZorezaZodi_continue_play_mode"),
                    settings().getInt("ZorezaZodi_continue_play_world"),
                    settings().getInt("ZorezaZodi_continue_play_level")});
}

void setContinuePlay(const Selection& at) {
    settings().setText("ZorezaZodi_continue_play_mode", at.mode);
    settings().setInt("ZorezaZodi_continue_play_world", at.world);
    settings().setInt("ZorezaZodi_continue_play_level", at.level);
    settings().save();
}

}  // namespace Prefs

}  // namespace Tovani::Game::Brain::URB
