#pragma once
#include "platform/kit/swing/swing_scene.h"

namespace Tovani::Game::Casual::SpiderUp {

constexpr float halfWidth = 5.1f;  ///< from the middle to the posts

/// A tall attic at daybreak: golden timber before a violet wall of boards, skylights and forgotten things.
struct Attic {
    const look::Palette& palette;

    void drawGable(engine::Painter& p, engine::Rect seen) const;
    void drawBeam(engine::Painter& p, engine::Rect box) const;
    void drawPosts(engine::Painter& p, engine::Rect seen) const;
    void drawFloor(engine::Painter& p, engine::Rect box) const;

private:
    engine::Color wall() const { return mix(palette.field, palette.main, 0.5f); }
    void drawSkylight(engine::Painter& p, engine::Vec2 at, int number) const;
    void drawShelf(engine::Painter& p, engine::Vec2 at, int number) const;
};

}  // namespace Tovani::Game::Casual::SpiderUp
