/*
 * Draws the pots, beans, sticks, caterpillar, popping numbers and wall of a climb. Solid shapes go
 * through drawMeshes; flat ones such as shadows, glows and numbers go through draw. Depth puts
 * them in order, larger z being farther from the viewer: the wall lies at 1.25, shadows at 1.1,
 * things around 0 and labels below it. Meshes are built on first use, kept in statics and shared,
 * so a frame brings only transforms and materials. The caterpillar reads its ball positions from
 * the BallSnake it refers to, which must outlive it.
 */
#include "games/eliminate/snake/garden.h"

#include <array>
#include <map>

#include "engine/core/time.h"
#include "engine/draw/mesh_builder.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/motion.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::SS {

using namespace engine;

namespace {

constexpr float drawnRadius = 0.42f;

Affine at(Vec3 place, Vec3 size = {1, 1, 1}) { return Affine::of(place, {}, size); }

// Has radius 1, so the transform of each draw sets the size and one mesh serves beans, body and
// head.
const Mesh& ball() {
    static const Mesh mesh = build::sphere(1, 24);
    return mesh;
}
const Mesh& small() {  // for eyes and leaves
    static const Mesh mesh = build::sphere(1, 12);
    return mesh;
}

/// A flat writing surface in front of a thing, with 100 units to each of the world's.
void pushFront(Painter& p, Vec3 place) { p.push(Affine{{0.01f, 0, 0}, {0, 0.01f, 0}, {0, 0, 1}, place}); }

// The slab is centred on y = 0, so y / height + 0.5 runs from 0 at the foot to 1 at the top. Each
// vertex is narrowed by that share and then lifted into low..high. The pot's body, 1.74 wide with
// a narrowing of 0.2, is about 1.39 wide at its foot.
Mesh potPart(float width, float depth, float low, float high, float narrowing, float bevel = 0.11f) {
    const Vec2 corners[]{
        {-width / 2, -depth / 2}, {width / 2, -depth / 2}, {width / 2, depth / 2}, {-width / 2, depth / 2}};
    float height = high - low;
    Mesh part = build::slab(build::rounded(corners, depth * 0.36f), height, bevel);
    for (MeshVertex& v : part.vertices) {
        float share = mix(1 - narrowing, 1.0f, v.position.y / height + 0.5f);
        v.position = {v.position.x * share, v.position.y + (low + high) / 2, v.position.z * share};
    }
    return part;
}

const Mesh& pot() {
    static const Mesh mesh = [] {
        Mesh all = potPart(1.74f, 1.3f, -0.95f, 0.3f, 0.2f);
        // Darkens what lies under the rim. The rim is appended afterwards, or it would be darkened
        // too.
        all.shade([](Vec3 p) { return p.y > 0.1f ? 0.72f : 1.0f; });
        all.append(potPart(1.92f, 1.46f, 0.14f, 0.56f, 0.03f));
        return all;
    }();
    return mesh;
}

const Mesh& plant() {
    static const Mesh mesh = [] {
        Mesh all;
        // Earth reaches 0.62, just above the rim's 0.56; any lower and the solid rim would hide
        // it.
        all.append(potPart(1.6f, 1.16f, 0.4f, 0.62f, 0, 0), {}, rgb(0x6B4028));
        const Color leaf = rgb(0x4FAE46), young = rgb(0x8AD05A);
        for (float side : {-1.0f, 1.0f}) {
            all.append(small(),
                       Affine::of({side * 0.3f, 0.78f, 0}, Quat::axis({0, 0, 1}, side * -24), {0.3f, 0.13f, 0.2f}),
                       leaf);
            all.append(
                small(),
                Affine::of({side * 0.14f, 0.86f, -0.2f}, Quat::axis({0, 0, 1}, side * -50), {0.2f, 0.09f, 0.14f}),
                young);
        }
        return all;
    }();
    return mesh;
}

// Pots of equal value share one material. A std::map never moves its entries, so the reference
// stays good when other values are added.
const Material& clay(int value) {
    static std::map<int, Material> all;
    return all.try_emplace(value, Material{.color = BlockColorManager::GetBlockColor(value)}).first->second;
}

// White, so that the colours stored in the plant's mesh show unchanged.
const Material painted{.color = white};

/// On the wall behind; the light comes from the upper right.
void shadow(Painter& p, Vec2 under, Vec2 radii) {
    p.push(Affine{.origin = {0, 0, 1.1f}});
    p.glow(under + Vec2{-0.22f, -0.3f}, radii, rgb(0x10281C, 0.6f));
    p.pop();
}

TextStyle numberStyle(const look::Palette& palette, float size) {
    TextStyle style = look::shout(palette, size, false);
    style.outline = 0.16f * size;
    return style;
}

}  // namespace

