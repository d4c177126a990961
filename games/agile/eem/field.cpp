/*
 * Shows the egg game and passes input to its rules. Swipes, taps and keys end in move(); update()
 * advances the controller and turns its events into sound, sparks, score and the end of the run;
 * draw() paints from the controller's state. The rules count in cells, which are multiplied by
 * unit for the screen. A burr that waits for a beginner stops update() and changes what the hand
 * shows, so both ask waitingBurr().
 */
#include "games/agile/eem/field.h"

#include "engine/core/time.h"
#include "engine/input/key.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/label.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/painted_world.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::EEM {

using namespace engine;

namespace {

constexpr float middle = -170;  // of the nests, below the middle of the screen
constexpr Vec2 foxSeat{0, -52};

void drawBurr(Painter& p, const DotEnemy& burr) {
    const Vec2 at = burr.at * Field::unit;
    // The angle follows the distance from the middle, 150 degrees a cell, so a burr that stands
    // still doesn't turn. Near the doorway at 600 it fades over 60 units: at 570 it is half
    // visible.
    const float rolled = dot(burr.at, burr.direction) * 150, outside = clamp01((Farmyard::doorway - at.y) / 60);
    if (outside <= 0) return;
    p.pushAlpha(outside);
    p.ellipse(at - Vec2{10, 52}, {54, 20}, look::night.alpha(0.25f));
    p.glow(at, {110, 110}, look::paper.alpha(0.6f));
    p.picture("burr", at, 156, white, burr.direction.x + burr.direction.y > 0 ? -rolled : rolled);
    p.picture("burr-face", at + burr.direction * 7, 156, white, 10 * look::sway(14, burr.number));
    p.popAlpha();
}

}  // namespace

void Field::awake() {
    object().at(0, middle);
    spareBackdrop();
    Object& thief = object().child("Fox").ordered(1);
    // fox is still unset when this is made; it is read only on drawing, after the assignment
    // below.
    thief.add<look::Drawing>([this](Painter& p, Rect) {
        const Vec2 body{0, 12 + fox->raised()};
        p.picture("fox-tail", body + Vec2{28, -8}, 244, white, shell.playing() ? 12 * look::sway(6) : -30);
        p.picture("fox-body", body, 200);
    });
    fox = thief.add<look::Friend>("fox", 184);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    // Whoever plays for the first time sees how the fox gets to its egg.
    addFirstRunHand(shell, object(), [this] {
        if (!controller.dotPoint()) return look::Gesture{};
        const Vec2 from = controller.player(), way = *controller.dotPoint() - from;
        // Sideways comes first: an egg at (1, 1) seen from (0, 0) gives (1, 0).
        Vec2 step = way.x != 0 ? Vec2{way.x, 0} : way;
        if (const DotEnemy* burr = waitingBurr()) {  // out of its lane first
            const Vec2 aside = burr->direction.perpendicular();
            // Of the two ways across the burr's lane, this takes one that doesn't lead away from
            // the egg.
            step = dot(way, aside) < 0 ? -aside : aside;
        }
        return look::Gesture::swipe(from * unit, (from + step) * unit);
    });
}

void Field::startRun() {
    controller = {};
    eggAge = 0;
    moved = false;
    fox->object().at(foxSeat.x, foxSeat.y);
    fox->cheerUp();
}

void Field::move(Direction direction) {
    // A refused move leaves moved unset, so a burr that waits goes on waiting.
    if (!shell.playing() || !controller.move(direction)) return;
    moved = true;
    sounds().play("jump");
    fox->hop();
}

void Field::onKey(int key, bool down) {
    if (!down) return;
    if (key == Key::Up || key == 'w') move(Direction::Up);
    if (key == Key::Down || key == 's') move(Direction::Down);
    if (key == Key::Right || key == 'd') move(Direction::Right);
    if (key == Key::Left || key == 'a') move(Direction::Left);
}

// Who has never scored finds the first burr that comes for the fox waiting before it until the fox moves.
const DotEnemy* Field::waitingBurr() const {
    if (moved || shell.user().best_score > 0) return nullptr;
    const auto& burrs = controller.enemies();
    const auto found = std::ranges::find_if(burrs, [this](const DotEnemy& burr) {
        const Vec2 way = controller.player() - burr.at;
        // direction has length 1, so the cross product is the distance from the burr's lane: 0 in
        // the same lane, 1 in the next, which is beyond the reach of 0.5.
        return std::fabs(cross(way, burr.direction)) < GameController::reach && way.length() < 1.8f;
    });
    return found == burrs.end() ? nullptr : &*found;
}

