#pragma once
#include "platform/look/scenery.h"

/// Scenery without an end: it is only drawn, and so needs no Strip.
namespace Tovani::Game {

/// `each(number, from)` for every repeat of an endless row that shows between two places.
template <class Each>
void eachRepeat(float behind, float ahead, float length, Each each) {
    for (int number = static_cast<int>(std::floor(behind / length)); static_cast<float>(number) * length < ahead;
         ++number)
        each(number, static_cast<float>(number) * length);
}

/// The same for a row that has gone `moved` backwards. Behind a camera at `eye`, one that passes at a share of its
/// speed has moved `eye * (share - 1)`.
template <class Each>
void eachPassing(float behind, float ahead, float moved, float apart, Each each) {
    eachRepeat(behind + moved, ahead + moved, apart, [&](int number, float from) { each(number, from - moved); });
}

/// For a few things that come round again: `way` as a place in a `span` that has 0 in its middle.
inline float comingRound(float way, float span) { return look::wrapped(way, span) - span / 2; }

}  // namespace Tovani::Game