// The share of the way from 1 to 50 becomes the hue: 20 gives 19 / 49 = 0.39 and so about 70
// degrees. Values outside the range take the colour of the nearer end.
Color BlockColorManager::GetBlockColor(int value) {
    const float share = clamp01((static_cast<float>(value) - blockValueBegin) / (blockValueEnd - blockValueBegin));
    return hsv(mix(hBegin, hEnd, share) / 360, s / 255, b / 255);
}

// --- what stands in the way, and what helps ---

void Pot::drawMeshes(Renderer& renderer) {
    renderer.mesh(pot(), object().world(), clay(value));
    renderer.mesh(plant(), object().world(), painted);
}

void Pot::draw(Painter& p) {
    shadow(p, {}, {1.3f, 1.2f});
    // Just clear of the rim, whose front is at z = -0.73. The plate's top edge comes to 0.08,
    // below the rim.
    pushFront(p, {0, -0.34f, -0.8f});
    p.roundBox(Rect::centred({}, {value < 10 ? 84.0f : 112.0f, 84}), 30, look::paper);
    p.text(std::to_string(value), {0, 0}, look::round(72));
    p.pop();
}

void Bean::drawMeshes(Renderer& renderer) {
    // Indexed by sprite without a check, so sprite must lie in 0..sprites - 1.
    static const Material skins[sprites]{{.color = rgb(0xFF7350), .gloss = 0.4f},
                                         {.color = rgb(0xFFB52E), .gloss = 0.4f},
                                         {.color = rgb(0xB57BF0), .gloss = 0.4f}};
    static const Material stalk{.color = rgb(0x4FAE46)};
    // Position in the phase keeps beans of different columns from bobbing in step.
    float bob = 0.06f * std::sin(static_cast<float>(Time::now) * 4 + object().position().x);
    renderer.mesh(ball(), object().world() * at({0, bob, 0}, Vec3{1, 1, 1} * drawnRadius), skins[sprite]);
    renderer.mesh(small(),
                  object().world() *
                      Affine::of({0.1f, drawnRadius + 0.04f + bob, 0}, Quat::axis({0, 0, 1}, 25), {0.18f, 0.07f, 0.1f}),
                  stalk);
}

void Bean::draw(Painter& p) {
    p.push(Affine{.origin = {0, 0, 0.3f}});
    p.glow({}, {1.1f, 1.1f}, look::sunLight.alpha(0.75f));
    p.ring({}, 0.56f + 0.03f * look::sway(4), 0.07f, look::paper);
    p.pop();
    pushFront(p, {0, 0, -0.5f});
    p.text(std::to_string(value), {0, 0}, numberStyle(palette, 64));
    p.pop();
}

// Text and style go into the drawing by value, so neither the caller's string nor the palette is
// needed later. The object destroys itself once it has faded, 0.35 s of rest plus 0.25 s of
// fading.
void popNumber(Vec3 at, std::string text, const look::Palette& palette, float size) {
    Object& number = stage().create("Number").at(at);
    number.add<look::Drawing>([text = std::move(text), style = numberStyle(palette, size)](Painter& p, Rect) {
        pushFront(p, {0, 0, -0.9f});
        p.text(text, {}, style);
        p.pop();
    });
    look::pop(number);
    number.fadeTo(0, 0.25f).delay(0.35f).then([&number] { number.destroy(); });
}

// Sticks of equal height share one mesh, and each holds its own reference to it. The Spawner makes
// bars 2, 4 or 6 high, so the table stays small.
Stick::Stick(float height) {
    static std::map<float, std::shared_ptr<const Mesh>> all;
    auto& known = all[height];
    if (!known) {
        Mesh stick = build::capsule(0.1f, height - 0.1f, 12);
        const Mesh joint =
            lathe(std::array{Vec2(0.08f, -0.05f), Vec2(0.13f, -0.03f), Vec2(0.13f, 0.03f), Vec2(0.08f, 0.05f)});
        // A height of 2 gets joints at -0.3 and 0.5; the next, at 1.3, would be past the end.
        for (float y = -height / 2 + 0.7f; y < height / 2 - 0.3f; y += 0.8f) stick.append(joint, at({0, y, 0}));
        known = std::make_shared<const Mesh>(std::move(stick));
    }
    mesh = known;
}

