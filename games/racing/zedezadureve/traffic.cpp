/*
 * Moves the pool of cars, lets them overtake and stops those that collide. Traffic::advance first
 * returns cars left behind to the pool and gathers those on the road, then moves them one by one,
 * so a car sees those before it in the list at their new places. A blocked car turns through
 * CheckAndTurn, and overlapping cars stop through AddForce. leavesAWay runs the same steps on a
 * copy to learn whether a driver could get through.
 */
#include "games/racing/zedezadureve/traffic.h"

#include <span>
#include <vector>

namespace Tovani::Game::ZedezaDureve {

Vec2 CarController::velocity() const {
    if (stopMoving) return {};
    return {turn.running() ? turn.by / turn.seconds : 0, isReverseCar ? -speed : speed};
}

// Only the first push counts: a stopped car keeps its direction and its time when others run into
// it.
void CarController::AddForce(Vec2 dirCollision) {
    if (stopMoving) return;
    stopMoving = stopTurn = true;
    push = dirCollision.normalized();
    stoppedFor = 0;
    turn = {};
}

Traffic::Traffic(engine::Random seeded) : random(seeded) {
    for (CarController& car : cars) car.kind = random.range(0, int(std::size(CarController::lengths)));
}

CarController* Traffic::GetRandomCar() {
    std::vector<CarController*> idle;
    for (CarController& car : cars)
        if (!car.active) idle.push_back(&car);
    if (idle.empty()) return nullptr;
    // The kind and stopTurn outlive the reset below. The position goes back to zero, so the caller
    // has to place the car before the next advance.
    CarController* car = random.pick(idle);
    *car = {.kind = car->kind, .active = true, .stopTurn = car->stopTurn};
    car->whim.seed(random.next());
    return car;
}

struct Traffic::Colliders {
    Rect player;
    std::span<CarController*> cars;

    bool rayHits(const CarController& self, Vec2 from, Vec2 way) const {
        // A box without width along the way. The car itself is left out, as its own box holds the
        // starting point.
        const Rect ray = Rect::centred(from + way / 2, {std::fabs(way.x), std::fabs(way.y)});
        return ray.overlaps(player) ||
               std::ranges::any_of(cars, [&](auto* other) { return other != &self && ray.overlaps(other->box()); });
    }
};

void Traffic::CheckAndTurn(CarController& car, const Colliders& colliders) {
    const auto sideFree = [&](float by) {
        return std::fabs(std::nearbyint(car.position.x) + by) <= outerLane &&
               !colliders.rayHits(car, car.position, {by, 0});
    };
    const bool left = sideFree(-laneWidth), right = sideFree(laneWidth);
    if (!left && !right) return;
    // The whim is drawn from only when both sides are free.
    const float side = left && (!right || car.whim.chance(0.5f)) ? -1 : 1;
    // The side check is a line straight across and misses cars further along. This one covers the
    // new lane from 10 behind to 10 ahead; if it hits, the car stays and tries again at the next
    // step.
    if (colliders.rayHits(car, car.position + Vec2{side * laneWidth, -10}, {0, 20})) return;
    car.turn = {car.position.x, side * laneWidth, 2 * turnTime, side * rotateAngle};
}

void Traffic::advance(float dt, Rect player, float behind) {
    std::array<CarController*, initialCarNumber> onRoad;
    size_t count = 0;
    for (CarController& car : cars) {
        if (car.position.y < behind) car.active = false;
        if (car.onRoad()) onRoad[count++] = &car;
    }
    const Colliders colliders{player, {onRoad.data(), count}};
    for (CarController* driving : colliders.cars) {
        CarController& car = *driving;
        if (car.stopMoving) {
            // A stopped car slides for half a second at no more than 2 a second, and stays in the
            // list as an obstacle.
            if ((car.stoppedFor += dt) < 0.5f) car.position.y += car.push.y * 2 * dt;
            continue;
        }
        car.position.y += car.velocity().y * dt;
        if (car.turn.running()) car.position.x = car.turn.advance(dt);
        else if (!car.isReverseCar && !car.stopTurn && colliders.rayHits(car, car.position, {0, 15}))
            CheckAndTurn(car, colliders);
        const Rect box = car.box();
        for (CarController* other : colliders.cars)
            if (other != driving && box.overlaps(other->box())) {
                // Both calls are needed, as a car that has already stopped skips this check; for
                // such a car the call does nothing.
                car.AddForce(car.position - other->position);
                other->AddForce(other->position - car.position);
            }
    }
}

// Plays the traffic ahead. Lanes are bits: a move, or a stay, needs its lanes free for as long as it takes.
bool Traffic::leavesAWay(float z, float speed) const {
    constexpr float dt = 1.0f / 60, margin = 9;
    constexpr int framesALane = 30, lanes = 5;
    Traffic later = *this;
    unsigned reached = (1 << lanes) - 1;
    while (reached && std::ranges::any_of(later.cars, [&](auto& car) { return car.onRoad() && car.position.y > z; })) {
        unsigned free = (1 << lanes) - 1;
        for (int frame = 0; frame < framesALane; ++frame) {
            z += speed * dt;
            later.advance(dt, {}, z - recycledBehind);
            // A car blocks each lane whose middle is less than a car's width away: at x = 2,
            // halfway through a turn, it blocks both the lane at 0 and the one at 4.
            for (const CarController& car : later.cars)
                for (int lane = 0; lane < lanes && car.onRoad() && std::fabs(car.position.y - z) < margin; ++lane)
                    if (std::fabs(laneWidth * float(lane) - outerLane - car.position.x) < carWidth)
                        free &= ~(1u << lane);
        }
        // Staying comes first, so that a move needs the old lane free as well as the new one. With
        // lane 2 reached and lanes 1 to 3 free, 00100 becomes 01110.
        reached &= free;
        reached = (reached | reached << 1 | reached >> 1) & free;
    }
    return reached != 0;
}

}  // namespace Tovani::Game::ZedezaDureve
