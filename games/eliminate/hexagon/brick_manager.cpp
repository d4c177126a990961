/*
 * Runs the hexagon's endless stack from the first row to the fall. startRun places the hexagon and
 * lays ten patterns; from then on a tapped or lost brick goes through removeBrick, whose
 * updateBricks loosens what the hexagon has come near and adds a pattern below when the stack runs
 * short. update looks for lost bricks and for the end of the run, and lateUpdate moves camera and
 * bee after the hexagon. currStatus gates all of this: outside PlayGame, taps are ignored and both
 * updates stop early, apart from the back key.
 */
#include "games/eliminate/hexagon/brick_manager.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/hexagon/hive.h"
#include "platform/front/toast.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/hub/quit_controller.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/coin_store.h"
#include "platform/kit/development_only.h"
#include "platform/kit/followers.h"
#include "platform/kit/level_store.h"
#include "platform/kit/painted_world.h"

namespace Tovani::Game::Eliminate::SH {

using namespace engine;

namespace {

constexpr float shownWidth = 9.6f;
constexpr float shownBelow = 9.3f;  // of the hexagon: the stack never ends in sight

}  // namespace

void BrickManager::awake() {
    Time::step = 1.0f / 60;  // one step a frame: the fall is smooth
    // Thirty hues spread evenly round the colour circle; neighbours in the list differ by 1/30.
    for (size_t i = 0; i < listColors.size(); ++i)
        listColors[i] = hsv(static_cast<float>(i) / listColors.size(), 0.3f, 0.8f);
    moveCamera = shell.flatWorld(shownWidth);
    spareBackdrop();
    stage().create("Meadow").ordered(-90).add<Meadow>(shell.palette);
    player = stage().create("Hexagon").ordered(2).add<HexagonPlayer>(*this);
    honey = stage().create("Honey").ordered(3).add<Honey>();
    bee = stage().create("Bee").ordered(4).add<look::Friend>("honeybee", 1.8f);
    flight = bee->object().add<FollowTarget2D>(player->object());
    flight->damping = 0.3f;
    flight->least.x = -4, flight->most.x = 4;
    bee->object().setActive(false);
    DevelopmentOnly(CurrencyController{});
    object().add<BaseController>(shell);
    addFirstRunHand(shell, shell.over(), [this] {
        // The front of the list is the oldest brick left. Before the first run there is none,
        // hence the empty gesture.
        return listBricks.empty() ? look::Gesture{}
                                  : look::Gesture::tap(shell.seenAt(listBricks.front()->middle()).xy());
    });
}

void BrickManager::clearBricks() {
    for (auto& brick : listBricks)
        if (brick) brick->object().destroy();
    listBricks.clear();
}

void BrickManager::resetGame() {
    clearBricks();
    // The hexagon has to stand in its place before setupGame, as spawnBricks measures new bricks
    // against its height.
    player->place();
    moveCamera->object().at(0, 0, -10);
    colorIndex = dice().range(0, static_cast<int>(listColors.size()));
}

void BrickManager::setupGame() {
    currentRow = 0;
    for (int i = 0; i < 10; ++i) spawnARow();
}

void BrickManager::startRun() {
    resetGame();
    setupGame();
    bee->object().at(1.6f, 3);
    bee->object().setActive(true);
    bee->cheerUp();
    switchStatus(GameStatus::PlayGame);
}

void BrickManager::spawnARow() {
    std::string pattern(dice().pick(brickResources));
    if (dice().chance(0.5f)) pattern = reverse(pattern);
    spawnBricks(pattern, currentRow);
    // currentRow is where the next pattern begins: after one of two rows at 0 it is -2. update
    // also takes it as the floor below which the hexagon is lost.
    currentRow -= rowsOf(pattern);
    colorIndex = (colorIndex + 1) % static_cast<int>(listColors.size());
}

void BrickManager::spawnBricks(std::string_view pattern, int row) {
    for (auto& info : getBricks(pattern)) {
        // Taking off half the columns centres the stack on x 0. info.pos is read here because info
        // is moved into the brick below.
        Object& o = stage().create("Brick").at(info.pos.x - columns / 2.0f, info.pos.y + static_cast<float>(row));
        auto& brick = o.add<Brick>(*this, std::move(info), listColors[static_cast<size_t>(colorIndex)]);
        if (player->object().position().y - o.position().y < liveBelow) brick.setLive();
        listBricks.emplace_back(brick);
    }
}

void BrickManager::onCellClick(Brick& brick) {
    if (!isPlaying()) return;
    // Place and colour are taken from the brick before removeBrick destroys it.
    Vec2 at = brick.middle();
    // The score has not yet risen here, so the variants run from 1 at score 0 to 5 at score 4 and
    // then start again.
    sounds().play("break", {.variant = 1 + shell.user().score % 5});
    shell.bursts().crumbs(at, mix(brick.color(), look::sun, 0.8f));
    honey->drip(at, 1.6f);
    bee->hop();
    removeBrick(brick, true);
    // removeBrick has counted the brick by now, so the shout comes at 10, 20 and so on, not at 0.
    if (int score = shell.user().score; score % 10 == 0)
        shell.shout(player->object().position() + Vec3{0, player->size() + 1.6f}, std::to_string(score) + "!");
}

void BrickManager::removeBrick(Brick& brick, bool byPlayer) {
    // Out of the list before it is destroyed, since updateBricks walks the list right after.
    std::erase_if(listBricks, [&](auto& b) { return b.get() == &brick; });
    brick.object().destroy();
    if (byPlayer) {
        ++shell.user().score;
        player->growth();
    }
    updateBricks();
}

void BrickManager::updateBricks() {
    float top = player->object().position().y;
    for (auto& brick : listBricks)
        if (!brick->isLive() && top - brick->object().position().y < liveBelow) brick->setLive();
    // The last brick is the newest and lies in the lowest pattern. This comes after the loop
    // because spawnARow appends to the list being walked.
    if (listBricks.empty() || top - listBricks.back()->object().position().y < lastBelow) spawnARow();
}

void BrickManager::update() {
    if (!isPlaying()) return;
    Vec2 hexagon = player->object().position().xy();
    // Collected first, because removeBrick erases from listBricks and may append to it. These
    // bricks bring neither score nor growth.
    std::vector<Ref<Brick>> lost;
    for (auto& brick : listBricks)
        if (brick->isLive() && hexagon.y - brick->object().position().y > lostBelow) lost.push_back(brick);
    for (auto& brick : lost) removeBrick(*brick, false);
    // Falling close beside the stack it may never get that far aside.
    if (std::fabs(hexagon.x) > lostSideways || hexagon.y < static_cast<float>(currentRow)) gameOver();
}

// The first press pauses the run, the second would take it up again.
void BrickManager::watchBackKey() {
    if (currStatus == GameStatus::StartGame || !Input::pressed(Key::Escape)) return;
    // A press at 10 s only warns; one at 13 s goes on to quit, while one at 15 s would warn again.
    // The first press compares with -100 and so warns.
    if (Time::real - std::exchange(lastBackTime, Time::real) > 4)
        return Show::ViewFor("Press back again to quit!", 1.5f);
    lastBackTime = -100;
    shell.pause();
    QuitController::Show();
}

void BrickManager::lateUpdate() {
    // Stands before the status check so that the key also works while paused.
    watchBackKey();
    if (!isPlaying()) return;
    Vec3 hexagon = player->object().position();
    float size = player->size();
    // The view widens once the hexagon's size passes 2.8: size 2 keeps 9.6, size 3 gives 10. The
    // bee is scaled along and so looks equally large.
    float width = std::max(shownWidth, 2 * size + 4);
    moveCamera->fitWidth(width);
    bee->object().scaled(width / shownWidth);
    // What falls beside the tower leaves the picture.
    if (std::fabs(hexagon.x) < columns / 2.0f + size * 0.8f) {
        Vec3 eye = moveCamera->object().position();
        // The eye is half a picture above the lower edge, so this glides that edge to shownBelow
        // under the hexagon.
        eye.y = glide(eye.y, hexagon.y - shownBelow + moveCamera->halfHeight, 0.35f, Time::delta);
        moveCamera->object().setPosition(eye);
    }
    float bob = 0.12f * std::sin(static_cast<float>(Time::now) * 3.9f);
    flight->offset = {size * 0.3f, size - 0.05f + bob};
}

void BrickManager::gameOver() {
    // Leaving PlayGame first makes update return early from now on, so a fall ends the run once.
    switchStatus(GameStatus::StartGame);
    sounds().play("fail");
    Vec2 at = player->object().position().xy();
    honey->splash(at, player->size());
    shell.bursts().crumbs(at, shell.palette.main, 16);
    moveCamera->shake(0.1f);
    player->vanish();
    bee->droop();
    for (auto& brick : listBricks) brick->setLightColor();
    shell.endRun({.reason = "六边形掉下去了", .delay = 0.9f});
}

void BrickManager::playCollisionSound(const Contact& contact) {
    if (!contact.other.is("Brick") || (std::fabs(contact.velocity.x) <= 2 && std::fabs(contact.velocity.y) <= 2))
        return;
    // lastTime is shared by all bricks and the hexagon, so a tumbling heap gives at most one thud
    // in 0.2 s.
    if (Time::real - lastTime <= 0.2) return;
    lastTime = Time::real;
    sounds().play("land");
    shell.bursts().dust(contact.point);
}

}  // namespace Tovani::Game::Eliminate::SH