void Stick::drawMeshes(Renderer& renderer) {
    static const Material bamboo{.color = rgb(0xF2BC5C), .gloss = 0.2f};
    renderer.mesh(*mesh, object().world(), bamboo);
}

// --- the caterpillar ---

Caterpillar::Caterpillar(const BallSnake& snake, const look::Palette& palette)
    : snake(snake),
      palette(palette),
      dark{.color = mix(palette.main, palette.field, 0.45f), .gloss = 0.35f},
      light{.color = mix(palette.main, rgb(0xFFF3A0), 0.85f), .gloss = 0.35f},
      head{.color = mix(palette.main, rgb(0xFFF3A0), 0.4f), .gloss = 0.4f},
      eye{.color = white, .gloss = 0.3f},
      pupil{.color = palette.deep, .gloss = 0.5f},
      cheek{.color = palette.pop} {}

// Takes 0.3 s from 1 down to 0.
void Caterpillar::update() { grin = std::max(0.0f, grin - Time::delta / 0.3f); }

void Caterpillar::drawMeshes(Renderer& renderer) {
    auto& balls = snake.all();
    // Stops at 1, as ball 0 is the head and gets a face below. With no balls or one, the test
    // fails at once.
    for (size_t i = balls.size(); i-- > 1;)
        renderer.mesh(ball(), at(balls[i], Vec3{1, 1, 1} * drawnRadius), i % 2 ? light : dark);
    for (size_t i = 1; i < balls.size(); ++i)
        for (float side : {-1.0f, 1.0f}) {
            // The two feet of a ball swing opposite ways, and the index shifts the phase so that
            // the steps run along the body.
            const Vec2 foot{side * 0.45f, 0.12f * side * look::sway(12, static_cast<int>(i))};
            renderer.mesh(small(), at(balls[i] + foot, {0.13f, 0.09f, 0.09f}), cheek);
        }
    if (balls.empty()) return;
    // The sine is 0 at both ends of the grin, so the head swells from 1.35 to 1.55 halfway and
    // returns without a jump.
    float size = 1.35f + 0.2f * std::sin(grin * pi);
    Affine face = Affine::of(Vec3(balls[0] - Vec2{0, 0.12f}, -0.3f), Quat::axis({0, 0, 1}, 6 * look::sway(5)),
                             {size, size, size});
    // Picks the finer sphere by the material's address, so the head must be passed as the member
    // itself, not as a copy.
    auto part = [&](Vec3 place, Vec3 radii, const Material& material) {
        renderer.mesh(&material == &head ? ball() : small(), face * at(place, radii), material);
    };
    part({}, {0.47f, 0.45f, 0.45f}, head);
    part({0, -0.1f, -0.42f}, {0.12f, 0.05f + 0.08f * grin, 0.05f}, pupil);
    for (float side : {-1.0f, 1.0f}) {
        part({side * 0.18f, 0.15f, -0.36f}, {0.15f, 0.17f, 0.12f}, eye);
        part({side * 0.17f, 0.2f, -0.46f}, {0.07f, 0.085f, 0.05f}, pupil);
        part({side * 0.32f, -0.06f, -0.33f}, {0.08f, 0.055f, 0.04f}, cheek);
        part({side * 0.2f, 0.5f, 0}, {0.03f, 0.16f, 0.03f}, light);
        part({side * 0.2f, 0.67f, 0}, {0.08f, 0.08f, 0.08f}, cheek);
    }
}

void Caterpillar::draw(Painter& p) {
    if (snake.ballCount() == 0) return;
    for (Vec2 ball : snake.all()) shadow(p, ball, {0.55f, 0.55f});
    // Beyond x = 3.5, as in the rightmost column at 4, the number changes to the left side to stay
    // on the wall.
    pushFront(p, Vec3(snake.mainBall(), -0.6f) + Vec3{snake.mainBall().x > 3.5f ? -1.05f : 1.05f, 0.2f, 0});
    // The head isn't counted: a snake of five balls shows 4.
    p.text(std::to_string(snake.ballCount() - 1), {}, numberStyle(palette, 60));
    p.pop();
}

// --- the wall ---

