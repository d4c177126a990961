/*
 * Drives the widgets with a simulated finger, mouse and keyboard and checks what a player would
 * notice: taps, offsets, kept text, rows on screen. UiTest gives each test a stage and a canvas;
 * widgets go in as children of the canvas, centred on {540, 960} unless moved. Most input is
 * followed by s.frame(), so that the widgets have reacted before the next check reads them. Y
 * grows upward, so a finger going from 990 to 1190 moves a list on by 200.
 */
#include <gtest/gtest.h>

#include <SDL.h>

#include "engine/device/phone.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/fader.h"
#include "engine/ui/fixed_scroll_view.h"
#include "engine/ui/label.h"
#include "engine/ui/page_view.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_input.h"
#include "engine/ui/visible_texts.h"
#include "tests/engine/finger.h"

using namespace engine;

namespace {

class UiTest : public testing::Test {
protected:
    FingerStage s;
    Object& canvas = Canvas::onto();

    std::string texts() {
        std::string all;
        for (auto& t : visibleTexts()) all += t.text + " ";
        return all;
    }
};

}  // namespace

TEST_F(UiTest, ListTakesTheFingerFromAButton) {
    auto& list = canvas.child().sized(800, 800).add<ScrollView>();
    list.content().sized(800, 3000);
    int taps = 0;
    auto& button = list.content().child().anchored({0.5f, 1}).at(0, -400).sized(800, 800).add<Button>();
    button.onTapped = [&] { ++taps; };
    s.tap({540, 960});
    EXPECT_EQ(taps, 1);
    s.down({540, 960}), s.frame();
    s.move({540, 990}), s.frame();
    // The first 30 units go into taking the finger from the button. The offset counts from there:
    // 1190 - 990 = 200.
    EXPECT_FALSE(button.isPressed());
    s.move({540, 1190}), s.frame();
    EXPECT_NEAR(list.offset().y, 200, 1);
    s.up({540, 1190}), s.frame(2);
    EXPECT_EQ(taps, 1);
    EXPECT_GT(list.offset().y, 210);  // glides on
    s.frame(600);
    EXPECT_FALSE(list.moving());

    list.scrollTo({}, false);  // sideways is not the list's way
    s.down({540, 960}), s.frame();
    // 200 across against 5 up: the list leaves the finger alone, and the release, still inside the
    // button, is a tap.
    s.move({740, 965}), s.frame();
    EXPECT_TRUE(button.isPressed());
    s.up({740, 965}), s.frame();
    EXPECT_EQ(taps, 2);
}

TEST_F(UiTest, FixedListNeitherGlidesNorPassesItsEnds) {
    auto& list = canvas.child().sized(800, 800).add<FixedScrollView>();
    list.content().sized(800, 3000);
    list.content().child().stretched().add<Button>();
    s.down({540, 960}), s.frame();
    // Pulls 300 past the start, where the offset stays 0. The overshoot isn't remembered: going
    // back from 660 to 860 yields the full 200, and the frames after release add no glide.
    for (float y : {930.0f, 660.0f}) s.move({540, y}), s.frame();
    EXPECT_EQ(list.offset().y, 0);
    s.move({540, 860}), s.frame();
    s.up({540, 860}), s.frame(60);
    EXPECT_NEAR(list.offset().y, 200, 1);
}

TEST_F(UiTest, ListSpringsBackFromItsEnds) {
    auto& list = canvas.child().sized(800, 800).add<ScrollView>();
    list.content().sized(800, 1000);
    s.down({540, 960}), s.frame();
    s.move({540, 660}), s.frame();
    // The finger has gone 300 beyond the start, but the list follows only part of the way.
    EXPECT_LT(list.offset().y, -50);
    EXPECT_GT(list.offset().y, -250);
    s.up({540, 660}), s.frame(120);
    EXPECT_EQ(list.offset().y, 0);
    // The furthest offset is content less view, 1000 - 800 = 200.
    list.scrollTo({0, 5000});
    s.frame(120);
    EXPECT_EQ(list.offset().y, 200);
}

TEST_F(UiTest, ClippedRowsCannotBeTouched) {
    auto& list = canvas.child().sized(800, 800).add<ScrollView>();
    int taps = 0;
    list.content().sized(800, 3000).child().anchored({0.5f, 1}).at(0, -900).sized(800, 100).add<Button>().onTapped =
        [&] { ++taps; };
    // The view covers y 560 to 1360, and the row lies at 1360 - 900 = 460, below it. Scrolling by
    // 300 lifts the row to 760.
    s.tap({540, 460});
    EXPECT_EQ(taps, 0);
    list.scrollTo({0, 300}, false);
    s.tap({540, 760});
    EXPECT_EQ(taps, 1);
}

