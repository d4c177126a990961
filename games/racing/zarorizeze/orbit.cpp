/*
 * Carries a run of the orbit game between its rules and the shell, with InitManager as the home
 * scene and Orbit as the board. Presses go to a GameController, whose events update() takes after
 * each advance and show() turns into sounds, effects, coins and levels; draw() reads the same
 * state and a set of time stamps for its movements. A cleared level leads to beginLevel() with the
 * next number, a hit to end(). Level, coins and the _lost mark are kept in the user's record, from
 * which a later scene goes on or starts anew.
 */
#include "games/racing/zarorizeze/orbit.h"

#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/racing/zarorizeze/effects.h"
#include "games/racing/zarorizeze/space.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::ZarorIzeze {

using namespace engine;

namespace {

/// The ship's looks: the colour of its light and its wake.
constexpr Color availablePlayerImage[]{rgb(0x7DF0D8), rgb(0x9DD2FA), rgb(0xC3F06C), rgb(0xE8C0FF)};
// Seconds from a cleared level to the next one; the planet's shrinking and the ship's way home in
// the drawing end at the same moment.
constexpr float levelChange = 0.9f;

void forgetRun(Shell& shell) {
    GameUser& user = shell.user();
    user.level = 1;
    user.score = 0;
    user.set("gold_coins", 0);
    user.set("_lost", 0);
    shell.save();
}

// A lost or left run stays in the record until it has been told, and is cleared by the next scene.
void forgetLostRun(Shell& shell) {
    // A level below 1 counts as no run, since the first level is 1.
    if (shell.user().number("_lost") || shell.user().level < 1) forgetRun(shell);
}

// A run that gives way to one for a product, or is one and is left, counts as far as it has got.
void keepLevel(Shell& shell, RunKind kind) {
    if (shell.user().level < 2) return;
    shell.record().updateInRun();
    if (kind == RunKind::challenge) shell.record().SendGameOver([](const GameOver*) {}, kind);
    else earnings::collect(shell.record(), Chest::opens);
    shell.user().action = 0;
}

}  // namespace

void InitManager::awake() {
    shell.field();
    forgetLostRun(shell);
    if (shell.user().level > 1) after(0.5f, [this] { shell.startRun(); });
}

void Orbit::awake() {
    forgetLostRun(shell);
    object().stretched();
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    addStartPrompt(shell, "点一下出发，再点一下掉头",
                   [this] { return game.isGameStarted ? look::Gesture{} : look::Gesture::tap({300, -520}); });
    beginLevel();
}

void Orbit::startRun() {
    if (ChallengeUser::Playing(shell.spec)) {
        // This has to come first, as forgetRun() wipes the level that is counted here, and _lost
        // has to be set last, as forgetRun() puts it to 0.
        keepLevel(shell, RunKind::normal);  // of a saved run
        forgetRun(shell);                   // a product is won from the first level on
        shell.user().set("_lost", 1);       // and such a run doesn't go on later
    }
    const int looks = std::ssize(availablePlayerImage);
    // Drawn at level 1 and then stored, so a run that goes on keeps its ship; the clamp below
    // keeps a stored number within the array.
    if (shell.user().level == 1) settings().setInt("PlayerImageId", dice().range(0, looks));
    playerImageId = std::clamp(settings().getInt("PlayerImageId"), 0, looks - 1);
    beginLevel();
}

void Orbit::beginLevel() {
    game = GameController(shell.user().level, Random(dice().next()));
    began.mark();
    wake.clear();
    collected.clear();
}

void Orbit::onRunLeft(Leaving why) {
    if (ChallengeUser::Playing(shell.spec)) keepLevel(shell, RunKind::challenge);
    else if (why == Leaving::forGood && shell.user().level > 1) shell.tellProgress();
    if (why == Leaving::forGood) shell.user().set("_lost", 1);
    shell.save();  // its level, with which the next start of the app goes on
}

look::Readings Orbit::readings() const { return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}}; }

void Orbit::onPress(const Touch&) {
    if (!shell.playing()) return;
    if (game.state == GameState::idle) game.StartGame();
    // Remembered before tap(), since a tap can be accepted without changing the direction, and
    // then no turn is marked.
    const int dir = game.ship.dir;
    if (!game.tap()) return;
    if (game.ship.dir != dir) turned.mark();
    sounds().play("turn", {.pitch = game.ship.dir > 0 ? 1 : 0.84f});
}

void Orbit::update() {
    if (Input::pressed(Key::Code('r')) && ended.since() > 1) return shell.replay();
    if (Time::delta <= 0) return;
    game.advance();
    for (const Event& event : game.takeEvents()) show(event);
    wake.follow(game.shipPosition() * unit);
}

