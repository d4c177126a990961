#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace Tovani {

/// A crop that runs through its stages and bears its harvest, over and over.
class Crops : public engine::Behaviour {
public:
    explicit Crops(bool rose, engine::Picture fruit = {}) : rose(rose), fruit(fruit) {}
    void OnRoseGrowing() { RoseLevel = (RoseLevel + 1) % 8; }
    void start() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    bool rose;
    engine::Picture fruit;
    int RoseLevel = 0;
    float growth = 0;
};

}  // namespace Tovani
