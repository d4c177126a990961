#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// The way into the app, and the gift for somebody new that grows beside it in the scene "Loading3".
class RewardController : public engine::Behaviour {
public:
    static void OnEnter();  ///< somebody new sees the guide first, everybody else is in the hub at once
    static void OnGuide();
    static void reload();  ///< to the gift

    void awake() override;
    bool onBack() override;
    void Explode();

private:
    void takeAtOnce();

    engine::Ref<engine::Object> plent;
    bool asking = false;
};

}  // namespace Tovani
