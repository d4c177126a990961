#include "games/agile/eem/field.h"

#include "engine/core/time.h"
#include "engine/input/key.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/label.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::EEM {

using namespace engine;

namespace {

constexpr float middle = -120;  // of the nests, below the middle of the screen

void drawNest(Painter& p, Vec2 at, const look::Palette& c) {
    Color straw = mix(c.main, look::sunLight, 0.55f), shade = mix(straw, c.deep, 0.28f),
          hollow = mix(straw, c.deep, 0.5f);
    p.ellipse(at + Vec2{0, -16}, {102, 90}, shade);
    p.ellipse(at, {102, 90}, Paint::radial(at + Vec2{26, 36}, 150, mix(straw, white, 0.3f), straw));
    for (int i = 0; i < 9; ++i) {  // loose straws around the rim
        Vec2 way = Vec2{1, 0}.rotated(i * 40.0f + 13);
        Vec2 rim = at + way * Vec2{90, 78};
        Vec2 lie = way.perpendicular().rotated(i % 2 ? 20.0f : -24.0f) * 23;
        p.line(rim - lie, rim + lie, 6, i % 3 ? mix(straw, white, 0.45f) : shade);
    }
    p.ellipse(at + Vec2{0, 2}, {68, 56},
              Paint::linear(at + Vec2{0, 58}, hollow, at - Vec2{0, 58}, mix(hollow, straw, 0.6f)));
}

void drawEgg(Painter& p, Vec2 at, float degrees, float scale, Color color) {
    p.push(at, degrees, {scale, scale});
    Path egg;
    egg.moveTo({0, 46}).curveTo({24, 46}, {36, 12}, {36, -8}).curveTo({36, -30}, {20, -42}, {0, -42});
    egg.curveTo({-20, -42}, {-36, -30}, {-36, -8}).curveTo({-36, 12}, {-24, 46}, {0, 46}).close();
    p.fill(egg, Paint::radial({12, 16}, 74, mix(color, white, 0.6f), color));
    for (Vec2 spot : {Vec2{-16, 8}, Vec2{6, -22}, Vec2{16, 2}, Vec2{-4, 26}}) p.circle(spot, 5, white.alpha(0.75f));
    p.pop();
}

void drawBurr(Painter& p, const Nests::Burr& burr, const look::Palette& c) {
    constexpr int thorns = 11;
    constexpr float hearts[]{0.3f, 0.5f, 0.7f};
    float rolled = dot(burr.at, burr.way) * 150;
    p.push(burr.at * Field::unit, burr.way.x + burr.way.y > 0 ? -rolled : rolled);
    Vec2 star[2 * thorns];
    for (int i = 0; i < 2 * thorns; ++i) star[i] = Vec2{i % 2 ? 42.0f : 66.0f, 0}.rotated(i * 180.0f / thorns);
    p.polygon(star, c.deep);
    p.circle({}, 44, Paint::radial({10, 16}, 62, mix(c.deep, look::berry, hearts[burr.number % 3]), c.deep));
    for (int i = 0; i < 5; ++i) p.circle(Vec2{22, 0}.rotated(i * 72.0f), 5, mix(c.deep, c.field, 0.5f));
    p.pop();
}

}  // namespace

void Field::awake() {
    object().at(0, middle);
    fox = object().child("Fox").ordered(1).add<look::Friend>("fox", 184);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    // Whoever plays for the first time sees how the fox gets to its egg.
    addFirstRunHand(shell, object(), [this] {
        if (!nests.egg()) return look::Gesture{};
        Vec2 from = nests.runner(), way = *nests.egg() - from;
        return look::Gesture::swipe(from * unit, (from + (way.x != 0 ? Vec2{way.x, 0} : way)) * unit);
    });
}

void Field::startRun() {
    nests = {};
    eggAge = 0;
    fox->object().at(0, -80);
    fox->cheerUp();
}

