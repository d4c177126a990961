/*
 * Moves, grows and draws the falling hexagon. awake builds its outlines and a kinematic body that
 * stays inactive until place starts a run; vanish puts both back to rest. Growing changes the
 * scale and then the mass. The honey inside is for show: update swings its slant by the body's
 * sideways speed, and draw cuts it level.
 */
#include "games/eliminate/hexagon/hexagon_player.h"

#include "engine/core/time.h"
#include "games/eliminate/hexagon/brick_manager.h"

namespace Tovani::Game::Eliminate::SH {

using namespace engine;

namespace {

std::array<Vec2, 6> corners(float radius) {
    std::array<Vec2, 6> all;
    for (size_t i = 0; i < 6; ++i) all[i] = Vec2{radius, 0}.rotated(static_cast<float>(i) * 60);
    return all;
}

}  // namespace

void HexagonPlayer::awake() {
    rim = Path::rounded(corners(radius), 0.3f);
    cell = Path::rounded(corners(radius * 0.76f), 0.24f);
    auto all = corners(radius * 0.99f);
    body = object().add<Body>(Body::Kinematic);
    body->polygon({all.begin(), all.end()}).friction(0.6f);
    body->drag(0, 3);  // the honey brakes its rolling, so that whoever waits keeps it on top
    object().setActive(false);
}

void HexagonPlayer::place() {
    object().setActive(true);
    object().at(0, 1.2f).turned(0).scaled(startScale);
    // Speed and spin are cleared so that nothing carries over from the last run.
    body->kind(Body::Dynamic).velocity({}).spin(0);
    weigh();
}

void HexagonPlayer::vanish() {
    body->kind(Body::Kinematic);
    object().setActive(false);
}

void HexagonPlayer::growth() {
    object().setScale(grown(object().scale().x));
    // The mass depends on the scale, so it is set again after the change.
    weigh();
}

float HexagonPlayer::size() const { return radius * object().scale().x; }

// A regular hexagon of radius r covers about 2.6 r², and a brick's mass is its area, so both are
// equally dense: size 1 weighs 2.6, size 2 weighs 10.4.
void HexagonPlayer::weigh() { body->mass(2.6f * size() * size()); }  // as heavy as bricks of its area

void HexagonPlayer::update() {
    // A spring: the honey sloshes when the cell is pushed about.
    surge += (-90 * honey - 5 * surge - 0.9f * body->velocity().x) * Time::delta;
    // surge is the speed of the slant and is brought up to date first; its spring draws honey back
    // to 0 and its damping calms it.
    honey += surge * Time::delta;
}

void HexagonPlayer::draw(Painter& p) {
    const auto& c = manager.colors();
    p.glow({}, Vec2{2, 2} * radius, white.alpha(0.8f));
    p.fill(rim, Paint::linear({0.8f, 1.3f}, mix(c.main, c.deep, 0.4f), {-0.8f, -1.3f}, c.deep));
    p.fill(cell, c.sky);
    // The honey stays level whichever way the cell is turned.
    float upright = -object().angle(), inner = radius * 0.76f;
    float level = inner * 0.34f, lean = std::clamp(honey, -0.5f, 0.5f);
    // Each of the six edges adds at most two points, so 12 are enough.
    std::array<Vec2, 12> filled;
    size_t count = 0;
    auto all = corners(inner * 0.97f);
    auto depth = [&](Vec2 corner) {
        Vec2 up = corner.rotated(-upright);
        return level + lean * up.x - up.y;
    };
    // Clips the cell at the honey's surface, where depth is 0: corners below it stay, and a
    // crossing edge adds a point. Depths 1 and -3 put it a quarter of the way from a to b.
    for (size_t i = 0; i < 6; ++i) {
        Vec2 a = all[i], b = all[(i + 1) % 6];
        float da = depth(a), db = depth(b);
        if (da >= 0) filled[count++] = a;
        if (da * db < 0) filled[count++] = mix(a, b, da / (da - db));
    }
    Vec2 light = Vec2{0.5f, 0.3f}.rotated(upright);
    p.fill(Path::rounded(std::span(filled.data(), count), 0.16f),
           Paint::radial(light, 1.7f, look::sunLight, rgb(0xF08A0C)));
    Vec2 glint = Vec2{inner * 0.36f, inner * -0.02f}.rotated(upright);
    p.ellipse(glint, {0.16f, 0.11f}, white.alpha(0.75f));
}

void HexagonPlayer::onContact(const Contact& contact) { manager.playCollisionSound(contact); }

}  // namespace Tovani::Game::Eliminate::SH
