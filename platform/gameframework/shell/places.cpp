/*
 * Makes the places that a game is played in: a board on a canvas, a flat world or a deep one, and
 * the landscape and header of a menu. flatWorld() and deepWorld() set the camera and the bursts
 * that sky(), seenAt(), shout() and bursts() rely on, so one of them has to be called first. The
 * board, the sky and the layer over the world are made when first asked for and then kept.
 */
#include "engine/core/ensure.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

Object& Shell::field() {
    if (!board) {
        back = Canvas::onto(0, "Board");
        back->child("Backdrop").stretched().add<look::Backdrop>(palette, play.backdrop);
        // The painter reads the palette and the play through this shell whenever it draws, so the
        // drawing must not outlive the shell.
        if (play.paint) {
            back->child("World").stretched().add<look::Drawing>(
                [this](Painter& p, Rect box) { play.paint(p, box, palette); });
        }
        board = back->child("Field").stretched();
    }
    return *board;
}

// A home or side scene: a landscape, unless it has made a world of its own, and the header.
void Shell::dressMenu() {
    top->object().setActive(false);
    // Asks what the scene has already made, so this has to run after build().
    if (!Camera::main() && !board)
        Canvas::onto(0, "Home").add<look::Backdrop>(palette,
                                                    isHome() ? look::Backdrop::Outdoors : look::Backdrop::Lowland);
    if (scene.frame.title.empty()) return;
    Object& header = front->child("Header").stretched();
    // Comes first among the children of the front canvas, which the panels share.
    header.setSiblingIndex(0);
    const float y = look::Hud::topInset() + 80;
    look::iconButton(header, {104, y}, "ui/left", [this] { goHome(); });
    look::label(header, {540, y - 4}, scene.frame.title, look::round(84, palette.text()), 520);
}

Camera& Shell::flatWorld(float width) {
    auto& camera = stage().create("Camera").at(0, 0, -10).add<Camera>();
    lens = camera;
    camera.fitWidth(width);
    stage().create("Backdrop").ordered(-100).add<look::Backdrop>(palette, play.backdrop);
    // Converts screen pixels to world units: a world 10 wide on a screen 1080 wide gives about
    // 0.0093 for each pixel.
    worldBursts = stage().create("Bursts").ordered(100).add<look::Bursts>(palette, width / stage().screen().x);
    return camera;
}

// All that belongs to the play. Its landscape breathes by a clock of its own.
void Shell::standStill(bool still) {
    // The game is stopped by itself because on a board it sits under a canvas, and the loop below
    // passes over roots with a canvas. That is what lets the board's backdrop go on moving.
    game->object().setStill(still);
    for (Object* o : stage().roots())
        if (o != &object() && !o->kept() && !o->find<Canvas>()) o->setStill(still);
}

look::Bursts& Shell::bursts() {
    ensure(bool(worldBursts), "shell.bursts() needs flatWorld() or deepWorld(); a board adds look::Bursts of its own");
    return *worldBursts;
}

void Shell::shout(Vec3 at, std::string text, float size) {
    look::shoutOut(over(), seenAt(at), std::move(text), palette, size);
}

Camera& Shell::deepWorld(Vec3 eye, float degreesDown) {
    Object& o = stage().create("Camera").at(eye);
    o.setRotation(Quat::euler({degreesDown, 0, 0}));
    auto& camera = o.add<Camera>();
    lens = camera;
    camera.perspective = camera.deep = true;
    // Taller screens see more above and below, and as much at the sides.
    float taller = std::max(1.0f, stage().screen().y / 1920);
    // The tangent is scaled, not the angle: at a height of 2400, taller is 1.25 and 60 degrees
    // become about 71.6. Up to 1920 the angle stays as it is.
    camera.fovDegrees = 2 * toDegrees(std::atan(taller * std::tan(toRadians(camera.fovDegrees / 2))));
    camera.background = View::Background::Sky;
    camera.top = palette.sky;
    camera.middle = mix(palette.sky, palette.field, 0.5f);
    camera.bottom = palette.field;
    // These bursts lie on a canvas and not in the world, so followCamera() has to move them along.
    worldBursts = over().child("Bursts").add<look::Bursts>(palette);
    deepView.emplace();
    // Takes the play to be around the origin: an eye at (0, 6, -8) is 10 away. At least 1 keeps
    // the point that followCamera() watches in front of the camera.
    playDistance = std::max(1.0f, eye.length());
    return camera;
}

// Bursts of a deep world keep their places in it while the camera moves on.
void Shell::followCamera() {
    if (!deepView) return;
    View now = lens->view();
    Vec3 middle = now.pose.origin + now.pose.z * playDistance;
    // One point in the middle of the play stands for all bursts: they move as far as it has moved
    // on the screen since the last view. That view may only be replaced afterwards.
    worldBursts->shift((now.worldToScreen(middle) - deepView->worldToScreen(middle)).xy());
    deepView = now;
}

Object& Shell::sky() {
    ensure(bool(lens), "shell.sky() needs flatWorld() or deepWorld()");
    if (!behind) {
        // Beyond every mesh, and as large as the screen looks there.
        float far = lens->farPlane * 0.9f,
              half = lens->perspective ? far * std::tan(toRadians(lens->fovDegrees) / 2) : lens->halfHeight;
        // World units for each pixel at that distance: a half height of 8 on a screen of 1920
        // gives 16 / 1920, about 0.0083. It is worked out only once, so the camera's view has to
        // be set up before the first call.
        float unit = 2 * half / stage().screen().y;
        behind = lens->object().child("Sky").at(0, 0, far).scaled(unit).ordered(-100);
    }
    return *behind;
}

Object& Shell::over() {
    if (!above) above = Canvas::onto(5, "Over the world").child().stretched();
    return *above;
}

Vec3 Shell::seenAt(Vec3 world) const {
    ensure(bool(lens), "shell.seenAt() and shell.shout() need flatWorld() or deepWorld(); a board has look::shoutOut");
    // Moves the origin to the middle of the screen: on 1080 by 1920 the point (540, 960) becomes
    // (0, 0).
    return lens->toScreen(world) - stage().screen() / 2;
}

}  // namespace Tovani::Game
