/*
 * Drives the engine without a display: it empties the stage, feeds touch events straight into the
 * input and runs frames by hand, so each step of a gesture gets a frame of its own.
 */
#pragma once
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"

/// An empty stage without a display, and a finger to touch it with.
struct FingerStage {
    FingerStage() {
        engine::startEngine();
        engine::stage().clear();
        for (auto part : engine::stage().systems()) part->sceneLeft();
        engine::stage().setScreen({1080, 1920});
        engine::Input::reset();
    }
    ~FingerStage() { engine::stage().clear(); }

    void frame(int count = 1) {
        while (count-- > 0) engine::stage().runFrame();
    }
    void down(engine::Vec2 at, int finger = 0) { engine::Input::feed({engine::TouchEvent::Down, finger, at}); }
    void move(engine::Vec2 at, int finger = 0) { engine::Input::feed({engine::TouchEvent::Move, finger, at}); }
    void up(engine::Vec2 at, int finger = 0) { engine::Input::feed({engine::TouchEvent::Up, finger, at}); }
    void tap(engine::Vec2 at) { down(at), frame(), up(at), frame(); }
    // From 0 to 80 in 8 steps the moves land on 10, 20 and so on to 80, so the finger lifts where
    // the last move left it.
    void drag(engine::Vec2 from, engine::Vec2 to, int steps = 8) {
        down(from), frame();
        for (int i = 1; i <= steps; ++i)
            move(mix(from, to, static_cast<float>(i) / static_cast<float>(steps))), frame();
        up(to), frame();
    }
};
