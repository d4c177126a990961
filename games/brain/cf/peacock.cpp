/*
 * Draws a fan of feathers, one per colour, that brighten and fade as pairs are joined and parted.
 * show takes over the target states, update eases lit towards them, and draw turns lit into size
 * and colour. spread starts the clock behind the winning shake.
 */
#include "games/brain/cf/peacock.h"

#include "engine/core/time.h"
#include "engine/draw/painter.h"
#include "games/brain/cf/wool.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

void Peacock::awake() { bird = object().child("Bird").ordered(1).at(0, -34).add<look::Friend>("peacock", 250); }

void Peacock::show(std::vector<bool> now) {
    // Another number of colours means another board: it is taken over without a hop, and lit
    // restarts at 0 with the same length as joined.
    if (now.size() != joined.size()) {
        joined = now;
        lit.assign(now.size(), 0);
        proud = -1;
        return;
    }
    for (std::size_t i = 0; i < now.size(); ++i)
        if (now[i] && !joined[i]) bird->hop();
    joined = now;
}

void Peacock::spread() {
    proud = 0;
    bird->hop();
}

void Peacock::update() {
    if (proud >= 0) proud += Time::delta;
    for (std::size_t i = 0; i < lit.size(); ++i) lit[i] = clamp01(lit[i] + (joined[i] ? 1 : -1) * Time::delta / 0.3f);
}

void Peacock::draw(Painter& p) {
    const auto count = static_cast<float>(lit.size());
    // The fan grows by 26 degrees a feather up to six: 3 feathers span 78, 6 or more span 156.
    const float spread = std::min(156.0f, 26 * count) * (proud >= 0 ? 1.08f : 1);
    for (std::size_t i = 0; i < lit.size(); ++i) {
        // A single feather stands upright, which also avoids dividing by zero.
        const float share = count > 1 ? static_cast<float>(i) / (count - 1) - 0.5f : 0;
        // The shake dies away over two seconds.
        const float sway =
            proud >= 0 ? 5 * std::sin(proud * 14 + static_cast<float>(i)) * std::max(0.0f, 1 - proud / 2) : 0;
        const float full = ease::outBack(lit[i]), length = 236 + 22 * full;
        const Color wool = woolColor(static_cast<int>(i) + 1);
        const Color plume =
            mix(mix(palette.field, palette.main, 0.35f), mix(palette.main, palette.deep, 0.25f), lit[i]);
        p.push(Vec2{0, 10}, -share * spread + sway);
        p.line({0, 40}, {0, length - 30}, 9, palette.shaded().alpha(0.5f + 0.5f * lit[i]));
        p.ellipse({0, length - 36}, {27 + 5 * full, 44 + 5 * full}, plume);
        p.ellipse({0, length - 28}, {18 + 4 * full, 25 + 4 * full}, mix(plume, look::lit(wool), lit[i]));
        p.circle({0, length - 26}, 9 + 6 * full, mix(palette.shaded().alpha(0.4f), wool, lit[i]));
        p.pop();
    }
}

}  // namespace Tovani::Game::Brain::CF
