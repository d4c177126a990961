#pragma once
#include "engine/scene/object.h"
#include "games/racing/skate/characters.h"
#include "games/racing/skate/rules.h"
#include "platform/kit/round_world.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Racing::SS {

/// The skater's picture: its lean, its track and its spray, and the tumble in which rider and board part.
class Skater {
public:
    Skater(RoundWorld& world, const PlayerManager& player, int character)
        : world(world), player(player), looks(CharacterInfo::make(character)) {}

    /// True when a long curve begins to throw up its fan of snow.
    bool follow(bool touched);
    void hop() { hopped.mark(); }
    void CrashingPlayer(engine::Vec3 obstaclePos);
    void sink();  ///< into the deep snow beside the slope
    void standUp();
    engine::Vec3 place() const;  ///< of the rider
    void draw();

private:
    void spray(float strength);
    void burst(engine::Vec3 at, int count);
    void tumble(engine::Vec3 boardImpulse, engine::Vec3 riderImpulse, engine::Vec3 point);
    void drawRider(const engine::Affine& feet, float raised);

    RoundWorld& world;
    const PlayerManager& player;
    CharacterInfo looks;
    look::Trail track{1};
    look::Stamp hopped;
    engine::Ref<engine::Object> wreck, board, rider;
    float lean = 0, curveTime = 0;
    bool curvingLeft = false;
};

}  // namespace Tovani::Game::Racing::SS
