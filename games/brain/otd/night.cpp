#include "games/brain/otd/night.h"

#include "engine/core/time.h"
#include "engine/scene/object.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

void Night::draw(Painter& p) {
    const Rect sky = object().rect();
    const Vec2 moon{sky.x + 196, sky.top() - 400};
    const Color light = rgb(0xFFF6DC);
    p.glow(moon, {330, 330}, light.alpha(0.22f));
    p.circle(moon, 84, light);
    p.circle(moon + Vec2{-26, 18}, 15, mix(light, palette.field, 0.22f));
    p.circle(moon + Vec2{22, -24}, 20, mix(light, palette.field, 0.22f));
    p.circle(moon + Vec2{34, 26}, 10, mix(light, palette.field, 0.22f));
    static constexpr Vec2 stars[] = {{420, 330}, {610, 420}, {840, 330},  {980, 480},
                                     {70, 620},  {760, 250}, {1010, 700}, {340, 520}};
    for (int i = 0; i < 8; ++i) {
        const auto twinkle = static_cast<float>(std::sin(Time::now * 1.3 + i * 2.1));
        p.sparkle({sky.x + stars[i].x, sky.top() - stars[i].y}, 11 + 4 * twinkle,
                  look::white.alpha(0.55f + 0.25f * twinkle));
    }
}

}  // namespace Tovani::Game::Brain::OTD
