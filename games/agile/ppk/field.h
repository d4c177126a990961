/*
 * Declares the scene that joins the ball rules to fingers, sound and drawing; pressing and
 * dragging both end in follow().
 */
#pragma once
#include <optional>

#include "games/agile/ppk/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::PPK {

/// Balls fall out of the awning; the bat stands where the finger is.
class Field : public GameScene {
public:
    void startRun() override;
    // Call it only after startRun(), since before that there is no game to refer to.
    const GameManager& waves() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override { follow(touch); }
    void onDrag(const engine::Touch& touch) override { follow(touch); }

private:
    std::optional<GameManager> game;
    engine::Ref<FirstTouch> first;
    engine::Ref<look::Friend> guest;
    engine::Ref<look::Bursts> bursts;
    // The first times the dip of the bat, the second the swelling of the speed sign.
    look::Stamp struckAt, fasterAt;
    // Remembers that the shout for ten balls has been given.
    bool manyFlying = false;
    int finger = 0;  ///< that the bat follows

    void follow(const engine::Touch& touch);
    void returned(engine::Vec2 at);
    void lost(engine::Vec2 at);
    void faster();
    void drawBat(engine::Painter& p) const;
    void drawAwning(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::PPK
