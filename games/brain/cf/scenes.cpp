/*
 * Puts three scenes into the engine's registry: a home panel with one row for each difficulty, a
 * list of levels and the board. They pass the player's choice along in the user's stored values,
 * "difficulty" and "currentLevel", and in user().level. A tap on a difficulty leads through the
 * list to the board, while the play button of the home panel goes straight there.
 */
#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "games/brain/cf/difficulty_row.h"
#include "games/brain/cf/play.h"
#include "games/brain/cf/progress.h"
#include "platform/gameframework/levels/level_game.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::CF {

namespace {

using engine::concat;

void OnLevel(LevelGame& game, int difficulty) {
    game.user().set("difficulty", difficulty);
    LevelGame::go(MENU);
}

// Levels count from 0 here and in the list; labels shown to the player add 1.
void playLevel(LevelGame& game, int level) {
    game.user().level = level;
    game.user().set("currentLevel", level);
    LevelGame::go(MAIN);
}

void home() {
    auto& game = LevelGame::scene(DAPPID, look::Backdrop::Outdoors);
    look::Panel& panel = look::Panel::onto(game.canvas(), game.palette, 0.3f);
    panel.scene(330, [&palette = game.palette](engine::Painter& p, engine::Rect box) {
             look::drawBackdrop(p, {box.x, box.y - 600, box.w, 1160}, palette, look::Backdrop::Outdoors);
         }, "peacock", 340)
        .title(texts().getString("mainTitle"), 92);
    for (int difficulty = 0; difficulty < 5; ++difficulty) {
        auto& row = panel.space(108, difficulty == 0 ? 16 : 22)
                        .add<DifficultyRow>(difficulty, GetBestLevel(game.user(), difficulty));
        // The difficulty is captured by value because the row is tapped long after this loop has
        // ended.
        row.onTapped = [&game, difficulty] { OnLevel(game, difficulty); };
    }
    // The stored number indexes totalLevel, which has five entries, so it is clamped first.
    const int last = std::clamp(game.user().number("difficulty"), 0, 4);
    // The best level can equal the total once everything is won. At difficulty 4 with a best of
    // 50, next becomes 49 and the button offers level 50 again.
    const int next = std::min(GetBestLevel(game.user(), last), totalLevel[last] - 1);
    panel.go("ui/play", next > 0 ? concat(texts().getString("continue"), " ", next + 1) : "开始", [&game, last, next] {
        // Stores the clamped value, since playLevel records just the level and the difficulty has
        // to match it.
        game.user().set("difficulty", last);
        playLevel(game, next);
    });
    panel.open();
}

void selectLevel() {
    auto& game = LevelGame::scene(DAPPID, look::Backdrop::Outdoors);
    const int difficulty = std::clamp(game.user().number("difficulty"), 0, 4), best = GetBestLevel(game.user(), difficulty);
    LevelList::onto(game.canvas(), game.palette,
                    {.title = difficultyName(difficulty),
                     .chapter = texts().getString("levelTitle"),
                     .friendIcon = game.game.friendIcon.data(),
                     .count = totalLevel[difficulty],
                     .next = best,
                     .open = [best](int level) { return level <= best; },
                     .stars = [difficulty](int level) { return wasPassed(difficulty, level) ? 3 : 0; },
                     .play = [&game](int level) { playLevel(game, level); },
                     .back = [] { LevelGame::go(HOME); }});
}

void play() { LevelGame::scene(DAPPID, look::Backdrop::Board).object().add<Play>(); }

// The constant exists for its initialiser, which registers the scenes during static
// initialisation, with no call from elsewhere.
const bool added = [] {
    engine::scenes::add({std::string(DAPPID), std::string(HOME), home, true});
    engine::scenes::add({std::string(DAPPID), std::string(MENU), selectLevel});
    engine::scenes::add({std::string(DAPPID), std::string(MAIN), play});
    return true;
}();

}  // namespace

}  // namespace Tovani::Game::Brain::CF