void Field::update() {
    // While a burr waits the whole run stands still, with its timers and the other burrs.
    if (!shell.playing() || waitingBurr()) return;
    auto events = controller.advance(Time::delta, dice());
    Vec2 at = controller.player() * unit;
    fox->object().setPosition(at + foxSeat);
    eggAge += Time::delta;
    if (events.eaten) {
        eggAge = 0;
        farmyard.robbed.mark();
        shell.user().score += 1;
        // The score is already raised, so the variants run 2, 3, 4, 5, 1.
        sounds().play("collect", {.variant = 1 + shell.user().score % 5});
        // The controller has let go of the egg by now, so its place comes from the event.
        Vec2 place = *events.eaten * unit;
        bursts->spark(place, 90);
        bursts->crumbs(place, shell.palette.pop, 6);
        Object& one = object().child("PlusOne").at(place + Vec2{0, 130}).ordered(2);
        one.add<Label>("+1", look::shout(shell.palette, 92, false));
        one.moveBy({0, PlusOne::speed * PlusOne::seconds * unit, 0}, PlusOne::seconds, ease::linear).then([&one] {
            one.destroy();
        });
    }
    if (events.dodged) {
        sounds().play("whoosh");
        look::shoutOut(object(), *events.dodged * unit + Vec2{0, 60}, "好险", shell.palette, 76);
    }
    if (events.hit) {
        sounds().play("hit");
        bursts->crumbs(at, shell.palette.deep);
        fox->droop();
        object().shake(12, 0.3f);
        shell.endRun({.reason = "被刺球撞到了", .delay = 0.8f});
    }
}

Rect Field::visible() const {
    Vec2 screen = stage().screen();
    // The field's origin lies 170 below the screen's middle, so a screen 1920 high without inset
    // ends at -790. The top is the doorway, because burrs above it are not drawn.
    float top = Farmyard::doorway, bottom = -screen.y / 2 + stage().bottomInset - middle;
    return {-screen.x / 2 / unit, bottom / unit, screen.x / unit, (top - bottom) / unit};
}

// A burr that is still out of sight shows where it will come in, larger the nearer it is.
void Field::drawWarnings(Painter& p) const {
    // Drawn in by 0.3 cells, so that the arrow sits inside the edge and stays until the burr is
    // that far in.
    Rect seen = visible().grown(-0.3f);
    for (auto& burr : controller.enemies()) {
        bool coming = dot(burr.at, burr.direction) < 0;
        if (!coming || seen.contains(burr.at)) continue;
        Vec2 edge{std::clamp(burr.at.x, seen.x, seen.right()), std::clamp(burr.at.y, seen.y, seen.top())};
        // Rises to 1 as the burr reaches the edge, which takes the size from 14 towards 40, give
        // or take the pulse of 3.
        float near = 1 - distance(burr.at, edge) / GameController::blackBegin;
        float size = 14 + 26 * near * near + 3 * std::sin(static_cast<float>(Time::now) * 18);
        Vec2 tip = edge * unit + burr.direction * size, side = burr.direction.perpendicular() * size;
        Vec2 back = edge * unit - burr.direction * (size * 0.6f);
        p.circle(edge * unit, 1.35f * size, white.alpha(0.4f + 0.6f * near));
        p.polygon({tip, back + side, back - side}, look::berry.alpha(0.45f + 0.55f * near));
    }
}

void Field::draw(Painter& p) {
    // The 20 units beyond the screen cover the shake of 12 on a hit.
    farmyard.draw(p, Rect::centred({0, -middle}, stage().screen()).grown(20), unit, shell.palette);
    if (auto egg = controller.dotPoint()) {
        // Reaches full size after a sixth of a second.
        float grown = std::min(1.0f, eggAge * 6);
        p.glow(*egg * unit, {130, 120}, white.alpha(0.7f));
        p.picture("blue-egg", *egg * unit + Vec2{0, 8}, 76 + 76 * ease::outBack(grown), white,
                  -DotPoint::turnSpeed * eggAge);
    }
    drawWarnings(p);
    for (auto& burr : controller.enemies()) drawBurr(p, burr);
}

}  // namespace Tovani::Game::Agile::EEM
