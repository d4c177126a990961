#pragma once

#include <string>

#include "engine/scene/behaviour.h"

namespace Tovani {

/// The farm tree on the screen.
class TreeController : public engine::Behaviour {
public:
    static inline engine::Ref<TreeController> Instance;
    /// The current fruit's game, known once the tree has been shown in this run of the app.
    static inline std::string CurrentDappid;

    void awake() override { Instance = this; }
    /// Lays the fruits out as the player's record has them.
    void SetupTree();
};

}  // namespace Tovani
