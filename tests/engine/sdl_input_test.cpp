/*
 * Feeds hand-made SDL events to the input layer and reads them back as positions, presses and
 * tilt. Events take effect when the stage runs its next frame, so each group is followed by one.
 * SDL counts y downwards and the engine upwards on a screen of 1080 by 1920, so each expected y is
 * turned over.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/sdl_input.h"
#include "tests/engine/finger.h"

using namespace engine;

TEST(SdlInput, FingersAndMouseArriveInUnitsOfTheScreen) {
    FingerStage s;
    // SDL gives fingers as fractions of the window: (0.25, 0.25) becomes (270, 1440), because 1920
    // * 0.75 = 1440.
    auto finger = [](uint32_t type, SDL_FingerID id, float x, float y) {
        SDL_Event e{};
        e.type = type;
        e.tfinger.fingerId = id, e.tfinger.x = x, e.tfinger.y = y;
        feedSdl(e, {540, 960});
    };
    // The mouse comes in window pixels. This window has half the screen's size, so (270, 240)
    // becomes (540, 1920 - 480).
    auto mouse = [](uint32_t type, int x, int y, uint32_t which = 0) {
        SDL_Event e{};
        e.type = type;
        e.button.which = which, e.button.button = SDL_BUTTON_LEFT, e.button.x = x, e.button.y = y;
        feedSdl(e, {540, 960});
    };
    finger(SDL_FINGERDOWN, 90001, 0.25f, 0.25f), finger(SDL_FINGERDOWN, 7, 0.5f, 1), s.frame();
    EXPECT_EQ(Input::position(0), Vec2(270, 1440));
    EXPECT_EQ(Input::position(1), Vec2(540, 0));
    finger(SDL_FINGERUP, 90001, 0.25f, 0.25f), finger(SDL_FINGERMOTION, 7, 1, 0.5f), s.frame();
    EXPECT_EQ(Input::position(1), Vec2(1080, 960));
    finger(SDL_FINGERDOWN, 90002, 0, 0), s.frame();  // the free place
    EXPECT_TRUE(Input::pressed(0));
    finger(SDL_FINGERUP, 90002, 0, 0), finger(SDL_FINGERUP, 7, 0, 0), s.frame();
    EXPECT_EQ(Input::fingers(), 0);

    mouse(SDL_MOUSEBUTTONDOWN, 100, 100, SDL_TOUCH_MOUSEID), s.frame();  // a finger told twice
    EXPECT_EQ(Input::fingers(), 0);
    mouse(SDL_MOUSEBUTTONDOWN, 270, 240), s.frame();
    EXPECT_TRUE(Input::pressed());
    EXPECT_EQ(Input::position(), Vec2(540, 1440));
    mouse(SDL_MOUSEBUTTONUP, 270, 240), s.frame();
    EXPECT_TRUE(Input::released());

    stage().setScreen({1920, 1080});  // a wide window: the whole screen stands in its middle
    EXPECT_EQ(stage().screen(), Vec2(1080, 1920));
    SDL_Event e{};
    // The screen is fitted by height, so a pixel counts 1920 / 1080 units. 90 pixels right of the
    // middle are 160 units, which gives 540 + 160 = 700.
    e.type = SDL_MOUSEMOTION, e.motion.x = 960 + 90, e.motion.y = 270;
    feedSdl(e, {1920, 1080}), s.frame();
    EXPECT_NEAR(distance(Input::position(), {700, 1440}), 0, 0.1);
}

TEST(SdlInput, TiltPointsToTheLowerEdge) {
    FingerStage s;
    SDL_Event e{};
    // The sine of 30 degrees is 0.5, so half of gravity lies along x.
    e.type = SDL_SENSORUPDATE, e.sensor.data[0] = -SDL_STANDARD_GRAVITY / 2;  // the right edge 30 degrees down
    feedSdl(e, {540, 960}), s.frame(2);
    EXPECT_FLOAT_EQ(Input::tilt().x, 0.5f);
}
