/*
 * Shifts one object a little each frame and carries its children along. What is held keeps its
 * world position as its local one, so the tremble is added to it and drops out again on release.
 */
#include "platform/kit/shake_manager.h"

#include "engine/scene/stage.h"

namespace Tovani::Game {

ShakeManager& ShakeManager::Instance() {
    static engine::Ref<ShakeManager> instance;
    if (!instance) instance = engine::stage().create("ShakeManager").add<ShakeManager>();
    return *instance;
}

void ShakeManager::hold(engine::Object& held) {
    if (held.parent() == &object()) return;
    const engine::Vec3 rest = held.worldPosition();
    held.setParent(object());
    held.setPosition(rest);
}

void ShakeManager::release(engine::Object& held, engine::Object& parent) {
    if (held.parent() != &object()) return;
    const engine::Vec3 rest = held.position();
    held.setParent(parent);
    held.setWorldPosition(rest);
}

void ShakeManager::update() {
    // The direction turns only away from the middle, so the steps run 0, -1, 0, 1, 0, -1 and so
    // on.
    if (step != 0) isLeft = step > 0;
    step += isLeft ? -1 : 1;
    object().at(offset * static_cast<float>(step), 0);
}

}  // namespace Tovani::Game
