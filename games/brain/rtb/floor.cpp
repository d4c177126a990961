/*
 * Draws a level's tiles and the paw prints of its hint. Tiles that can't change are joined into
 * one mesh at the start, and the others are placed anew in each frame. The level itself stays
 * untouched: what has been switched or lowered is known only from stamps that the player sets, and
 * the drawing works out each movement from the time since then.
 */
#include "games/brain/rtb/floor.h"

#include "engine/draw/mesh_builder.h"
#include "games/brain/rtb/pantry.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RTB {

using namespace engine;

Floor::Floor(const Level& level)
    : level(level),
      cracker(tileMesh(Tile::Breakable, false)),
      bridge(tileMesh(Tile::Hidden, false)),
      button(buttonMesh()),
      wall(wallMesh()),
      dish(dishMesh()),
      paw(pawMesh()),
      plate(build::box({0.3f, 0.04f, 0.3f})),
      plain{.color = white},
      promised{.color = look::lit(buttonRed), .unlit = true},
      print{.color = look::leafLip, .unlit = true} {
    for (Index cell : level.tiles.cells())
        if (level.carries(cell, false) && level.at(cell) != Tile::Breakable)
            fixed.append(tileMesh(level.at(cell), (cell.x + cell.y) % 2), {.origin = placeOf(cell)});
}

void Floor::drawMeshes(Renderer& renderer) {
    const auto show = [&](const Mesh& mesh, Vec3 at, float size, const Material& material) {
        renderer.mesh(mesh, Affine::of(at, {}, {size, size, size}), material);
    };
    show(fixed, {}, 1, plain);
    for (Index cell : level.tiles.cells()) {
        const Vec3 at = placeOf(cell);
        const float dropped = cell == broken && broke.since() < 1.8f ? broke.since() : 0;
        switch (level.at(cell)) {
            case Tile::Breakable:
                show(cracker, at - Vec3{0, 18 * dropped * dropped, 0}, 1 - dropped / 1.8f, plain);
                break;
            case Tile::Feature1: show(button, at - Vec3{0, switched.marked() ? 0.13f : 0, 0}, 1, plain); break;
            case Tile::Hidden:
                // Grows from 0.3 to full size in 0.26 seconds, a little past it on the way; until
                // then a small plate marks the cell.
                if (switched.marked()) show(bridge, at, mix(0.3f, 1.0f, ease::outBack(switched.share(0.26f))), plain);
                else show(plate, at - Vec3{0, 0.1f, 0}, 1, promised);
                break;
            case Tile::Wall: {
                // Just the wall that find gives sinks, by 1 in 0.3 seconds, and is then no longer
                // drawn; others stay up.
                const float sunk = cell == level.find(Tile::Wall) && switched.marked() ? switched.share(0.3f) : 0;
                if (sunk < 1) show(wall, at - Vec3{0, sunk, 0}, 1, plain);
                break;
            }
            case Tile::End: {
                const float down = lowered.marked() ? lowering.x * lowered.share(lowering.y) : 0;
                show(dish, at - Vec3{0, down, 0}, 1, plain);
                break;
            }
            default: break;
        }
    }
    // Each hint marks both ends of a block, which fall on one cell when it stands. The next roll's
    // prints are large and pulse, later ones are 0.55 in size.
    for (int i = 0; i < std::ssize(lvlHints); ++i)
        for (Index cell : {lvlHints[i].at, lvlHints[i].far()})
            show(paw, placeOf(cell) + Vec3{0, 0.05f, 0}, i == 0 ? 1.1f + 0.1f * look::sway(7) : 0.55f, print);
}

}  // namespace Tovani::Game::Brain::RTB
