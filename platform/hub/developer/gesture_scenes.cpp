// Where a developer tries the gestures on a phone: one finger on something flat, two on a mesh.
#include "engine/scene/camera.h"
#include "engine/scene/model.h"
#include "engine/scene/stage.h"
#include "platform/hub/developer/test_frame.h"
#include "platform/hub/map/map_gestures.h"
#include "platform/hub/orchard.h"
#include "platform/kit/followers.h"
#include "platform/kit/movers.h"
#include "platform/kit/toy_car.h"
#include "platform/look/backdrop.h"
#include "platform/look/pieces.h"

namespace Tovani {
namespace {

/// A control over the lower part of the screen, and the switch that lets gestures through it.
void UICompatibility(engine::Object& canvas) {
    const float height = canvas.size().y;
    engine::Object& cover = look::place(canvas, 540, height - 460, {984, 400}, "Cover");
    // The Blocker keeps touches from what lies beneath, and the Group can take the whole cover out
    // of play.
    auto& group = cover.with<look::Card>(52.0f, look::white.alpha(0.6f)).with<engine::Blocker>().add<engine::Group>();
    engine::Object& row = look::place(canvas, 540, height - 160, {984, 132}).with<look::Card>(44.0f);
    look::label(row, {40, 66}, "手势穿过上面的面板", look::round(look::bodySize, look::ink, look::Align::Left));
    look::place(row, 870, 66, {156, 100}, "Compatibility").add<look::Switch>(false).onChanged = [&group](bool on) {
        // Switched on, the cover stops taking touches. The switch starts off, which matches a
        // cover that still blocks.
        group.touchable = !on;
    };
}

void buildDrag(engine::Object& canvas) {
    engine::Object& ground = canvas.child("Ground").stretched().with<look::Backdrop>(orchard());
    engine::Object& thing = ground.child("Thing").sized(360, 360);
    auto& card = thing.add<look::Card>(72.0f, look::sun);
    // The new colour shows that a tap got through, apart from the drag that moves the thing.
    thing.add<engine::Button>().onTapped = [&card] { card.color = Game::MapDragMe::RandomColor(); };
    ground.add<Game::MapDragMe>(thing);
    UICompatibility(canvas);
}

struct Pinched : engine::Behaviour {
    void onPinch(engine::Vec2, float scale, float) override {
        // Each step multiplies the scale reached so far: 1 grows by 1.5 to 1.5, and another 1.5
        // would give 2.25 but is held at 2.
        object().setScale(std::clamp(object().scale().x * scale, 0.5f, 2.0f));
    }
};

engine::Object& CameraManager() {
    engine::Object& eye = engine::stage().create("Camera").at(282, 166, 150);
    eye.setRotation(engine::Quat::euler({10, -310, 0}));
    auto& camera = eye.add<engine::Camera>();
    camera.perspective = true;
    camera.background = engine::View::Background::Sky;
    camera.top = orchard().field, camera.middle = camera.bottom = orchard().sky;
    return eye;
}

void buildPinch(engine::Object& canvas) {
    engine::Object& eye = CameraManager();
    // Fourteen units along the camera's own z axis, so the car stays in the middle of the view if
    // the camera's place or angles are changed.
    engine::Object& stand = engine::stage().create("Car").at(eye.position() + eye.world().z * 14);
    // The stand faces the camera and takes the pinch, while the turning is left to its child. On
    // one object LookAt and Rotate would both set the rotation.
    stand.with<Game::LookAt>(eye).add<Pinched>();
    engine::Object& car = stand.child("Body").with<Game::Rotate>(32.0f, engine::Vec3{0, -1, 0});
    car.add<engine::Model>(
        std::make_shared<engine::Mesh>(Game::ToyCar::make(Game::ToyCar::Taxi, look::sun, look::berry, 4).whole()),
        engine::Material{});
    UICompatibility(canvas);
}

// Runs when this constant is initialised. Because of the &&, TestPinch is added on condition that
// adding TestDrag returned true.
const bool gestureScenesAdded = addTestScene("TestDrag", buildDrag) && addTestScene("TestPinch", buildPinch);

}  // namespace
}  // namespace Tovani
