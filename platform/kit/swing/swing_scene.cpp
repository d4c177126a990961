/*
 * Runs a swinging game on an endless course: a press shoots the rope, a release lets go, and a
 * contact ends the run. While playing, `update` steers, moves the ring of blocks on and then
 * counts the score; `lateUpdate` brings the camera after. `pooling` holds the blocks' places,
 * which drawing and `solids` read directly, while the colliders get them through `placeBlocks`.
 * The body's kind is also the state of play: static while the player hangs waiting, dynamic once a
 * tap has set it going.
 */
#include "platform/kit/swing/swing_scene.h"

#include "engine/input/input.h"
#include "engine/physics/physics2d.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/aim_dots.h"
#include "platform/look/backdrop.h"
#include "platform/look/rope.h"
#include "platform/look/scenery.h"
#include "platform/look/trail.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// The player has a layer to itself so that the ray in `holdFor` can leave it out.
constexpr int swingerLayer = 1;

Rect shifted(Rect box, Vec2 by) { return {box.x + by.x, box.y + by.y, box.w, box.h}; }

// Goes round the box from the top right corner, with three points on each corner's arc, twelve in
// all. The box needs room for two corners each way, 0.9.
std::vector<Vec2> roundedOutline(Rect box) {
    const Rect core = box.grown(-SwingCourse::corner);
    std::vector<Vec2> outline;
    float degrees = 0;
    for (Vec2 centre :
         {Vec2{core.right(), core.top()}, {core.x, core.top()}, {core.x, core.y}, {core.right(), core.y}}) {
        for (float turn : {0.0f, 45.0f, 90.0f})
            outline.push_back(centre + Vec2{SwingCourse::corner, 0}.rotated(degrees + turn));
        // The first corner covers 0 to 90 degrees, the next 90 to 180, so the points follow each
        // other without crossing.
        degrees += 90;
    }
    return outline;
}

}  // namespace

// The cast drops the fraction before the division: an x of 57.9 gives 57 and then 5. Both round
// towards zero, so -9 still scores 0. The best height needs the score so far, which is why it is
// passed in.
int InGameScore(ScoreType scoreBasedOn, Vec2 player, int score) {
    switch (scoreBasedOn) {
        case ScoreType::XPosition: return static_cast<int>(player.x) / 10;
        case ScoreType::YPosition: return static_cast<int>(player.y) / 10;
        case ScoreType::BestYPosition: return std::max({score, static_cast<int>(player.y), 0});
        case ScoreType::Other: break;
    }
    return score;
}

// The friend on the rope: leans into it, stretches with its pull, and tumbles when it has hit something.
class SwingScene::Swinger : public Behaviour {
public:
    explicit Swinger(SwingScene& scene) : scene(scene), face(scene.shell.spec.friendIcon) {}
    look::Stamp tugged, crashed;

    void onContact(const Contact& contact) override { scene.GameOver(contact); }
    void update() override {
        // On the rope, the quarter turn makes a rope straight up count as no lean, and the friend
        // takes 0.7 of the rope's angle. In free flight it leans by its sideways speed: 4 to the
        // right gives -10 degrees, plus a slight sway.
        const Grappling& silk = scene.rope();
        const float wanted = silk.holding() ? angleOf((silk.target - scene.place()).rotated(-90)) * 0.7f
                                            : scene.velocity().x * -2.5f + 4 * look::sway(2);
        if (crashed.marked()) lean += 700 * crashed.left(0.9f) * Time::delta;
        else lean = mix(lean, wanted, clamp01(12 * Time::delta));
    }
    void draw(Painter& p) override {
        const float size = scene.looks.friendSize;
        const float stretch = 0.22f * tugged.wobble(0.35f, 20) - 0.25f * crashed.left(0.2f);
        if (!scene.started()) look::drawRope(p, {}, scene.holdFor({}, {0, 1}), {.width = 0.05f});
        p.glow({}, {size, size}, look::paper.alpha(0.7f));
        // What the height gains the width loses: a stretch of 0.22 draws the face 0.78 wide and
        // 1.22 high. Only the face leans, as the glow is drawn before and the sparkles after.
        p.push({}, lean, {1 - stretch, 1 + stretch});
        p.picture(face, Vec2{}, size);
        p.pop();
        for (int i = 0; crashed.marked() && i < 3; ++i) {
            const Vec2 round = Vec2{1, 0}.rotated(crashed.since() * 300 + static_cast<float>(i) * 120);
            p.sparkle({round.x * 0.7f, size * 0.55f + round.y * 0.2f}, 0.28f, look::sunLight);
        }
    }

private:
    SwingScene& scene;
    Picture face;
    float lean = 0;
};

