/*
 * Runs one level on the wall. awake builds the whale, the near waves and the restart button;
 * startRun loads the board and hangs its callbacks on the tiles. A completed board leads through
 * ShowLevelCompletedDialog to PlayNextLevel, which stores the next number and enters the scene
 * again. Without a board tiles stays null, which is why onPause and readings test it.
 */
#include "games/brain/cp/play.h"

#include "engine/sound/sound.h"
#include "games/brain/cp/progress.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CP {

using namespace engine;

namespace {

constexpr float dialogDelay = 1.5f;

}  // namespace

void Play::awake() {
    whale = &object().child("Whale").ordered(1).add<look::Friend>(shell.spec.friendIcon, 290);
    object().child("Waves").ordered(1).sized(stage().screen()).add<look::Drawing>([this](Painter& p, Rect screen) {
        // The whale's place is read at each drawing, so the spout moves along with it.
        if (spouting.marked()) drawSpout(p, whale->object().position().xy() + Vec2{-36, 230}, 400, spouting.since());
        drawNearWaves(p, screen, shell.palette);
    });
    auto& restart = object()
                        .child("Restart")
                        .ordered(2)
                        .sized(112, 112)
                        .at(436, freeRoom().y + 64)
                        .add<look::IconButton>("ui/replay");
    restart.onTapped = [this] {
        if (shell.playing()) shell.replay();
    };
}

void Play::startRun() {
    GameUser& user = shell.user();
    // Level and pack are written back in range, since later steps read them from the record again.
    setCurrentLevel(user, std::clamp(user.number("current_level"), 1, StandartMode_maxLevels));
    user.set("current_pack", GetPack(user));
    const auto board = loadBoard(GetPack(user), user.level);
    if (!board) return shell.leave(SELECTLEVEL);
    const Rect wall = harbourWall();
    tiles = &object().child("Tiles").at(0, wall.centre().y).add<Tiles>(shell.palette, *board, Vec2{968, wall.h - 150});
    tiles->onGoal = [this] { whale->hop(); };
    tiles->onCompleted = [this] { ShowLevelCompletedDialog(); };
    if (GetPack(user) == 1 && user.level == 1)
        tiles->object().child("Hand").add<look::Hand>([this] { return lesson(); });
}

/// Follows the solution from the start, and points at the first tile that lies otherwise.
look::Gesture Play::lesson() const {
    const GameManager& game = tiles->game;
    if (!shell.playing()) return {};
    Index cell = game.startNode;
    int direction = game.graph[cell].connections[0];
    // Bounded by the number of cells: a goal with a single opening sends the walk back the way it
    // came, so it need not end by itself.
    for (int steps = game.graph.width() * game.graph.height(); steps > 0; --steps) {
        const auto next = game.getNextNode(cell, direction);
        if (!next) break;
        const Node& node = game.graph[cell = *next];
        // Openings are compared, not angles, so a straight tile turned by 180 counts as right.
        if (node.openings() != turnedClockwise(node.openings(), node.angle / 90))
            return look::Gesture::tap(tiles->layout.centre(cell));
        // The way in comes first in a carved tile, so the last opening leads on; if the first is
        // not the way back, it is taken instead.
        direction = node.connections[node.connections[0] == oppositeSide(direction) ? node.connections.size() - 1 : 0];
    }
    return {};
}

void Play::update() { whale->object().at(40 + 30 * look::sway(0.5f), harbourWall().y - 216 + 9 * look::sway(1.7f)); }

void Play::onPause(bool) {
    if (tiles) tiles->letGo();
}

look::Readings Play::readings() const {
    return {.score = concat("Level ", std::max(1, shell.user().number("current_level"))),
            .best = packName(GetPack(shell.user())),
            .bestIcon = "",
            .progress = tiles ? tiles->goalsReached() : 0};
}

std::vector<look::Panel::Choice> Play::ways() { return {levelsWay(shell, SELECTLEVEL)}; }

void Play::ShowLevelCompletedDialog() {
    GameUser& user = shell.user();
    const int passed = user.number("current_level");
    sounds().play("hintSound");
    after(0.3f, [this] { spouting.mark(); });
    after(dialogDelay, [] { sounds().play("pathCompletedSound"); });
    FinishLevel(GetPack(user), passed);
    user.level = passed + 1;
    // Adds this level if the stored best does not count it yet. With a best of 4, passing level 4
    // adds 1, as 5 > 4, but passing level 2 again adds nothing.
    user.set("_passed", levelsPassed(user) + (user.level > GetBestLevel(user, GetPack(user))));
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", passed),
                  .next = [this, passed] { PlayNextLevel(passed); },
                  .nextText = passed < StandartMode_maxLevels ? "下一关" : "完成",
                  .delay = dialogDelay,
                  .fanfare = false});
}

void Play::PlayNextLevel(int passed) {
    // The last level has no next one in its pack. Otherwise the number is stored before leaving,
    // as startRun reads it.
    if (passed >= StandartMode_maxLevels) return shell.leave(HOME);
    shell.user().set("current_level", passed + 1);
    shell.leave(MAIN);
}

}  // namespace Tovani::Game::Brain::CP
