/*
 * Runs a chase on the screen: awake sets up the camera, the sky and the painted layers, startRun
 * starts the rules, and update then steers them by the thumbs. The rules answer with events, which
 * show turns into sounds, shouts, shakes and debris, while writeRecord copies the run's figures to
 * the user. When the run is lost, update calls GameOver, which like giveUp goes through end to
 * hand the result to the shell. The drawing functions read the run as it stands; the stamps and
 * eased values kept beside it serve the picture alone.
 */
#include "games/racing/ecc/chase.h"

#include "engine/core/concat.h"
#include "engine/device/phone.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/racing/ecc/shop.h"
#include "platform/front/scene_loading.h"
#include "platform/kit/maker_site.h"
#include "platform/look/hand.h"
#include "platform/look/meter.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

namespace {

void PlaySound(const char* sound, float volume = 1) {
    sounds().play(sound, {.volume = volume, .pitch = dice().range(0.9f, 1.1f), .vary = false});
}

Routine LoadURL() {
    constexpr const char* urlName = makerSite;
    constexpr float loadDelay = 1;
    co_await realSeconds(loadDelay);
    phone().openInBrowser(urlName);
}

// Screen places count from the middle, so the bottom is half the height below 0, raised by the
// inset: 1920 high with an inset of 50 gives 50 - 960 = -910.
float lowerEdge() { return stage().bottomInset - stage().screen().y / 2; }

}  // namespace

void Chase::awake() {
    const look::Palette& c = shell.palette;
    camera = shell.deepWorld({0, 14.6f, -16.6f}, 39);
    // Scales the tangent and not the angle, so the picture takes in exactly 1.32 times the height:
    // 39 degrees would become about 50.1.
    camera->fovDegrees = 2 * toDegrees(std::atan(1.32f * std::tan(toRadians(camera->fovDegrees / 2))));
    camera->nearPlane = 1;
    camera->farPlane = 120;
    camera->fogRound = true;
    camera->fogStart = 8, camera->fogEnd = 34, camera->fogMost = 0.7f;
    // Measured once the camera has its final angle, at a point 26 ahead of the car. The next step
    // turns it from a distance off the middle into a share of the height: 480 on a screen of 1920
    // gives 0.75.
    const float horizon = shell.seenAt(field.placeOf({0, 26})).y;
    camera->middleAt = 0.5f + horizon / stage().screen().y;
    camera->middle = camera->bottom = c.sky;
    sky = {{mix(c.pop, white, 0.45f), rgb(0x9DD2FA), rgb(0xCFBCFA), rgb(0xFFBDC6)}, 20, 0.15f};
    sky.SetColor();

    run.playerObject = ECCShop::chosenCar();
    shell.user().set("cash", 0);
    // The horizon is copied as it is now, while the car's position is read again at each painting,
    // so the distance moves with the drive.
    shell.sky().add<look::Drawing>(
        [this, horizon](Painter& p, Rect) { drawDistance(p, shell.palette, horizon, run.playerObject.position.x); });
    shell.over().add<look::Drawing>([this](Painter& p, Rect) {
        if (!run.gameStarted || run.isGameOver) return;
        drawChaserSigns(p);
        drawDashboard(p);
    });
    shell.over().child("Hand").add<look::Hand>([this] {
        const bool shown = shell.playing() && !steered && shell.user().number("best_cash") < 10;
        return shown ? look::Gesture::hold({{-330, lowerEdge() + 210}, {330, lowerEdge() + 210}}, 0.8f)
                     : look::Gesture{};
    });
}

void Chase::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    ECCShop::showCar(shell);
}

void Chase::onResult() {
    resultShown = true;
    ECCShop::showCar(shell);
}

void Chase::startRun() {
    run.StartGame(ECCShop::chosenCar());
    friendOnHub = engine::Picture(ECCShop::sprite());
    // Read before writeRecord, which stores this base plus the run's own count. With 40 before and
    // 3 in this run it writes 43 however often it is called.
    destroyedBefore = shell.user().number("destroy_car");
    writeRecord();
    shell.shout({0, 5, 2}, "预备", 108);
    sounds().play("engine");
    after(run.startDelay, [this] {
        shell.shout({0, 5, 2}, "快跑！", 108);
        sounds().play("horn");
    });
}

std::vector<look::Panel::Choice> Chase::ways() {
    if (run.gameStarted) return {};
    return {{"ui/tree", "果树", AsyncLoadMap::Show},
            {"ui/store", "车库", [this] { ECCShop::open(shell); }},
            {"ui/link", "官网", [this] { Behaviour::run(LoadURL()); }}};
}

