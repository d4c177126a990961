/*
 * Connects the pinball rules to fingers, sounds, pictures and the player's record. Each update
 * turns held keys and fingers into two counts, advances Rules with them and passes the resulting
 * events to show, which plays their effects. draw then paints the current state of the rules, with
 * trails, colours and bouncer sizes that update has smoothed. A run begins in startRun and ends
 * when show meets a Drained or TimeUp event.
 */
#include "games/casual/pinball/game_manager.h"

#include "engine/core/concat.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/fingers.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Casual::Pinball {

using namespace engine;

void GameManager::awake() {
    // Taller screens put the table lower: -190 at a height of 1920, -238 at 2400.
    origin = {0, -190 - (stage().screen().y - 1920) * 0.1f};
    table = object().child("Table").at(origin);
    lobster = table->child("Lobster").at(0, -750).add<look::Friend>("lobster", 190);
    bursts = table->child("Bursts").add<look::Bursts>(shell.palette);
    addStartPrompt(
        shell, "按左右半屏，挥动龙虾钳",
        [this] { return rules.waiting ? look::Gesture::hold({{-330, -600}, {330, -600}}, 0.4f) : look::Gesture{}; },
        420);
}

void GameManager::startRun() {
    rules.StartGame();
    // Must follow StartGame, which sets waiting to true. With a best score above 0 the balls move
    // at once.
    rules.waiting = shell.user().best_score == 0;
    lobster->cheerUp();
    keepRecord();
}

void GameManager::keepRecord() {
    GameUser& user = shell.user();
    user.score = rules.score;
    user.set("level", rules.level);
    user.set("ballsCounter", static_cast<int>(rules.listBalls.size()));
    user.set("numOfDiamonds", static_cast<int>(rules.listDiamonds.size()));
}

void GameManager::readFingers() {
    // A held arrow key counts like one finger on its side.
    std::array<int, 2> now{Input::held(Key::Left), Input::held(Key::Right)};
    for (int finger = 0; finger < Input::maxFingers; ++finger)
        if (heldOnPlay(finger)) ++now[Input::position(finger).x >= stage().screen().x / 2];
    // Outside a run the counts drop to zero, so the claws sink back.
    if (!shell.playing()) now = {};
    // Sounds only when a side goes from none to some; a second finger on the same side is silent.
    // That is why touches is replaced after this loop.
    for (size_t side : {0u, 1u})
        if (now[side] && !touches[side]) sounds().play("claw");
    touches = now;
}

void GameManager::update() {
    // With no time passed nothing moves, and events wait in the rules.
    if (Time::delta <= 0) return;
    readFingers();
    rules.advance(Time::delta, touches);
    for (const Event& event : rules.takeEvents()) show(event);

    // Ids are not used twice within a run, so a new ball does not take over the trail of a lost
    // one.
    for (const Ball& ball : rules.listBalls) trails[ball.id].follow(ball.at * unit);
    // At 60 frames a second the colours go a tenth of the remaining way each frame; the clamp
    // keeps a long frame from overshooting.
    const float blend = clamp01(6 * Time::delta);
    theme = {mix(theme.reef, gameColors[rules.theme].reef, blend), mix(theme.sea, gameColors[rules.theme].sea, blend)};
    for (size_t i = 0; i < bouncerSizes.size(); ++i)
        bouncerSizes[i] = mix(bouncerSizes[i], rules.Bouncers[i] ? 1.0f : 0.0f, 2 * blend);
}

void GameManager::show(const Event& event) {
    const Vec2 at = event.at * unit;
    switch (event.kind) {
        case Event::Knock:
            sounds().play("bounce", {.volume = clamp01(static_cast<float>(event.value) / 9)});
            if (event.value >= 8) bursts->dust(at);
            break;
        case Event::BouncerHit:
            sounds().play("bouncer", {.variant = event.value + 1});
            hitAnim[static_cast<size_t>(event.value)].mark();
            break;
        case Event::Collected:
            shell.user().add("diamondsCount", 1);
            keepRecord();
            // Each diamond adds one level's worth to the score, so the quotient counts up by one
            // and the variants go 1 to 5 and round again: score 7 at level 1 gives 2.
            sounds().play("coin", {.variant = (rules.score / event.value - 1) % 5 + 1});
            bursts->spark(at);
            if (shouted.left(0.4f) == 0) {  // a heap of them would hide the balls
                shouted.mark();
                look::shoutOut(*table, at, concat("+", event.value), shell.palette);
            }
            lobster->hop();
            // A collected diamond breaks up like a lost one. Both events carry a level from 1 to
            // 4, which fits diamondColors after subtracting 1.
            [[fallthrough]];
        case Event::DiamondGone: bursts->crumbs(at, diamondColors[event.value - 1]); break;
        case Event::NewBall:
            sounds().play("pop");
            bursts->spark(at, 60);
            if (rules.score > 0) look::shoutOut(*table, {at.x * 0.5f, at.y - 130}, "珍珠 +1", shell.palette, 84);
            break;
        case Event::BallGone:
            // When the run ends, the rules send BallGone before Drained or TimeUp, so the record
            // is up to date before endRun.
            keepRecord();
            sounds().play("break");
            bursts->crumbs(at, look::paper, 12);
            break;
        case Event::LevelUp:
            sounds().play("success");
            look::shoutOut(*table, {0, roof * unit - 40}, concat("钻石 ×", event.value), shell.palette, 108);
            break;
        case Event::Drained: return GameOver("珍珠掉下去了");
        case Event::TimeUp: return GameOver("钻石等不及了");
    }
}

void GameManager::GameOver(std::string reason) {
    sounds().play("fail");
    lobster->droop();
    object().shake(10, 0.3f);
    shell.endRun({.reason = std::move(reason), .delay = 0.5f});
}

void GameManager::draw(Painter& p) {
    // Given in table coordinates, since the painter is moved to origin next. The extra 12 exceeds
    // the shake of 10 in GameOver.
    const Rect screen = Rect::centred(-origin, stage().screen()).grown(12);
    p.push(origin);
    drawLagoon(p, screen, theme, shell.palette);
    drawReef(p, screen, theme);
    for (size_t i = 0; i < bouncerSizes.size(); ++i)
        if (rules.Bouncers[i]) drawBouncer(p, bouncerPlaces[i] * unit, bouncerSizes[i] + 0.3f * hitAnim[i].left(0.2f));
    for (const Diamond& diamond : rules.listDiamonds) drawDiamond(p, diamond);
    for (const Ball& ball : rules.listBalls) trails[ball.id].draw(p, 64, rgb(0xCFF4FF, 0.5f));
    for (const Flipper& flipper : rules.flippers) drawClaw(p, flipper);
    for (const Ball& ball : rules.listBalls) {
        if (rules.waiting) p.ring(ball.at * unit, 66 + 5 * look::sway(3), 8, look::paper.alpha(0.8f));
        drawPearl(p, ball.at * unit);
    }
    p.pop();
}

}  // namespace Tovani::Game::Casual::Pinball
