#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game {

/// "3/10" between a minus and a plus.
class UpDownNumber : public engine::Behaviour {
public:
    explicit UpDownNumber(int number, int min = 0, int max = 1000) : number(number), min(min), max(max) {}
    int number, min, max;
    bool showsMax = true;
    std::function<void(int)> onNumberChanged;
    std::function<void()> onMaxReached;  ///< plus was tapped in vain

    void change(int by);
    void awake() override;
    void update() override;

private:
    engine::Ref<engine::Label> label;
    engine::Ref<engine::Object> minus, plus;
};

}  // namespace Tovani::Game
