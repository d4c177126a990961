/*
 * Holds the pinball rules, free of any drawing or sound. advance moves flippers and balls in short
 * slices, then handles collected diamonds, lost balls and expired timers in that order. What
 * happened is queued as events, which the caller fetches with takeEvents. NewDiamond drives the
 * progress: score, bouncers, extra balls, levels and colours all change there.
 */
#include "games/casual/pinball/rules.h"

namespace Tovani::Game::Casual::Pinball {

using namespace engine;

// Replacing the whole object resets every field and drops old events; the seed comes from the old
// generator, so the next run differs.
void Rules::StartGame() {
    *this = Rules(random.next());
    gameState = GameState::Playing;
    NewDiamond(nullptr);
    NewBall();
    waiting = true;
}

void Rules::advance(float seconds, std::array<int, 2> touches) {
    constexpr int slices = 8;  // so short that neither ball nor flipper gets through the other
    time += seconds;
    // Touches in the first 0.1 seconds are ignored, so the tap that started the run does not also
    // end the waiting. After the end, zero touches let the flippers sink.
    if (gameState != GameState::Playing || time < 0.1f) touches = {};
    waiting = waiting && touches == std::array<int, 2>{};
    for (Diamond& diamond : listDiamonds) diamond.shown += seconds;
    if (waiting) return;
    for (int i = 0; i < slices; ++i) {
        for (size_t side : {0u, 1u}) flippers[side].Flip(touches[side], seconds / slices);
        step(seconds / slices);
    }
    if (gameState != GameState::Playing) return;

    // Comes before the balls are removed, so a diamond taken in the last moment can still bring a
    // ball that saves the run.
    collect();
    std::erase_if(listBalls, [this](const Ball& ball) {
        if (ball.at.y > spikesAt) return false;
        events.push_back({Event::BallGone, ball.at});
        return true;
    });
    if (listBalls.empty()) return GameOver({Event::Drained, {0, spikesAt}});
    for (Diamond& diamond : listDiamonds) {
        // The return is needed, since GameOver empties the list this loop walks. The event is
        // passed by value and keeps the place.
        if (diamond.timeToEnd <= 0) return GameOver({Event::TimeUp, diamond.at});
        diamond.timeToEnd -= seconds;
    }
}

void Rules::step(float seconds) {
    for (Ball& ball : listBalls) {
        if (float knock = ball.move(seconds, flippers); knock > 2)
            events.push_back({Event::Knock, ball.at, static_cast<int>(knock)});
        for (size_t i = 0; i < Bouncers.size(); ++i)
            if (Bouncers[i] && ball.hitBouncer(bouncerPlaces[i]))
                events.push_back({Event::BouncerHit, ball.at, static_cast<int>(i)});
        // Looks only at balls earlier in the list, so each pair meets once per slice.
        for (Ball* other = listBalls.data(); other != &ball; ++other) ball.hitBall(*other);
    }
}

void Rules::collect() {
    const auto touched = std::ranges::find_if(listDiamonds, [this](const Diamond& diamond) {
        return std::ranges::any_of(listBalls, [&](const Ball& ball) {
            return distance(ball.at, diamond.at) < Ball::radius + Diamond::radius;
        });
    });
    if (touched == listDiamonds.end()) return;
    // Copied before the erase, because NewDiamond reads it while the list changes.
    const Diamond taken = *touched;
    listDiamonds.erase(touched);
    NewDiamond(&taken);
}

void Rules::NewDiamond(const Diamond* prevDiamond) {
    if (prevDiamond) {
        // Sent with the level before any rise, the same one that is added to the score.
        events.push_back({Event::Collected, prevDiamond->at, level});
        score += level;
    }
    if (level == 1) {
        if (score == 10) Bouncers[0] = true;
        if (score == 15) Bouncers[1] = Bouncers[2] = true;
        if (score == 20) NewBall();
    }
    if (score == 120) NewBall();
    if (score > 0 && score % 30 == 0) {
        // Reached at 30, 60 and 90, for levels 2, 3 and 4. Diamonds are made further down, so they
        // already have the new level.
        if (level < 4) events.push_back({Event::LevelUp, {}, ++level});
        NewBall();
    }
    if (score < 20) InstantiateDiamond();
    else if (listDiamonds.empty()) InstantiateDiamond(), InstantiateDiamond();
    ChangeBackgroundColor();
}

// The angle is drawn once; along any angle the table has free places.
Vec2 Rules::GetRandomPosition() {
    const float a = random.range(0.0f, 1.0f) * 57.29578f;
    for (;;) {
        const float r1 = random.range(0.0f, 1.7f), y0 = random.range(0.5f, 2.0f), r2 = random.range(0.0f, 1.7f);
        const Vec2 position{r1 * std::cos(a), y0 + r2 * std::sin(a)};
        if (CheckOverlap(position)) return position;
    }
}

bool Rules::CheckOverlap(Vec2 position) const {
    constexpr float radius = 0.22f;
    for (size_t i = 0; i < Bouncers.size(); ++i)
        if (Bouncers[i] && distance(position, bouncerPlaces[i]) < bouncerRadius + radius) return false;
    return roomAt(position) >= radius;
}

void Rules::ChangeBackgroundColor() {
    // Runs after a level rise and uses the new level: at score 30 it tests 30 / 2 = 15 and changes
    // the theme.
    if (score > 0 && score / level % 5 == 0) theme = random.range(0, firstTheme);
}

void Rules::NewBall() {
    // With five balls in play the extra one is dropped without an event.
    if (listBalls.size() == mostBalls) return;
    listBalls.push_back({ballsMade++, random.range(-1, 2) == -1 ? leftSpawnPoint : rightSpawnPoint});
    events.push_back({Event::NewBall, listBalls.back().at});
}

void Rules::GameOver(Event why) {
    gameState = GameState::GameOver;
    // Both lists are emptied here, and the reason goes last, after all the pieces have been
    // reported.
    for (const Diamond& diamond : std::exchange(listDiamonds, {}))
        events.push_back({Event::DiamondGone, diamond.at, level});
    for (const Ball& ball : std::exchange(listBalls, {})) events.push_back({Event::BallGone, ball.at});
    events.push_back(why);
}

}  // namespace Tovani::Game::Casual::Pinball
