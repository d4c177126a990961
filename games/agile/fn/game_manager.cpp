/*
 * Turns touches into presses on the ninja, steps the rules once per update and answers the events
 * with sounds, bursts and saved coins. Stamps note when a jump, slash, landing or death happened,
 * and the drawing derives its short animations from them. The drawing methods read the state and
 * leave changes to update and press. A death comes through Die and a run given up skips it, but
 * both finish in GameOver.
 */
#include "games/agile/fn/game_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/fn/figures.h"
#include "games/agile/fn/town.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/end_game.h"
#include "platform/kit/fingers.h"
#include "platform/kit/gift.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Agile::FN {

using namespace engine;
using Death = FNPlayerController::Death;

namespace {

constexpr float viewWidth = 16, cameraY = 0.6f;

// Shared by the prompt's gesture and the signs of drawThumbs, so that both stay at one height on
// any screen.
float thumbY() { return -0.22f * stage().screen().y; }

const char* reasonOf(Death death) {
    switch (death) {
        case Death::hitEnemy: return "撞上稻草人了";
        case Death::caught: return "被稻草人追上了";
        case Death::wrongKill: return "砍错人啦";
        case Death::hitBaby: return "撞到美女了";
        case Death::fell: return "掉下屋顶了";
        // A run given up has no death, and so no reason to show.
        default: return "";
    }
}

}  // namespace

void FNGameManager::awake() {
    camera = shell.flatWorld(viewWidth);
    shell.user().set("gold_coins_temp", 0);
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{});
    stage().create("Town").add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    shell.over().add<look::Drawing>([this](Painter& p, Rect) { drawThumbs(p); });
    addStartPrompt(shell, "点左边跳，点右边砍", [this] {
        // The first press clears isTutorialMode, and the gesture is empty from then on.
        return ninja.isTutorialMode ? look::Gesture::hold({{-230, thumbY()}, {310, thumbY()}}, 0.4f) : look::Gesture{};
    });
}

void FNGameManager::startRun() {
    began.mark();
    // Replaces the whole ninja, course included, so it has to come before any press. The long
    // start puts the first edge at 38 instead of 12: from -5 at speed 10 that is 4.3 seconds to
    // learn in, not 1.7.
    if (isFirstRun(shell)) ninja = FNPlayerController(engine::Random(dice().next()), true);
    sounds().stopMusic();  // until the first tap
}

std::vector<look::Panel::Choice> FNGameManager::ways() {
    if (began.marked()) return {endGameWay(shell, [this] { GameOver(); })};
    return {{"ui/happy", "角色", [this] { shell.leave("CharacterSelection"); }},
            giftWay(shell, {"KORVU_NEXT_DAILY_REWARD_TIME"}, [this](int amount) { AddCoins(amount); })};
}

look::Readings FNGameManager::readings() const {
    return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}};
}

// Both the coins of a run and a gift come through here. They are saved at once, and gold_coins
// keeps them across runs until a report takes them, while gold_coins_temp starts from zero in
// awake.
void FNGameManager::AddCoins(int amount) {
    shell.user().add("gold_coins", amount);
    shell.user().add("gold_coins_temp", amount);
    shell.save();
}

void FNGameManager::update() {
    if (shell.playing()) {
        // Presses come before advance, so a jump already moves him in this same step.
        for (int finger = 0; finger < Input::maxFingers; ++finger)
            if (pressedOnPlay(finger))
                press({Input::position(finger).x / stage().screen().x, Input::position(finger).y / stage().screen().y});
        const auto events = ninja.advance();
        if (events.landed) {
            landed.mark();
            shell.bursts().dust(ninja.position);
            sounds().play("land");
        }
        if (events.coin) {
            AddCoins(1);
            shell.bursts().spark(*events.coin);
            sounds().play("coin");
        }
        // Asked after advance, this catches a collision or fall of this step as well as a wrong
        // kill by the press before it.
        if (ninja.isLose()) Die();
    } else if (ninja.isLose() && died.since() < 2) {
        // For two seconds more he drops without running on, and ninja.time goes on for the
        // figures' animations.
        ninja.advance();
    }
    scarf.follow(ninja.position + Vec2{0, 0.8f + 0.05f * std::sin(ninja.time * 30)});
    camera->object().at(ninja.cameraX, cameraY, -10);
}

void FNGameManager::press(Vec2 viewport) {
    // Read before CheckMovement clears the flag; this starts the music that startRun stopped.
    if (ninja.isTutorialMode) sounds().playMusic("rooftops", 0.1f);
    // Taken before the slash, because inReach passes over a figure once it has died. Attack only
    // marks the figure in its place, so the pointer still holds afterwards.
    const FNObstacleController* target = ninja.inReach();
    const auto act = ninja.CheckMovement(viewport);
    if (act == FNPlayerController::Act::jump) {
        jumped.mark();
        shell.bursts().dust(ninja.position);
        // canDoubleJump is still true after a jump from the roof and false after the second one,
        // which sounds higher.
        sounds().play("jump", {.pitch = ninja.canDoubleJump ? 1 : 1.25f});
    } else if (act == FNPlayerController::Act::slash) {
        slashed.mark();
        sounds().play("slash");
        if (!target || !target->isAttackable) return;
        shell.user().score = ninja.score;
        shell.bursts().crumbs(target->position + Vec2{0, 0.8f}, look::sunLight, 16);
        shell.shout(target->position + Vec2{0, 2.6f}, "+1", 84);
        // Scores 1 to 5 play variants 1 to 5, and 6 begins again at 1.
        sounds().play("straw", {.variant = 1 + (ninja.score - 1) % 5});
    }
}