void Chase::update() {
    // Stands before the return below, so the sky goes on changing while no run has started.
    sky.advance(Time::delta);
    camera->top = sky.color;
    if (resultShown && shell.canvas().activeSelf() && Input::pressed(Key::Enter)) shell.replay();
    if (Time::delta <= 0 || !run.gameStarted) return;

    // Both are taken before the rules advance, to tell what changed in this frame from what was so
    // already.
    const bool wasOver = run.isGameOver;
    const float direction = run.playerDirection;
    run.advance(Time::delta, static_cast<float>(thumbs.side()));
    // Sounds when a turn begins or swaps sides, not while it is held: 0 to 1 and 1 to -1 skid, 1
    // to 1 and 1 to 0 don't.
    if (run.playerDirection != 0 && run.playerDirection != direction) {
        steered = true;
        PlaySound("skid");
    }
    for (const Event& event : run.takeEvents()) show(event);
    // The frame that ends the run still writes the full record, before GameOver hands over the
    // result. After that just the wreck count follows, since chasers can go on crashing.
    if (!wasOver) writeRecord();
    else shell.user().set("destroy_car", destroyedBefore + run.destroy_car);
    if (run.isGameOver && !wasOver) GameOver();

    field.debris.advance(Time::delta);
    // Tracks and dust are laid in one frame of three. The player's car stops leaving them once it
    // is lost, and chasers out of sight leave none.
    if (Time::frame % 3 == 0) {
        if (!run.isGameOver) field.debris.trail(run.playerObject, true);
        for (const ECCCar& car : run.chasers)
            if (field.inSight(car.position)) field.debris.trail(car, false);
    }
    // Closes a share of the gap in each frame, a fifth of it at 60 frames a second; the clamp
    // keeps a long frame from passing the goal.
    wheelTurn = mix(wheelTurn, run.playerDirection, clamp01(12 * Time::delta));
    shownHealth = mix(shownHealth, run.playerObject.health / run.playerObject.healthMax, clamp01(4 * Time::delta));
}

void Chase::writeRecord() {
    GameUser& user = shell.user();
    user.score = run.score;
    user.set("cash", Decimal(run.cash));
    user.set("destroy_car", destroyedBefore + run.destroy_car);
    user.set("health", run.playerObject.health);
    user.set("health_max", run.playerObject.healthMax);
}

void Chase::show(const Event& event) {
    if (resultShown) return;
    field.debris.show(event);
    const Vec2 seen = shell.seenAt(field.placeOf(event.position, 1)).xy();
    // Full volume up to 4 away and 0.3 from 20 on; halfway, at 12, it is 0.65.
    const float near = 1 - 0.7f * smoothstep(4, 20, distance(event.position, run.playerObject.position));
    switch (event.kind) {
        case Event::hit: PlaySound("bump", near); break;
        case Event::smashed: PlaySound("rustle", near); break;
        case Event::splashed:
            // Splashes may come in quick succession, so the sound waits until 0.2 seconds have
            // passed since the last. The comma keeps the mark and the sound under the same
            // condition.
            if (splashed.since() > 0.2f) splashed.mark(), PlaySound("water", near);
            break;
        case Event::hurt:
            // With no last obstacle the comparison is false, so a blow from a car shakes as hard
            // as a solid obstacle; mud alone is gentle.
            camera->shake(run.lastObstacle == ECCObstacle::mud ? 0.06f : 0.3f);
            hurt.mark();
            break;
        case Event::taken: {
            const auto& item = std::get<ECCItem>(event.what);
            shell.bursts().spark(seen);
            shell.shout({0, 3, 0}, concat("+", std::lround(item.functionParameter)));
            sounds().play(item.touchFunction == ECCItem::ChangeHealth ? "success" : "coin");
            cheered.mark();
            break;
        }
        case Event::wrecked:
            PlaySound("crash", near);
            // Events are shown after the rules have advanced, so in the frame that ends the run
            // this already holds and a wreck brings its crash but no cheer.
            if (run.isGameOver) break;
            shell.shout({dice().chance(0.5f) ? -2.2f : 2.2f, 3, 0}, "+1", 84);
            if (announced.since() > 0.9f) announced.mark(), shell.shout({0, 6, 2}, "损毁了一辆车！", 64);
            sounds().play("collect");
            cheered.mark();
            break;
    }
}

void Chase::GameOver() {
    // lastObstacle is the index, so these texts must keep the order of the obstacle kinds, and a
    // new kind needs its text here. Without an obstacle the chasers get the blame.
    constexpr const char* obstacles[]{"撞上草垛了", "撞上南瓜了", "撞上苹果树了", "陷进水坑了"};
    const char* reason = run.lastObstacle ? obstacles[*run.lastObstacle] : "被追兵撞散架了";
    camera->shake(0.5f, 0.5f);
    shell.shout({0, 0, -4}, reason);
    sounds().play("fail");
    end({.reason = reason, .delay = run.gameOverDelay});
}

void Chase::giveUp(Leaving) {
    // Stops update from advancing the rules. isGameOver is left as it is, which end needs for its
    // count.
    run.gameStarted = false;
    end({.delay = 0});
}