// `pooling` is built from the member `course`, since `way` has been moved from by then; this
// relies on `course` being declared before it. The ring needs at least two blocks, as it looks up
// the last but one.
SwingScene::SwingScene(SwingCourse way, Looks shown)
    : course(std::move(way)),
      looks(std::move(shown)),
      pooling(course.axis, course.blocks.size(), SwingCourse::obstacleSize) {}

void SwingScene::awake() {
    Time::step = 1.0f / 60;
    camera = shell.flatWorld(looks.width);
    camera->object().at({looks.lead, -10});
    shell.hud().misty = course.axis == PoolingDirection::Vertical;
    stage().find<look::Backdrop>()->setEnabled(false);  // the course covers it
    stage().create("Course").ordered(-50).add<look::Drawing>([this](Painter& p, Rect) { drawCourse(p); });
    for (const auto& block : course.blocks) {
        Object& obstacle = stage().create("Obstacle");
        auto& collider = obstacle.add<Collider>();
        // The boxes are in the block's own coordinates, so moving the one object carries all its
        // shapes.
        for (Rect box : block) collider.polygon(roundedOutline(box));
        obstacles.emplace_back(obstacle);
    }
    frame = stage().create("Frame");
    auto& sides = frame->add<Collider>();
    for (Rect box : frameBoxes()) sides.box(box.size(), box.centre());
    placeBlocks();

    Object& player = stage().create("Player").ordered(2).layered(swingerLayer);
    // Static until the first tap, which is what `started` goes by.
    playerRg2d = player.add<Body>(Body::Static);
    playerRg2d->freeze(Body::Turn).circle(SwingCourse::playerRadius).bounce(0.35f);
    player.add<look::Trailing>(0.8f, white.alpha(0.55f), 0.3f);
    grappling = player.add<Grappling>(Vec2{0, course.halfWidth});
    grappling->direction = course.direction;
    grappling->rope.width = looks.width * 0.01f;
    grappling->joint().spring(course.frequency, course.damping).strongest(course.maxForce);
    player.add<Swinger>(*this);
    addStartPrompt(shell, looks.prompt, [this] {
        return started() ? look::Gesture{} : look::Gesture::hold({shell.seenAt(looks.firstPress).xy()}, 0.6f);
    });
}

void SwingScene::startRun() { furthest = 0; }

Vec2 SwingScene::place() const { return playerRg2d->object().position().xy(); }
Vec2 SwingScene::velocity() const { return playerRg2d->velocity(); }
bool SwingScene::started() const { return playerRg2d->kind() == Body::Dynamic; }

Vec2 SwingScene::holdFor(Vec2 from, Vec2 direction) const {
    // The ray starts half a unit above `from`, and the mask takes in all layers but the player's.
    // The hit point is used without a test, so something must stand in the way; the closed frame
    // sees to that.
    return Physics2D::ray(from + Vec2{0, 0.5f}, direction, Physics2D::far, ~(1u << swingerLayer)).point;
}

// Closed all round, so that every shot sticks and every fall ends. Counted from the hindmost block.
std::vector<Rect> SwingScene::frameBoxes() const {
    // Six blocks make a length of 60, from -4 to 56 before the frame is moved.
    const float length = SwingCourse::obstacleSize * static_cast<float>(course.blocks.size()), half = course.halfWidth,
                rear = -SwingCourse::behind, thick = 3;
    std::vector<Rect> boxes{{rear, half, length, thick},
                            {rear, -half - thick, length, thick},
                            {rear - thick, -half, thick, 2 * half},
                            {rear + length, -half, thick, 2 * half}};
    // The boxes are laid out for a way to the right; swapping x with y and width with height turns
    // them upwards.
    if (course.axis == PoolingDirection::Vertical)
        for (Rect& box : boxes) box = {box.y, box.x, box.h, box.w};
    return boxes;
}

std::vector<Rect> SwingScene::obstacleBoxes() const {
    std::vector<Rect> boxes;
    for (size_t i = 0; i < course.blocks.size(); ++i)
        for (Rect box : course.blocks[i]) boxes.push_back(shifted(box, pooling.obstacles[i]));
    return boxes;
}

std::vector<Rect> SwingScene::solids() const {
    auto boxes = obstacleBoxes();
    // The frame travels with `lastPos`, one block's length for each step of the ring.
    for (Rect box : frameBoxes()) boxes.push_back(shifted(box, pooling.lastPos));
    return boxes;
}

// Has to follow every change of `pooling`, or the colliders would stay behind what is drawn.
void SwingScene::placeBlocks() {
    for (size_t i = 0; i < obstacles.size(); ++i) obstacles[i]->at(pooling.obstacles[i]);
    frame->at(pooling.lastPos);
}