TEST_F(UiTest, RecyclingListReusesItsRows) {
    auto& list = canvas.child().sized(800, 1000).add<RecyclingList>();
    int made = 0;
    std::map<Object*, int> shown;
    list.rows(10000, 100, 20, [&](Object&) { ++made; }, [&](Object& row, int index) { shown[&row] = index; });
    // Checks the place of each active row: a height of 100 and a gap of 20 put row i at -120 * i.
    // Inactive rows keep their last index in shown, so they must be skipped.
    auto onScreen = [&] {
        std::set<int> seen;
        for (auto& [row, index] : shown)
            if (row->active()) {
                EXPECT_NEAR(row->position().y, -120.0f * static_cast<float>(index), 0.1f);
                seen.insert(index);
            }
        return seen;
    };
    s.frame();
    EXPECT_TRUE(onScreen().contains(0));
    list.reveal(7000, false);
    auto seen = onScreen();
    // With row 7000 at the lower edge the view starts at 7000 * 120 + 100 - 1000 = 839100. Row
    // 6992 spans 839040 to 839140, so a strip of it still shows.
    for (int i = 6992; i <= 7000; ++i) EXPECT_TRUE(seen.contains(i)) << i;
    list.reveal(9999, false);
    EXPECT_TRUE(onScreen().contains(9999));
    EXPECT_LT(made, 14);
    list.setCount(3);
    s.frame(200);
    EXPECT_EQ(onScreen(), (std::set<int>{0, 1, 2}));
}

TEST_F(UiTest, PagesSnap) {
    auto& pages = canvas.child().sized(1000, 800).add<PageView>();
    for (int i = 0; i < 3; ++i) pages.addPage();
    int told = -1;
    pages.onPageChanged = [&](int page) { told = page; };
    s.drag({700, 960}, {400, 960}, 3);  // a flick of less than half a page
    s.frame(90);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(pages.offset().x, 1000);
    pages.goTo(9);
    s.frame(90);
    EXPECT_EQ(pages.page(), 2);
}

TEST_F(UiTest, SliderKeepsToItsStepsAndEnds) {
    auto& slider = canvas.child().sized(500, 50).add<Slider>(1.0f, 5.0f, true);
    slider.setValue(9);
    EXPECT_EQ(slider.value(), 5);
    std::vector<float> told;
    slider.onChanged = [&](float v) { told.push_back(v); };
    // The slider spans x 290 to 790, so the drag begins at its middle, 3, and finishes beyond its
    // low end, held at 1. A whole value is told once, however many steps the finger takes over it.
    s.drag({540, 960}, {100, 960}, 40);
    EXPECT_EQ(told, (std::vector<float>{3, 2, 1}));
}

TEST_F(UiTest, TextInputTakesWhatItsKindAllows) {
    // The limit counts characters, not bytes: "苹果a" is three characters but seven bytes in UTF-8.
    // A limit of 0 cuts nothing, and the second minus is dropped because it isn't in front.
    struct {
        TextInput::Kind kind;
        int limit;
        const char *typed, *kept;
    } cases[]{{TextInput::Kind::Text, 3, "苹果a树", "苹果a"},
              {TextInput::Kind::Phone, 11, "+86 139-0000", "+861390000"},
              {TextInput::Kind::Number, 0, "-1x-2", "-12"}};
    for (auto& c : cases) {
        auto& input = canvas.child().sized(600, 120).add<TextInput>("", c.kind, c.limit);
        s.frame(30), s.tap({540, 960});
        Input::type(c.typed), s.frame();
        EXPECT_EQ(input.text(), c.kept);
        // The idle frames keep earlier taps apart from the two that select. A newline must not
        // replace the selection, while "7" does.
        s.frame(30), s.tap({540, 960}), s.tap({540, 960});  // all selected
        Input::type("\n"), s.frame();
        EXPECT_EQ(input.text(), c.kept);
        Input::type("7"), s.frame();
        EXPECT_EQ(input.text(), "7");
        input.object().destroy();
    }
}

TEST_F(UiTest, TextInputEditsBetweenCharacters) {
    auto& input = canvas.child().sized(600, 120).add<TextInput>();
    int done = 0, dismissed = 0, back = 0;
    input.onDone = [&] { ++done; };
    input.onDismissed = [&] { ++dismissed; };
    struct Back : Behaviour {
        int& count;
        explicit Back(int& c) : count(c) {}
        // The raised count is not 0, so this returns true. An escape that got past the field would
        // show in back.
        bool onBack() override { return ++count; }
    };
    canvas.add<Back>(back);
    auto press = [&](std::string_view key) { Input::key(key, true), Input::key(key, false), s.frame(); };
    s.tap({540, 960});
    Input::type("苹果"), s.frame();
    // Each key crosses one whole character: the cursor lands between 苹 and 果, and only 苹 goes.
    press("left"), press("backspace");
    Input::type("水"), s.frame();
    EXPECT_EQ(input.text(), "水果");
    press("enter");
    EXPECT_EQ(done, 1);
    Input::type("x"), s.frame();
    EXPECT_EQ(input.text(), "水果");
    s.tap({540, 960}), press("escape");
    s.tap({540, 960}), s.tap({540, 100});
    EXPECT_EQ(dismissed, 2);
    EXPECT_EQ(back, 0);
}

