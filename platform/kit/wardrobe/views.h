#pragma once
#include "engine/draw/mesh.h"
#include "platform/kit/wardrobe/wardrobe.h"
#include "platform/look/panel.h"

/// The two ways to show a wardrobe. Both show the purse, sell, put on, and say what is missing:
///
///     openWardrobeGrid(shell.canvas(), shell.palette, wardrobe(), {.onWorn = [this](int skin) { dress(skin); }});
///     addWardrobeRow(shell.palette, wardrobe(), {.mesh = carMesh, .onChosen = backToPlay});
///
/// To see them: `./shot WardrobeGrid`, `WardrobeRow` and `WardrobeMeshes` (`tests/scenes/wardrobes.cpp`).
namespace Tovani::Game {

/// All optional.
struct WardrobeLook {
    /// Draws an item that has no sprite, within 100 of (0, 0).
    std::function<void(engine::Painter&, int item)> picture = {};
    /// In the row only: the item as one mesh of any size (`Mesh::append` joins coloured parts), its front towards -z.
    std::function<engine::Mesh(int item)> mesh = {};
    float spin = 30;             ///< degrees a second of the mesh in the middle
    bool spinsPictures = false;  ///< in the row, the picture in the middle turns over as fast

    std::function<void(int item)> onWorn = {};   ///< it was put on, by choosing or by buying
    std::function<void()> onChosen = {};         ///< after that, when an owned one was chosen: time to leave
    std::function<void(int item)> onShown = {};  ///< it has come to the middle of the row
    std::function<void()> onClosed = {};         ///< the grid's panel was closed

    std::string title = "换装";  ///< of the grid's panel
    std::string wearText = "使用", wornText = "使用中";
    std::function<std::string(int price)> priceText = {};  ///< in place of the bare number
    std::string tooDearText = {};                          ///< in place of "还差 …"
    bool refusesSilently = false;                          ///< what is too dear does nothing at all
    std::string lockedSprite = {};                         ///< shown in place of what isn't owned
    bool lockedAsSilhouette = false;                       ///< what isn't owned is dark, not only pale
    std::string moneySign = {};                            ///< after the balance
    bool wraps = false;   ///< the row's arrows lead from the last item to the first and back
    bool circle = false;  ///< the row is closed to a ring on a turntable, which has no ends
    int opensAt = -1;     ///< the row's first item in the middle; else the worn one
};

/// A panel of cards, three abreast; more than nine scroll. A tap buys or puts on.
look::Panel& openWardrobeGrid(engine::Object& canvas, const look::Palette& palette, Wardrobe wardrobe,
                              WardrobeLook look = {});

/// A whole screen, with a landscape of its own: the items on pedestals in a row that snaps, and one button for the
/// one in the middle. It leaves the upper left and middle to a side scene's header. Destroying the object takes it
/// away.
engine::Object& addWardrobeRow(const look::Palette& palette, Wardrobe wardrobe, WardrobeLook look = {});

}  // namespace Tovani::Game
