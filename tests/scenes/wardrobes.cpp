/*
 * Registers three scenes that show a wardrobe as a grid, as a row of sprites and as a row of 3D
 * cars. Both item lists pass through one helper, which resets the coins and marks the second item
 * in the settings, then returns a wardrobe tied to those sample settings.
 */
#include "engine/data/settings.h"
#include "engine/draw/mesh_builder.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/backdrop.h"

// One wardrobe in each of its looks.
namespace wardrobes {

using namespace engine;
using namespace Tovani::Game;

Wardrobe sample(Wardrobe::Items items) {
    settings().setInt("SampleCoins", 260);
    // Reads the key before the items are moved away below. The list needs at least two entries,
    // and the second must have its key already.
    settings().setInt(items[1].key, 1);
    return {.items = std::move(items),
            .purse = Purse::inSetting("SampleCoins"),
            .choice = Wardrobe::Choice::asIndex("SampleWorn")};
}

Wardrobe animals() {
    Wardrobe::Items items{{"企鹅", 0, "", "penguin"},      {"松鼠", 50, "", "chipmunk"},
                          {"小鸭", 100, "", "duck"},       {"海豹", 200, "", "seal"},
                          {"刺猬", 300, "", "hedgehog"},   {"猫头鹰", 500, "", "owl"},
                          {"火烈鸟", 800, "", "flamingo"}, {"海豚", 1200, "", "dolphin"},
                          {"章鱼", 2000, "", "octopus"},   {"凤凰", 12000, "", "phoenix-bird"}};
    // Has to run before sample(), which writes a setting under the second key, here "Sample
    // chipmunk".
    for (auto& item : items) item.key = "Sample " + item.sprite;
    return sample(items);
}

Mesh car(int item) {
    // One paint for each of the four cars in meshes(); an item past 3 would read beyond the array.
    constexpr Color paints[]{rgb(0xF0527A), rgb(0x3B8EEA), rgb(0xFFC42E), rgb(0x8A60E6)};
    // Item 0 is 3.2 long and item 3 is 4.1; the parts below are placed or sized from this length.
    const float length = 3.2f + 0.3f * static_cast<float>(item);
    Mesh mesh;
    mesh.append(build::box({1.9f, 0.8f, length}, 0.25f), {.origin = {0, 0.75f, 0}}, paints[item]);
    mesh.append(build::box({1.6f, 0.9f, length / 2}, 0.25f), {.origin = {0, 1.35f, 0.2f}}, rgb(0xDDF2FF));
    for (float side : {-1.0f, 1.0f}) {
        mesh.append(build::sphere(0.2f, 16), {.origin = {0.55f * side, 0.8f, -length / 2}}, look::paper);
        for (float end : {-0.3f, 0.3f})
            mesh.append(build::cylinder(0.45f, 0.4f, 0.12f),
                        Affine::of({0.9f * side, 0.45f, end * length}, Quat::euler({0, 0, 90}), {1, 1, 1}), look::ink);
    }
    return mesh;
}

void grid() {
    const look::Palette& palette = look::palette(Palette::melon);
    Object& canvas = Canvas::onto().with<look::Backdrop>(palette);
    openWardrobeGrid(canvas, palette, animals());
}

void row() { addWardrobeRow(look::palette(Palette::blueberry), animals()); }

void meshes() {
    addWardrobeRow(
        look::palette(Palette::cherry),
        sample({{"小草莓", 0}, {"蓝旋风", 100, "Sample 1"}, {"柠檬号", 200, "Sample 2"}, {"夜行者", 900, "Sample 3"}}),
        {.mesh = car});
}

const bool known = (scenes::add({"tests", "WardrobeGrid", grid}), scenes::add({"tests", "WardrobeRow", row}),
                    scenes::add({"tests", "WardrobeMeshes", meshes}), true);

}  // namespace wardrobes
