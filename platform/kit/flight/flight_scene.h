#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/flight/flight.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Flight {

/// What the scenery of one frame is drawn from, in screen units.
struct Frame {
    engine::Painter& p;
    const look::Palette& c;
    engine::Rect all;
    float ground, travelled;
    bool night;
};

/// All of a game of bird and columns but its looks and sounds. One class serves both scenes: behind the start panel
/// of the home scene the bird hovers.
///
///     GamePlay("RB", "charge", look::Backdrop::Plain).home<Desert>().board<Desert>()
class FlightScene : public GameScene {
public:
    static constexpr float unit = 180;    ///< screen units in one of the rules
    static inline bool isRevive = false;  ///< the next run takes up the last one
    GameControl control;

    void awake() override;
    void update() override;
    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;

protected:
    explicit FlightScene(const Setup& setup);

    engine::Ref<engine::Object> world;
    engine::Ref<look::Bursts> bursts;
    look::Stamp flapped, died;
    engine::Vec2 diedAt;  ///< on the screen

    virtual void drawWorld(const Frame& frame) = 0;
    virtual void show(const Event& event) = 0;
    virtual Ending ending() = 0;  ///< its reason and buttons

    engine::Vec2 seen(engine::Vec2 place) const;
    float groundLine() const { return seen({0, groundHeight}).y; }
    float travelled(float parallax = 1) const { return control.scrolled * unit * parallax; }
    float tilt() const;  ///< degrees: the beak follows the flight

private:
    bool atHome() const;
    void GuestLogin();
    void BirdDied();  ///< ends the run
    void onRevive();
    void drawStray(engine::Painter& p, engine::Rect all) const;
};

}  // namespace Tovani::Game::Flight