void Field::move(Direction direction) {
    if (!shell.playing() || !nests.move(direction)) return;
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

void Field::update() {
    if (!shell.playing()) return;
    auto events = nests.advance(Time::delta, dice());
    Vec2 at = nests.runner() * unit;
    fox->object().setPosition(at + Vec2{0, -80});
    eggAge += Time::delta;
    if (events.eaten) {
        eggAge = 0;
        shell.user().score += 1;
        sounds().play("collect", {.variant = 1 + shell.user().score % 5});
        Vec2 place = *events.eaten * unit;
        bursts->spark(place, 90);
        bursts->crumbs(place, shell.palette.pop, 6);
        // One nest up in half a second.
        Object& one = object().child("PlusOne").at(place);
        one.add<Label>("+1", look::shout(shell.palette, 92, false));
        one.moveBy({0, unit, 0}, 0.5f, ease::linear).then([&one] { one.destroy(); });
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
    float top = screen.y / 2 - look::Hud::below() - middle, bottom = -screen.y / 2 + stage().bottomInset - middle;
    return {-screen.x / 2 / unit, bottom / unit, screen.x / unit, (top - bottom) / unit};
}

void Field::drawGround(Painter& p) const {
    const auto& c = shell.palette;
    Vec2 screen = stage().screen();
    Color path = mix(c.sky, c.field, 0.15f);
    for (int i = -1; i <= 1; ++i) {
        float lane = static_cast<float>(i) * unit;
        p.rect(Rect::centred({0, lane}, {screen.x, 124}), path);
        float top = screen.y / 2 - look::Hud::below() - middle, bottom = -screen.y / 2 - middle;
        p.roundBox({lane - 62, bottom, 124, top - bottom}, {62, 62, 0, 0}, path);
    }
    look::lipBox(p, Rect::centred({}, {760, 748}), 110, mix(c.field, white, 0.3f), mix(c.field, c.main, 0.12f),
                 mix(c.field, c.main, 0.6f), 18);
    // Stubble in the corners of the field.
    for (int i = 0; i < 28; ++i) {
        auto n = static_cast<float>(i);
        Vec2 at{360 + 150 * look::scatter(i, 1), 430 + 56 * std::floor(n / 4)};
        if (i % 2) at.x = -at.x;
        if (i % 4 > 1) at.y = -at.y;
        Color straw = mix(c.field, i % 3 ? c.main : c.deep, 0.3f);
        for (float lean : {-13.0f, 0.0f, 13.0f}) p.line(at, at + Vec2{lean, 40 - std::fabs(lean) * 0.7f}, 7, straw);
    }
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) drawNest(p, Vec2(static_cast<float>(x), static_cast<float>(y)) * unit, c);
}

// A burr that is still out of sight shows where it will come in, larger the nearer it is.
void Field::drawWarnings(Painter& p) const {
    Rect seen = visible().grown(-0.3f);
    for (auto& burr : nests.burrs()) {
        bool coming = dot(burr.at, burr.way) < 0;
        if (!coming || seen.contains(burr.at)) continue;
        Vec2 edge{std::clamp(burr.at.x, seen.x, seen.right()), std::clamp(burr.at.y, seen.y, seen.top())};
        float near = 1 - distance(burr.at, edge) / Nests::burrsBegin;
        float size = 14 + 26 * near * near + 3 * std::sin(static_cast<float>(Time::now) * 18);
        Vec2 tip = edge * unit + burr.way * size, side = burr.way.perpendicular() * size;
        Vec2 back = edge * unit - burr.way * (size * 0.6f);
        p.polygon({tip, back + side, back - side}, look::berry.alpha(0.35f + 0.65f * near));
    }
}

void Field::draw(Painter& p) {
    drawGround(p);
    if (auto egg = nests.egg()) {
        float grown = std::min(1.0f, eggAge * 6);
        drawEgg(p, *egg * unit + Vec2{0, 8}, -50 * eggAge, 0.5f + 0.5f * ease::outBack(grown), shell.palette.pop);
    }
    for (auto& burr : nests.burrs()) drawBurr(p, burr, shell.palette);
    drawWarnings(p);
}

}  // namespace Tovani::Game::Agile::EEM
