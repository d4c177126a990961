#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani::Game {

/// Crosses the screen when the farm tree accepted a run: the next fruit is open. Play goes on behind it.
class GameOverPassController : public engine::Behaviour {
public:
    static GameOverPassController* Get();  ///< none where the scene shows no interface

    void Show();  ///< ignored while it is on its way
private:
    bool isOnShowing = false;
};

}  // namespace Tovani::Game
