#pragma once
#include <optional>

#include "engine/scene/stage.h"
#include "platform/kit/grid.h"
#include "platform/look/hud.h"

namespace Tovani::Game {

/// Where the square cells of a board lie round its object's (0, 0). Row 0 is at the top.
struct GridLayout {
    int columns = 1, rows = 1;
    float cell = 1;

    engine::Rect box() const { return engine::Rect::centred({}, engine::Vec2(columns, rows) * cell); }
    engine::Vec2 centre(Index at) const { return {box().x + (at.x + 0.5f) * cell, box().top() - (at.y + 0.5f) * cell}; }
    std::optional<Index> cellAt(engine::Vec2 place) const {
        const float x = (place.x - box().x) / cell, y = (box().top() - place.y) / cell;
        if (x < 0 || y < 0 || x >= columns || y >= rows) return {};
        return Index{static_cast<int>(x), static_cast<int>(y)};
    }
};

/// The size of the cells of a grid that fills `room`.
inline engine::Vec2 cellSize(engine::Vec2 room, int columns, int rows, engine::Vec2 spacing, bool square = false) {
    const engine::Vec2 count{static_cast<float>(columns), static_cast<float>(rows)};
    const engine::Vec2 free = room - spacing * (count - engine::Vec2{1, 1});
    return {free.x / count.x, square ? free.x / count.x : free.y / count.y};
}

/// What a board and its buttons have of the screen, counted from its middle: below the HUD, within the margins.
inline engine::Rect freeRoom(float marginBelow = 48) {
    const float half = engine::stage().screen().y / 2, bottom = engine::stage().bottomInset + marginBelow - half;
    return {-492, bottom, 984, half - look::Hud::below() - bottom};
}

}  // namespace Tovani::Game
