/*
 * Paints one frame of the factory yard and the sky above it, zoomed so that a given height fits on
 * the screen. The View turns heights into screen positions; sky, Mars and passers are placed by it
 * directly, while the buildings, the shooter and the vat are drawn in local units between enter()
 * and pop(). draw() works from back to front, so the order of its calls decides what covers what.
 * Nothing is stored between frames: all movement comes from the arguments and the clock.
 */
#include "games/crackpot/bt/yard.h"

#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::BT {

using namespace engine;

Yard::View::View(float screenHeight, float size) : ground(-screenHeight / 2 + 270 + 0.15f * (screenHeight - 1920)) {
    // The height `size` lands at most 1380 above the ground line, or lower on a short screen so
    // that it stays 170 clear of the HUD. Heights count from floor, so size has to be greater than
    // -6.6 for the division to hold.
    scale = std::min(1380.0f, screenHeight / 2 - look::Hud::below() - 170 - ground) / (size - floor);
}

Yard::Yard(Painter& p, const look::Palette& c, Rect screen, float size)
    : p(p), c(c), all(screen.grown(24)), size(size), view(screen.h, size) {}

// Each caller has to close this with p.pop(). One unit of height is 100 local units, which puts
// height 0 at 660. Once scale / 100 falls below leastScale, things stop shrinking and their local
// heights no longer agree with view.at().
void Yard::enter(float leastScale) const {
    p.push({0, view.ground}, 0, Vec2{1, 1} * std::max(view.scale / 100, leastScale));
}

void Yard::draw(float night) const {
    drawSky(night);
    drawMars();
    drawPassers();
    drawTown();
    drawEarth();
}

void Yard::drawSky(float night) const {
    const Color above = mix(mix(c.sky, c.deep, 0.25f), c.deep, night),
                middle = mix(mix(c.sky, c.main, 0.22f), mix(c.deep, c.sky, 0.3f), night);
    // Both gradients have the colour `middle` at this line, so no seam shows where the two
    // rectangles meet.
    const float dusk = view.ground + 720;
    const Rect high{all.x, dusk, all.w, all.top() - dusk}, low{all.x, all.y, all.w, dusk - all.y};
    p.rect(high, Paint::vertical(high, above, middle));
    p.rect(low, Paint::linear({0, dusk}, middle, {0, view.ground + 60}, mix(c.field, mix(c.deep, c.sky, 0.6f), night)));
    look::drawStars(p, high, 18);
    if (night <= 0) return;
    p.pushAlpha(night);
    look::drawStars(p, all, 56);
    p.popAlpha();
}

// It waits at the top, growing, until he has come as far.
void Yard::drawMars() const {
    const float nearness = std::min(1.0f, size / marsHeight);
    // Both branches give 250 when size equals marsHeight, so the planet doesn't jump as he passes.
    // At a tenth of that height the radius is already about 151, and at twice the height it is
    // down to 125.
    const float radius = nearness < 1 ? 250 * std::pow(nearness, 0.22f) : 250 * marsHeight / size;
    // min() pins the planet to the top of the view until he reaches it; from then on it sinks with
    // its true height and slides towards the middle.
    const Vec2 at{nearness < 1 ? 350 : 350 * marsHeight / size, view.at(std::min(size, marsHeight)).y};
    const Color rust = mix(c.main, c.pop, 0.38f);
    p.glow(at, Vec2{1.5f, 1.5f} * radius, c.main.alpha(0.4f));
    p.circle(at, radius,
             Paint::radial(at + Vec2{0.36f, 0.5f} * radius, 1.6f * radius, look::lit(rust), look::shaded(c.main)));
    // Each crater holds x, y and radius as shares of the planet's radius. The lighter disc goes
    // first and a little off centre, so that a thin lit rim is left showing.
    for (Vec3 crater : {Vec3{-0.35f, 0.3f, 0.2f}, {0.3f, -0.15f, 0.26f}, {-0.25f, -0.5f, 0.14f}, {0.3f, 0.56f, 0.1f}}) {
        p.circle(at + (crater.xy() - Vec2{0.02f, 0.03f}) * radius, crater.z * radius, look::lit(rust).alpha(0.6f));
        p.circle(at + crater.xy() * radius, crater.z * radius, mix(rust, look::shaded(c.main), 0.6f));
    }
}

