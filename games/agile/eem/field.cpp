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

float hedgeLine() { return stage().screen().y / 2 - look::Hud::below() - middle - 110; }

// Burrs come and go behind it, and so keep out of the HUD.
void drawHedge(Painter& p, const look::Palette& c) {
    const float line = hedgeLine();
    const Color shades[]{mix(look::leafLip, c.deep, 0.15f), look::leafLip, mix(look::leafLip, look::leaf, 0.6f)};
    p.rect({-580, line - 50, 1160, 100}, shades[0]);
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 20; ++i) {
            const Vec2 at{-560 + 58 * static_cast<float>(i) + look::scatter(i + row, 34),
                          line - 44 + 40 * static_cast<float>(row) + look::scatter(i + 7 * row, 22, 1)};
            p.circle(at, 34 + look::scatter(i + 3 * row, 14, 2), shades[row]);
        }
    for (int i = 0; i < 22; ++i) {  // leaves, and here and there a tangerine
        p.push({-530 + 50 * static_cast<float>(i), line - 24 + look::scatter(i, 84, 1)}, look::scatter(i, 180, 2));
        if (i % 4 == 1) p.circle({}, 15, c.main);
        else p.ellipse({}, {17, 8}, look::lit(look::leaf).alpha(0.6f));
        p.pop();
    }
}

void drawNest(Painter& p, Vec2 at, const look::Palette& c) {
    Color straw = mix(look::sunLight, c.sky, 0.35f), shade = mix(straw, c.deep, 0.28f),
          hollow = mix(c.sky, c.main, 0.25f);
    p.ellipse(at + Vec2{0, -16}, {102, 90}, shade);
    p.ellipse(at, {102, 90}, Paint::radial(at + Vec2{26, 36}, 150, mix(straw, white, 0.3f), straw));
    for (int i = 0; i < 9; ++i) {  // loose straws around the rim
        Vec2 way = Vec2{1, 0}.rotated(i * 40.0f + 13);
        Vec2 rim = at + way * Vec2{90, 78};
        Vec2 lie = way.perpendicular().rotated(i % 2 ? 20.0f : -24.0f) * 23;
        p.line(rim - lie, rim + lie, 6, i % 3 ? mix(straw, white, 0.45f) : shade);
    }
    p.ellipse(at + Vec2{0, 2}, {68, 56}, Paint::linear(at + Vec2{0, 58}, hollow, at - Vec2{0, 58}, look::paper));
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

void drawBurr(Painter& p, const DotEnemy& burr, const look::Palette& c) {
    constexpr int thorns = 11;
    constexpr float hearts[]{0.3f, 0.5f, 0.7f};
    float rolled = dot(burr.at, burr.direction) * 150;
    p.push(burr.at * Field::unit, burr.direction.x + burr.direction.y > 0 ? -rolled : rolled);
    Vec2 star[2 * thorns];
    for (int i = 0; i < 2 * thorns; ++i) star[i] = Vec2{i % 2 ? 42.0f : 66.0f, 0}.rotated(i * 180.0f / thorns);
    p.polygon(star, look::ink);
    p.circle({}, 44, Paint::radial({10, 16}, 62, mix(look::ink, look::berry, hearts[burr.number % 3]), look::ink));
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
        if (!controller.dotPoint()) return look::Gesture{};
        Vec2 from = controller.player(), way = *controller.dotPoint() - from;
        return look::Gesture::swipe(from * unit, (from + (way.x != 0 ? Vec2{way.x, 0} : way)) * unit);
    });
}

void Field::startRun() {
    controller = {};
    eggAge = 0;
    fox->object().at(0, -80);
    fox->cheerUp();
}

