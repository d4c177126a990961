#include "games/agile/raverirav/rules.h"

#include <algorithm>
#include <cmath>

namespace Tovani::Game::Agile::RaverIrav {

using namespace engine;

void Reef::chooseRing() {
    static constexpr RingShape shapes[]{{74, 0, 0}, {70, 5, 0.13f}, {66, 9, 0.07f}};
    shape = &shapes[random.range(0, static_cast<int>(std::size(shapes)))];
}

bool Reef::meetsRing(Vec2 ball) const {
    constexpr float reach = thickness / 2 + ballRadius;
    const float place = std::remainder(angleOf(ball) - turned, 360.0f), end = shape->gap / 2;
    if (std::fabs(place) >= end) return std::fabs(ball.length() - shape->radius(place)) < reach;
    const Vec2 nearest = Vec2{shape->radius(end), 0}.rotated(turned + std::copysign(end, place));
    return distance(ball, nearest) < reach;
}

bool Reef::open() const {
    Reef later = *this;
    later.flying.clear();
    later.fire();
    constexpr float part = 0.004f;
    for (float far = muzzle; far < 3; far += travelSpeed * part) {
        later.turned += speed * part;
        later.flying[0].at += later.flying[0].way * (travelSpeed * part);
        if (later.meetsRing(later.flying[0].at)) return false;
    }
    return true;
}

// Parts so short that no ball gets past the ring, or far over the border, unseen.
Reef::Events Reef::advance(float seconds) {
    constexpr int parts = 4;
    Events events;
    for (int i = 0; i < parts; ++i) step(seconds / parts, events);
    return events;
}

void Reef::step(float seconds, Events& events) {
    turned = std::remainder(turned + speed * seconds, 360.0f);
    cannon = std::remainder(cannon - cannonSpeed * seconds, 360.0f);
    const size_t before = events.escaped.size();
    std::erase_if(flying, [&](Ball& ball) {
        ball.at += ball.way * (travelSpeed * seconds);
        if (meetsRing(ball.at)) {
            events.struck.push_back(ball.at);
            return true;
        }
        if (std::fabs(ball.at.x) < water.x - ballRadius && std::fabs(ball.at.y) < water.y - ballRadius) return false;
        events.escaped.push_back(ball.at);
        return true;
    });
    for (size_t i = before; i < events.escaped.size(); ++i) {
        if (++points % levelUpOnCount != 0) continue;
        speed = std::min(speed + speedIncreaseOnLevelUp, maxSpeed);
        chooseRing();
        events.faster = true;
    }
}

}  // namespace Tovani::Game::Agile::RaverIrav
