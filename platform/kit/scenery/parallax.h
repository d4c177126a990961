#pragma once
#include "platform/kit/strip.h"
#include "platform/look/scenery.h"

/// Layers of scenery that go by more slowly than the play.
namespace Tovani::Game {

/// `each(number, place)` for the things of an endless row, `apart` from each other, that lie between two places once
/// the row has gone `moved` backwards. Behind a camera at `eye`, a row that passes at a share of its speed has moved
/// `eye * (share - 1)`.
template <class Each>
void eachPassing(float behind, float ahead, float moved, float apart, Each each) {
    eachRepeat(behind + moved, ahead + moved, apart, [&](int number, float from) { each(number, from - moved); });
}

/// For a few things that come round again: `way` as a place in a `span` that has 0 in its middle.
inline float comingRound(float way, float span) { return look::wrapped(way, span) - span / 2; }

}  // namespace Tovani::Game
