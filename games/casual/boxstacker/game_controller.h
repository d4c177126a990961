#pragma once
#include "games/casual/boxstacker/box.h"
#include "games/casual/boxstacker/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Casual::BoxStacker {

/// The elephant with its boxes, the table, and the camera that climbs with them.
class GameController : public GameScene {
public:
    BoxSpawner spawner;
    std::vector<engine::Ref<Box>> boxObjects;

    void onLanded(Box& box, engine::Object& on);
    void onOutOfBounds(Box& box);

    void awake() override;
    void startRun() override;
    void update() override;
    void lateUpdate() override;

private:
    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<look::Friend> elephant;
    look::Stamp flash;
    int dropped = 0;
    int forgiven = 0;  ///< boxes that may still come down after the extra life, until the next one has landed
    bool extraLifeState = false, tapToDrop = false;
    float lean = 0;  // of the balloons, which trail behind

    float high() const { return shell.user()["high"].toFloat(); }
    float topOfStack() const;
    void Spawn();
    void GiveExtraLife();
    void RemoveOutOfBoundsBoxes();
    void drawCarried(engine::Painter& p) const;
    void drawNotices(engine::Painter& p, engine::Rect screen) const;
};

}  // namespace Tovani::Game::Casual::BoxStacker