void Chase::end(Ending ending) {
    // Once the run is over, one wreck is left out, so 4 counted are shown as 3; after giving up in
    // mid-run the count is shown whole.
    const int others = run.destroy_car - (run.isGameOver ? 1 : 0);
    ending.facts = {{"collision", "撞毁", concat(others, "辆")},
                    {"coin", "金币", concat("+", look::grouped(run.cash))}};
    ending.buttons = {{"ui/store", "车库", [this] { ECCShop::open(shell); }}};
    shell.endRun(std::move(ending));
}

void Chase::drawMeshes(Renderer& renderer) {
    if (shell.canvas().activeSelf()) field.draw(renderer);  // else the shop covers it
}

// A health bar over each chaser in the picture, and an arrow at the edge for those about to come in.
void Chase::drawChaserSigns(Painter& p) const {
    const Vec2 room{490, stage().screen().y / 2 - 60};
    for (const ECCCar& car : run.chasers) {
        if (car.diesIn) continue;
        const Vec2 away = car.position - run.playerObject.position;
        if (away.length() > 22) continue;
        const Vec2 at = shell.seenAt(field.placeOf(car.position, 2.5f)).xy();
        // The first test drops cars far behind, close to the camera standing 16.6 back, where the
        // place on screen is no guide. What fails here gets an arrow instead of a bar.
        if (away.y > -13 && std::fabs(at.x) < 580 && at.y > -room.y) {
            const Rect bar = Rect::centred(at, {24 + 16 * car.healthMax, 12});
            p.roundBox(bar.grown(4), 10, look::white);
            look::fillMeter(p, bar, car.health / car.healthMax, look::berry);
            continue;
        }
        // Stretches the direction until it meets the nearer side of the room: {10, 5} in a room of
        // {490, 900} is scaled by 49, not 180, to {490, 245}. The 0.01 avoids dividing by zero
        // when a car is straight ahead or beside.
        const Vec2 edge =
            away * std::min(room.x / std::max(std::fabs(away.x), 0.01f), room.y / std::max(std::fabs(away.y), 0.01f));
        // Reaches zero at 22, where the loop above starts to skip cars, so an arrow grows from
        // nothing instead of popping up.
        const float size = 1.2f * (1 - smoothstep(10, 22, away.length()));
        // The clamp keeps arrows above the dashboard. Its bounds are in order as long as
        // lowerEdge() is 20 or less.
        p.push({edge.x, std::clamp(edge.y, lowerEdge() + 360, 380.0f)}, angleOf(away), {size, size});
        const Vec2 arrow[]{{-12, 22}, {12, 0}, {-12, -22}};
        p.line(arrow, 28, look::white);
        p.line(arrow, 16, look::berry);
        p.pop();
    }
}

// The steering wheel with the friend on its hub, the car's health round it, and what each half of the screen does.
void Chase::drawDashboard(Painter& p) const {
    const look::Palette& c = shell.palette;
    const ECCCar& car = run.playerObject;
    const float y = lowerEdge() + 210, share = car.health / car.healthMax;
    for (float side : {-1.0f, 1.0f}) {
        // Lights the side being steered to: at 0.5 the right button is half lit and the left,
        // clamped from -0.5, stays dark.
        const float lit = clamp01(side * wheelTurn);
        p.circle({330 * side, y}, 78 - 6 * lit, mix(look::white.alpha(0.55f), c.pop, lit));
        p.picture(side < 0 ? "ui/left" : "ui/right", Vec2{330 * side, y}, 104, mix(c.deep, look::white, lit));
    }
    p.push({0, y}, -55 * wheelTurn);
    for (float spoke : {0.0f, 180.0f, 270.0f}) p.line({}, Vec2{80, 0}.rotated(spoke), 26, c.deep);
    p.ring({}, 88, 26, c.deep);
    p.arc({}, 88, 26, 78, 102, look::paper, false);
    p.circle({}, 58, look::paper);
    p.pop();
    // Painted after the pop, so the friend stays upright while the wheel turns behind.
    const float hop = 34 * cheered.hump(0.3f);
    p.picture(friendOnHub, Vec2{0, y + 4 + hop}, 88, white, 14 * hurt.left(0.4f) * look::sway(40));

    const Rect bar = Rect::centred({10 * hurt.left(0.3f) * look::sway(60), y - 142}, {440, 28});
    p.roundBox({bar.x - 62, bar.y - 16, bar.w + 170, 60}, 30, look::white);
    // The slowly eased health lies under the true share, so what a blow took away stays visible
    // for a moment as a light strip.
    look::drawMeter(p, bar, shownHealth, look::sunLight);
    look::fillMeter(p, bar, share, share > 0.31f ? look::leaf : look::berry);
    p.picture("red-heart", Vec2{bar.x - 30, bar.centre().y}, 48 + 14 * hurt.left(0.3f));
    // Rounded up, so that a last fraction of health doesn't read as 0.
    p.text(look::grouped(std::ceil(car.health)), {bar.right() + 52, bar.centre().y}, look::round(44));
}

}  // namespace Tovani::Game::Racing::ECC
