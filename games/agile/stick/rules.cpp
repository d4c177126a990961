#include "games/agile/stick/rules.h"

#include <cmath>

namespace Tovani::Game::Agile::Stick {

namespace {
constexpr float growth = 3;  // a second
constexpr float nearest = -0.8f, farthest = 1.8f;
}  // namespace

Bridge::Bridge(engine::Random& random) : random(random), next(pillar(0)), pending(pillar(view)) {}

Bridge::Pillar Bridge::pillar(float offset) {
    const float x = random.range(nearest, farthest) + offset;
    return {x, pillarWidth * (1 + random.range(-0.8f, 0.2f))};
}

bool Bridge::hold() {
    if (state != Ready) return false;
    state = Growing;
    stick = 0;
    return true;
}

bool Bridge::release() {
    if (state != Growing) return false;
    state = Tipping;
    clock = 0;
    return true;
}

bool Bridge::reached() const { return std::fabs(edge + stick - next.x) < next.width / 2; }

void Bridge::scroll() {
    current = {edge - next.width / 2, next.width};
    next = {pending.x - view, pending.width};
    pending = pillar(view);
}

Bridge::Event Bridge::advance(float seconds) {
    if (state == Growing) stick += growth * seconds;
    clock += seconds;
    if (state == Tipping && clock >= tipSeconds) {
        state = Walking;
        clock -= tipSeconds;
        return Event::Down;
    }
    if (state == Walking && clock >= walkSeconds) {
        clock -= walkSeconds;
        if (reached()) {
            state = Ready;
            scroll();
            return Event::Crossed;
        }
        state = Falling;
        return Event::Missed;
    }
    if (state == Falling && clock >= fallSeconds) {
        state = Ended;
        return Event::Over;
    }
    return Event::None;
}

}  // namespace Tovani::Game::Agile::Stick
