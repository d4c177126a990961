/*
 * Sets its moving things up once, in start, and leaves the motion to movers and to drawings that
 * are repainted. Places are relative to this object, and gulls join one after another.
 */
#include "platform/home/sea_life.h"

#include "platform/kit/movers.h"
#include "platform/kit/one_by_one.h"
#include "platform/look/scenery.h"

namespace Tovani {

void SeaLife::start() {
    using engine::Painter, engine::Rect, engine::Vec2;
    engine::Object& rays = object().child("Rays").at(314, 330).with<Game::Rotate>(6.0f);
    rays.add<look::Drawing>([](Painter& p, Rect) {
        // Twelve strokes, 30 degrees apart, which leave the middle free.
        for (float degrees = 0; degrees < 360; degrees += 30)
            p.line(Vec2{112, 0}.rotated(degrees), Vec2{146, 0}.rotated(degrees), 12, engine::rgb(0xFFFAE6, 0.9f));
    });
    Game::pulse(rays);

    engine::Object& sail = object().child("Sail");
    sail.add<look::Drawing>([](Painter& p, Rect) { p.picture("sailboat", Vec2{}, 48, look::white.alpha(0.7f)); });
    Game::moveOnLine(sail, {230, 8, 0}, {20, 8, 0}, 5);

    run(Game::oneByOne(3, 1.7f, [this](int index) { addGull(index); }));
}

void SeaLife::addGull(int index) {
    engine::Object& gull = object().child("Gull");
    gull.add<look::Drawing>([index](engine::Painter& p, engine::Rect) {
        const float beat = 7 * look::sway(5, index);
        // One wing for each side, mirrored. The tip swings by the full beat and the elbow by half,
        // so the wing bends.
        for (float side : {-1.0f, 1.0f}) {
            const engine::Vec2 elbow{side * 13, 9 + beat / 2};
            p.line({}, elbow, 6, look::white);
            p.line(elbow, {side * 30, 2 + beat}, 5, look::white);
        }
    });
    // Unseen at first, so that it doesn't pop up before the fade.
    gull.setAlpha(0);
    gull.fadeTo(1, 0.8f);
    // Each index circles 22 wider, which keeps the paths apart.
    Game::moveOnCircle(gull, {-330, 340}, 50 + 22 * static_cast<float>(index), 0.5f);
}

}  // namespace Tovani
