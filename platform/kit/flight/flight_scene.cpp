/*
 * Feeds each frame's time and tap to the rules in `control`, and turns the events that come back
 * into score, stamps and, once the bird is struck, the end of the run. That moment also leaves a
 * copy of the rules in `lastFlight`. A revive sets `isRevive` and asks for a replay, and
 * startRun() then goes on from the copy. Both are static, so they outlast the scene object that
 * set them.
 */
#include "platform/kit/flight/flight_scene.h"

#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Flight {

using namespace engine;

namespace {
std::optional<GameControl> lastFlight;
}

FlightScene::FlightScene(const Setup& setup) : control(setup, dice().next()) {}

void FlightScene::awake() {
    world = addPaintedWorld(shell, [this](Painter& p, Rect all) {
        // Grown, so that a shake shows no edge.
        drawWorld({p, shell.palette, all.grown(24), groundLine(), travelled(), control.night});
        drawStray(p, all);
    });
    bursts = world->child("Bursts").add<look::Bursts>(shell.palette);
    addStartPrompt(shell, "点一下，扇一下翅膀", [this] {
        return control.gameState == GameState::ready ? look::Gesture::tap(seen({0.6f, 0.4f})) : look::Gesture{};
    });
}

void FlightScene::startRun() {
    // The flag is cleared even if there is no flight to take up, so one revive serves one start.
    // Leaving early also keeps the `revive` count, which a fresh run sets to 0.
    if (std::exchange(isRevive, false) && lastFlight) {
        control = *lastFlight;
        control.revive();
        shell.user().score = control.score;
        return;
    }
    shell.user().action = 0;
    settings().setInt("revive", 0);
    shell.save();
}

void FlightScene::update() {
    if (Time::delta <= 0) return;
    const bool tapped = shell.playing() && anyTap();
    if (tapped) control.OnPlay();
    for (const Event& event : control.advance(Time::delta, tapped)) {
        if (event.kind == Event::flapped || event.kind == Event::hovered) flapped.mark();
        if (event.kind == Event::scored) shell.user().score = control.score;
        if (event.kind == Event::struck) died.mark(), diedAt = seen(event.at);
        show(event);
        if (event.kind != Event::struck) continue;
        // Copied before BirdDied(), so that the flight is there when a button of the ending asks
        // for it.
        lastFlight = control;
        world->shake(12, 0.3f);
        BirdDied();
    }
}

void FlightScene::BirdDied() {
    Ending end = ending();
    end.delay = control.setup.deathDelay;
    if (debugMode() && end.buttons.empty()) end.buttons = {{"ui/heart", "复活", [this] { onRevive(); }}};
    shell.endRun(std::move(end));
}

void FlightScene::onRevive() {
    settings().add("revive", 1);
    isRevive = true;
    shell.replay();
}

bool FlightScene::atHome() const { return scenes::current().name == shell.spec.entryScene(); }

std::vector<look::Panel::Choice> FlightScene::ways() {
    if (!atHome()) return {};
    return {{"ui/user", "游客", [this] { GuestLogin(); }}};
}

// Unlike the yellow button it asks the server first, and starts nothing without its answer.
void FlightScene::GuestLogin() {
    Loading::Show();
    shell.record().Register([self = Ref(*this)](const GameUser* user) {
        Loading::Hide();
        // The answer can come after the scene has gone. The loading sign is hidden before this
        // check, so it goes in either case.
        if (!self) return;
        if (user) self->shell.startRun();
        else toast("登录失败\n请检查网络！");
    });
}

// The ground is the fixed point: y = 0 lies 2.45 * 180 = 441 units above it. On a screen 1920 high
// the first term gives -960 + 280 = -680; the second wins where the sky's edge would otherwise end
// too high to be hidden.
Vec2 FlightScene::seen(Vec2 place) const {
    constexpr float reach = 1430;  // from the ground to the sky's edge, which lies behind the HUD
    const float height = stage().screen().y;
    const float ground =
        std::min(-height / 2 + 280 + 0.3f * (height - 1920), height / 2 - look::Hud::below() + 30 - reach);
    return {place.x * unit, ground + (place.y - groundHeight) * unit};
}

// The limits are met at velocities of 4 and -10. A flap of force 460 gives 460 * 0.02 / 2 = 4.6,
// so the beak is at once fully up.
float FlightScene::tilt() const { return std::clamp(control.bird.velocity * 5.5f, -55.0f, 22.0f); }

// Where the bird is that has left the screen at the top.
void FlightScene::drawStray(Painter& p, Rect all) const {
    const Vec2 bird = seen(control.bird.at()), mark{bird.x, all.top() - look::Hud::below() - 40};
    if (bird.y < all.top()) return;
    p.circle(mark, 46, look::paper);
    p.picture("ui/arrow-up", mark, 60, look::berry);
}

}  // namespace Tovani::Game::Flight
