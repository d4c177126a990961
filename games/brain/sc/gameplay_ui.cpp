/*
 * Runs a round on screen. startRun builds the GameController, update advances it and drains its
 * events, and show turns them into sounds, effects and, through pass or miss, the end of the run.
 * Drawing reads the same controller, whose lengths are in the rules' own measure and become screen
 * lengths when multiplied by unit. The controller is empty before the first startRun, so input,
 * update, readings and draw check for it.
 */
#include "games/brain/sc/gameplay_ui.h"

#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/sc/kitchen.h"
#include "games/brain/sc/progress.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/testing_level.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/aim_dots.h"

namespace Tovani::Game::Brain::SC {

using namespace engine;

namespace {

constexpr const char* passLevelWithStarTexts[] = {"Fantastic!!!", "Incredible!!!", "Impressive!!",
                                                  "Excellent!!!", "Perfect!!!",    "Beautiful!!!"};
constexpr const char* passLevelTexts[] = {"Well Done!!!", "Good Job!!!", "Nice!!!", "Alright!!!", "Not Bad!!!"};
constexpr const char* gameOverTexts[] = {"Keep Trying!!!", "Ouch!!!", "Errr!!!", "Be Careful!!!", "No!!!"};

// Takes a point in the rules' measure and returns screen lengths, clamped so that words shouted at
// a clock near the edge stay readable.
Vec2 inSight(Vec2 at) { return {std::clamp(at.x * unit, -320.0f, 320.0f), std::clamp(at.y * unit, -600.0f, 520.0f)}; }

}  // namespace

// The origin is the screen's centre, so half the height leads down to the bottom edge: at a height
// of 1920 without an inset, y is -960 + 92 = -868.
Vec2 GameplayUI::shootButton() { return {0, -stage().screen().y / 2 + stage().bottomInset + 92}; }

void GameplayUI::awake() {
    object().stretched().add<SharedSwitches>(shell, SharedSwitches::Keys{});
    color = dice().range(0, wallColors);
    bell = &object().child("Bell").at(shootButton() + Vec2{372, -76}).add<look::Friend>("hand-bell", 270.0f);
    bursts = &object().child("Bursts").add<look::Bursts>(shell.palette);
    // An empty gesture means no hint. It is given once the button has been pressed, in endless
    // mode and from level 2 on.
    const auto teaching = [this] {
        const bool isFirst = !pressed.marked() && isQuest() && number() == 1;
        return isFirst ? look::Gesture::tap(shootButton() + Vec2{150, 56}) : look::Gesture{};
    };
    addStartPrompt(shell, "指针对准另一个钟时，点发射", teaching, 110);
}

bool GameplayUI::isQuest() const { return modeOf(shell.user()) == GameMode::Quest; }

void GameplayUI::startRun() {
    shell.user().action = shell.user().score = 0;
    if (isQuest()) {
        // A level under test wins over the chosen one, and a stored number of 0 becomes level 1.
        // The lines below read number() again, so the choice must be stored first.
        chooseLevel(shell.user(), testingLevel() ? testingLevel() : std::max(1, number()));
        const auto level = LevelManager::LoadLevelData(number(), LevelManager::shipped());
        // Leaves before the controller and the star clock are replaced, so nothing is built from a
        // level that failed to load.
        if (!level) {
            logWarning("SC has no level ", number());
            return shell.leave(MENU);
        }
        game.emplace(dice(), *level);
        starTime = StarTime(level->getStarTime);
    } else {
        game.emplace(dice());
        shell.record().registerSoon();  // reports don't carry this mode's best
    }
    // The controller needs the visible area in its own measure, hence the division by unit.
    game->viewport = Rect::centred({}, stage().screen() / unit);
}

look::Readings GameplayUI::readings() const {
    const GameUser& user = shell.user();
    // The shooting clock is no target and is taken off the count. With 3 hits and 5 targets left
    // the progress is 3 / 8; the max(1, ...) keeps the division defined when both are 0.
    const int left = game ? static_cast<int>(game->clocks.size()) - (game->shooter() != nullptr) : 1;
    look::Readings shown{.score = concat("第", std::max(1, number()), "关"),
                         .best = concat("还剩 ", left, " 个"),
                         .bestIcon = "",
                         .progress = hits / std::max(1.0f, 0.0f + hits + left)};
    if (!isQuest())
        shown = {.score = concat(user.score),
                 .best = concat("最佳 ", std::max(user.score, user.best_score)),
                 .bestIcon = "crown",
                 .progress = user.score / std::max(1.0f, 0.0f + user.best_score)};
    if (game && game->bigBulletsLeft()) shown.counters.push_back({"bullseye", 0.0 + game->bigBulletsLeft()});
    if (game && game->wallsShown()) shown.counters.push_back({"brick", std::ceil(game->wallsLeft())});
    return shown;
}

std::vector<look::Panel::Choice> GameplayUI::ways() { return {levelsWay(shell, MENU)}; }

void GameplayUI::onPress(const Touch& touch) {
    // Larger than the 400 by 116 button that drawControls paints, which forgives a thumb that
    // lands up to 30 beside it. The touch is converted to local coordinates because shootButton is
    // given in them.
    const Rect reach = Rect::centred(shootButton(), {460, 176});
    if (!game || !shell.playing() || !reach.contains(toLocal(object(), touch.position))) return;
    pressed.mark();
    game->HandleShootButton();
}

void GameplayUI::update() {
    // The bell is handled ahead of the early return, so its face and swing go on after the run has
    // ended. Losing takes precedence over the glad face, which lasts 0.6 s after a hit.
    const bool lost = game && game->state == GameState::GameOver;
    bell->face = lost ? "hand-bell-sad" : rung.since() < 0.6f ? "hand-bell-glad" : "hand-bell";
    bell->object().turned(10 * rung.wobble(0.6f, 30));
    if (!game || !shell.playing()) return;
    game->advance(Time::delta);
    starTime.advance(Time::delta);
    // Marked again in each frame while time is left, so once it runs out since() tells how long
    // ago that was; drawControls removes the star display half a second later.
    if (!starTime.ranOut()) timeRanOut.mark();
    if (isQuest()) shell.user().set("level_star", starTime.level_star());
    else shell.user().score = game->score;
    if (game->bullet) trail.follow(game->bullet->bulletPos * unit);
    else trail.clear();
    // The list is swapped for an empty one before the loop, so an event is shown once, and
    // anything show sets off can't disturb the list being walked.
    for (const Event& event : std::exchange(game->events, {})) show(event);
}

void GameplayUI::show(const Event& event) {
    const Vec2 at = event.at * unit;
    switch (event.kind) {
        case Event::shot:
            // The clock is kept as a copy, so draw can shrink it away over 0.14 s whatever the
            // controller does with its own list.
            leaving = {event.clock, look::Stamp::now()};
            sounds().play("flick");
            break;
        case Event::bounced:
            bursts->dust(at);
            sounds().play("bounce");
            break;
        case Event::hit: {
            const bool normal = event.clock.clockType == ClockType::NORMAL;
            // Normal hits step through six variants: hits is raised further down, so the first hit
            // plays 0 and the seventh 0 again. Special clocks raise the count too.
            sounds().play(normal ? "hitNormalClock" : "hitUnNormalClock", {.variant = normal ? hits % 6 : 0});
            if (!normal)
                look::shoutOut(object(), inSight(event.at + Vec2{0, 0.9f}), effectOf(event.clock.clockType),
                               shell.palette, 84);
            bursts->spark(at, event.clock.radius() * unit * 1.2f);
            bell->hop();
            rung.mark();
            ++hits;
            break;
        }
        case Event::missed: miss(event.at); break;
        case Event::passed:
            leaving = {event.clock, look::Stamp::now()};
            bursts->crumbs(at, colorOf(event.clock, shell.palette), 16);
            bursts->spark(at, 170);
            pass();
            break;
    }
}

void GameplayUI::pass() {
    const int stars = starTime.level_star();
    sounds().play(stars ? "passLevelWithStar" : "passLevel");
    bell->hop();
    rung.mark();
    // A trial returns before anything is noted, so trying out a level leaves the player's progress
    // alone.
    if (testingLevel()) return endTrial(Outcome::passed, stars ? "PASSED WITH STAR!" : "PASSED WITHOUT STAR!");
    // Must come before the count of passed levels on the next line, or this level would be left
    // out of it.
    notePassed(number(), stars);
    shell.user().set("_passed", levelsPassed(shell.user()));
    shell.user().level = number() + 1;
    shell.endRun({.outcome = Outcome::passed,
                  .title = stars ? dice().pick(passLevelWithStarTexts) : dice().pick(passLevelTexts),
                  .figure = concat("Level ", number(), " Completed!!!"),
                  .stars = stars,
                  .next = [this] { OnNext(); },
                  .nextText = number() < levelCount ? "下一关" : "选关",
                  .delay = 0.5f,
                  .fanfare = false});
}

void GameplayUI::miss(Vec2 at) {
    missed.mark();
    bell->droop();
    sounds().play("fail");
    look::shoutOut(object(), inSight(at), "打空了", shell.palette, 84);
    after(0.3f, [this] { bursts->crumbs({0, stage().screen().y / 2 - 40}, shell.palette.main, 20); });
    // Comes before the ending is built, so a trial gets a plain verdict without the button to play
    // on.
    if (isQuest() && testingLevel()) return endTrial(Outcome::lost, "FAILED!");
    Ending ending{.outcome = isQuest() ? Outcome::lost : Outcome::over,
                  .title = isQuest() ? dice().pick(gameOverTexts) : "GameOver!",
                  .reason = "子弹打空了",
                  .figure = isQuest() ? concat("第 ", number(), " 关") : "",
                  .buttons = {{"ui/undo", "接着打", [this] { OnContinuePlay(); }}},
                  .delay = 0.5f,
                  .chest = false};
    shell.endRun(std::move(ending));
}

void GameplayUI::endTrial(Outcome outcome, const char* verdict) {
    shell.endRun({.outcome = outcome,
                  .title = verdict,
                  .figure = concat("第 ", number(), " 关"),
                  .delay = 0.5f,
                  .counts = false});
}

// Goes back to before the missed shot. Controller and star clock are rewound together, or the
// stars would no longer fit the play; resumeRun comes last, since update stands still until the
// shell is playing again.
void GameplayUI::OnContinuePlay() {
    if (game->state != GameState::GameOver) return;
    game->RetryLastShoot();
    starTime.RetryLastShoot();
    bell->cheerUp();
    shell.resumeRun();
}

// Follows the same condition as the button's text in pass: after the last level it leads to the
// list, otherwise to the next number.
void GameplayUI::OnNext() {
    if (number() >= levelCount) return shell.leave(MENU);
    chooseLevel(shell.user(), number() + 1);
    shell.leave(MAIN);
}

void GameplayUI::draw(Painter& p) {
    const look::Palette& palette = shell.palette;
    drawKitchen(p, object().rect(), palette, color);
    drawCounter(p, object().rect(), palette);
    if (!game) return;
    if (game->wallsShown()) drawWalls(p, palette);
    // After a miss the clocks shrink together, by what is left of clockScaleDownTime since missed
    // was marked; before that the factor is 1.
    const float shrunk = game->state == GameState::GameOver ? missed.left(clockScaleDownTime) : 1;
    // Two passes, with the shooting clock in the second, so that it lies over its neighbours.
    for (const bool awake : {false, true})
        for (const ClockController& clock : game->clocks)
            if (clock.isShootingClock == awake) drawClock(p, clock, clock.size() * shrunk, palette);
    drawClock(p, leaving.clock, leaving.since.left(0.14f), palette);
    // Aiming help for quest levels 1 to 3. The wide white dots are laid down first and the
    // narrower dark ones over them, which leaves a white rim.
    if (const ClockController* from = game->shooter(); from && isQuest() && number() <= 3)
        for (const auto& [radius, paint] : {std::pair{16.0f, white}, {11.0f, palette.deep}})
            look::drawAimDots(p, from->BulletPosition() * unit + from->ShootingDirection() * 30,
                              (from->position + from->ShootingDirection() * 2.2f) * unit, {7, radius, paint});
    if (game->bullet) {
        const Vec2 at = game->bullet->bulletPos * unit;
        const float radius = game->bullet->radius * unit;
        trail.draw(p, radius * 1.8f, look::sun);
        p.circle(at, radius + 6, white);
        p.circle(at, radius,
                 Paint::radial(at + Vec2{0.36f, 0.5f} * radius, radius * 1.5f, palette.shaded(), palette.deep));
    }
    drawControls(p);
}

void GameplayUI::drawControls(Painter& p) {
    const Vec2 at = shootButton();
    const float depth = pressed.left(0.17f);
    look::pressable(p, Rect::centred(at, {400, 116}), 42, look::sunLight, look::sun, look::sunLip, 14, depth);
    p.text("发射", at - Vec2{0, 12 * depth}, look::round(look::bigButtonSize));
    if (!isQuest() || timeRanOut.since() > 0.5f) return;
    const Rect pill = Rect::centred(at + Vec2{-372, -6}, {240, 124});
    p.roundBox(pill, 40, look::paper);
    drawStars(p, pill.centre() + Vec2{0, 26}, 50, starTime.level_star(), look::sand);
    const std::string time = starTime.text();
    const TextStyle style = look::round(look::bodySize, look::ink, Align::Left);
    // Measured with fixed decimals, so 12.34 takes the width of 12.00 and the text doesn't jitter
    // sideways while the hundredths run.
    const float width = measureText(time.substr(0, time.find('.')) + ".00", style).x;
    p.text(time, pill.centre() + Vec2{-width / 2, -30}, style);
}

}  // namespace Tovani::Game::Brain::SC
