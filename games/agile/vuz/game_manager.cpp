/*
 * Runs a game in which a ball hops down a wall of cubes and a tap changes its direction. The
 * controller in ball moves it and reports landings; update passes taps and time to it, copies its
 * score and hands each landing to onLanded, which plays the effects or ends the run. Drawing reads
 * the same ball and its waves, and the stamps that onLanded marks time the animations.
 */
#include "games/agile/vuz/game_manager.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/vuz/hillside.h"
#include "platform/kit/end_game.h"
#include "platform/kit/fingers.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/start_prompt.h"
#include "platform/kit/wrapped_index.h"

namespace Tovani::Game::Agile::VUZ {

using namespace engine;
using Landing = VUZPlayerController::Landing;

namespace {

constexpr const char* sprites[]{"zany-face",     "face-with-tears-of-joy",   "smiling-face-with-heart-eyes",
                                "winking-face",  "grinning-squinting-face",  "clown-face",
                                "thinking-face", "face-with-steam-from-nose"};
constexpr float viewWidth = 5.6f, ballFromTop = 3.8f, wallBelowBall = 8.3f;
constexpr float leadIn = 0.7f;  // the start panel leaves before the first hop

}  // namespace

void VUZGameManager::awake() {
    camera = shell.flatWorld(viewWidth);
    shell.hud().misty = true;
    sky = dice().range(0, skies);
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{.unMuted = -1, .music = false});
    stage().create("Hillside").add<look::Drawing>([this](Painter& p, Rect) {
        drawValley(p, camera->visible(), -underBall().y, sky, shell.palette);
        drawWall(p);
    });
    addStartPrompt(shell, "点一下，换方向", [this] {
        return taps < 2 && shell.user().best_score < 15 ? look::Gesture::tap({330, -520}) : look::Gesture{};
    });
}

void VUZGameManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    const auto turn = [this, &panel](int by) {
        // index also picks the picture in drawBall, so the face chosen on the panel is the one in
        // play.
        index = wrappedIndex(index + by, std::ssize(sprites));
        panel.hero().face = sprites[index];
        panel.hero().hop();
    };
    look::iconButton(panel.object(), {130, 350}, "ui/left", [turn] { turn(-1); });
    look::iconButton(panel.object(), {770, 350}, "ui/right", [turn] { turn(1); });
}

std::vector<look::Panel::Choice> VUZGameManager::ways() {
    if (!began.marked()) return {};
    return {endGameWay(shell, [this] { shell.endRun({.delay = 0}); })};
}

// The point on the wall below the ball, without the height of the hop, which drawBall adds; the
// camera uses it too and so doesn't bob.
Vec2 VUZGameManager::underBall() const { return mix(ball.place.flag(), ball.target().flag(), ball.share()); }

// With no best score yet, the ball holds still until the first tap.
bool VUZGameManager::waits() const { return taps == 0 && shell.user().best_score == 0; }

void VUZGameManager::update() {
    if (shell.playing()) {
        if (pressedOnPlay()) {
            ball.tap();
            ++taps;
            sounds().play("flick");
        }
        // The tap is counted first, so the one that ends the waiting can let the ball move in this
        // same frame.
        const Landing landing = began.since() < leadIn || waits() ? Landing::none : ball.Leap(Time::delta);
        // Set before onLanded, which may end the run.
        shell.user().score = ball.score;
        if (landing != Landing::none) onLanded(landing);
    }
    const float half = camera->visible().h / 2;
    // The first term puts the view's top 3.8 above the ball, the second its bottom 8.3 below, and
    // the higher camera wins. A view 10 high gives -1.2 by the first; one 14 high gives -1.3 by
    // the second, which leaves more room above.
    camera->object().at(-boundsX / 4, underBall().y + std::max(ballFromTop - half, half - wallBelowBall), -10);
}

void VUZGameManager::onLanded(Landing landing) {
    const Vec2 at = ball.place.flag();
    if (ball.dead) {
        // Apart from a tree, a place beyond -5 to 4 means a fall off the side, and one within it a
        // hole.
        const char* reason = landing == Landing::tree                ? "撞到松树了"
                             : ball.place.x < -5 || ball.place.x > 4 ? "跳下山崖了"
                                                                     : "掉进洞里了";
        died.mark();
        sounds().play(landing == Landing::tree ? "hit" : "plunge");
        sounds().play("fail");
        camera->shake(0.06f);
        if (landing == Landing::tree) shell.bursts().crumbs(at + Vec2{0, 0.5f}, look::leafLip, 14);
        shell.shout({-boundsX / 4, at.y + 1.5f}, reason);
        return shell.endRun({.reason = reason});
    }
    landed.mark();
    shell.bursts().dust(at);
    // Goes round the variants 1 to 5: a score of 7 plays 3.
    sounds().play("turf", {.variant = 1 + ball.score % 5});
    if (ball.spawner.at(ball.place).isOwningASpring) {
        sounds().play("boing");
        shell.bursts().spark(at, 110);
    }
    if (landing == Landing::refill) {
        refilled.mark();
        sounds().play("perfect");
        shell.shout({-boundsX / 4, at.y + 1.3f}, "洞补好啦");
    }
}

