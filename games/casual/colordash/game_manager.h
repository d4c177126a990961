#pragma once
#include "games/casual/colordash/circus.h"
#include "games/casual/colordash/settings_controller.h"
#include "platform/look/hand.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Casual::ColorDash {

class GameManager : public GameScene {
public:
    GameManager();
    const Course& run() const { return course; }
    /// Where a finger on the control ring steers to this angle, in screen units from the middle.
    engine::Vec2 onJoystick(float degrees) const;

    void startRun() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    Course course{engine::dice().next()};
    SettingsController switches;
    engine::Camera& camera;
    engine::Vec2 joystick, shakenBy;
    float shownDegrees = course.degrees;
    Hoops hoops;
    look::Trail trail{0.16f};
    std::optional<Course::Contact> last;
    look::Stamp met;
    int perfectsInARow = 0;
    bool waiting = false;  ///< in a first run, for the finger to find the control ring
    engine::Ref<look::Friend> tiger;

    engine::Vec3 ball() const { return {engine::Vec2{orbit, 0}.rotated(shownDegrees), course.z}; }
    look::Gesture wayToOwnColor() const;
    void steer();
    void show(const Course::Contact& contact);
    void gameOver(engine::Color touched);
    void CameraFollow();
    void drawJoystick(engine::Painter& p) const;
    void drawPerfectParticle(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Casual::ColorDash
