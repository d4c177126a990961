/*
 * Sets up the upward climb between two posts and hands its look to Attic. The constructor gives
 * SwingScene five blocks of beams with the physics and framing; during play the scene calls the
 * overrides to draw and to explain how a run ended. The score is the best height, so falling back
 * costs nothing.
 */
#include "games/casual/spiderup/attic.h"

namespace Tovani::Game::Casual::SpiderUp {

using namespace engine;

namespace {

Rect fromLeft(float y, float tip) { return {-halfWidth - 1, y, tip + halfWidth + 1, 1}; }
Rect fromRight(float y, float tip) { return {tip, y, halfWidth + 1 - tip, 1}; }

class GameManager : public SwingScene {
public:
    GameManager()
        : SwingScene({.scoreBasedOn = ScoreType::BestYPosition,
                      .axis = PoolingDirection::Vertical,
                      .halfWidth = halfWidth,
                      .blocks = {{fromLeft(5, -2.4f)},
                                 {fromRight(3, 0.4f)},
                                 {fromLeft(2, -0.6f)},
                                 {fromLeft(3, -2), fromRight(3, 2)},
                                 {{-2.4f, 2, 4.8f, 1}}},
                      .frequency = 0.25f,
                      .damping = 0.5f,
                      .maxForce = 21},
                     {.width = 11.4f,
                      .lead = {0, 3},
                      .friendSize = 1.7f,
                      .cheersEvery = 25,
                      .prompt = "朝横梁边的空处按住，往上爬",
                      .firstPress = {2.2f, 5}}) {}

private:
    const Attic attic{shell.palette};

    void drawBehind(Painter& p, Rect seen) const override { attic.drawGable(p, seen); }
    void drawObstacle(Painter& p, Rect box) const override { attic.drawBeam(p, box); }
    void drawSides(Painter& p, Rect seen, float rear) const override {
        attic.drawPosts(p, seen);
        // Fills from the view's lower edge up to rear; the test keeps the height above 0. It
        // follows the posts so that it covers their feet.
        if (seen.y < rear) attic.drawFloor(p, {seen.x, seen.y, seen.w, rear - seen.y});
    }
    std::string reasonOf(Vec2 touched) const override {
        // Posts come first: a touch within 0.1 of one, or beyond it, is blamed on it whatever the
        // height.
        if (std::fabs(touched.x) > halfWidth - 0.1f) return "撞到柱子了，早点换边";
        // A touch more than 0.3 below the player's place counts as a fall, even when it is the top
        // of a beam; others mean a bump against one.
        return touched.y < place().y - 0.3f ? "掉下来了" : "撞到横梁了";
    }
};

}  // namespace

static const auto game = GamePlay("SpiderUp", "climbing", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Casual::SpiderUp