void Field::move(Direction direction) {
    if (!shell.playing() || !controller.move(direction)) return;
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
    auto events = controller.advance(Time::delta, dice());
    Vec2 at = controller.player() * unit;
    fox->object().setPosition(at + Vec2{0, -80});
    eggAge += Time::delta;
    if (events.eaten) {
        eggAge = 0;
        shell.user().score += 1;
        sounds().play("collect", {.variant = 1 + shell.user().score % 5});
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
    float top = hedgeLine() - 60, bottom = -screen.y / 2 + stage().bottomInset - middle;
    return {-screen.x / 2 / unit, bottom / unit, screen.x / unit, (top - bottom) / unit};
}

void Field::drawGround(Painter& p) const {
    const auto& c = shell.palette;
    const Vec2 screen = stage().screen();
    const float bottom = -screen.y / 2 - middle - 20, top = hedgeLine() + 40;
    const Rect meadow{-screen.x / 2 - 20, bottom, screen.x + 40, top - bottom};
    const Color grass = mix(look::leaf, look::sunLight, 0.3f);
    p.rect(meadow, Paint::vertical(meadow, mix(grass, c.sky, 0.25f), mix(grass, look::leaf, 0.6f)));
    for (int i = 0; i < 24; ++i) {  // tufts and flowers in the corners
        Vec2 at{350 + 160 * look::scatter(i, 1), 410 + 62 * std::floor(static_cast<float>(i) / 4)};
        if (i % 2) at.x = -at.x;
        if (i % 4 > 1) at.y = -at.y - 60;
        if (at.y > hedgeLine() - 110) continue;
        for (float lean : {-13.0f, 0.0f, 13.0f})
            p.line(at, at + Vec2{lean, 40 - std::fabs(lean) * 0.7f}, 7, look::leafLip.alpha(0.5f));
        if (i % 3) continue;
        p.circle(at + Vec2{0, 44}, 14, look::paper);
        p.circle(at + Vec2{0, 44}, 6, look::sun);
    }
    for (int i = -1; i <= 1; ++i) {
        const float lane = static_cast<float>(i) * unit;
        p.rect(Rect::centred({0, lane}, {meadow.w, 132}), c.sky);
        p.rect({lane - 66, bottom, 132, meadow.h}, c.sky);
    }
    const Rect bed = Rect::centred({}, {760, 748});
    look::floatShadow(p, {bed.x, bed.y - 18, bed.w, bed.h}, 110);
    look::lipBox(p, bed, 110, mix(c.main, c.deep, 0.3f), c.shaded(), mix(c.main, c.deep, 0.75f), 18);
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) drawNest(p, Vec2(static_cast<float>(x), static_cast<float>(y)) * unit, c);
}

// A burr that is still out of sight shows where it will come in, larger the nearer it is.
void Field::drawWarnings(Painter& p) const {
    Rect seen = visible().grown(-0.3f);
    for (auto& burr : controller.enemies()) {
        bool coming = dot(burr.at, burr.direction) < 0;
        if (!coming || seen.contains(burr.at)) continue;
        Vec2 edge{std::clamp(burr.at.x, seen.x, seen.right()), std::clamp(burr.at.y, seen.y, seen.top())};
        float near = 1 - distance(burr.at, edge) / GameController::blackBegin;
        float size = 14 + 26 * near * near + 3 * std::sin(static_cast<float>(Time::now) * 18);
        Vec2 tip = edge * unit + burr.direction * size, side = burr.direction.perpendicular() * size;
        Vec2 back = edge * unit - burr.direction * (size * 0.6f);
        p.polygon({tip, back + side, back - side}, look::berry.alpha(0.35f + 0.65f * near));
    }
}

void Field::draw(Painter& p) {
    drawGround(p);
    if (auto egg = controller.dotPoint()) {
        float grown = std::min(1.0f, eggAge * 6);
        drawEgg(p, *egg * unit + Vec2{0, 8}, -DotPoint::turnSpeed * eggAge, 0.65f + 0.65f * ease::outBack(grown),
                shell.palette.pop);
    }
    drawWarnings(p);
    const Vec2 screen = stage().screen();
    p.pushClip({-screen.x, -screen.y, 2 * screen.x, screen.y + hedgeLine() + 20});
    for (auto& burr : controller.enemies()) drawBurr(p, burr, shell.palette);
    p.popClip();
    drawHedge(p, shell.palette);
}

}  // namespace Tovani::Game::Agile::EEM