// The table is static, so the span stays valid after the call.
std::span<const Yard::Passer> Yard::passers() {
    static constexpr Passer all[]{{nullptr, 4, -0.9f},
                                  {nullptr, 10, 0.8f},
                                  {nullptr, 15, -0.7f},
                                  {"balloon", 21, -1, "气球"},
                                  {nullptr, 28, 0.9f},
                                  {nullptr, 38, -0.6f},
                                  {"airplane", 50, -0.95f, "飞机"},
                                  {nullptr, 62, 0.5f},
                                  {nullptr, 76, -0.4f},
                                  {nullptr, 92, 0.2f},
                                  {"satellite", 150, -0.9f, "卫星"},
                                  {"dizzy", 230, -0.8f, "流星"},
                                  {"full-moon", 340, -1, "月亮"},
                                  {"rocket", 500, -0.85f, "火箭"},
                                  {"flying-saucer", 900, -0.9f, "飞碟"},
                                  {"comet", 1650, -0.8f, "彗星"},
                                  {"ringed-planet", 3600, -1, "土星"},
                                  {"alien-monster", 5500, 0.9f, "外星人"},
                                  {"glowing-star", 8000, -0.9f, "恒星"}};
    return all;
}

// Each is as much larger as it is higher, so that all come into view at one size and dwindle below him.
void Yard::drawPassers() const {
    for (const Passer& one : passers()) {
        // The share is 1 at the top of the view. With size 48.6 the balloon at 21 gets 27.6 / 55.2
        // = 0.5, so it is drawn at 115 instead of 230 and about 190 left of the middle.
        const float share = (one.height - floor) / (size - floor);
        if (share < 0.06f || share > 1.6f) continue;
        const Vec2 at{(one.side * 380 + 14 * look::sway(0.7f, static_cast<int>(one.height))) * share,
                      view.at(one.height).y};
        if (one.picture) p.picture(one.picture, at, 230 * share);
        else look::drawCloud(p, at, (one.height > 55 ? 640 : 400) * share, mix(c.field, white, 0.5f).alpha(0.5f));
    }
}

// Works in the local units of enter(), which the caller must have opened. The smoke is drawn
// before the chimney, so it rises from behind it, and the wall starts 200 below the ground line to
// leave no gap where the earth curves away.
void Yard::drawFactory(float x, float width, float height, Color wall) const {
    const Vec2 flue{x + width * 0.72f, height + 330};
    for (int i = 0; i < 3; ++i) {
        // The three puffs are a third of a cycle apart, and a cycle takes 1 / 0.16 = 6.25 seconds.
        // Their alpha follows a sine that is zero at both ends, which hides the jump back to the
        // flue.
        const float age = look::wrapped(static_cast<float>(Time::now) * 0.16f + i / 3.0f, 1);
        p.circle(flue + Vec2{70, 260} * age, 30 + 50 * age, look::paper.alpha(0.4f * std::sin(age * pi)));
    }
    p.rect({flue.x - 32, height, 64, 330}, wall);
    for (float down : {24.0f, 104.0f}) p.rect({flue.x - 34, flue.y - down - 14, 68, 38}, mix(wall, c.field, 0.55f));
    p.rect({x, -200, width, height + 200}, wall);
    // Each roof tooth is 130 wide, so widths should be multiples of that: 520 gives four teeth,
    // 390 three. The 1 taken off keeps rounding from adding another tooth.
    for (float left = x; left < x + width - 1; left += 130) {
        p.polygon({{left, height - 2}, {left + 130, height - 2}, {left + 130, height + 76}}, wall);
        // Rows of windows go down from the roof and stop above 40: a height of 390 gives rows at
        // 280 and 150, a height of 260 only one at 150.
        for (float y = height - 110; y > 40; y -= 130)
            p.roundBox({left + 36, y, 58, 72}, 14, static_cast<int>(left + y) % 3 ? c.pop : mix(wall, c.deep, 0.4f));
    }
}

void Yard::drawTown() const {
    enter(0.1f);
    // The scale has to match the one enter() has just pushed, and the radius the one in
    // drawEarth(). A circle drops by about x² / 2r near its top, so the houses sink along with the
    // curved ground.
    const float scale = std::max(view.scale / 100, 0.1f), bend = 1 / (2 * std::max(700.0f, 420 * view.scale) / scale);
    // Enough houses to pass the screen's edge, but at most 14 to a side: a right edge of 564 gives
    // 3 at scale 1, while at scale 0.1 the 25 are cut to 14.
    const int far = std::min(14, static_cast<int>(all.right() / scale / 230) + 1);
    for (int i = -far; i <= far; ++i) {
        const float x = 230.0f * i, height = 380 + look::scatter(i + 20, 330) + 30.0f * std::abs(i);
        p.roundBox({x - 104, -x * x * bend - 200, 208, height + 200}, {26, 26, 0, 0},
                   mix(c.field, c.sky, i % 2 ? 0.42f : 0.54f));
    }
    const Color wall = mix(c.sky, c.deep, 0.25f);
    // The left side is the distance from the middle to the factory's nearer wall, 860 for the one
    // at -1380, so those wholly out of view are skipped.
    for (float x : {-2100.0f, -1380.0f, 900.0f, 1600.0f})
        if (std::fabs(x + 260) - 260 < all.right() / scale)
            drawFactory(x, 520, 250 + look::scatter(static_cast<int>(x + 3000), 160), wall);
    drawFactory(-760, 520, 260, wall);
    drawFactory(240, 390, 390, mix(wall, c.main, 0.16f));
    p.pop();
}

