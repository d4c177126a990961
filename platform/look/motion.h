#pragma once
#include "engine/ui/label.h"
#include "platform/look/pieces.h"

/// The few motions that everything shares. Input never waits for one of them.
namespace look {

using engine::Tween;

Tween pop(Object& o);                     ///< appears: .6 → 1.08 → 1
Tween swell(Object& o);                   ///< merge or gain: 1 → 1.14 → 1
Tween refuse(Object& o);                  ///< sideways, dying away
void squash(Object& o);                   ///< landing: flat, a little long, itself again
Tween bob(Object& o, float height = 10);  ///< endless; for the current fruit and a start panel's hero only
/// Runs to its value and ends with a pop; `before` and `after` stand around the number.
Tween countUp(engine::Label& label, double from, double to, int decimals = 0, std::string before = {},
              std::string after = {});

/// A word that pops up over the play, turned a little, and fades: "+128", "完美".
void shoutOut(Object& parent, engine::Vec3 at, std::string text, const Palette& palette, float size = 96);

}  // namespace look
