/*
 * Builds a 3D scene where balls drop onto a fixed stair, on a timer and on taps. Both ways go
 * through one pouring method; the balls are moving bodies, while the steps are bare colliders.
 */
#include "engine/physics/physics3d.h"
#include "engine/core/random.h"
#include "engine/draw/mesh_builder.h"
#include "engine/scene/camera.h"
#include "engine/scene/model.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

// Balls roll down over a stair of bevelled boxes; a tap lets one more fall.
namespace {

using namespace engine;

class Pouring : public Behaviour {
public:
    void start() override {
        every(0.2f, 0.35f, [this] { pour(); });
    }
    void onTap(const Touch&) override { pour(); }

private:
    void pour() {
        const Color colors[]{rgb(0xF7C548), rgb(0xE86A8A), rgb(0x56B4E9), rgb(0x7BCB6A)};
        // The top step is centred at y 6 and z 5.8, so a ball that starts at y 9 and z 5 falls on
        // its front half.
        auto& ball = stage().create("ball").at(engine::dice().range(-1.5f, 1.5f), 9, 5);
        ball.with<Model>(mesh, Material{.color = engine::dice().pick(colors), .gloss = 0.55f});
        ball.add<Body3D>().sphere(0.4f).bounce(0.4f);
        ball.destroy(12);
    }
    // One mesh serves every ball; its radius has to match the 0.4 of the body's sphere.
    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>(build::sphere(0.4f));
};

void build3D() {
    auto& eye = stage().create("camera").at(0, 9, -13);
    eye.setRotation(Quat::euler({24, 0, 0}));
    auto& camera = eye.add<Camera>();
    camera.perspective = true;
    camera.background = View::Background::Sky;
    camera.top = rgb(0x8FA8F0);
    camera.middle = rgb(0xC9D5FB);
    camera.bottom = rgb(0xFBE9F3);
    stage().create("pouring").add<Pouring>();

    Vec3 size{6, 1, 2};
    auto step = std::make_shared<Mesh>(build::box(size, 0.12f));
    for (int i = 0; i < 7; ++i) {
        float back = static_cast<float>(i);
        // Steps are 2 deep but 1.8 apart, so neighbours overlap by about 0.2 and leave no gap for
        // a ball.
        auto& stair = stage().create("step").at(0, back, -5 + 1.8f * back);
        stair.setRotation(Quat::euler({-8, 0, 0}));
        stair.with<Model>(step, Material{.color = i % 2 ? rgb(0xFFFFFF) : rgb(0xE9E2FF)})
            .add<Collider3D>()
            .box(size)
            .bounce(0.4f);
    }
}

const bool known3D = (scenes::add({"tests", "Physics3D", build3D}), true);

}  // namespace
