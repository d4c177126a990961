/*
 * Builds a flat physics scene: a sky camera, wide ground and twenty rows of five boxes resting on
 * one another. Each tap adds a round body that flies at the tapped point. A static initialiser
 * enters the scene in the list.
 */
#include "engine/physics/physics2d.h"
#include "engine/draw/painter.h"
#include "engine/scene/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

// A tower of a hundred boxes stands still until a tap throws a ball at it.
namespace {

using namespace engine;

class Block : public Behaviour {
public:
    Block(Vec2 size, Color color) : size(size), color(color) {}
    void draw(Painter& p) override {
        Rect r = Rect::centred({}, size);
        p.roundBox(r, 0.12f, Paint::vertical(r, mix(color, white, 0.25f), color));
    }

private:
    Vec2 size;
    Color color;
};

class Ball : public Behaviour {
public:
    void draw(Painter& p) override {
        p.circle({}, 0.8f, Paint::radial({-0.25f, 0.3f}, 1.1f, rgb(0xFFB36B), rgb(0xE8553A)));
    }
};

class Thrower : public Behaviour {
public:
    void onTap(const Touch& touch) override {
        Vec2 from{-7, 4};
        Vec2 to = Camera::main()->toWorldAtZ(touch.position, 0).xy();
        auto& ball = stage().create("ball").at(from);
        // Normalising takes the distance out, so each throw starts at speed 30 and the tap decides
        // the direction alone.
        ball.with<Ball>().add<Body>().mass(6).velocity((to - from).normalized() * 30).circle(0.8f).bounce(0.3f);
        ball.destroy(6);
    }
};

void build() {
    auto& camera = stage().create("camera").at(0, 10, -10).add<Camera>();
    camera.fitWidth(18);
    camera.background = View::Background::Sky;
    camera.top = rgb(0x7EC8F2);
    camera.middle = rgb(0xBFE6FA);
    camera.bottom = rgb(0xFFF3DC);
    stage().create("thrower").add<Thrower>();

    stage().create("ground").at(0, -5).with<Block>(Vec2{40, 10}, rgb(0x6BBF59)).add<Collider>().box({40, 10});
    const Color colors[]{rgb(0xF7C548), rgb(0xF28B50), rgb(0xE86A8A), rgb(0x8E7CE0), rgb(0x56B4E9)};
    for (int i = 0; i < 100; ++i) {
        int row = i / 5;
        // The ground's top lies at -5 + 10 / 2 = 0, so row 0 has its centres at 0.5. Odd rows
        // shift by half a box: box 7 is row 1, column 2, at (0.25, 1.5).
        Vec2 at{static_cast<float>(i % 5) - 2.25f + (row % 2 ? 0.5f : 0), 0.5f + static_cast<float>(row)};
        // Drawn a little smaller than its body, so touching boxes show a seam.
        stage().create("box").at(at).with<Block>(Vec2{0.98f, 0.98f}, colors[(row + i) % 5]).add<Body>().box({1, 1});
    }
}

const bool known = (scenes::add({"tests", "Physics2D", build}), true);

}  // namespace