void VUZGameManager::drawWall(Painter& p) {
    // A ball lost in a hole is drawn between the pits and the cubes, so that cubes can cover it as
    // it sinks; otherwise it is drawn on top.
    const bool sinking = ball.dead && ball.spawner.at(ball.place).vacant;
    // The pits come before all the cubes. A refilled cube keeps its pit for 0.3 seconds, while the
    // cube itself is still appearing over it.
    for (const VUZCubeWave& wave : ball.spawner.myWaves)
        for (int j = 1; j < wave.count - 1; ++j)
            if (const auto& cube = wave.myCubes[j]; cube.vacant || (cube.refilled && refilled.since() < 0.3f))
                drawPit(p, wave.place(j).flag());
    if (sinking) drawBall(p);
    for (const VUZCubeWave& wave : ball.spawner.myWaves) {
        // Relies on the waves running downward: once one is below the view, the rest are too.
        if (wave.place(0).flag().y < camera->visible().y - 1) break;
        for (int j = 1; j < wave.count - 1; ++j) {
            const bool struck = wave.place(j) == ball.place;
            drawCube(p, wave.myCubes[j], wave.place(j), struck ? (ball.dead ? died : landed).share(0.5f) : 1,
                     wave.myCubes[j].refilled ? refilled.share(0.3f) : 1);
        }
    }
    if (shell.playing()) drawArrow(p);
    if (!sinking) drawBall(p);
}

// On the cube that the next hop leaves: which way it will go.
void VUZGameManager::drawArrow(Painter& p) {
    const Place from = ball.target();
    const VUZTheTerrian& cube = ball.spawner.at(from);
    if (!cube.safe()) return;
    const Vec2 to = from.below(ball.direction, cube.reach()).flag();
    // The arrow stops short of the goal: 0.6 of the way for a reach of 1, 0.8 for a reach of 2.
    p.push(mix(from.flag(), to, 1 - 0.4f / cube.reach()), angleOf(to - from.flag()));
    const Vec2 chevron[]{{-0.07f, 0.11f}, {0.05f, 0}, {-0.07f, -0.11f}};
    // The wider dark line goes first and leaves an outline around the white one.
    p.line(chevron, 0.15f, shell.palette.deep);
    p.line(chevron, 0.085f, white);
    p.pop();
}

void VUZGameManager::drawBall(Painter& p) {
    constexpr float size = 0.7f;
    const Vec2 ground = underBall();
    if (ball.dead) {
        const float t = died.since(), side = ball.jumpDirection;
        const bool hole = ball.spawner.at(ball.place).vacant;
        // Into a hole the ball drops straight down; otherwise it is thrown back against its jump,
        // rising for about 0.2 seconds before it falls.
        const Vec2 way = hole ? Vec2{0, -2.6f * t * t} : Vec2{-1.2f * side * t, 3.4f * t - 8 * t * t};
        return p.picture(sprites[index], ground + way + Vec2{0, 0.25f}, size * (hole ? died.left(1.2f) : 1), white,
                         -side * 420 * t);
    }
    // A parabola that is 0 at both ends and highest halfway, at 1.15 when ready to leap and 0.42
    // when not.
    const float s = ball.share(), lift = 4 * s * (1 - s) * (ball.isReadyToLeap ? 1.15f : 0.42f);
    const float flat = 0.2f * landed.left(0.14f);
    // Either a full turn or a tilt of up to 15 degrees that goes back to 0, so the ball lands
    // upright in both cases.
    const float turn = ball.isReadyToLeap ? 360 * smoothstep(0, 1, s) : 15 * std::sin(s * pi);
    p.glow(ground, {0.34f, 0.17f}, shell.palette.deep.alpha(0.55f - 0.3f * lift));
    p.push(ground + Vec2{0, lift + 0.27f - flat * 0.3f}, -ball.jumpDirection * turn, {1 + flat, 1 - flat});
    p.picture(sprites[index], Vec2{}, size);
    p.pop();
}

}  // namespace Tovani::Game::Agile::VUZ
