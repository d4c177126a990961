/*
 * Connects the rules of one level with the screen, the sounds and the player's record. Swipes and
 * taps are left in the level's input and read when update() advances it, while the arrow buttons
 * step directly; both hand their events to show(), which passes them to the scenery, plays sounds
 * and ends the run. Items are paid for only once they are sure to act. startRun() has to come
 * before any of this, since it makes the level and the parts that refer to it.
 */
#include "games/brain/sm/ui_manager.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"

namespace Tovani::Game::Brain::SM {

using namespace engine;

namespace {

constexpr int tallestLevel = 9999;  // a broken record must not ask for all the memory
constexpr float lowestTap = 256;

void OnShop(Shell& shell) {
    const std::vector<HintShop::Pack> packs{{30, 20}, {60, 45}};
    HintShop::open(shell, {{"hint", "eyes", "eyes", "眼睛", "看 3 秒全图", packs},
                           {"bombs", "bombs", "bomb", "炸弹", "炸开身边的墙", packs}});
}

}  // namespace

std::vector<look::Panel::Choice> waysOf(Shell& shell) {
    return {levelsWay(shell, SELECTLEVEL), {"ui/cart", "商店", [&shell] { OnShop(shell); }}};
}

UIManager::UIManager() : camera(shell.deepWorld({4.5f, 5, -18}, 0)) {
    camera.light = Vec3{0.4f, 0.6f, -0.7f}.normalized();
    // The tallest wall is 8 + 2 · 9999 = 20006 rows high; the far plane at 29997 leaves room to
    // see it from further back.
    camera.farPlane = 3.0f * tallestLevel;
    shell.hud().misty = true;
    shell.sky().child("Jungle").add<look::Drawing>(drawJungle);
    shell.over().child("Hand").add<look::Hand>([this] { return lesson(); });
    addArrows();
    hints = addItem(-356, "eyes", [this] { OnEye(); });
    bombs = addItem(356, "bomb", [this] { OnBomb(); });
}

look::Button& UIManager::addItem(float x, const char* icon, std::function<void()> use) {
    Object& place = shell.over().child(icon).anchored({0.5f, 0}).sized(272, 112).at(x, stage().bottomInset + 104);
    auto& button = place.add<look::Button>(look::ButtonLook{.icon = icon});
    button.onTapped = [this, use] {
        if (shell.playing()) use();
    };
    return button;
}

// A finger that just misses one of them takes no step of its own.
void UIManager::addArrows() {
    Object& pad = shell.over()
                      .child("Arrows")
                      .anchored({0.5f, 0})
                      .sized(440, 312)
                      .at(0, stage().bottomInset + 156)
                      .with<Blocker>();
    const auto add = [&](Vec2 at, const char* icon, Index direction) {
        // Steps at once without the input queue, so the events have to be shown here and not by
        // update().
        look::iconButton(pad, at, icon, [this, direction] {
            if (shell.playing()) show(level->PlayerMoved(direction));
        });
    };
    add({220, 76}, "ui/arrow-up", up);
    add({88, 208}, "ui/arrow-left", left);
    add({220, 208}, "ui/arrow-down", down);
    add({352, 208}, "ui/arrow-right", right);
}

void UIManager::startRun() {
    number = std::clamp(shell.user().number("current_level"), 1, tallestLevel);
    setCurrentLevel(shell.user(), number);
    // The order matters: the cameras, the wall and the temple keep references to this level, the
    // wall also needs the cameras and the temple needs the wall.
    level.emplace(number, dice());
    cameras = object().add<CameraManager>(*level, camera);
    wall = object().add<Wall>(*level, *cameras);
    temple = shell.over().child("Temple").add<Temple>(shell, *level, *wall);
    // First among its siblings, so that the arrows, the items and the hand lie over the scenery.
    temple->object().setSiblingIndex(0);
    sounds().play("stones");
}

look::Readings UIManager::readings() const {
    if (!level) return {.score = "", .best = ""};
    const LevelGen& maze = level->levelGenerator;
    // A lost level stands at −1 move, shown as 0. Progress runs from row 1 to the top: with 10
    // rows the goal gives (9 − 1) / 8 = 1.
    return {.score = concat(std::max(level->movesRemaining, 0)),
            .best = !strayed                           ? concat("剩余步数 · 第 ", number, " 关")
                    : shell.user().number("bombs") > 0 ? "走岔了，试试炸弹"
                                                       : "走岔了，步数不够",
            .bestIcon = "",
            .progress = (level->player.position.y - 1) / (maze.height - 2)};
}

// The first three steps of a new player.
look::Gesture UIManager::lesson() const {
    if (!level || !level->player.inPlay || shell.user().best_level > 0 || cameras->nearness() < 1) return {};
    const auto& route = level->levelGenerator.route;
    const int made = std::ssize(route) - level->movesRemaining;
    // The figure must stand where that many steps along the route lead: after two moves on
    // route[1], with route[2] shown next. A wasted move ends the lesson.
    if (made > 2 || level->player.pos != (made ? route[made - 1] : LevelGen::start)) return {};
    const Vec2 from = shell.seenAt(placeOf(level->player.pos)).xy() + Vec2{0, -90};
    return look::Gesture::swipe(from, from + placeOf(route[made] - level->player.pos) * 240);
}

void UIManager::onSwipe(const Swipe& swipe) {
    if (!shell.playing() || !straight(swipe.direction)) return;
    // Halving the direction only works while the straight ones have the values 0, 2, 4 and 6 in
    // this order.
    constexpr Index ways[]{right, up, left, down};
    level->input.gestureSwipe = ways[static_cast<int>(swipe.direction) / 2];
}

void UIManager::onTap(const Touch& touch) {
    // The strip at the bottom belongs to the arrows and items, so a tap there is no step.
    if (!shell.playing() || touch.position.y < stage().bottomInset + lowestTap) return;
    level->input.inputDownEvent(
        PlayerMove::directionOfTap(angleOf(touch.position - camera.toScreen(level->player.position))));
}

void UIManager::update() {
    hints->look.text = concat("全图 ", shell.user().number("hint"));
    bombs->look.text = concat("炸弹 ", shell.user().number("bombs"));
    // Without time the level isn't advanced, and waiting presses are neither read nor aged.
    if (level && Time::delta > 0) show(level->advance(Time::delta));
}

void UIManager::show(const GameManager::Events& events) {
    temple->show(events);
    if (events.walked) sounds().play("step", {.variant = level->player.pos.y % 5});
    else if (events.refused) sounds().play("thud");
    // exchange stores the new answer and returns the old one, so the shout comes only on the
    // change to strayed. After a bomb the answer is false again.
    if (!std::exchange(strayed, level->hasStrayed()) && strayed && !level->endOfLevel)
        shell.shout(placeOf(level->player.pos + up), "走岔了！", 84);
    if (events.won || events.lost) OnShowGameover(events.won);
}

// The jungle fills the screen, however wide the camera looks.
void UIManager::lateUpdate() {
    Object& sky = shell.sky();
    // Twice the depth times the tangent of half the view angle is the height seen there. At depth
    // 100 and 90 degrees that is 200 units, which the screen's height is scaled to.
    sky.setScale(2 * sky.position().z * std::tan(toRadians(camera.fovDegrees / 2)) / stage().screen().y);
}

void UIManager::spend(Name item) {
    shell.user().add(item, -1);
    shell.save();
}

void UIManager::OnEye() {
    if (shell.user().number("hint") < 1) return OnShop(shell);
    // Checked before paying, so a second tap during the overview is free.
    if (cameras->showsOverview()) return;
    spend("hint");
    cameras->showOverview();
    sounds().play("whoosh");
}

void UIManager::OnBomb() {
    if (shell.user().number("bombs") < 1) return OnShop(shell);
    if (!level->player.inPlay) return;
    // The rules open the cells at once and say which; an empty answer costs nothing.
    const auto walls = level->useBomb();
    if (walls.empty()) return toast("身边没有能炸开的墙");
    spend("bombs");
    for (Index cell : walls) wall->explode(cell);
    sounds().play("flick");
    // The delay equals the wall's fuse, so sound and dust come as the stones break up. The cells
    // are copied, since this runs after the function has returned.
    after(0.2f, [this, walls] {
        sounds().play("break");
        camera.shake(0.15f);
        for (Index cell : walls) shell.bursts().dust(shell.seenAt(placeOf(cell)).xy());
    });
}

void UIManager::OnShowGameover(bool success) {
    wall->drop();
    sounds().play(success ? "success" : "fail");
    // Only a win counts as a play. The best level shown takes in the number just passed, whether
    // or not the record already has it.
    Ending ending{.outcome = success ? Outcome::passed : Outcome::lost,
                  .title = success ? "Level Completed" : "Game Over!",
                  .reason = success ? "" : "走了弯路，步数用完了",
                  .figure = concat("LEVEL:", number),
                  .facts = {{"trophy", "最佳", concat(std::max(shell.user().best_level, success ? number : 0))}},
                  .delay = 0.5f,
                  .counts = success,
                  .fanfare = false};
    if (success) {
        cameras->gameOverView();
        shell.bursts().spark(shell.seenAt(level->player.position).xy(), 130);
        // The current level goes up only when the player chooses to go on; replaying keeps the old
        // number.
        ending.next = [this] {
            setCurrentLevel(shell.user(), number + 1);
            shell.replay();
        };
    } else {
        camera.shake(0.15f);
    }
    shell.endRun(std::move(ending));
}

}  // namespace Tovani::Game::Brain::SM
