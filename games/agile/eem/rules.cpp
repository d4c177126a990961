#include "games/agile/eem/rules.h"

#include "engine/scene/ease.h"

namespace Tovani::Game::Agile::EEM {

using namespace engine;

bool Nests::Axis::step(int by) {
    if (std::abs(nest + by) > 1) return false;
    nest += by;
    from = at;
    age = 0;
    return true;
}

void Nests::Axis::advance(float seconds) {
    age += seconds;
    at = age >= moveSeconds ? static_cast<float>(nest)
                            : mix(from, static_cast<float>(nest), ease::standard(age / moveSeconds));
}

bool Nests::move(Direction direction) {
    Vec2 before(static_cast<float>(x.nest), static_cast<float>(y.nest));
    bool sideways = direction == Direction::Right || direction == Direction::Left;
    int by = direction == Direction::Right || direction == Direction::Up ? 1 : -1;
    if (!(sideways ? x : y).step(by)) return false;
    left = before;
    sinceLeft = 0;
    return true;
}

void Nests::layEgg(Random& random) {
    do {
        eggAt = Vec2(static_cast<float>(random.range(-1, 2)), static_cast<float>(random.range(-1, 2)));
    } while (*eggAt == runner());
}

void Nests::roll(Vec2 from) {
    Vec2 way =
        std::fabs(from.x) > std::fabs(from.y) ? Vec2(from.x > 0 ? -1.0f : 1.0f, 0) : Vec2(0, from.y > 0 ? -1.0f : 1.0f);
    rolling.push_back({from, way, burrsSoFar++});
}

Nests::Events Nests::advance(float seconds, Random& random) {
    constexpr float tailsBreadth = 0.25f;  // seconds in which the nest just left still counts as a narrow escape
    Events events;
    x.advance(seconds);
    y.advance(seconds);
    sinceLeft += seconds;

    eggIn -= seconds;
    if (!eggAt && eggIn <= 0) layEgg(random);
    if (eggAt && distance(*eggAt, runner()) < reach) {
        events.eaten = std::exchange(eggAt, std::nullopt);
        eggIn = 0;
    }

    for (auto& burr : rolling) {
        burr.at += burr.way * (burrSpeed * seconds);
        if (distance(burr.at, runner()) < reach) events.hit = true;
        if (!burr.dodged && sinceLeft < tailsBreadth && distance(burr.at, left) < reach) {
            burr.dodged = true;
            events.dodged = left;
        }
    }
    std::erase_if(rolling, [](const Burr& b) { return std::max(std::fabs(b.at.x), std::fabs(b.at.y)) > burrsEnd; });
    if (events.hit) events.dodged.reset();

    burrIn -= seconds;
    if (burrIn <= 0) {
        burrIn += burrEvery;
        float lane = static_cast<float>(random.range(-1, 2)), side = random.range(0, 2) ? burrsBegin : -burrsBegin;
        roll(random.range(0, 2) ? Vec2(lane, side) : Vec2(side, lane));
    }
    return events;
}

}  // namespace Tovani::Game::Agile::EEM
