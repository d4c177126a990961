#include "games/agile/ppk/rules.h"

#include <algorithm>
#include <limits>

namespace Tovani::Game::Agile::PPK {

using engine::Vec2;

namespace {
constexpr float longestStep = 0.02f;  // a ball never jumps over the bat
constexpr float falling = -520, rising = 600;
constexpr float betweenBalls = 0.36f, afterWave = 1.2f;
}  // namespace

Waves::Events Waves::advance(float seconds) {
    Events events;
    for (; seconds > 0; seconds -= longestStep) step(std::min(seconds, longestStep), events);
    return events;
}

void Waves::drop(Events& events) {
    if (toCome == 0) {
        ++number;
        events.faster = true;
        if (left == 0) {
            wait = std::numeric_limits<float>::infinity();
            return;
        }
        toCome = ballsIn(number);
    }
    flying.push_back({{random.range(-width, width), top}, falling});
    wait += --toCome > 0 ? betweenBalls : betweenBalls + afterWave;
}

bool Waves::touchesBat(Vec2 ball) const {
    const Vec2 middle{place, batHeight}, away = ball - middle;
    const Vec2 nearest{std::clamp(away.x, -bat.x, bat.x), std::clamp(away.y, -bat.y, bat.y)};
    return engine::distance(away, nearest) < radius;
}

void Waves::step(float seconds, Events& events) {
    wait -= seconds;
    if (wait <= 0) drop(events);
    for (auto& ball : flying) {
        ball.at.y += ball.speed * seconds;
        const bool touching = touchesBat(ball.at);
        if (touching && !ball.onBat) {
            ball.speed = rising;
            if (left > 0) events.returned.push_back(ball.at);
        }
        ball.onBat = touching;
        if (ball.lost || ball.at.y > tableHeight) continue;
        ball.lost = true;
        if (left == 0) continue;
        --left;
        events.lost.push_back(ball.at);
    }
    std::erase_if(flying, [](const Ball& ball) { return ball.at.y > top || ball.at.y < bottom; });
}

}  // namespace Tovani::Game::Agile::PPK