void Trellis::draw(Painter& p) {
    const float middle = object().position().y, reach = Camera::main()->halfHeight * 1.05f + 1.5f;
    const Rect seen{-5.7f, middle - reach, 11.4f, 2 * reach};
    // Takes the object's own height away again, so everything below is drawn at world heights and
    // the pattern stands still while the object moves.
    p.push(Affine{.origin = {0, -middle, 1.25f}});
    drawHedge(p, seen);
    drawLattice(p, seen);
    for (float side : {-1.0f, 1.0f}) drawVine(p, seen, side);
    for (int i = 0; i < 2; ++i) {
        // Measured from middle, so unlike the leaves the butterflies keep up with the view.
        const Vec2 at{4.4f * look::sway(0.23f, i * 3), middle + 5 * look::sway(0.17f, i + 5) + 0.2f * look::sway(3, i)};
        p.push(at, 12 * look::sway(1.3f, i), {0.7f + 0.3f * look::sway(14, i), 1});
        p.picture("butterfly", Vec2{}, 0.7f);
        p.pop();
    }
    p.pop();
}

void Trellis::drawHedge(Painter& p, Rect seen) const {
    p.rect(seen, Paint::vertical(seen, palette.shaded(), mix(palette.deep, look::night, 0.25f)));
    // The shift depends on the height of the view, so the leaves slide against the lattice as it
    // climbs.
    eachPassing(seen.y - 1.5f, seen.top() + 1.5f, seen.y * -0.3f, 1.4f, [&](int n, float y) {
        // Place, size and turn all derive from the row number, so a leaf looks the same in every
        // frame.
        const int which = n + 100;
        // Squared below, so the light gathers at the top: the share of white is 0.2 at the lower
        // edge, 0.35 halfway and 0.8 at the upper.
        const float sunny = clamp01((y - seen.y) / seen.h);
        p.picture("vine-leaves", Vec2{look::scatter(which, 8) - 4, y}, 2.8f + look::scatter(which, 1, 1),
                  mix(mix(palette.deep, palette.pop, 0.1f), white, 0.2f + 0.6f * sunny * sunny),
                  look::scatter(which, 360, 2));
    });
}

// Slanted, so that no lath is taken for a stick.
void Trellis::drawLattice(Painter& p, Rect seen) const {
    const Color wood = mix(look::sand, palette.main, 0.3f), dim = mix(palette.deep, wood, 0.16f);
    // A lath rises by the full width, seen.w, on its way across. Starting that far below the view
    // catches those that only enter it at their upper end.
    for (float side : {-1.0f, 1.0f})
        eachRepeat(seen.y - seen.w, seen.top(), 3.8f, [&](int, float y) {
            const Vec2 from{side * seen.x, y}, to{-side * seen.x, y + seen.w}, shade{0, -0.12f};
            p.line(from + shade, to + shade, 0.24f, palette.deep.alpha(0.6f));
            p.line(from, to, 0.22f, Paint::vertical(seen, mix(dim, wood, 0.75f), dim));
        });
    for (int i = 0; i < 2; ++i) {
        const float x = 5.5f - 3.6f * i;
        const Color light = look::sunLight.alpha(0.24f + 0.06f * look::sway(0.8f, i));
        drawLightShaft(p, {x, seen.top()}, 1.2f, {x - 6.6f, seen.centre().y - 4}, 2.2f, light);
    }
}

void Trellis::drawVine(Painter& p, Rect seen, float side) const {
    // Line and leaves both take their x from here, which keeps the leaves on the stem.
    const auto stem = [&](float y) { return Vec2{side * (5.15f + 0.25f * std::sin(y * 1.1f + side)), y}; };
    Vec2 points[48];
    // Dividing by 47 puts the last of the 48 points exactly on the upper edge.
    for (int i = 0; i < 48; ++i) points[i] = stem(seen.y + seen.h * i / 47);
    p.line(points, 0.18f, palette.main);
    eachRepeat(seen.y - 1, seen.top() + 1, 1.6f, [&](int n, float y) {
        // Different offsets give the sides different leaves and put their flowers in different
        // rows: row 2 on the right (102), row 3 on the left (204).
        const int which = n + (side > 0 ? 100 : 201);
        const Vec2 at = stem(y + side * 0.4f);
        p.picture("vine-leaves", at, 1.7f + look::scatter(which, 0.8f), white,
                  look::scatter(which, 360, 1) + 5 * look::sway(1.6f, n));
        if (which % 3 == 0) p.picture("vine-flower", at - Vec2{side * 0.3f, 0.6f}, 0.95f, white, 50.0f * n);
    });
}

}  // namespace Tovani::Game::Eliminate::SS
