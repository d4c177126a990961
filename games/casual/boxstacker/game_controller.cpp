/*
 * Runs a stacking game in which an accepted tap releases a box from a moving spawner. update moves
 * the spawner and takes taps, then lateUpdate hangs camera and elephant on the spawner's new
 * position, and the drawing callbacks set up in awake read the same state. onLanded and
 * onOutOfBounds take a box's outcome: the first adds a point and stores the height the spawner
 * climbs after, the second ends the run or clears fallen boxes away. After the extra life the
 * spawner searches downward for the new top, and taps release nothing until it is found.
 */
#include "games/casual/boxstacker/game_controller.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/casual/boxstacker/town.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/cycled_sky.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::BoxStacker {

using namespace engine;

namespace {

constexpr float shownBelow = 7.5f;         // of the spawner
constexpr Vec2 elephantFoot{0.5f, 0.72f};  // from the spawner
constexpr Vec2 trunk{-0.2f, 1.25f};

}  // namespace

void GameController::awake() {
    Time::step = 1.0f / 60;
    const auto& c = shell.palette;
    mainCamera = shell.flatWorld(viewWidth);
    stage().create("Sky").ordered(-90).add<CycledSky>(
        c, 0.5f, [&c](Painter& p, Rect screen, float climbed) { drawTown(p, screen, climbed + screen.y + 500, c); });
    Object& terrace = stage().create("Terrace").ordered(-1);
    // The slab's top edge is at baseTop (centre 0.3 below it, half height 0.3) and the floor's at
    // floorHeight (-3.2 + 1 = -2.2). At 60 wide the floor reaches far beyond the 7.6 of the view,
    // so boxes that slide away still meet it.
    terrace.add<Collider>()
        .box({baseWidth, 0.6f}, {0, baseTop - 0.3f})
        .friction(0.9f)
        .box({60, 2}, {0, floorHeight - 1});
    terrace.add<look::Drawing>([this](Painter& p, Rect) {
        // The table top is the highest part of the drawing, so all of it can be left out once the
        // view's lower edge has climbed past baseTop.
        if (mainCamera->visible().y < baseTop) drawTerrace(p, shell.palette);
    });
    stage().create("Carried").ordered(1).add<look::Drawing>([this](Painter& p, Rect) { drawCarried(p); });
    elephant = stage().create("Elephant").ordered(2).add<look::Friend>("elephant", 1.9f);
    shell.over().add<look::Drawing>([this](Painter& p, Rect screen) { drawNotices(p, screen); });
    addFirstRunHand(shell, shell.over(),
                    [this] { return tapToDrop ? look::Gesture::tap({330, -330}) : look::Gesture{}; });
}

void GameController::startRun() {
    shell.user().set("high", 0);
    tapToDrop = true;
    sounds().play("trumpet");
    elephant->hop();
}

void GameController::update() {
    if (!shell.playing()) return;
    spawner.travel(Time::delta, dice());
    // Closes 5 * delta of the gap to 16 or -16, a twelfth per frame at 60 frames a second: after a
    // turn to the left, 16 becomes 13.3 and goes on toward -16.
    lean += ((spawner.movingRight ? 16 : -16) - lean) * 5 * Time::delta;
    if (anyTapOrKey()) {
        tapToDrop = false;
        // scanning is asked first because a successful drop starts the next wait at once; a tap
        // during the search must not use up the box.
        if (!spawner.scanning && spawner.drop()) Spawn();
    }
    // Comes before ScrollCamera, which sinks or climbs according to whether this call has just
    // ended the search.
    if (spawner.scanning) shell.user().set("high", spawner.scan(topOfStack(), high()));
    spawner.ScrollCamera(Time::delta, high());
}

void GameController::lateUpdate() {
    // A taller screen shows more of both stack and sky.
    const float more = mainCamera->halfHeight - viewWidth * 8 / 9;
    // halfHeight cancels out: the centre stays 7.5 - 6.76 = 0.74 below the spawner on every
    // screen, and a taller view grows equally at both ends.
    mainCamera->object().at(0, spawner.position.y - shownBelow + mainCamera->halfHeight - more, -10);
    elephant->object().at(spawner.position + elephantFoot + Vec2{0, 0.04f * look::sway(3)}).turned(lean * -0.2f);
}

void GameController::Spawn() {
    // dropped++ hands over the number the carried box was drawn with, so its look stays the same,
    // and leaves the next number for drawCarried. The newest box is at the end of boxObjects.
    boxObjects.emplace_back(stage().create("Box").tagged("Box").at(spawner.position).add<Box>(*this, dropped++));
    sounds().play("drop", {.pitch = dice().range(0.9f, 1.1f), .vary = false});
    elephant->hop();
}

