#pragma once
#include <optional>

#include "games/racing/zedezadureve/traffic.h"

namespace Tovani::Game::ZedezaDureve {

/// A piece of road and what stands on it.
struct Path {
    static constexpr int treeAndRockKinds = 10;
    static constexpr float spots[]{-16, -26, -36, 16, 26, 36};

    float z = 0;                     ///< of its middle
    int lamp = 0;                    ///< -1 left, 1 right
    std::array<int, 6> treeAndRock;  ///< the kind on each spot, or -1
    std::optional<float> gold;       ///< its lane
};

/// A ring of pieces: the one that the camera has left behind is laid ahead, with new roadside, car and gold.
class Road {
public:
    static constexpr int initialPathNumber = 18, initialGoldNumber = 15;
    static constexpr float zPathSize = 16, minCarSpeed = 20, maxCarSpeed = 27;
    static constexpr float treeAndRockFrequency = 0.9f, carFrequency = 0.48f, reverseCarFrequency = 0.1f;
    static constexpr float goldFrequency = 0.25f;

    explicit Road(engine::Random seeded);

    engine::Random random;
    Traffic traffic{engine::Random(random.next())};
    std::array<Path, initialPathNumber + 1> listPath;

    void advance(float dt, Rect player);

private:
    void CreateTreeAndRock(Path& piece);
    void CheckAndDisableMovePath(float playerZ);
    void placeCar(float z, float playerZ);
    float laneOtherThan(std::optional<float> taken);

    size_t listPathIndex = 0;
    Vec2 previousCarPos;
};

}  // namespace Tovani::Game::ZedezaDureve
