#pragma once
#include <functional>
#include <vector>

#include "platform/look/pieces.h"

namespace look {

/// The five bursts of the app, in the coordinates of their object; at most 60 pieces are alive at once.
class Bursts : public engine::Behaviour {
public:
    /// `unit`: length of one screen unit in the object's coordinates (1 on a canvas, usually 0.01 in the world).
    explicit Bursts(const Palette& palette, float unit = 1) : palette(palette), unit(unit) {}

    void dust(Vec2 at);                                 ///< something lands
    void spark(Vec2 at, float radius = 90);             ///< merge, perfect hit; stars at the rim
    void crumbs(Vec2 at, Color color, int count = 10);  ///< something breaks
    void confetti();                                    ///< record, win: once, from both lower corners of the screen
    /// Copies of a picture fly in an arc to where they are counted; `arrived` once for each.
    void flight(const char* picture, Vec2 from, Vec2 to, int count = 6, std::function<void()> arrived = {});

    void shift(Vec2 by);  ///< all at once, when what they belong to moves

    void update() override;
    void draw(Painter& p) override;

private:
    enum Shape : uint8_t { Circle, Glow, Star, Square, Strip, Sprite };
    struct Piece {
        Shape shape;
        Color color;
        Vec2 at, speed;
        float size, angle = 0, spin = 0, gravity = 0, age = 0, life = 1;
        Vec2 from, to;
        engine::Picture picture;
        std::function<void()> arrived;
    };
    void add(Piece piece);
    std::vector<Piece> pieces;
    const Palette& palette;
    float unit;
};

}  // namespace look
