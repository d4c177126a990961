#pragma once
#include "engine/draw/painter.h"
#include "engine/ui/button.h"

/// What drifts over the farm.
namespace Tovani {

/// A seedling that drifts up from an empty field, to be caught and planted. Away from the farm it only turns.
class Seedlings : public engine::Button {
public:
    explicit Seedlings(bool home = false, int top = 0) : home(home), top(top == 0 ? 128 : top) {}
    void start() override;
    void draw(engine::Painter& p) override;

private:
    void OnFlying();
    void OnSeedlings() const;
    bool home;
    int top;
};

/// A decoration that floats up and down for ever.
struct AboutItemView : engine::Behaviour {
    float top = 128;
    void start() override;
};

}  // namespace Tovani
