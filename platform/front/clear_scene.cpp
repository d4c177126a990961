/*
 * Changes scenes by way of a nearly empty one. LoadLevel notes the target and loads ClearScene,
 * whose Passage trims the heap and then loads the target asynchronously.
 */
#include <malloc.h>

#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "platform/front/scene_loading.h"
#include "platform/look/pieces.h"

namespace Tovani::ClearSceneData {
namespace {

std::string sceneAfter = "Shop";

struct Passage : engine::Behaviour {
    void start() override {
#ifdef __GLIBC__
        // Gives freed heap memory back to the system; the function is glibc's own, hence the
        // guard.
        malloc_trim(0);
#endif
        engine::scenes::loadAsync(sceneAfter);
    }
};

void buildPassage() { engine::Canvas::onto().with<look::Card>(0.0f, look::paper).add<Passage>(); }

const bool passageAdded = (engine::scenes::add({.name = "ClearScene", .build = buildPassage}), true);

}  // namespace

void LoadLevel(std::string_view nextSceneName) {
    // Must be set before the load, as Passage reads it on starting.
    sceneAfter = nextSceneName;
    engine::scenes::load("ClearScene");
}

}  // namespace Tovani::ClearSceneData
