#pragma once
#include <array>
#include <vector>

#include "engine/draw/painter.h"

namespace Tovani::Game {

/// A square picture that is sharp at the screen's full width: a drawing of `art/paintings/` with sprites on it.
/// Places in it are those of its drawing, 0 to 960 with y down.
class Painting {
public:
    static constexpr float side = 960;
    struct Figure {
        engine::Picture sprite;
        engine::Vec2 at;
        float size;
    };
    Painting() = default;
    explicit Painting(std::string_view name, std::vector<Figure> figures = {});
    std::vector<Figure> figures;

    /// `part` (0 to 1, y up) stretched over the box.
    void draw(engine::Painter& p, engine::Rect box, engine::Rect part = {0, 0, 1, 1}) const;
    static engine::Vec2 placeIn(engine::Rect box, engine::Vec2 at) {
        return {box.x + at.x / side * box.w, box.top() - at.y / side * box.h};
    }

private:
    std::array<engine::Picture, 4> quarters;
};

}  // namespace Tovani::Game
