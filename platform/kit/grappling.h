#pragma once
#include <optional>

#include "engine/physics/joints.h"
#include "platform/look/rope.h"
#include "platform/look/stamp.h"

namespace Tovani::Game {

/// A rope to swing on, for an object with a flat `Body`. It has no length: a spring draws the body to where it holds.
/// The game calls grapplingOn() at a press and grapplingOff() at the release.
class Grappling : public engine::Behaviour {
public:
    /// `target`: where the rope holds until a shot has hit something.
    explicit Grappling(engine::Vec2 target) : target(target) {}
    engine::Vec2 target;
    std::optional<engine::Vec2> direction;  ///< of every shot, wherever the finger is
    uint32_t layers = ~0u;                  ///< what it can hold on to; never its own object
    look::RopeLook rope{.width = 0.08f};

    engine::Pull& joint();  ///< `joint().spring(0.5f, 0.3f).strongest(30)`
    /// Shoots from half a unit above the body towards a place in the world; a miss holds on to the last target.
    void grapplingOn(engine::Vec2 pointer);
    void grapplingOff() { joint().setEnabled(false); }
    bool holding() const { return pull && pull->enabled(); }

    void draw(engine::Painter& p) override;

private:
    engine::Ref<engine::Pull> pull;
    look::Stamp shot;
};

}  // namespace Tovani::Game
