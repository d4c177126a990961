/*
 * Sets up a lone board with a patch that starts it. The board stays hidden until a tap on the
 * patch has found the first level and passed it to init(); later taps lay the level out anew.
 */
#include "games/brain/cf/launcher.h"

#include "games/brain/cf/link_dot.h"
#include "games/brain/cf/progress.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

namespace {

struct CameraControls : Behaviour {
    static constexpr Vec2 reach{300, 200};
    explicit CameraControls(Object& seen) : seen(seen) {}
    Object& seen;

    void onPress(const Touch&) override {}
    void onDrag(const Touch& touch) override {
        // Adds the finger's movement to the board's present position and keeps the sum within 300
        // sideways and 200 up or down.
        const Vec2 to = seen.position().xy() + touch.delta;
        seen.at(std::clamp(to.x, -reach.x, reach.x), std::clamp(to.y, -reach.y, reach.y));
    }
};

}  // namespace

void TestMouseTouch(Shell& shell) {
    Object& screen = shell.over().child("Launcher").stretched();
    auto& linkdotgame = screen.child("linkdot").add<LinkDot>(shell.palette);
    linkdotgame.object().setActive(false);
    screen.add<CameraControls>(linkdotgame.object());

    auto& patch = screen.child("Patch").sized(360, 140).at(0, 800).add<look::TileButton>(
        "开始", [](Painter& p, Rect face) { p.text("开始", face.centre(), look::round(look::sectionSize)); });
    patch.color = look::sun;
    patch.onTapped = [&] {
        // Overwrites the stored choice, because chosenLevel() goes by it. If that yields no level,
        // board and patch stay as they are.
        shell.user().set("difficulty", 0);
        chooseLevel(shell.user(), 0);
        const auto level = chosenLevel(shell.user());
        if (!level) return;
        linkdotgame.object().setActive(true);
        linkdotgame.init(*level);
        patch.color = look::white;
    };
    linkdotgame.onWin = [&patch] { patch.color = look::berry; };
}

}  // namespace Tovani::Game::Brain::CF
