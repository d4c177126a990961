#pragma once
#include <deque>
#include <string>

#include "engine/scene/object.h"

namespace Tovani::Game {

/// Short messages that wait for each other, where a plain toast would take the last one's place.
class Toast : public engine::Behaviour {
public:
    float patience = 1e9f;  ///< seconds after which one that still waits is dropped
    void ShowMessage(std::string msg, float seconds = 1.5f);
    void update() override;

private:
    struct AToast {
        std::string msg;
        float seconds;
        double requestTime;
    };
    std::deque<AToast> queue;
    double freeAt = 0;
};

}  // namespace Tovani::Game
