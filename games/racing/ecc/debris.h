#pragma once
#include <vector>

#include "engine/core/random.h"
#include "games/racing/ecc/toys.h"

namespace Tovani::Game::Racing::ECC {

/// What flies about after a crash, and the dust and tracks behind the wheels. It changes nothing in the run.
class Debris {
public:
    explicit Debris(const Toys& toys) : toys(toys) {}

    struct Piece {
        const engine::Mesh* mesh;
        engine::Vec3 at, velocity;
        float size = 1, life = 1;
        engine::Color tint = engine::white;
        float gravity = 26;
        engine::Vec3 turn{}, spin{};
        float age = 0;
        float shownSize() const;
    };
    struct Track {
        Vec2 at;
        float yaw, strength;
    };
    std::vector<Piece> pieces;
    std::vector<Track> tracks;

    void show(const Event& event);
    void trail(const ECCCar& car, bool dusty);
    void advance(float seconds);

private:
    const Toys& toys;
    engine::Random random{7};

    void toss(const engine::Mesh& mesh, Vec2 from, float up, float size, engine::Color tint, Vec2 along = {});
    void puff(Vec2 at, float size, engine::Color tint, float spread);
    void wreck(const ECCCar& car);
};

}  // namespace Tovani::Game::Racing::ECC
