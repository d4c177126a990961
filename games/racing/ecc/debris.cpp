/*
 * Turns a run's events into flying pieces, and moving cars into tracks and dust. show and trail
 * add to the two lists, through toss for things that fall and puff for clouds that float; advance
 * moves and ages them and drops what is spent. Its random numbers are its own, so the effects draw
 * none from the run.
 */
#include "games/racing/ecc/debris.h"

#include "platform/look/palette.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

namespace {
constexpr Color hay[]{rgb(0xF5A012), rgb(0xD9820A), rgb(0xFFF7CF)};
}

float Debris::Piece::shownSize() const {
    // Falling pieces shrink in their last quarter second. Puffs, which have no gravity, swell from
    // 0.4 to full size in 0.075 seconds and dwindle after a fifth of their life.
    if (gravity > 0) return size * clamp01((life - age) / 0.25f);
    return size * std::min(0.4f + 8 * age, 1.0f) * (1 - smoothstep(0.2f * life, life, age));
}

void Debris::toss(const Mesh& mesh, Vec2 from, float up, float size, Color tint, Vec2 along) {
    const auto any = [this](float most) { return random.range(-most, most); };
    const Vec2 out = along + headingOf(any(180)) * random.range(1.0f, 4.5f);
    // Keeps a pointer, so the mesh must outlive the piece; those used here belong to toys.
    pieces.push_back({.mesh = &mesh,
                      .at = {from.x, 0.6f, from.y},
                      .velocity = {out.x, up * random.range(0.7f, 1.1f), out.y},
                      .size = size,
                      .life = up / 12 + random.range(0.2f, 0.5f),
                      .tint = tint,
                      .spin = {any(500), any(300), any(500)}});
}

void Debris::puff(Vec2 at, float size, Color tint, float spread) {
    const Vec2 out = headingOf(random.range(0.0f, 360.0f)) * spread;
    // The last value is the gravity: 0 makes the piece float, and shownSize takes it for a puff.
    pieces.push_back({&toys.ball, {at.x, 0.25f + size / 2, at.y}, {out.x, 0.8f + size, out.y}, size, 0.5f, tint, 0});
}

void Debris::wreck(const ECCCar& car) {
    const ToyCar& toy = toys.cars[car.model];
    toss(toy.body, car.position, 15, 1, white, car.heading() * 2);
    // back() is the body just tossed, so nothing may be added in between. It starts out at the yaw
    // the car was drawn with and doesn't jump.
    pieces.back().turn.y = car.yaw + car.baseYaw;
    pieces.back().life = 1.6f;
    for (Vec3 hub : toy.hubs) {
        // Hubs are measured from the car's middle with the car facing yaw 0, so they are turned to
        // its yaw before being placed.
        const Vec2 out = Vec2{hub.x, hub.z}.rotated(-car.yaw);
        toss(toy.wheel, car.position + out, 11, hub.y, white, out * 4);
        pieces.back().life = 1.8f;
    }
    for (int i = 0; i < 30; ++i) toss(toys.straw, car.position, 17, 1, hay[i % 3]);
    for (int i = 0; i < 7; ++i) puff(car.position, random.range(0.6f, 0.95f), i % 3 ? look::paper : rgb(0xFF9E45), 4);
}

void Debris::show(const Event& event) {
    const Vec2 at = event.position;
    if (event.kind == Event::wrecked) {
        // std::get throws on another type, so a wrecked event must carry a car, and a smashed one
        // an obstacle.
        wreck(std::get<ECCCar>(event.what));
    } else if (event.kind == Event::hit) {
        for (int i = 0; i < 6; ++i) toss(toys.straw, at, 10, 0.8f, hay[i % 3]);
    } else if (event.kind == Event::splashed) {
        if (random.chance(0.3f)) toss(toys.ball, at, 7, 0.2f, rgb(0x9DD2FA));
    } else if (event.kind == Event::smashed) {
        const auto kind = std::get<ECCObstacle>(event.what).kind;
        if (kind == ECCObstacle::tree) toss(toys.obstacles[kind], at, 11, 1, white);
        for (int i = 0; i < 12; ++i) {
            if (kind == ECCObstacle::bale) toss(toys.straw, at, 12, 1.2f, hay[i % 2]);
            else toss(toys.ball, at, 10, 0.24f, kind == ECCObstacle::tree ? look::berry : rgb(0xFF7F2E));
        }
        for (int i = 0; i < 4; ++i) puff(at, 0.55f, look::paper, 3);
    }
}

void Debris::trail(const ECCCar& car, bool dusty) {
    for (size_t i : {2, 3}) {
        const Vec3 hub = toys.cars[car.model].hubs[i];
        const Vec2 at = car.position + Vec2{hub.x, hub.z}.rotated(-car.yaw - car.baseYaw);
        // Tracks lose 0.8 a second, so a skid's mark lasts 1.25 seconds and a plain one about 0.9.
        if (dusty || car.skidding) tracks.push_back({at, car.yaw, car.skidding ? 1 : 0.7f});
        if (dusty && random.chance(0.5f)) puff(at, random.range(0.18f, car.skidding ? 0.46f : 0.3f), look::paper, 1);
    }
    if (car.health < 0.31f * car.healthMax) puff(car.position + car.heading() * 0.6f, 0.42f, rgb(0xB9ABC6), 1);
}

void Debris::advance(float seconds) {
    for (Piece& piece : pieces) {
        piece.age += seconds;
        piece.velocity.y -= piece.gravity * seconds;
        piece.at += piece.velocity * seconds;
        piece.turn += piece.spin * seconds;
        // Turns back falling pieces alone, or one still low after a bounce would be sent down
        // again. A fall at 10 comes back up at 4.5.
        if (piece.at.y < 0.3f * piece.size && piece.velocity.y < 0) {
            piece.velocity = piece.velocity * Vec3{0.7f, -0.45f, 0.7f};
            piece.spin *= 0.6f;
        }
    }
    for (Track& track : tracks) track.strength -= 0.8f * seconds;
    std::erase_if(pieces, [](const Piece& piece) { return piece.age >= piece.life; });
    std::erase_if(tracks, [](const Track& track) { return track.strength <= 0; });
}

}  // namespace Tovani::Game::Racing::ECC
