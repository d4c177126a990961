#pragma once
#include "platform/look/rope.h"
#include "platform/look/scenery.h"

namespace Tovani::Game {

struct Bunting {
    look::RopeLook cord;
    int flags;
    float drop;  ///< from the cord to a flag's tip
};

/// Flags that flutter on a sagging cord, in these colours by turns.
inline void drawBunting(engine::Painter& p, engine::Vec2 from, engine::Vec2 to, const Bunting& bunting,
                        std::initializer_list<engine::Color> colors) {
    const auto onCord = [&](float flag) { return look::onRope(from, to, bunting.cord, flag / bunting.flags); };
    look::drawRope(p, from, to, bunting.cord);
    for (int i = 0; i < bunting.flags; ++i) {
        const engine::Vec2 hang = engine::Vec2{0.08f * look::sway(1.5f, i), -1} * bunting.drop;
        p.polygon({onCord(i + 0.1f), onCord(i + 0.9f), onCord(i + 0.5f) + hang}, colors.begin()[i % colors.size()]);
    }
}

}  // namespace Tovani::Game
