#pragma once
#include "engine/scene/object.h"

namespace Tovani::Game {

/// Trembles sideways, a step a frame, with all that is put under it: blocks that are about to fall.
///
///     ShakeManager::Instance().hold(block);
///     ShakeManager::Instance().release(block, grid);
class ShakeManager : public engine::Behaviour {
public:
    static ShakeManager& Instance();  ///< made on first use in each scene
    float offset = 0.02f;             ///< in the world's units

    // The object stands exactly where it stood, in whichever frame it comes and goes.
    void hold(engine::Object& object);
    void release(engine::Object& object, engine::Object& parent);

    float shift() const { return object().position().x; }  ///< for drawings that have no objects of their own
    void update() override;

private:
    int step = 0;
    bool isLeft = true;
};

}  // namespace Tovani::Game
