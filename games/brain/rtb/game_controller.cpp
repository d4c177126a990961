/*
 * Sets up one level of RTB and follows it to its end. The constructor reads the level and lays it
 * out: board, camera, floor, player, mouse and buttons, in that order, as the later ones build on
 * the earlier. After that the player reports the fate of its rolls to landed, which either works
 * out the way to the goal anew or ends the run. That way is shared by the paw prints and the
 * guiding hand and belongs to the block's present place. Going on to another level means leaving
 * the scene, with the number passed on through the user.
 */
#include "games/brain/rtb/game_controller.h"

#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "engine/input/key.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/brain/rtb/pantry.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::RTB {

using namespace engine;

GameController::GameController() : camera(shell.deepWorld({0, 14, -9})) {
    camera.fovDegrees *= 0.6f;
    shell.sky().child("Pantry").add<look::Drawing>(
        [this](Painter& p, Rect) { drawPantry(p, Rect::centred({}, stage().screen()), shell.palette); });

    number = std::clamp(shell.user().number("current_level"), 1, levelCount);
    const std::vector<std::string> lines = levelLines("levels");
    // If the level can't be read, the player stays null: startRun then leaves for the menu and
    // update does nothing.
    if (const auto read = Level::read(number <= std::ssize(lines) ? lines[number - 1] : "")) layOut(*read);
    else logWarning("level ", number, " can't be read");
}

void GameController::startRun() {
    setCurrentLevel(shell.user(), number);
    if (!player) shell.leave(MENU);
}

void GameController::layOut(const Level& level) {
    // Copied first, because the floor and the player keep references to their level and the
    // parameter may not live as long.
    board = level;
    // The camera has to stand before seenAt is asked for the mouse's place and size below.
    frameBoard();
    floor = stage().create("Floor").add<Floor>(board);
    player = stage().create("Player").add<Player>(shell, board, *floor);
    player->onLanded = [this](Fate fate) { landed(fate); };
    way = board.shortestWay(player->block());

    const Vec3 hole = placeOf(board.goal());
    // The width of a tile on the screen at the hole; with 200 the mouse is 156 in size and sits 56
    // below the hole's middle.
    const float cell = (shell.seenAt(hole + Vec3{1, 0, 0}) - shell.seenAt(hole)).length();
    mouse = shell.over()
                .child("Burrow")
                .at(shell.seenAt(hole))
                .child("Mouse")
                .at(0, -0.28f * cell)
                .add<look::Friend>("mouse-face", cell * 0.78f);
    addControls();
}

// Backs away until all tiles, and a block standing on any of them, lie between the shelf and the buttons.
void GameController::frameBoard() {
    const float top = stage().screen().y / 2 - look::Hud::below() - 150, bottom = 310 - stage().screen().y / 2;
    const Quat gaze = Quat::euler({59, 0, 0});
    camera.object().setRotation(gaze);
    Vec3 aim = placeOf({board.tiles.width() - 1, board.tiles.height() - 1}) / 2;
    // Tries at most (60 - 12) / 0.25 = 192 distances and keeps the last one if none fits.
    for (float away = 12; away < 60; away += 0.25f) {
        camera.object().at(aim - gaze * Vec3{0, 0, away});
        // Starts inside out, so the first corner seen sets both ends.
        Vec2 low{1e4f, 1e4f}, high = -low;
        for (Index cell : board.tiles.cells())
            for (Vec3 corner : {Vec3{-0.5f, -0.5f, -0.5f},
                                {0.5f, -0.5f, -0.5f},
                                {-0.5f, 1, 0.5f},
                                {0.5f, 1, 0.5f},
                                {-0.5f, 2, -0.5f},
                                {0.5f, 2, -0.5f}}) {
                if (board.at(cell) == Tile::Die) continue;
                const Vec2 seen = camera.toScreen(placeOf(cell) + corner) - stage().screen() / 2;
                low = {std::min(low.x, seen.x), std::min(low.y, seen.y)};
                high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
            }
        if (low.x > -516 && high.x < 516 && low.y > bottom && high.y < top) break;
        // Moves the aim by how far the board's middle is off the free space's middle. If low and
        // high add up to 200 more than top and bottom at a distance of 20, it rises by 200 * 20 /
        // 8000 = 0.5.
        aim += gaze * Vec3((low + high - Vec2{0, top + bottom}) * (away / 8000));
    }
}

void GameController::addControls() {
    Object& row = shell.over().child("Controls").at(0, 110 + stage().bottomInset - stage().screen().y / 2);
    const ButtonRow buttons{shell, row, 0, 290};
    hintButton = buttons.add(-160, {.text = "提示", .icon = "ui/bulb"}, [this] { HintBtnPressed(); });
    // The button can't be used after its first press, and a further try points to the prints that
    // are already there.
    hintButton->onRefused = [] { toast("跟着绿色脚印走吧"); };
    buttons.addRestart(160, [this] { shell.replay(); });
    for (const Lesson& lesson : lessons)
        if (number == lesson.level)
            row.child("Lesson").at(0, 130).add<look::Drawing>([text = lesson.text](Painter& p, Rect) {
                p.roundBox(Rect::centred({}, {700, 84}), 42, look::ink);
                p.text(text, {}, look::body(look::bodySize, white));
            });
    // The first level alone shows its hints from the start and adds a hand that swipes the next
    // roll.
    if (number > 1) return;
    hinted = true;
    showHints();
    shell.over().child("Hand").add<look::Hand>([this] {
        // Reads the way anew at each call, so the hand follows the block and stays away while it
        // moves or has no way left.
        if (!shell.playing() || !player->readyTurn || way.empty()) return look::Gesture{};
        const Vec3 step = placeOf(stepOf(way.front()));
        const Vec2 from = shell.seenAt(groundOf(player->block())).xy();
        return look::Gesture::swipe(from, from + Vec2{step.x, step.z} * 260);
    });
}

