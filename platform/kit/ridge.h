#pragma once
#include "platform/kit/scenery/band.h"

namespace Tovani::Game {

/// An endless row of hills or dunes across a box and down to its lower edge, in screen units.
struct Ridge {
    float level, swell;  ///< its mean height, and how far it strays from that
    float wave;          ///< from one top to the next
    float travelled = 0;

    float heightAt(float x) const {
        const float turn = (x + travelled) / wave * 2 * engine::pi;
        return level + swell * (0.7f * std::sin(turn) + 0.3f * std::sin(turn * 0.43f + 1));
    }
    void draw(engine::Painter& p, engine::Rect box, engine::Color top, engine::Color foot) const {
        const Band<48> land(box.x, box.right(), box.y, [this](float x) { return heightAt(x); });
        land.fill(p, engine::Paint::linear({0, level + swell}, top, {0, box.y}, foot));
    }
};

}  // namespace Tovani::Game
