#pragma once
#include <functional>

#include "engine/scene/object.h"

namespace Tovani::Game {

/// Crosses the screen when the farm tree accepted a run: the next fruit is open. Play goes on behind it; behind a pause
/// panel it is out of sight.
class GameOverPassController : public engine::Behaviour {
public:
    static GameOverPassController* Get();  ///< none where the scene shows no interface

    void Show();  ///< ignored while it is on its way
    void update() override;

private:
    engine::Tween comeToRest();

    engine::Ref<engine::Object> pass, place;
    std::function<void()> leave;  ///< when it has been seen for a while
    float timeLeft = 0;
    bool onResult = false;  ///< at that place, which goes with the result
};

}  // namespace Tovani::Game