// Flat from near by, a ball from afar.
void Yard::drawEarth() const {
    // Limiting half to the radius keeps the square root below from going negative when the whole
    // ball is in view.
    const float radius = std::max(700.0f, 420 * view.scale), half = std::min(all.right(), radius);
    std::vector<Vec2> rim;
    for (int i = 0; i <= 24; ++i) {
        const float x = half * (1 - i / 12.0f);
        // This equals r - sqrt(r² - x²) but doesn't subtract two nearly equal numbers when the
        // radius is huge. For radius 700 and x 420 the drop is 176400 / 1260 = 140.
        rim.push_back({x, view.ground - x * x / (radius + std::sqrt(radius * radius - x * x))});
    }
    const Color soil = mix(c.deep, c.sky, 0.35f);
    // The edge is stroked before the two bottom corners join the list, otherwise the line would
    // run down the sides too. The soil then covers its lower half.
    p.line(rim, 22, mix(c.sky, c.field, 0.5f));
    rim.insert(rim.end(), {{-half, all.y - 60}, {half, all.y - 60}});
    p.polygon(rim, Paint::linear({0, view.ground}, soil, {0, all.y}, c.deep));
    enter(0.1f);
    for (float x : {-590.0f, 290.0f, 420.0f}) p.picture("package", Vec2{x, 50}, 140);
    p.picture("package", Vec2{350, 160}, 130);
    p.picture("delivery-truck", Vec2{760, 110}, 300);
    for (int i = -8; i < 8; ++i) p.roundBox({150.0f * i + 30, -80, 90, 14}, 7, c.pop.alpha(0.25f));
    p.pop();
}

void Yard::drawShooter(float out, float height) const {
    constexpr float least = 0.2f, deck = 520, left = -420, right = -250;
    enter(least);
    const Color steel = c.main, shade = c.shaded();
    for (int i = 0; i < 4; ++i)
        p.line({i % 2 ? left : right, 130.0f * i}, {i % 2 ? right : left, 130.0f * i + 130}, 16, shade);
    for (float x : {left, right}) p.line({x, 0}, {x, deck}, 30, steel);
    p.picture("construction-worker", Vec2{left - 40, deck + 108 + 24 * out}, 200, white, 10 * out);
    look::lipBox(p, {left - 150, deck - 14, 380, 40}, 18, c.lit(), steel, shade, 12);

    const float scale = std::max(view.scale / 100, least);
    // Dividing by the scale in use, least included, brings the aim to the right place on the
    // screen at any zoom. For height 0 at full scale it is 660 - 110 = 550, level with the resting
    // boot.
    const Vec2 hub{right - 10, deck + 70}, aim{-30, (view.at(height).y - view.ground) / scale - 110};
    const Vec2 boot = mix(Vec2{-130, deck + 30 + 5 * look::sway(3)}, aim, out),
               across = (boot - hub).normalized().perpendicular();
    std::array<Vec2, 10> spring;
    // The first and last points stay on the line from hub to boot, and the eight between them
    // swing 28 to either side, so the spring stretches with the kick and remains attached.
    for (int i = 0; i < 10; ++i)
        spring[i] = mix(hub, boot, i / 9.0f) + across * (i % 9 == 0 ? 0 : i % 2 ? 28.0f : -28.0f);
    p.line(spring, 13, look::paper);
    p.picture("gear", hub, 130, white, 140 * out);
    p.picture("hiking-boot", boot + Vec2{50, 30}, 230 * (1 + 0.3f * out), white, 62 * out - 6);
    p.pop();
}

// More slosh swells the surface behind the rim and lengthens the drips in front of it: the middle
// one ends at 108 when still and at 78 when slosh is 1.
void Yard::drawVat(float slosh) const {
    enter(0.2f);
    const Color wood = mix(c.field, c.shaded(), 0.45f);
    p.ellipse({0, 150}, {160, 22 + 26 * slosh}, c.main);
    p.roundBox({-165, -16, 330, 166}, {10, 10, 50, 50},
               Paint::linear({-165, 0}, look::shaded(wood), {120, 0}, look::lit(wood)));
    p.roundBox({-178, 126, 356, 32}, 16, look::paper);
    for (int i = 0; i < 3; ++i)
        p.line({-120 + 115.0f * i, 148}, {-120 + 115.0f * i, 122 - 14.0f * (i % 2) - 30 * slosh}, 28, c.main);
    p.circle({0, 46}, 44, look::paper);
    p.picture("cherries", Vec2{0, 46}, 64);
    p.pop();
}

}  // namespace Tovani::Game::Crackpot::BT
