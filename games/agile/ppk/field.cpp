#include "games/agile/ppk/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/first_run_hand.h"

namespace Tovani::Game::Agile::PPK {

using namespace engine;

namespace {

constexpr size_t many = 10;  // balls in the air
constexpr float reach = 420;
const Rect beam{-580, Waves::top - 54, 1160, 108};

void drawBall(Painter& p, const Waves::Ball& ball, const look::Palette& c) {
    const Color color = ball.lost ? mix(c.pop, c.deep, 0.35f) : c.pop;
    if (ball.speed > 0) p.line(ball.at, ball.at - Vec2{0, 74}, Waves::radius, white.alpha(0.35f));
    p.circle(ball.at, Waves::radius,
             Paint::radial(ball.at + Vec2{11, 14}, Waves::radius * 1.4f, look::lit(mix(color, white, 0.35f)), color));
}

}  // namespace

void Field::awake() {
    object().stretched();
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    Object& awning = object().child("Awning");
    awning.add<look::Drawing>([this](Painter& p, Rect) { drawAwning(p); });
    guest = awning.child("Friend").at(0, beam.y - 34).add<look::Friend>(shell.spec.friendIcon, 126);
    addFirstRunHand(shell, object(), look::Gesture::drag({{-230, -690}, {230, -690}}));
}

void Field::startRun() {
    game.emplace(dice());
    manyFlying = false;
    struckAt.clear();
    fasterAt.clear();
    guest->cheerUp();
}

void Field::follow(const Touch& touch) {
    if (!shell.playing()) return;
    game->moveBat(std::clamp(touch.position.x - stage().screen().x / 2, -reach, reach));
}

void Field::update() {
    if (!game) return;
    const auto events = game->advance(Time::delta);
    for (Vec2 at : events.returned) returned(at);
    for (Vec2 at : events.lost) lost(at);
    if (events.faster) faster();
}

void Field::returned(Vec2 at) {
    const int score = ++shell.user().score;
    struckAt.mark();
    sounds().play("celluloid", {.variant = 1 + (score - 1) % 5});
    bursts->spark(at - Vec2{0, Waves::radius}, 60);
    if (game->balls().size() < many) {
        manyFlying = false;
        return;
    }
    sounds().play("drumroll");
    if (manyFlying) return;
    manyFlying = true;
    guest->hop();
    look::shoutOut(object(), {0, 400}, "十球齐飞", shell.palette, 108);
}

void Field::lost(Vec2 at) {
    sounds().play("drop");
    bursts->crumbs(at, shell.palette.pop);
    object().shake(10, 0.3f);
    guest->droop();
    if (game->lives() > 0) return;
    Time::scale = 1;
    sounds().play("fail");
    shell.endRun({.reason = "漏掉的球太多了", .delay = 0.9f});
}

void Field::faster() {
    Time::scale = game->pace();
    fasterAt.mark();
    sounds().play("whoosh");
    if (game->lives() > 0) guest->hop();
}

void Field::draw(Painter& p) {
    if (game) {
        for (auto& ball : game->balls()) {  // where it will come down
            const float near = 1 - (ball.at.y - Waves::batHeight) / 700;
            if (ball.lost || near <= 0) continue;
            p.glow({ball.at.x, Waves::batHeight - 74}, {30 + 26 * near, 12 + 8 * near},
                   shell.palette.deep.alpha(0.5f * std::min(near, 1.0f)));
        }
    }
    drawBat(p);
    if (!game) return;
    for (auto& ball : game->balls()) drawBall(p, ball, shell.palette);
}

void Field::drawBat(Painter& p) const {
    const auto& c = shell.palette;
    const float since = struckAt.since() / 0.14f, dip = since < 1 ? 16 * (1 - since) : 0;
    const Color rubber = mix(look::berry, c.pop, 0.25f), wood = look::shaded(look::sand);
    constexpr float half = Waves::bat.x;
    p.push({game ? game->batPlace() : 0, Waves::batHeight - dip});
    p.glow({0, -70}, {half * 1.2f, 34}, c.deep.alpha(0.4f));
    const Vec2 handle[]{{-20, -20}, {20, -20}, {29, -136}, {-29, -136}};
    p.fill(Path::rounded(handle, 14), Paint::linear({-29, 0}, wood, {29, 0}, look::sand));
    p.ellipse({0, -16}, {half, 38}, wood);
    p.ellipse({0, -4}, {half, 38}, mix(rubber, c.deep, 0.3f));
    p.ellipse({0, 4}, {half, 36}, Paint::radial({50, 20}, half * 1.5f, look::lit(rubber), rubber));
    p.pop();
}

void Field::drawAwning(Painter& p) const {
    const auto& c = shell.palette;
    for (float side : {-1.0f, 1.0f})
        p.line({side * 296, beam.top()}, {side * 296, object().rect().top()}, 7, white.alpha(0.45f));
    constexpr int scallops = 12;
    const float wide = beam.w / scallops;
    for (int i = 0; i < scallops; ++i) {
        const Rect cloth{beam.x + wide * static_cast<float>(i), beam.y - 50, wide, 70};
        p.roundBox(cloth, {0, 0, wide / 2, wide / 2}, i % 2 ? look::white : mix(c.pop, white, 0.15f));
    }
    look::lipBox(p, beam, 0, look::lit(c.main), c.main, c.shaded(), 12);

    const int lives = game ? game->lives() : 3;
    for (int i = 0; i < 3; ++i)
        p.picture("ui/heart", Vec2{-462 + 78.0f * static_cast<float>(i), Waves::top}, 70,
                  i < lives ? look::white : c.deep.alpha(0.3f));
    const float since = fasterAt.since() / 0.5f, swell = since < 1 ? 1 + 0.3f * std::sin(since * pi) : 1;
    p.push({384, Waves::top}, 0, {swell, swell});
    p.text(concat("速率:", game ? game->wave() : 1, "x"), {}, look::round(look::rowTitleSize, c.onMain));
    p.pop();
}

}  // namespace Tovani::Game::Agile::PPK