void Orbit::show(const Event& event) {
    const Vec2 at = event.position * unit;
    switch (event.kind) {
        case Event::collected:
            shell.user().add("gold_coins", 1);
            // Coins less than 0.4 seconds apart build a streak, which has to be worked out before
            // ate is marked again. The variants run 1, 2, 3, 4, 5 and then 1 again.
            streak = ate.since() < 0.4f ? streak + 1 : 0;
            ate.mark();
            collected.push_back({at, look::Stamp::now()});
            sounds().play("coin", {.volume = 0.7f, .variant = 1 + streak % 5});
            break;
        case Event::fired:
            fired.mark();
            sounds().play("launch");
            break;
        case Event::stuck: sounds().play("clink"); break;
        case Event::fizzled: bursts->dust(at); break;
        case Event::passed:
            // A near miss is told if the ship turned within the last 0.4 seconds and the missile
            // passed no more than 1 away, measured in the rules' units and not the screen's.
            if (game.isGameFinished || turned.since() > 0.4f || distance(event.position, game.shipPosition()) > 1)
                break;
            look::shoutOut(object(), at * 0.6f, "好险！", shell.palette, 84);
            sounds().play("whoosh");
            break;
        case Event::cleared:
            // The record is raised now, but game keeps its old level until beginLevel(), so it is
            // the old planet that shrinks.
            ++shell.user().level;
            ended.mark();
            bursts->confetti();
            look::shoutOut(object(), {0, 220}, "过关啦！", shell.palette);
            sounds().play("success");
            after(levelChange, [this] { beginLevel(); });
            break;
        case Event::exploded:
            ended.mark();
            bursts->crumbs(at, availablePlayerImage[playerImageId], 16);
            object().shake(10, 0.3f);
            sounds().play("explosion");
            // The delay equals the 0.9 seconds in which drawShip() flings the ship away.
            end({.reason = game.hitAStuckOne ? "撞上卡住的导弹了" : "被导弹打中了", .delay = 0.9f});
            break;
    }
}

void Orbit::end(Ending ending) {
    shell.user().set("_lost", 1);
    ending.facts = {{"coin", "金币", look::grouped(shell.user().number("gold_coins"))}};
    shell.endRun(std::move(ending));
}

void Orbit::draw(Painter& p) {
    const look::Palette& c = shell.palette;
    p.ring({}, PlayerController::orbitRadius * unit, 84, c.deep.alpha(0.32f));
    p.ring({}, PlayerController::orbitRadius * unit, 4, white.alpha(0.22f));
    if (!game.isGameFinished) wake.draw(p, 44, availablePlayerImage[playerImageId].alpha(0.8f));
    for (int number : game.coins) {
        const float age = began.since() - 0.01f * number;
        if (age <= 0) continue;
        // Coins pop up 0.01 seconds apart. The pulse lags by a further thirtieth of a second per
        // number, so the swelling runs through the coins in turn, and the added 1 keeps its time
        // from falling below 0 for numbers up to 30.
        const float size = ease::outBack(clamp01(age / 0.2f)) * ScaleAnimator{1.14f}.scaleAt(age + 1 - number / 30.0f);
        p.picture("coin", game.coinPosition(number) * unit, 58 * size);
    }
    for (const auto& [from, when] : collected) {
        const float gone = when.share(0.4f);
        if (gone >= 1) continue;
        const Vec2 at = from * (1 + 0.22f * ease::outCubic(gone));
        p.picture("coin", at, 58 * (1 - gone));
        p.sparkle(at, 30 * std::sin(pi * gone), white);
    }
    // Fast missiles arrive sooner than an eye and a thumb can answer, so their aim is shown beforehand.
    if (game.missileStepFactor() > 1 && !game.isGameFinished)
        drawSight(p, game.nextAim(), clamp01(game.launcher.waited / game.launcher.missileCreationDelay(game.level)), c);
    for (const MissileController& missile : game.missiles) drawMissile(p, missile, c);

    const bool cleared = game.isGameFinished && !game.isGameOver;
    const float size = cleared ? 1 - smoothstep(0.6f, levelChange, ended.since()) : ease::outBack(began.share(0.3f));
    // The lower bound keeps the scale above 0 at the start of a level and at the end of the
    // shrinking.
    p.push({}, 0, Vec2{1, 1} * std::max(size, 0.01f));
    drawPlanet(p, game.level, game.launcher.rotationZ, game.shipPosition().normalized(), fired.left(0.2f), cleared);
    p.pop();
    drawShip(p);
}

void Orbit::drawShip(Painter& p) const {
    // For the way home after a cleared level, remainder() brings this angle between -180 and 180
    // degrees, so 350 becomes -10 and the ship takes the shorter way.
    float angle = game.shipAngle();
    if (game.isGameOver) {
        const Vec2 at = game.shipPosition() * unit;
        const float gone = ended.share(0.9f);
        // Nine pictures at 16 a second: frameAt() gives none from index 8 on, that is after half a
        // second.
        if (const auto frame = AnimatedAtlas{3, 3}.frameAt(ended.since()))
            p.pictureRegion("blast", *frame, Rect::centred(at, {340, 340}));
        // The second part of the offset grows to about 94 at gone = 0.27, then falls to 700 - 1300
        // = -600 at the end.
        return p.picture("flying-saucer", at * (1 - 0.3f * gone) + Vec2{0, 700 * gone - 1300 * gone * gone},
                         150 * (1 - 0.5f * gone), white.alpha(1 - gone * gone), 900 * gone);
    }
    // Home to the top of the orbit, for the next level.
    if (game.isGameFinished) angle = std::remainder(angle, 2 * pi) * (1 - smoothstep(0.1f, levelChange, ended.since()));
    const Color light = availablePlayerImage[playerImageId];
    // A turn starts at 0.3 of the ship's width and widens within 0.12 seconds, which looks as if
    // it swung round.
    const float turning = mix(0.3f, 1.0f, turned.share(0.12f)), size = 1 + 0.08f * ate.left(0.1f);
    p.push(PlayerController::onOrbit(angle) * unit, -toDegrees(angle), {turning * size, size});
    p.glow({}, {130, 130}, light.alpha(0.8f));
    p.picture("flying-saucer", Vec2{0, game.isGameStarted ? 0 : 6 * look::sway(4)}, 176);
    p.pop();
}

}  // namespace Tovani::Game::ZarorIzeze
