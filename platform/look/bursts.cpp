/*
 * Keeps short-lived pieces in one vector, each with its own age and life. The burst methods fill
 * it through `add`, which holds the cap; `update` ages and moves the pieces, removes the finished
 * ones and then reports arrivals; `draw` picks the look by shape and age. Positions come in the
 * object's coordinates, while sizes and speeds are screen units multiplied by `unit`.
 */
#include "platform/look/bursts.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"

namespace look {

namespace {
constexpr size_t most = 60;
engine::Random dice;  // for the eye only: a burst never changes a run
Vec2 turned(float degrees, float length) { return Vec2{length, 0}.rotated(degrees); }
}  // namespace

// New pieces go to the back, so the first match is the oldest. If every piece carries a callback,
// nothing is erased and the list grows past `most`.
void Bursts::add(Piece piece) {
    // The oldest gives way, but none whose arrival is waited for.
    const auto spare = std::ranges::find_if(pieces, [](const Piece& old) { return !old.arrived; });
    if (pieces.size() >= most && spare != pieces.end()) pieces.erase(spare);
    pieces.push_back(std::move(piece));
}

void Bursts::dust(Vec2 at) {
    for (int i = 0; i < 8; ++i) {
        float side = i % 2 ? 1.0f : -1.0f;
        add({.shape = Circle,
             .color = paper.alpha(0.9f),
             .at = at,
             .speed = Vec2{side * dice.range(90.0f, 220.0f), dice.range(10.0f, 90.0f)} * unit,
             .size = dice.range(10.0f, 27.0f) * unit,
             .life = 0.35f});
    }
}

void Bursts::spark(Vec2 at, float radius) {
    add({.shape = Glow, .color = engine::rgb(0xFFF3C9), .at = at, .size = radius * unit, .life = 0.3f});
    // One gap between the five stars is 72 degrees, so a random start within it covers every
    // position of the ring.
    float first = dice.range(0.0f, 72.0f);
    // The spin of 90 / 0.42 gives each star a quarter turn over its life.
    for (int i = 0; i < 5; ++i)
        add({.shape = Star,
             .color = i % 2 ? palette.pop : white,
             .at = at + turned(first + i * 72.0f, radius * unit),
             .size = dice.range(16.0f, 60.0f) * unit,
             .spin = 90 / 0.42f,
             .life = 0.42f});
}

void Bursts::crumbs(Vec2 at, Color color, int count) {
    for (int i = 0; i < count; ++i) {
        Color shade = i % 3 == 0 ? lit(color) : i % 3 == 1 ? color : shaded(color);
        // 90 degrees is straight up. A crumb thrown that way at 900 peaks after about 0.35 s (900
        // / 2600) and falls for the rest of its 0.6 s.
        add({.shape = Square,
             .color = shade,
             .at = at,
             .speed = turned(dice.range(20.0f, 160.0f), dice.range(500.0f, 900.0f) * unit),
             .size = dice.range(14.0f, 30.0f) * unit,
             .spin = dice.range(-400.0f, 400.0f),
             .gravity = 2600 * unit,
             .life = 0.6f});
    }
}

void Bursts::confetti() {
    Vec2 screen = engine::stage().screen();
    const Color colors[]{sun, palette.pop, leaf, white};
    for (int i = 0; i < 40; ++i) {
        bool left = i % 2;
        // Measured from the object's origin, which therefore has to lie at the middle of the
        // screen.
        Vec2 corner{(left ? -0.5f : 0.5f) * screen.x, -0.5f * screen.y};
        float lean = dice.range(8.0f, 38.0f);
        // Both sides lean inwards: 52 to 82 degrees from the left corner, 98 to 128 from the
        // right.
        add({.shape = i % 5 ? Strip : Circle,
             .color = colors[i % 4],
             .at = corner * unit,
             .speed = turned(left ? 90 - lean : 90 + lean, dice.range(1400.0f, 1900.0f) * unit),
             .size = (i % 5 ? 34 : 9) * unit,
             .angle = dice.range(0.0f, 360.0f),
             .spin = dice.range(-500.0f, 500.0f),
             .gravity = 1800 * unit,
             .life = 1.8f});
    }
}

// Negative start ages stagger the copies: the sixth begins at -0.25 and lands 0.75 s after the
// call.
void Bursts::flight(const char* picture, Vec2 from, Vec2 to, int count, std::function<void()> arrived) {
    for (int i = 0; i < count; ++i)
        add({.shape = Sprite,
             .color = white,
             .at = from,
             .size = 64 * unit,
             .age = -0.05f * static_cast<float>(i),
             .life = 0.5f,
             .from = from,
             .to = to,
             .picture = picture,
             .arrived = arrived});
}

void Bursts::shift(Vec2 by) {
    for (auto& p : pieces) p.at += by;
}

void Bursts::update() {
    float dt = engine::Time::delta;
    for (auto& p : pieces) {
        p.age += dt;
        // A sprite's place follows from its age, `from` and `to` when it is drawn, so it needs no
        // motion here.
        if (p.shape == Sprite) continue;
        p.speed.y -= p.gravity * dt;
        p.at += p.speed * dt;
        p.angle += p.spin * dt;
    }
    // Callbacks run after the removal, because one that starts another burst would change `pieces`
    // in the middle of erase_if.
    std::vector<std::function<void()>> due;
    std::erase_if(pieces, [&](Piece& p) {
        if (p.age < p.life) return false;
        if (p.arrived) due.push_back(std::move(p.arrived));
        return true;
    });
    for (auto& arrived : due) arrived();
}

void Bursts::draw(Painter& painter) {
    for (auto& p : pieces) {
        float t = engine::clamp01(p.age / p.life), left = 1 - t;
        switch (p.shape) {
            // Confetti circles have gravity and keep their size; dust has none and shrinks away.
            case Circle: painter.circle(p.at, p.size * (p.gravity > 0 ? 1 : left), p.color); break;
            case Glow: painter.glow(p.at, Vec2{1, 1} * (p.size * (1.3f + 0.7f * t)), p.color.alpha(0.6f * left)); break;
            case Star:
                painter.push(p.at, p.angle);
                painter.sparkle({}, p.size * std::sin(t * engine::pi), p.color);
                painter.pop();
                break;
            case Square:
            case Strip: {
                float h = p.shape == Strip ? p.size * 0.47f : p.size;
                painter.push(p.at, p.angle);
                // Opaque until the last quarter of its life, then fading out.
                painter.roundBox(Rect::centred({}, {p.size, h}), h * 0.25f, p.color.alpha(std::min(1.0f, left * 4)));
                painter.pop();
                break;
            }
            case Sprite: {
                float s = t * t * (3 - 2 * t);
                // The sine lifts the straight way into an arc, 160 units high at half time.
                Vec2 at = engine::mix(p.from, p.to, s) + Vec2{0, std::sin(t * engine::pi) * 160 * unit};
                // Below age 0 the copy is still waiting its turn and stays hidden.
                if (p.age >= 0) painter.picture(p.picture, at, p.size);
                break;
            }
        }
    }
}

}  // namespace look
