/*
 * Tests the tools that judge the app in play: a watch that reports faults while a deed runs, a
 * monkey that touches what it finds, and a search for layout faults. Small faulty scenes are built
 * on purpose, and the verdict has to name what is wrong with them. The stage is shared, so the
 * fixture clears it after each test.
 */
#include <gtest/gtest.h>

#include "app/play/layout.h"
#include "app/play/monkey.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/notices.h"
#include "platform/look/pieces.h"

namespace {

using namespace engine;

struct Checks : testing::Test {
    ~Checks() override { stage().clear(); }
    app::VirtualPlayer player;
};

TEST_F(Checks, WhatIsMissingOrToldAsAnErrorIsAFault) {
    const std::pair<std::function<void()>, bool> cases[]{
        {[] { sounds().play("pop"), Tovani::toast("购买成功！"); }, true},
        {[] { sounds().play("misspelt"); }, false},
        {[] { sounds().playMusic("misspelt"); }, false},
        {[] { Picture{"misspelt"}; }, false},
        {[] { Tovani::toast("数据错误！"); }, false},
    };
    for (const auto& [deed, good] : cases) {
        // The frame runs inside the watch, so that what the deed sets off in it is judged too.
        const auto verdict = app::Watch(player).over([&] { return deed(), player.frame(), std::string(); });
        EXPECT_EQ(verdict.good, good) << verdict.line;
    }
    sounds().stopMusic(0);
}

TEST_F(Checks, TheMonkeyFindsADeadEndInFewTouches) {
    // The only button does nothing, so no touch leads away from here.
    look::button(Canvas::onto(), {540, 900}, 600, {.text = "关闭"}, [] {});
    const auto verdict = app::monkey(player, nullptr, 10, 1);
    EXPECT_FALSE(verdict.good);
    EXPECT_NE(verdict.line.find("nothing leaves"), std::string::npos) << verdict.line;
}

// Claims a text and a box but paints neither, for the case "never painted".
struct Silent : Behaviour, ShowsText {
    std::string shownText() const override { return "1,280"; }
    Rect shownBox() const override { return Rect::centred({}, {300, 100}); }
};

TEST_F(Checks, ALayoutsFaultsAreFound) {
    app::Display display(540, 960);
    const auto write = [](Object& canvas, Vec2 at, std::string text, float size, float width = 0) {
        look::label(canvas, at, std::move(text), look::round(size), width);
    };
    // Each scene has exactly one fault, named by a part of its message, or none for nullptr. With
    // bars of 90 and 144 on a canvas 1920 high, the lower bar begins at 1776, which a button
    // around 1760 reaches.
    const std::pair<std::function<void(Object&)>, const char*> cases[]{
        {[&](Object& o) { write(o, {540, 900}, "果园", 60); }, nullptr},
        {[](Object& o) { look::button(o, {540, 1760}, 600, {}, [] {}); }, "lower bar"},
        {[&](Object& o) { write(o, {540, 60}, "果园", 60); }, "upper bar"},
        {[&](Object& o) { write(o, {1060, 900}, "果园", 60); }, "leaves the screen"},
        {[&](Object& o) { write(o, {540, 900}, "果园", 20); }, "tiny"},
        {[&](Object& o) { write(o, {540, 900}, "一颗果子，一个游戏", 84, 400); }, "breaks"},
        {[&](Object& o) { write(o, {540, 900}, "果园", 60), write(o, {560, 930}, "农场", 60); }, "lies over"},
        {[&](Object& o) {
             write(o, {540, 900}, "果园", 60);
             look::place(o, 640, 900, {160, 160}).add<look::Card>(20.0f);
         },
         "covered"},
        {[](Object& o) { o.child().add<Silent>(); }, "never painted"},
    };
    for (const auto& [build, expected] : cases) {
        stage().clear();
        stage().topInset = 90, stage().bottomInset = 144;
        build(Canvas::onto());
        const auto faults = app::layoutFaults(display, player);
        // Stops the test on a wrong count, because the next line reads the first fault.
        ASSERT_EQ(faults.size(), expected ? 1u : 0u) << (expected ? expected : "") << testing::PrintToString(faults);
        EXPECT_TRUE(!expected || faults[0].find(expected) != std::string::npos) << faults[0];
    }
    stage().topInset = stage().bottomInset = 0;
}

TEST_F(Checks, OverlappingDragsTakeTheNextFingerAndKeysAreHeld) {
    // Both drags stay in place and so are held fingers: after 0.2 seconds both are down, after 0.5
    // only the first, and after 1.1 none.
    player.startDrag({{100, 100}, {100, 100}}, 1);
    player.startDrag({{900, 100}, {900, 100}}, 0.3);
    player.holdKey("left", 0.3);
    player.wait(0.2);
    EXPECT_EQ(Input::position(1).x, 900);
    EXPECT_EQ(Input::fingers(), 2);
    EXPECT_EQ(Input::horizontal(), -1);
    player.wait(0.3);
    EXPECT_EQ(Input::fingers(), 1);
    EXPECT_EQ(Input::horizontal(), 0);
    player.wait(0.6);
    EXPECT_EQ(Input::fingers(), 0);
}

}  // namespace
