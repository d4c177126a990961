#pragma once
#include <map>

#include "games/brain/ms/level_map.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::MS {

/// The open levels one below the other, 10 units apart; a swipe goes on to the next.
class MoveCamera : public engine::Behaviour {
public:
    MoveCamera(Shell& shell, int level) : level(level), shell(shell) {}
    int level;  ///< that the camera has last come to rest on

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch&) override { dragging = true, deltaMouse = 0; }
    void onDrag(const engine::Touch& touch) override { MoveMouseOn(touch.delta.y); }
    void onRelease(const engine::Touch&) override { EndMouse(); }
    void onCancel(const engine::Touch&) override { dragging = false; }
    bool onBack() override { return object().destroy(), true; }

private:
    void MoveMouseOn(float delta);
    void EndMouse();
    void MoveMouseUp();
    void drawLevel(engine::Painter& p, int number);

    Shell& shell;
    Vec2 limitCam;
    float height = 0, currenCameraPositionY = 0, deltaMouse = 0;
    bool dragging = false;
    std::map<int, std::optional<LevelMap>> maps;
};

}  // namespace Tovani::Game::Brain::MS
