#pragma once
#include "engine/draw/painter.h"
#include "games/racing/mb/track.h"
#include "platform/look/palette.h"

/// Dry hills, stone walls and balloons, in world units.
namespace Tovani::Game::Racing::MB {

/// The colour of the sky, which turns into another one two seconds after each change.
class ColorManager {
public:
    engine::Color background = colors[0];
    void advance(float seconds, engine::Random& random);

private:
    static constexpr engine::Color colors[]{engine::rgb(0x8FD8CC), engine::rgb(0xFFC78C), engine::rgb(0x9DD2FA),
                                            engine::rgb(0xF7B9A8), engine::rgb(0xF5D77E)};
    static constexpr float timeToChangeColor = 3;
    engine::Color next;
    float time = 0;
    bool can = false;  // a change is running
};

struct Hills {
    const look::Palette& palette;
    const TrackGenerator& track;
    static constexpr float cliff = -6;  ///< closes the track behind the start

    void drawDistance(engine::Painter& p, engine::Rect seen, engine::Color sky) const;
    void drawWayside(engine::Painter& p, engine::Rect seen) const;
    void drawCrossing(engine::Painter& p, engine::Rect seen, const Crossing& crossing) const;
    void drawGround(engine::Painter& p, engine::Rect seen) const;
    void drawWarning(engine::Painter& p, Vec2 at) const;  ///< a sign: wall ahead

private:
    void drawStones(engine::Painter& p, engine::Rect wall) const;
    void drawLayer(engine::Painter& p, engine::Rect seen, float from, float to, const engine::Paint& paint) const;
};

}  // namespace Tovani::Game::Racing::MB