TEST_F(UiTest, VisibleTextsAreThoseAPlayerCanReach) {
    auto& button = canvas.child().at(0, 300).sized(400, 150).add<Button>();
    // Markup tags are left out of the reported text, while "<3", added without markup, stays as
    // written.
    button.object().child().add<Label>("<size=50>开始</size>", TextStyle{.markup = true});
    canvas.child().at(0, -300).add<Label>("<3").object().setAlpha(1);
    canvas.child().add<Label>("faded").object().setAlpha(0);
    canvas.child().add<Label>("off").object().setActive(false);
    canvas.child().at(3000, 0).add<Label>("outside");
    auto& list = canvas.child().at(0, -600).sized(400, 200).add<ScrollView>();
    // 300 below the top of a list only 200 high, so the list clips it away.
    list.content().child().anchored({0.5f, 1}).at(0, -300).add<Label>("below");
    EXPECT_EQ(texts(), "开始 <3 ");

    auto found = visibleTexts();
    int taps = 0;
    button.onTapped = [&] { ++taps; };
    s.tap(findText(found, "开始")->box.centre());
    EXPECT_EQ(taps, 1);

    auto& veil = canvas.child().stretched();
    // The Blocker covers the canvas, so the texts beneath it are out of reach. Its own child lies
    // above it and stays.
    veil.add<Blocker>();
    veil.child().add<Label>("panel");
    EXPECT_EQ(texts(), "panel ");
}

TEST_F(UiTest, FaderStopsTouchesOnlyWhileSeen) {
    int taps = 0;
    canvas.child().sized(400, 150).add<Button>().onTapped = [&] { ++taps; };
    fader().cover(0.1f);
    s.frame(10);
    s.tap({540, 960});
    EXPECT_EQ(taps, 0);
    fader().uncover(0.1f);
    s.frame(10);
    s.tap({540, 960});
    EXPECT_EQ(taps, 1);
}

TEST_F(UiTest, TheWheelScrollsTheListUnderTheMouse) {
    auto& list = canvas.child().sized(400, 400).add<ScrollView>();
    list.content().sized(400, 2000);
    list.content().child().stretched().add<Button>();
    // {100, 100} is outside the list, which spans x 340 to 740 and y 760 to 1160. Over the list a
    // wheel step of -2 makes 400, and the button filling the content doesn't swallow it.
    for (auto [mouse, offset] : {std::pair(Vec2{100, 100}, 0), {Vec2{540, 960}, 400}}) {
        s.move(mouse), Input::feedWheel(-2), s.frame(60);
        EXPECT_EQ(list.offset().y, offset);
    }
}

TEST_F(UiTest, WhatWasCopiedIsPastedIntoAField) {
    // SDL's clipboard needs the video subsystem, and the dummy driver starts that without a
    // display. The hint must be set before the subsystem starts.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    auto& input = canvas.child().sized(600, 120).add<TextInput>("", TextInput::Kind::Phone, 11);
    input.focus();
    phone().copyText("139 0000");
    Input::key(Key::Control, true), s.frame();
    // Pastes 1390000 without the space, selects and copies it, pastes over the selection, then
    // pastes again: 14 digits cut to 11 give 13900001390.
    for (std::string_view key : {"v", "a", "c", "v", "v"}) Input::key(key, true), Input::key(key, false), s.frame();
    Input::key(Key::Control, false), s.frame();
    EXPECT_EQ(input.text(), "13900001390");
    input.leave();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(UiTest, TabGoesRoundTheFieldsInReach) {
    auto field = [&](float y) { return &canvas.child().at(0, y).sized(600, 120).add<TextInput>(); };
    // Lies under the Blocker added next, so Tab must pass over it, going from upper to lower and
    // round to upper.
    field(600);
    canvas.child().stretched().add<Blocker>();
    TextInput *lower = field(-200), *upper = field(200);
    upper->focus();
    for (auto next : {lower, upper}) {
        Input::key(Key::Tab, true), Input::key(Key::Tab, false), s.frame();
        EXPECT_TRUE(next->focused());
    }
}
