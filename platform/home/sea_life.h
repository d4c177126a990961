#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// What moves over the bay: the sun's rays, gulls, and a far sail. Its object stands on the horizon, in the middle.
class SeaLife : public engine::Behaviour {
public:
    void start() override;

private:
    void addGull(int index);
};

}  // namespace Tovani