void GameController::onLanded(Box& box, Object& on) {
    const Vec2 at = box.object().position().xy(), foot = at - Vec2{0, boxSize.y / 2};
    // A landing ends the grace after the extra life: no number is below 0, so the next box to go
    // out of bounds ends the run.
    forgiven = 0;
    const int score = ++shell.user().score;
    shell.user().set("high", at.y);
    // Variants go from 1 to 5 and round again: the sixth point gives 1 + 5 % 5 = 1.
    sounds().play("stack", {.variant = 1 + (score - 1) % 5});
    for (float side : {-0.4f, 0.4f}) shell.bursts().dust(foot + Vec2{side * boxSize.x, 0});
    mainCamera->shake(0.035f, 0.15f);
    if (std::fabs(at.x - on.position().x) > 0.13f) return;
    sounds().play("perfect");
    shell.bursts().spark(at, 150);
    // The words go to the left of a box that is right of the middle and to the right otherwise,
    // which keeps them toward the centre of the view.
    shell.shout(at + Vec2{at.x > 0 ? -2.0f : 2.0f, 0}, "正正好", 88);
}

void GameController::onOutOfBounds(Box& box) {
    if (!shell.playing()) return;
    // Boxes numbered below forgiven were released before the extra life, so they are cleared away
    // instead of ending the run again.
    if (box.number < forgiven) return RemoveOutOfBoundsBoxes();
    sounds().play("fail");
    Vec2 at = box.object().position().xy();
    // A box that is already under the view is treated as half a unit above its lower edge, so that
    // the crumbs can be seen.
    at.y = std::max(at.y, mainCamera->visible().y + 0.5f);
    shell.bursts().crumbs(at, boxColor(box.number, shell.palette), 16);
    mainCamera->shake(0.1f);
    flash.mark();
    elephant->droop();
    Ending ending{.reason = box.collidedState ? "箱子倒下去了" : "箱子落空了", .delay = 1.1f};
    if (!extraLifeState) ending.buttons.push_back({"ui/heart", "再给一次机会", [this] { GiveExtraLife(); }});
    shell.endRun(std::move(ending));
}

void GameController::GiveExtraLife() {
    // exchange sets the flag and returns its old value in one step, so a second press of the
    // button changes nothing.
    if (std::exchange(extraLifeState, true)) return;
    shell.resumeRun();
    sounds().play("trumpet");
    // Numbers start at 0 and dropped is the next one, so this covers the boxes released so far:
    // with dropped at 4, boxes 0 to 3.
    forgiven = dropped;
    RemoveOutOfBoundsBoxes();
    spawner.wait = 0;
    elephant->cheerUp();
    look::shoutOut(shell.over(), {0, -80}, "接着堆", shell.palette, 108);
}

void GameController::RemoveOutOfBoundsBoxes() {
    int fallen = 0;
    // erase_if asks about each box once, so the counting and the destroying happen once per box
    // too. Only boxes with collidedState set count as fallen and cost a point.
    std::erase_if(boxObjects, [&](Ref<Box>& box) {
        if (!box->outOfBounds && !box->falling()) return false;
        fallen += box->collidedState;
        box->object().destroy();
        return true;
    });
    shell.user().score = scoreWithout(shell.user().score, fallen);
    spawner.scanning = true;
}

// With no boxes left this is baseTop, so scan still has a height to compare with.
float GameController::topOfStack() const {
    float top = baseTop;
    for (const auto& box : boxObjects) top = std::max(top, box->object().position().y + boxSize.y / 2);
    return top;
}

// ready goes from 0 to 1 over the last 0.14 seconds of the wait: 0.07 left gives 0.5. While it is
// 0, only the balloons are drawn.
void GameController::drawCarried(Painter& p) const {
    const auto& c = shell.palette;
    p.push(spawner.position);
    drawBalloons(p, elephantFoot + Vec2{0.15f, 1.35f + elephant->raised()}, lean, c);
    // The next box swells into place as the wait runs out.
    if (const float ready = clamp01(1 - spawner.wait / 0.14f); ready > 0) {
        if (shell.playing())
            p.rect({-boxSize.x / 2, -3, boxSize.x, 2.5f},
                   Paint::linear({0, -0.5f}, white.alpha(0.4f * ready), {0, -3}, white.alpha(0)));
        const Vec2 ribbon[]{{-0.5f * ready, 0.55f}, trunk, {0.5f * ready, 0.55f}};
        p.line(ribbon, 0.06f, c.shaded());
        // Shifted as well as scaled, so that the box's top edge stays at 0.6 and it grows downward
        // from the ribbon: ready 0.5 gives a centre of 0.3 and a half height of 0.3.
        p.push({0, 0.6f * (1 - ready)}, 0, {ready, ready});
        drawBox(p, dropped, c);
        p.pop();
    }
    p.pop();
}

void GameController::drawNotices(Painter& p, Rect screen) const {
    if (tapToDrop) p.text("点一下，放下箱子", {0, -130}, look::shout(shell.palette, 72));
    if (const float left = flash.left(0.35f); left > 0) p.rect(screen, white.alpha(0.5f * left));
}

}  // namespace Tovani::Game::Casual::BoxStacker
