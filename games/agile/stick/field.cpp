#include "games/agile/stick/field.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/first_run_hand.h"

namespace Tovani::Game::Agile::Stick {

using namespace engine;

namespace {

constexpr float unit = 1080 / Bridge::view, ground = -230;
constexpr float quietStrip = 256 / 1920.0f;  // of the screen's height, at its lower edge: no branch begins there

Vec3 standing(float x) { return {x * unit, ground}; }

}  // namespace

void Field::awake() {
    object().stretched();
    daytime = static_cast<Daytime>(dice().range(0, 3));
    pillars = object().child("Pillars");
    branches = object().child("Branches");
    walker = object().child("Walker").at(standing(Bridge::edge - Bridge::behindEdge));
    koala = walker->child("Koala").add<look::Friend>(shell.spec.friendIcon, 150);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    object().child("Front").stretched().add<look::Drawing>([this](Painter& p, Rect all) {
        drawBushes(p, all, shell.palette);
        drawInvitation(p);
    });
    game.emplace(dice());
    here = raise(game->here());
    target = raise(game->target());
    beyond = raise(game->beyond());
}

void Field::startRun() { koala->hop(); }

Object& Field::raise(const Bridge::Pillar& pillar) {
    Object& o = pillars->child("Pillar").at(standing(pillar.x));
    o.add<look::Drawing>([this, width = pillar.width * unit](Painter& p, Rect) {
        drawPillar(p, width, object().rect().y - ground, shell.palette);
    });
    return o;
}

void Field::onPress(const Touch& touch) {
    if (!shell.playing()) return;
    if (touch.position.y < quietStrip * stage().screen().y) {
        look::refuse(koala->object());
        return;
    }
    if (!game->hold()) return;
    finger = touch.finger;
    branch = branches->child("Branch").at(standing(Bridge::edge)).add<Branch>(shell.palette);
}

void Field::onRelease(const Touch& touch) {
    if (!game->growing() || touch.finger != finger) return;
    game->release();
    branch->object().turnTo(-90, Bridge::tipSeconds);
    sounds().play("whoosh");
}

void Field::update() {
    const int leaves = Branch::leavesOn(game->length() * unit);
    const auto event = game->advance(Time::delta);
    if (game->growing()) {
        branch->setLength(game->length() * unit);
        if (int now = Branch::leavesOn(game->length() * unit); now > leaves)
            sounds().play("sprout", {.pitch = 1 + 0.06f * static_cast<float>(now), .vary = false});
    }
    if (walking) {
        const auto step = static_cast<float>(Time::now) * 17;
        koala->object().at(0, 16 * std::fabs(std::sin(step))).turned(7 * std::sin(step));
    }
    switch (event) {
        case Bridge::Event::None: break;
        case Bridge::Event::Down: return down();
        case Bridge::Event::Crossed: return crossed();
        case Bridge::Event::Missed: return missed();
        case Bridge::Event::Over: return fallen();
    }
}

void Field::down() {
    const float end = Bridge::edge + game->length();
    branch->land();
    sounds().play("thud");
    bursts->dust((standing(end) - bursts->object().position()).xy());
    pillars->shake(5, 0.2f);
    walking = true;
    walker->moveTo(standing(end), Bridge::walkSeconds);
}

void Field::crossed() {
    const int score = ++shell.user().score;
    shell.save();
    walking = false;
    koala->object().at(0, 0).turned(0);
    koala->hop();
    sounds().play("correct", {.variant = 1 + (score - 1) % 5});
    bursts->spark((walker->position() - bursts->object().position()).xy() + Vec2{0, 70}, 100);
    if (score % 5 == 0) look::shoutOut(object(), {0, 260}, "好身手", shell.palette, 108);

    constexpr float time = Bridge::scrollSeconds;
    const Vec3 left = standing(game->here().x) - target->position();
    bursts->object().moveBy(left, time);
    branch->object().moveBy(left, time);
    branch->object().fadeTo(0, time).then([o = Ref(branch->object())] {
        if (o) o->destroy();
    });
    walker->moveTo(standing(Bridge::edge - Bridge::behindEdge), time);
    here->moveTo(standing(-Bridge::view), time).then([o = here] {
        if (o) o->destroy();
    });
    target->moveTo(standing(game->here().x), time);
    beyond->moveTo(standing(game->target().x), time);
    here = target;
    target = beyond;
    beyond = raise(game->beyond());
    number(object(), frontMoved, frontMoved + unit, time, [this](float x) { frontMoved = x; });
    number(object(), behindMoved, behindMoved + unit / 2, time, [this](float x) { behindMoved = x; });
}

void Field::missed() {
    walking = false;
    sounds().play("fail");
    branch->object().turnBy(-90, Bridge::tipSeconds);
    koala->droop();
    koala->object().turnBy(-160, Bridge::fallSeconds, ease::linear);
    walker->stopTweens();
    walker->moveBy({0, -stage().screen().y / 2, 0}, Bridge::fallSeconds);
}

// Into the bushes, which are soft.
void Field::fallen() {
    sounds().play("land");
    const Vec3 bushes{walker->position().x, object().rect().y + 110};
    bursts->crumbs((bushes - bursts->object().position()).xy(), shell.palette.pop, 14);
    shell.endRun({.reason = "树枝没搭到对面", .delay = 0.6f});
}

void Field::draw(Painter& p) { drawCanyon(p, object().rect(), shell.palette, daytime, frontMoved, behindMoved); }

// Whoever plays for the first time sees a branch grow under a finger, and fall when it lets go.
void Field::drawInvitation(Painter& p) const {
    if (!isFirstRun(shell) || branch) return;
    const float length = (game->target().x - Bridge::edge) * unit;
    const auto hold = look::Gesture::hold({{120, -560}}, length / unit / 3);
    const auto age = static_cast<float>(Time::sinceSceneLoad), down = hold.down(age);
    const float grown = clamp01(down / hold.seconds), fallen = clamp01((down - hold.seconds) / Bridge::tipSeconds);
    p.push(standing(Bridge::edge).xy(), -90 * ease::standard(fallen));
    for (float at = 0; at < length * grown; at += 44)
        p.line({0, at}, {0, std::min(at + 22, length * grown)}, 14, white.alpha(0.85f));
    p.pop();
    look::drawGesture(p, hold, age);
}

}  // namespace Tovani::Game::Agile::Stick
