#pragma once
#include "engine/scene/object.h"
#include "games/racing/zedezadureve/rules.h"
#include "platform/kit/round_world.h"
#include "platform/kit/toy_car.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::ZedezaDureve {

/// The picture of all cars: how they roll, blink and rattle, and how they fly when they meet.
class Cars {
public:
    Cars(RoundWorld& world, const Drive& drive);

    struct Noticed {
        int passed = 0;        ///< cars that the player has just brushed by
        bool between = false;  ///< one on each side
        bool pileUp = false;   ///< two others met, within earshot
    };

    void ReplacePlayerMesh(int character);
    Noticed follow();
    void GoUp() { picked.mark(); }  ///< a gold piece rises from the player's car
    void crash(const CarController& struck, bool fatal);
    engine::Vec3 playerPlace() const;
    void draw();

private:
    struct Flying {
        engine::Ref<engine::Object> body;
        const engine::Mesh* mesh;
        float scale, middle;
    };
    struct Known {
        bool ahead = false, stopped = false;
        look::Stamp rattled;
    };

    engine::Object& launch(const engine::Mesh& mesh, engine::Vec3 at, engine::Vec3 velocity, engine::Vec3 spin,
                           float scale);
    void smoke(engine::Vec3 at, int count);
    void drawCar(const CarController& car, const Known& known);
    void drawPlayer();

    RoundWorld& world;
    const Drive& drive;
    ToyCar own;
    std::vector<engine::Mesh> near, far;  // of each kind of traffic
    engine::Mesh mirror, blinker, warning;
    std::array<Known, Traffic::initialCarNumber> known;
    std::vector<Flying> flying;
    engine::Ref<engine::Object> floor, wreck;
    look::Stamp picked, jolted, passedLeft, passedRight;
    float roll = 0;
};

}  // namespace Tovani::Game::ZedezaDureve