void GameController::HintBtnPressed() {
    hintButton->setUsable(false);
    // Stays set for the rest of the run, so landed renews the prints whenever the block comes to
    // rest.
    hinted = true;
    sounds().play("squeak");
    mouse->hop();
    // A block in motion has no settled way yet; landed shows the prints later.
    if (player->readyTurn) showHints();
}

void GameController::showHints() {
    if (way.empty()) return toast("走不到洞口了，重来吧");
    floor->lvlHints.clear();
    Block block = player->block();
    for (std::size_t i = 0; i < way.size() && i < 2; ++i) {
        // The prints show where the roll itself lands, while the next step starts from where that
        // tile's effects leave the block. The two differ on a tile that moves or resizes it.
        floor->lvlHints.push_back(block.rolled(way[i]));
        block = board.turn(block, way[i]).block;
    }
}

void GameController::landed(Fate fate) {
    const Block& block = player->block();
    if (fate == Fate::rests) {
        way = board.shortestWay(block);
        if (block.onOneTile() && board.at(block.at) == Tile::Hole) shell.shout(groundOf(block), "太短啦", 84);
        // Without any way left the player is told so, even if no hint was asked for.
        if (hinted || way.empty()) showHints();
        return;
    }
    Ending ending{.figure = concat("LEVEL:", number), .fanfare = false};
    if (isPass(fate)) {
        // Waits for the cheese to start going down: the result comes after 1.6 + 0.42 = 2.02
        // seconds when it is lowered and after 0.72 otherwise.
        const float told = fate == Fate::isLowered ? Player::endPause : 0.3f;
        // This is the key that the level list reads to open the next level.
        settings().setText(concat(number + 1), "1");
        shell.user().level = number + 1;  // the best level is the highest open one
        ending.outcome = Outcome::passed, ending.title = "Level Completed", ending.delay = told + 0.42f;
        ending.next = [this] { OnNext(); };
        if (number == levelCount) ending.nextText = "选关";
        // The hole's place is worked out now and kept, as the block is no longer asked when this
        // runs.
        after(told, [this, hole = groundOf(block)] {
            passed = true;
            mouse->hop();
            sounds().play("squeak");
            shell.bursts().spark(shell.seenAt(hole).xy(), 130);
            // 240 above the hole, but no nearer than 520 to the top edge.
            const float above = std::min(shell.seenAt(hole).y + 240, stage().screen().y / 2 - 520);
            look::shoutOut(shell.over(), {0, above}, concat("Level ", number, " Completed!"), shell.palette, 84);
        });
    } else {
        mouse->droop();
        Camera::main()->shake(0.06f);
        ending.outcome = Outcome::lost, ending.title = "GameOver!", ending.delay = 2, ending.counts = false;
        ending.reason = fate == Fate::falls ? "奶酪掉下去了" : "饼干被压碎了";
    }
    // Switches off the button's parent, so what hangs under it goes away together with it.
    hintButton->object().parent()->setActive(false);
    shell.endRun(std::move(ending));
}

// The mouse ducks while the cheese is over its hole, or in front of it.
void GameController::update() {
    if (!player) return;
    Object& burrow = *mouse->object().parent();
    const Block& block = player->block();
    const Index hole = board.goal();
    // A standing block also hides what is behind it: with a height of 2 at y 3 the mouse ducks for
    // a hole at y 3 or 4.
    const bool ducks = !passed && player->enabled() && hole.x >= block.at.x && hole.x <= block.far().x &&
                       hole.y >= block.at.y && hole.y <= block.far().y + block.height - 1;
    if (passed && board.at(hole) == Tile::End)  // it rides down on the cheese
        burrow.at(shell.seenAt(player->object().position() + Vec3{0, static_cast<float>(block.height) / 2, 0}));
    // Covers 24 / 60 = 0.4 of the remaining way in a sixtieth of a second; the cap of 1 keeps a
    // long frame from overshooting.
    burrow.setScale(mix(burrow.scale().x, ducks ? 0.01f : 1.0f, std::min(1.0f, Time::delta * 24)));
}

void GameController::onKey(int key, bool down) {
    if (key == Key::Space && down && std::exchange(spaceGoesOn, false)) OnNext();
}

// This object keeps the number it read when it was made, so the next level is stored with the user
// and the scene is left.
void GameController::OnNext() {
    if (number == levelCount) return shell.leave(MENU);
    setCurrentLevel(shell.user(), number + 1);
    shell.leave(MAIN);
}

look::Readings GameController::readings() const { return {.score = concat("Level: ", number)}; }

std::vector<look::Panel::Choice> GameController::ways() { return {levelsWay(shell, MENU)}; }

}  // namespace Tovani::Game::Brain::RTB
