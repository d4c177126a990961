#include <gtest/gtest.h>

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
        const auto verdict = app::Watch(player).over([&] { return deed(), player.frame(), std::string(); });
        EXPECT_EQ(verdict.good, good) << verdict.line;
    }
    sounds().stopMusic(0);
}

TEST_F(Checks, TheMonkeyFindsADeadEndInFewTouches) {
    look::button(Canvas::onto(), {540, 900}, 600, {.text = "关闭"}, [] {});
    const auto verdict = app::monkey(player, nullptr, 10, 1);
    EXPECT_FALSE(verdict.good);
    EXPECT_NE(verdict.line.find("nothing leaves"), std::string::npos) << verdict.line;
}

TEST_F(Checks, OverlappingDragsTakeTheNextFingerAndKeysAreHeld) {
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
