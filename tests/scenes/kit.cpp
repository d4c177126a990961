/*
 * Registers two scenes by name: one lays the shared pieces out on a canvas, the other empties the
 * settings and goes to the start. The registration runs while the program's globals are set up, so
 * no call is needed to make the scenes known. The first scene puts a painted background down and
 * then adds live pieces on top, with buttons and dialogs that respond to touch.
 */
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "platform/kit/dialogs.h"
#include "platform/kit/movers.h"
#include "platform/kit/padlock.h"
#include "platform/kit/radio_group.h"
#include "platform/kit/star_progress.h"
#include "platform/kit/up_down_number.h"
#include "platform/look/aim_dots.h"
#include "platform/look/hand.h"
#include "platform/look/rope.h"
#include "platform/look/scenery.h"
#include "platform/look/tile.h"
#include "platform/look/trail.h"

// Scenes for developers; the app doesn't have them. `./shot Kit` shows the shared pieces side by side.
namespace kit_sampler {

using namespace engine;
using namespace Tovani::Game;

const look::Palette& colors() { return look::palette(Palette::blueberry); }

void paint(Painter& p, Rect all) {
    const auto& c = colors();
    look::drawSky(p, all, {c.field, c.sky, {300, 760}, 400, white.alpha(0.6f), 70}, {{{-320, 800}, 260}});
    look::drawRipples(p, {all.x, all.y, all.w, 300}, 7, c.main.alpha(0.3f));
    look::drawAimDots(p, std::array{Vec2{-200, 300}, Vec2{-480, 480}, Vec2{-260, 620}}, {.color = c.deep});
    look::drawRope(p, {-480, 220}, {-40, 220}, {.color = c.deep, .sag = 60});
    look::drawRope(p, {40, 200}, {480, 200}, {.color = c.deep, .quiver = 20});
    // A tile asks for its neighbours too, so places outside the 12 by 3 pattern must be refused
    // before the strings are indexed. Row 0 is the first string and is drawn lowest.
    const auto solid = [](int x, int y) {
        return x >= 0 && x < 12 && y >= 0 && y < 3 &&
               std::array{"###.#..##.##", "#.#.##.##..#", "###..#...#.#"}[y][x] == '#';
    };
    for (int x = 0; x < 12; ++x)
        for (int y = 0; y < 3; ++y)
            look::TileManager([&](int right, int up) {
                return solid(x + right, y + up);
            }).draw(p, {-420.0f + 70 * x, -110.0f + 70 * y, 70, 70}, c.main);
}

void build() {
    Object& canvas = Canvas::onto();
    canvas.child().stretched().add<look::Drawing>(paint);
    Object& ball = canvas.child().with<look::Trailing>(60, colors().pop, 0.5f);
    ball.add<look::Drawing>([](Painter& p, Rect) { p.circle({}, 30, colors().deep); });
    moveOnCircle(ball, {330, 460}, 130, 4);

    // The replay button below keeps a reference to this object, not to the local name, so it still
    // works after build has returned.
    auto& dialogs = canvas.add<DialogController>(colors());
    canvas.child().sized(900, 92).at(0, -220).add<RadioGroup>(colors(), std::vector<std::string>{"一", "二", "三"});
    canvas.child().sized(480, 112).at(-200, -370).add<UpDownNumber>(3, 0, 10);
    showLock(look::iconButton(canvas, {700, 1330}, "hammer", [] {}).object(), true);
    look::iconButton(canvas, {900, 1330}, "ui/replay",
                     [&dialogs] { dialogs.showYesNoDialog("重来", "再玩一次？", {}); });
    canvas.child().sized(860, 36).at(0, -520).add<CProgress>(colors(), std::vector<float>{30, 60, 100}).current = 700;
    using look::Gesture;
    // The gesture is copied into the hand's function, because the list it comes from is gone when
    // the loop ends.
    for (const Gesture& shown :
         {Gesture::tap({-430, -700}), Gesture::hold({{-230, -700}}), Gesture::swipe({-80, -700}, {180, -700}),
          Gesture::drag({{300, -760}, {300, -640}, {440, -640}})})
        canvas.child().add<look::Hand>([shown] { return shown; });
}

void deleteAllPrefs() {
    settings().removeAll();
    settings().save();
    scenes::load("Start");
}

// The commas run both calls first and then yield true, which gives the constant its value.
const bool known =
    (scenes::add({"tests", "Kit", build}), scenes::add({"tests", "DeleteAllPrefs", deleteAllPrefs}), true);

}  // namespace kit_sampler
