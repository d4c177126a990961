#pragma once
#include <map>

#include "engine/draw/renderer.h"
#include "games/racing/ecc/debris.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Racing::ECC {

/// Drifts from colour to colour of a list.
struct ECCAnimateColors {
    std::vector<engine::Color> colorList;
    float changeTime = 1, changeSpeed = 1;
    bool isLooping = true, isPaused = false, randomColor = false;
    size_t colorIndex = 0;
    float changeTimeCount = 0;
    engine::Color color{};

    void SetColor();
    void advance(float seconds);
};

/// The picture of a run. The player's car stays at the origin, on top of a round hill that rolls by under it.
class Field {
public:
    explicit Field(const ECCGameController& run);
    const Toys toys;
    Debris debris{toys};

    engine::Vec3 placeOf(Vec2 position, float height = 0) const;
    bool inSight(Vec2 position) const;
    void draw(engine::Renderer& renderer);

private:
    const ECCGameController& run;
    engine::Mesh groundObject;
    engine::Material soil, shade, rut, halo, gold, matt, tin{.gloss = 0.35f}, hurtFlash;
    std::map<const engine::Mesh*, std::vector<engine::Instance>> many;
    std::vector<engine::Instance> shadows, ruts, halos;

    engine::Affine standing(Vec2 position, float height, engine::Vec3 turn, engine::Vec3 size) const;
    void addShadow(Vec2 position, float yaw, Vec2 size, float strength = 1);
    void addStubble();
    void addThings();
    void drawCar(engine::Renderer& renderer, const ECCCar& car);
};

/// Beyond the hill's top, which is seen at `horizon`: sun, clouds, far hills and a farm. In screen units.
void drawDistance(engine::Painter& p, const look::Palette& c, float horizon, float travelled);

}  // namespace Tovani::Game::Racing::ECC
