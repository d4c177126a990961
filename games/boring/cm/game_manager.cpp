/*
 * Turns the finger into chalk lines for a Hunt and the Hunt's events into bursts, shouts and
 * sounds. fixedUpdate advances the monsters at a steady step, while lateUpdate passes on press,
 * release and finger once per frame, then shows the events that both have gathered. The same
 * method notices the end of the hunt and hands its reason to the shell. startRun must come before
 * a run's first step, since it refills the hunt and clears the red rope meter.
 */
#include "games/boring/cm/game_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/boring/cm/attic.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Boring::CM {

using namespace engine;

/// Why the line that has just been drawn catches nothing; empty when it does.
static const char* lackOfRing(const Hunt& hunt) {
    const auto& points = hunt.creator.lines.back().points;
    // One penned monster silences the hint, even if an older line holds it.
    if (std::ranges::any_of(hunt.monsters, [&](const auto& monster) { return monster.penned(hunt.creator); }))
        return "";
    if (points.size() < 4) return "画个圈！";
    // The same 0.76 gap that penned() bridges, so a ring that passes here counts as closed there.
    if (distance(points.front(), points.back()) > 2 * MonsterMovement::radius) return "圈要合上！";
    const auto [left, right] = std::ranges::minmax(points, {}, &Vec2::x);
    return right.x - left.x > 2.4f ? "圈小一点！" : "围住小怪！";
}

void GameManager::awake() {
    shell.flatWorld(atticWidth);
    bigGhost = stage().create("Friend").at(2.45f, -5.55f).ordered(1).add<look::Friend>("ghost", 1.15f);
    shell.over().child("Meters").stretched().add<look::Drawing>([this](Painter& p, Rect box) { drawMeters(p, box); });
    first = object().add<FirstTouch>(shell);
    addStartPrompt(
        shell, "画个圈，把小怪围住",
        [this] {
            if (!isFirstRun(shell) || Input::held() || hunt.monsters.empty() || !hunt.creator.lines.empty())
                return look::Gesture{};
            std::vector<Vec2> ring;
            // Thirteen points 30 degrees apart run from 0 to 360, so the shown ring ends where it
            // began.
            for (int i = 0; i <= 12; ++i)
                ring.push_back(shell.seenAt(hunt.monsters.front().at + Vec2{0, 0.75f}.rotated(30.0f * i)).xy());
            return look::Gesture::drag(std::move(ring), 0.08f);
        },
        stage().screen().y / 2 - stage().bottomInset - 810);  // over the candles
}

void GameManager::startRun() {
    hunt.StartGame(dice());
    ropeLow = false;
    bigGhost->cheerUp();
}

void GameManager::fixedUpdate() {
    // Steps go on after the hunt is over, so the monsters keep roaming behind the result.
    if (!shell.playing() && !hunt.over) return;
    if (first->awaited() && hunt.monsters.front().age > 0.8f) return;  // by then they stand apart
    hunt.step(dice());
    stepped.mark();
}

void GameManager::lateUpdate() {
    if (!shell.playing()) return;
    if (pressedOnPlay()) hunt.creator.press();
    if (!Input::held()) {
        // Read the lack before release(), which clears `drawing` and may empty the line.
        const std::string lack = hunt.creator.drawing && shell.user().best_score < 3 ? lackOfRing(hunt) : "";
        if (!lack.empty()) shell.shout(fingerInWorld(), lack, 84);
        hunt.creator.release();
    }
    // Comes after press and release, so a new line gets its first point in the frame of the press.
    hunt.frame(fingerInWorld(), Time::delta);
    if (hunt.creator.drawing && Time::frame % 6 == 0) sounds().play("chalk");
    ropeLow = ropeLow || hunt.creator.maxPoints <= 9;
    shell.user().score = hunt.score;
    // Events go out before the end is checked, so a catch just before the end still gets its +1.
    for (const Event& event : hunt.takeEvents()) show(event);
    if (!hunt.over) return;
    constexpr const char* reasons[]{"绳索不足！", "超时！", "超过限量的小怪物！"};
    sounds().play("fail");
    Camera::main()->shake(0.06f);
    bigGhost->droop();
    // The value indexes `reasons`, so that array must keep the order of Why: rope, time, monsters.
    shell.endRun({.reason = reasons[static_cast<int>(*hunt.over)], .delay = 0.8f});
}

void GameManager::show(const Event& event) {
    switch (event.kind) {
        case Event::appeared:
            shell.bursts().dust(event.at);
            sounds().play("giggle");
            if (hunt.monsters.size() == Hunt::mostEnemys) shell.shout(event.at, "五只了！", 84);
            break;
        case Event::caught:
            shell.bursts().spark(event.at, 130);
            shell.bursts().flight("sparkles", event.at, bigGhost->object().position().xy() + Vec2{0, 0.6f}, 5);
            shell.shout(event.at, "+1");
            sounds().play("caught");
            bigGhost->hop();
            break;
        case Event::lineReward: ropeReward.mark(); break;
        case Event::timeReward: timeReward.mark(); break;
    }
}

void GameManager::drawMeters(Painter& p, Rect screen) const {
    const auto meter = [&](float x, const char* icon, std::string text, bool red, const look::Stamp& paid,
                           float reward) {
        p.push({x, screen.top() - look::Hud::topInset() - 204}, 0, Vec2{1, 1} * (1 + 0.14f * paid.left(0.2f)));
        p.roundBox(Rect::centred({}, {250, 84}), 42, shell.palette.sky);
        p.picture(icon, Vec2{-78, 0}, 60);
        TextStyle style = look::round(56, red ? look::lit(shell.palette.main) : white);
        style.width = 150;
        p.text(text, {32, 0}, style);
        if (paid.since() < 2) p.text(concat(" +", reward), {24, -88}, look::round(56, look::sunLight));
        p.pop();
    };
    const Creator& rope = hunt.creator;
    meter(screen.x + 173, "crayon", rope.infiniteLine ? "infinite" : concat(rope.maxPoints), ropeLow, ropeReward,
          Creator::lineReward);
    // Rounded for display but compared unrounded: 9.8 seconds shows as 10 and is already red.
    meter(screen.right() - 173, "alarm-clock", concat(std::lround(std::max(0.0f, hunt.timeLeft))), hunt.timeLeft < 10,
          timeReward, Hunt::timeReward);
}

void GameManager::draw(Painter& p) {
    drawAttic(p, shell.palette, static_cast<int>(hunt.monsters.size()));
    drawChalk(p, shell.palette, hunt.creator);
    // While the hunt is held for the first touch, no step marks the stamp; zero keeps the ghosts
    // from being drawn ever further ahead.
    for (const auto& monster : hunt.monsters)
        drawGhost(p, shell.palette, monster, first->awaited() ? 0 : stepped.since());
}

}  // namespace Tovani::Game::Boring::CM