// The finger has left the rope, so the swinger hangs as at the start until the next press.
void SwingScene::onPause(bool) {
    grappling->grapplingOff();
    // Also keeps the stored velocity: if this is called again before the next tap, the body is at
    // rest and would overwrite it with zero.
    if (!started()) return;
    pausedVelocity = velocity();
    playerRg2d->velocity({});
    playerRg2d->kind(Body::Static);
}

void SwingScene::update() {
    // Comes before the test for playing, since the same key has to resume a paused run.
    if (Input::pressed(Key::named("p"))) return shell.playing() ? shell.pause() : shell.resume();
    if (!shell.playing()) return;
    steer();
    // Moves one block at most each frame. With six blocks, passing 40 sends the one at 0 to 60,
    // and the next limit is 50.
    if (pooling.follow(place())) placeBlocks();
    count();
}

void SwingScene::steer() {
    // A press on a control must neither start the run nor shoot.
    if (Input::pressed() && Input::overControl()) return;
    // Sets the body free before the rope is shot, with the speed that `onPause` put aside.
    if (!started() && anyTapOrKey()) {
        playerRg2d->kind(Body::Dynamic);
        playerRg2d->velocity(pausedVelocity);
    }
    if (Input::pressed()) {
        grappling->grapplingOn(camera->toWorld(Input::position()).xy());
        playerRg2d->object().find<Swinger>()->tugged.mark();
        // The target is read after the shot, so the dust rises where this rope aims.
        shell.bursts().dust(grappling->target);
        sounds().play("silk");
    }
    if (Input::released()) grappling->grapplingOff();
}

void SwingScene::count() {
    const int score = shell.user().score = InGameScore(course.scoreBasedOn, place(), shell.user().score);
    // Where the score can fall, ground won back is silent until it beats the furthest so far.
    if (score <= furthest) return;
    // Compares whole steps, so a jump over the mark counts too: with 10, going from 9 to 11 cheers
    // and shouts "10!".
    if (score / looks.cheersEvery > furthest / looks.cheersEvery) {
        sounds().play("perfect");
        shell.bursts().spark(place(), 130);
        shell.shout(place() + Vec2{0, 2}, std::to_string(score / looks.cheersEvery * looks.cheersEvery) + "!");
    } else {
        // Five variants climb towards the next cheer: with 10, a score of 7 gives 1 + 35 / 10,
        // which is 4.
        sounds().play("step", {.variant = 1 + score % looks.cheersEvery * 5 / looks.cheersEvery});
    }
    furthest = score;
}

void SwingScene::GameOver(const Contact& contact) {
    // The body bounces on after the crash and may touch again; only a contact during play counts.
    if (!shell.playing()) return;
    grappling->grapplingOff();
    playerRg2d->drag(1.5f);
    playerRg2d->object().find<Swinger>()->crashed.mark();
    sounds().play("thud");
    sounds().play("fail");
    shell.bursts().crumbs(contact.point, shell.palette.pop, 14);
    shell.bursts().dust(contact.point);
    camera->shake(0.15f);
    // The delay matches the 0.9 seconds for which the friend tumbles.
    shell.endRun({.reason = reasonOf(contact.point), .delay = 0.9f});
}

void SwingScene::lateUpdate() {
    // Aims where the player will be in 0.2 seconds, counting only the way along the course, so
    // swinging across it doesn't move the view. The maximum below keeps the aim from going back
    // behind the start.
    const float along = dot(place() + velocity() * 0.2f, pooling.axis);
    const Vec2 eye = camera->object().position().xy();
    camera->object().at({glide(eye, pooling.axis * std::max(0.0f, along) + looks.lead, 0.22f, Time::delta), -10});
}

void SwingScene::drawCourse(Painter& p) const {
    const Rect seen = camera->visible().grown(0.2f);
    drawBehind(p, seen);
    for (Rect box : obstacleBoxes())
        if (box.overlaps(seen.grown(2))) drawObstacle(p, box);
    // The rear handed over is the inner face of the frame's end wall, so picture and collider
    // agree.
    drawSides(p, seen, dot(pooling.lastPos, pooling.axis) - SwingCourse::behind);
    // The aim is shown only where each shot has a fixed direction, and while no rope holds.
    if (!course.direction || grappling->holding() || !shell.playing()) return;
    const Vec2 hold = holdFor(place(), *course.direction);
    // Starts at the same half unit above the player as the ray in `holdFor`, so the dots lie on
    // its line.
    look::drawAimDots(p, place() + Vec2{0, 0.5f}, hold, {.count = 9, .radius = 0.12f});
    p.ring(hold, 0.3f, 0.11f, white);
}

}  // namespace Tovani::Game