void FNGameManager::Die() {
    died.mark();
    sounds().play("hit");
    if (ninja.death == Death::hitEnemy || ninja.death == Death::caught) sounds().play("slash");
    if (ninja.death != Death::wrongKill && ninja.death != Death::hitBaby) camera->shake(0.2f, 1 / 3.0f);
    shell.shout({ninja.cameraX, 4}, reasonOf(ninja.death));
    GameOver();
}

void FNGameManager::GameOver() {
    sounds().play("fail");
    after(1, [] { sounds().stopMusic(); });
    Ending ending{.reason = reasonOf(ninja.death)};
    if (const int coins = shell.user().number("gold_coins"); coins > 0 && !ChallengeUser::Playing(shell.spec)) {
        // Compared before endRun. Equalling the best is not enough: the coins then wait for a
        // later run.
        const bool reported = shell.user().score > shell.user().best_score;
        ending.facts = {{"coin", reported ? "金币到账" : "破纪录时到账", std::to_string(coins)}};
    }
    shell.endRun(std::move(ending));
}

void FNGameManager::drawPlay(Painter& p) {
    const auto& c = shell.palette;
    const Rect seen = camera->visible();
    drawNight(p, seen, c);
    for (const Platform& platform : ninja.course.platforms) drawHouse(p, platform, seen, c);
    for (const Platform& platform : ninja.course.platforms) drawBridge(p, platform);
    if (!ninja.isLose())  // behind the figures, which must be told apart at a glance
        for (const auto& coin : ninja.course.coins) drawCoin(p, coin, ninja.time);
    // The margin of 2 keeps figures whose feet are just out of view but whose bodies still show.
    // Only those within 1.6 of him strike when he dies; the others get 1, which is rest.
    for (const auto& obstacle : ninja.course.obstacles)
        if (seen.grown(2).contains(obstacle.position))
            drawObstacle(p, obstacle, ninja.time, &obstacle == ninja.inReach() && !ninja.isLose(),
                         distance(obstacle.position, ninja.position) < 1.6f ? died.share(0.35f) : 1);
    if (!began.marked()) return;

    const bool down = ninja.isLose() && ninja.death != Death::wrongKill;
    const float flat = 0.2f * landed.left(0.16f) - 0.12f * jumped.left(0.25f);
    // Walking off an edge also leaves canDoubleJump false, so the recent jump is needed to tell a
    // second jump from a mere fall.
    const bool somersault = !ninja.isGrounded && !ninja.canDoubleJump && jumped.since() < 0.4f;
    const float turn = down ? 80 * died.share(0.2f) : somersault ? -360 * jumped.share(0.4f) : 0;
    scarf.draw(p, 0.3f, look::berry);
    if (ninja.isGrounded) p.glow(ninja.position, {0.7f, 0.16f}, c.deep.alpha(0.7f));
    // Turns and squashes him about his middle; the second push brings the feet back to the origin
    // that drawNinja expects.
    p.push(ninja.position + Vec2{down ? -0.5f * died.share(0.2f) : 0, down ? 0.5f : 0.75f}, turn, {1 + flat, 1 - flat});
    p.push({0, -0.75f});
    drawNinja(p, {.stride = !ninja.isGrounded                        ? 1.2f
                            : ninja.isTutorialMode || ninja.isLose() ? 0
                                                                     : ninja.time * 26,
                  .slash = slashed.share(0.22f)});
    p.pop();
    p.pop();
    if (down) p.picture("dizzy", ninja.position + Vec2{-1, 1.5f}, 0.8f, white, 200 * died.since());
}

// Signs of what each half of the screen does; they sink with it. For a newcomer a ring closes on the one to press.
void FNGameManager::drawThumbs(Painter& p) {
    using Act = FNPlayerController::Act;
    if (!shell.playing()) return;
    // The ring shows only on a roof, after the first press, and while the best score is under 5.
    const bool guided = shell.user().best_score < 5 && ninja.isGrounded && !ninja.isTutorialMode;
    const auto cue = guided ? ninja.cue() : FNPlayerController::Cue{};
    for (bool right : {false, true}) {
        const float lit = (right ? slashed : jumped).left(0.2f);
        const Vec2 at{right ? 270.0f : -270.0f, thumbY()};
        const Color color = right ? shell.palette.pop : shell.palette.main;
        // At 4 away the radius is 276 and the ring faint; at 0 it is 116 and fully white. Without
        // a cue the act is none, which matches neither side.
        if (cue.act == (right ? Act::slash : Act::jump))
            p.ring(at, 116 + 40 * cue.away, 14, white.alpha(1 - 0.2f * cue.away));
        p.circle(at - Vec2{0, 12}, 96, mix(color, shell.palette.deep, 0.4f));
        p.circle(at - Vec2{0, 10 * lit}, 96, mix(color, white, 0.5f * lit));
        p.text(right ? "砍" : "跳", at - Vec2{0, 10 * lit}, look::round(84, shell.palette.deep));
    }
}

}  // namespace Tovani::Game::Agile::FN
