/*
 * Sets up a side-scrolling swing through a forest and hands its look to Jungle. SwingScene
 * receives five obstacle blocks, the swing's physics and the framing through its constructor, and
 * calls back through the overrides for the backdrop, the obstacles, the edges and the reason a run
 * ended. Heights are measured from the middle of the way, with the bough at halfHeight and the
 * ground at -halfHeight.
 */
#include "games/casual/spiderjump/jungle.h"

namespace Tovani::Game::Casual::SpiderJump {

using namespace engine;

namespace {

// Reaches 1 past the ground, so the height is top + 7.5: a top of -3.6 gives a box 3.9 high, from
// -7.5 to -3.6.
Rect stump(float x, float width, float top) { return {x, -halfHeight - 1, width, top + halfHeight + 1}; }
Rect hanging(float x, float width, float foot) { return {x, foot, width, halfHeight + 1 - foot}; }

class GameManager : public SwingScene {
public:
    GameManager()
        : SwingScene({.scoreBasedOn = ScoreType::XPosition,
                      .axis = PoolingDirection::Horizontal,
                      .halfWidth = halfHeight,
                      .blocks = {{stump(3, 1.8f, -3.6f)},
                                 {stump(2, 2, -1.4f)},
                                 {hanging(2.5f, 1.7f, 3.2f)},
                                 {stump(3, 2.2f, 0)},
                                 {hanging(3.5f, 1.8f, 2.2f), stump(3, 2.6f, -4)}},
                      .direction = Vec2{1, 1.25f},
                      .frequency = 0.27f,
                      .damping = 0.24f,
                      .maxForce = 28},
                     {.width = 13.5f,
                      .lead = {2.9f, 0.3f},
                      .friendSize = 2,
                      .cheersEvery = 5,
                      .prompt = "按住荡起来，松手飞出去",
                      .firstPress = {6.5f, -2.5f}}) {}

private:
    // Keeps a reference to the shell's palette; the base class is built first, so shell already
    // exists here.
    const Jungle jungle{shell.palette};

    void drawBehind(Painter& p, Rect seen) const override {
        p.pushTint(Jungle::lightAt(seen.centre().x));
        jungle.drawDepths(p, seen);
        p.popTint();
    }
    void drawObstacle(Painter& p, Rect box) const override { jungle.drawTrunk(p, box); }
    void drawSides(Painter& p, Rect seen, float rear) const override {
        // Closes the way behind with a trunk whose right side lies at rear. It comes before the
        // canopy and the ground, which cover its two ends.
        if (seen.x < rear) jungle.drawTrunk(p, {rear - 3, -halfHeight - 1, 3, 2 * halfHeight + 2});
        p.pushTint(Jungle::lightAt(seen.centre().x));
        jungle.drawCanopy(p, seen);
        jungle.drawGround(p, seen);
        p.popTint();
    }
    std::string reasonOf(Vec2 touched) const override {
        // Touches within 0.1 of the bough or the ground count as those, so only |y| below 6.4
        // blames a trunk.
        if (std::fabs(touched.y) < halfHeight - 0.1f) return "撞到树干了";
        return touched.y > 0 ? "撞到树枝了，早点松手" : "掉到地上了，早点按住";
    }
};

}  // namespace

static const auto game = GamePlay("SpiderJump", "canopy", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Casual::SpiderJump
