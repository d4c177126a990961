#pragma once
#include <functional>

#include "engine/input/input.h"
#include "games/eliminate/v2048/rules.h"

namespace Tovani::Game::Eliminate::V2048 {

using OnMove = std::function<void(MoveDirection)>;

/// The arrow keys: one move a frame.
struct InputManager : engine::Behaviour {
    explicit InputManager(OnMove move) : move(std::move(move)) {}
    OnMove move;

    void update() override {
        using engine::Key;
        using enum MoveDirection;
        for (auto [key, direction] :
             {std::pair{Key::Right, Right}, {Key::Left, Left}, {Key::Up, Up}, {Key::Down, Down}})
            if (engine::Input::pressed(Key::Code{key})) return move(direction);
    }
};

/// Swipes over its object. One counts when the finger lifts, so a move can be thought better of.
struct TouchInputManager : engine::Behaviour {
    static constexpr float minSwipeDist = 50, maxSwipeTime = 1.5f;
    explicit TouchInputManager(OnMove move) : move(std::move(move)) {}
    OnMove move;

    void onPress(const engine::Touch&) override {}
    void onRelease(const engine::Touch& touch) override {
        using enum MoveDirection;
        const engine::Vec2 way = touch.position - touch.start;
        const bool isSwipe = touch.time < maxSwipeTime && way.length() > minSwipeDist;
        if (isSwipe) move(std::fabs(way.x) > std::fabs(way.y) ? (way.x >= 0 ? Right : Left) : (way.y >= 0 ? Up : Down));
    }
};

}  // namespace Tovani::Game::Eliminate::V2048
