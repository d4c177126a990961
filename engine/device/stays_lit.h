#pragma once
#include "engine/device/phone.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// As long as its object lives the screen doesn't go dark: for games that are watched or tilted without a touch.
struct StaysLit : Behaviour {
    void awake() override { phone().keepAwake(true); }
    void onDestroy() override { phone().keepAwake(false); }
};

}  // namespace engine
