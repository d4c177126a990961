/*
 * Moves the ball through the chain in fixed steps of a sixtieth of a second. Each call of advance
 * turns the clouds, moves the ball and lets meet test the clouds near it, with rebound resolving
 * each touch. A first landing scores and lengthens the chain. The object holds its own random
 * generator, so a seed and the frames of the taps determine a run, and a copy can be played ahead
 * to foresee it.
 */
#include "games/agile/esd/rules.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::Agile::ESD {

namespace {

constexpr float playerGravityScale = 1.8f, gravity = 9.81f * playerGravityScale;
constexpr float glance = 0.1f;  // of its speed along a cloud, what a landing leaves the ball
// With more drag, a ball that rolls off on the wrong side is nearly always caught by a lower cloud.
constexpr float bounce = 0.15f, sidewaysDrag = 1.25f, fastestFall = 9;
constexpr float hitPushBack = 60, pushTime = 0.02f;
constexpr float distanceToDisable = 14, moveDownDistance = cloudVerticleOffset;

// Further out than this the ball touches nothing any more.
constexpr float reach =
    cloudHorizontalOffset + ESDCloudController::halfLength + ESDCloudController::radius + ballRadius;

}  // namespace

Vec2 ESDCloudController::coinAt(float tilt, float time) const {
    // A triangle wave with a period of one second: 0 at time 0, 0.5 at half a second, and back to
    // 0.
    const float bob = 0.5f - std::fabs(std::fmod(time, 1.0f) - 0.5f);
    return body(tilt) + Vec2{0, 0.75f + bob}.rotated(tilt);
}

Descent::Descent(engine::Random random) : random(random) { BunkSpawn(5); }

void Descent::BunkSpawn(int quantity) {
    while (quantity-- > 0) SpawnCloud();
}

void Descent::SpawnCloud() {
    const auto side = [this] { return random.range(-10, 10) < 0 ? -1 : 1; };
    // The first cloud counts as touched from the start, so landing on it scores nothing. It also
    // gets no side, coin or obstacle.
    ESDCloudController cloud{.contactFlag = clouds.empty(), .spawnTime = time};
    if (!clouds.empty()) {
        cloud.number = clouds.back().number + 1;
        // Clouds alternate between the middle and a random side.
        cloud.sign = clouds.back().sign ? 0 : side();
        cloud.coin = random.chance(coinFrequency);
        if (random.chance(obstacleFrequency)) cloud.obstacle = cloud.sign ? cloud.sign : side();
    }
    // The ball rolls towards the lower end, so a second cloud on the right, sign 1, needs a
    // negative tilt.
    if (cloud.number == 1) firstRotationDirection = -cloud.sign;
    clouds.push_back(cloud);
    // This keeps the plane one spacing below the lowest cloud: five clouds end at -11.2 and the
    // plane is at -14.
    deathPlane -= moveDownDistance;
}

std::optional<Vec2> Descent::rebound(Vec2 from, float radius) {
    if (distance(position, from) > radius + ballRadius) return {};
    const Vec2 normal = (position - from).normalized();
    position = from + normal * (radius + ballRadius);
    const float into = std::min(0.0f, dot(velocity, normal));
    velocity -= normal * into;
    // Only a hard touch bounces. Falling at 9 with 3 sideways onto a level cloud leaves 1.35
    // upwards and 0.3 sideways; a gentler touch keeps its speed along the surface, so the ball can
    // roll.
    if (into < -2) velocity = velocity * glance - normal * into * bounce;
    spin = engine::toDegrees(cross(normal, velocity) / ballRadius);
    return normal;
}

void Descent::meet(ESDCloudController& cloud, Events& events) {
    const Vec2 along = Vec2{1, 0}.rotated(tilt), body = cloud.body(tilt);
    // The nearest point on the middle line of the bar reduces the touch to one between two
    // circles.
    const Vec2 nearest = body + along * std::clamp(dot(position - body, along), -cloud.halfLength, cloud.halfLength);
    // The exchange is reached only on a touch, so contact is reported once for a cloud, though the
    // ball goes on resting on it.
    if (const auto normal = rebound(nearest, cloud.radius); normal && !std::exchange(cloud.contactFlag, true)) {
        cloud.contactTime = time;
        events.contact = position - *normal * ballRadius;
    }
    if (const auto normal = cloud.obstacle ? rebound(cloud.obstacleAt(tilt), cloud.obstacleRadius) : std::nullopt) {
        velocity += *normal * hitPushBack * pushTime;
        events.pushed = position - *normal * ballRadius;
    }
    if (cloud.coin && distance(position, cloud.coinAt(tilt, time)) < ballRadius + 0.35f) {
        cloud.coin = false;
        events.coin = cloud.coinAt(tilt, time);
    }
}

Descent::Events Descent::advance() {
    // Five degrees a step, so a full swing from 20 to -20 takes eight frames.
    constexpr float step = rotationDelta * 30 * frameTime;
    time += frameTime;
    tilt = moveTowards(tilt, rotationDirection * maxRotatingAngle, step);
    // The limit of 9 means at most 0.15 downwards in a step, less than the ball's radius, so it
    // can't jump through a cloud.
    velocity = {velocity.x * (1 - sidewaysDrag * frameTime), std::max(-fastestFall, velocity.y - gravity * frameTime)};
    position += velocity * frameTime;
    turned += spin * frameTime;
    Events events;
    if (dead) return events;

    for (ESDCloudController& cloud : clouds)
        if (std::fabs(cloud.pivot().y - position.y) < reach) meet(cloud, events);
    // New clouds wait until the loop is over, since adding to the vector could move the elements
    // that it refers to.
    if (events.contact) {
        ++score;
        BunkSpawn(random.range(1, 3));
    }
    // The run ends 2.8 below the lowest cloud, long before that one could be dropped, so the chain
    // isn't empty here.
    if (clouds.front().pivot().y - position.y >= distanceToDisable) clouds.erase(clouds.begin());
    dead = position.y < deathPlane || std::fabs(position.x) > reach;
    return events;
}

}  // namespace Tovani::Game::Agile::ESD
