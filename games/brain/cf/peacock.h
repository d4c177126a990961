#pragma once
#include <vector>

#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Brain::CF {

/// The peacock above the board: each joined pair lights one feather of its tail.
class Peacock : public engine::Behaviour {
public:
    explicit Peacock(const look::Palette& palette) : palette(palette) {}

    void show(std::vector<bool> joined);  ///< by colour, the first being colour 1
    void spread();                        ///< shakes its whole tail: won

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    std::vector<bool> joined;
    std::vector<float> lit;  // 0 pale to 1 in full colour
    engine::Ref<look::Friend> bird;
    float proud = -1;  // seconds since the win
};

}  // namespace Tovani::Game::Brain::CF
