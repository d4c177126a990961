/*
 * Keeps the names of the test scenes and registers each scene with a wrapper that puts a common
 * frame around its content. Names are read when a scene is built, so its row of buttons also holds
 * scenes that were registered later.
 */
#include "platform/hub/developer/test_frame.h"

#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "platform/farm/back_to.h"
#include "platform/front/scene_loading.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/hud.h"

namespace Tovani {
namespace {

// Made on first use, so it exists even when another file's static initialiser registers a scene.
std::vector<const char*>& testScenes() {
    static std::vector<const char*> names;
    return names;
}

/// The running scene's own button can't be used.
void SwitchScenes(engine::Object& canvas, float y) {
    float x = 330;
    for (const char* scene : testScenes())
        look::button(canvas, {std::exchange(x, x + 286), y}, 270, {.size = look::Size::Small, .text = scene}, [scene] {
            Sences::LoadScene(scene);
        }).setUsable(engine::scenes::current().name != scene);
}

}  // namespace

// Returns true so that a constant's initialiser can call it. The name is kept as a pointer, not
// copied, so pass a literal.
bool addTestScene(const char* name, void (*build)(engine::Object& canvas)) {
    testScenes().push_back(name);
    const auto framed = [build] {
        if (!Game::debugMode()) return Sences::LoadShopHome();
        engine::Object& canvas = engine::Canvas::onto();
        canvas.add<BackTo>("MainHome");
        build(canvas);
        const float top = look::Hud::topInset() + 80;
        look::iconButton(canvas, {104, top}, "ui/left", Sences::LoadBaseHome);
        SwitchScenes(canvas, top);
    };
    engine::scenes::add({"", name, framed});
    return true;
}

}  // namespace Tovani
