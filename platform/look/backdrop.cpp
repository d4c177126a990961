/*
 * Paints scenery from simple shapes, back to front, so that nearer layers cover farther ones.
 * `Backdrop::draw` picks either the object's own rectangle or the camera's view and hands it to
 * `drawBackdrop`, which chooses between a landscape and a plain gradient with or without discs. In
 * the landscape, `travelled` moves each layer by its own share, which gives depth, and hills and
 * trees read the same `skyline` so that they stay together.
 */
#include "platform/look/backdrop.h"

#include "engine/scene/camera.h"
#include "engine/scene/object.h"
#include "platform/look/scenery.h"

namespace look {

using engine::mix;
using engine::Paint;

// One outline, so that a pale cloud shows no seams: a flat bar with a small and a large hump on it.
void drawCloud(Painter& p, Vec2 c, float w, Color color) {
    const float h = w * 0.2f, low = c.y + h * 0.1f, bar = c.y + h / 2;
    const float small = w * 0.2f, large = w * 0.27f, apart = w * 0.28f;
    const Vec2 left{c.x - w * 0.16f, low}, right{left.x + apart, low};
    // The distance from the left centre to where the two humps cross. For a width of 100 the radii
    // are 20 and 27 and the centres 28 apart, so it is about 8.1; both arcs end on that point, at
    // about 137 and 66 degrees.
    const float meet = (apart * apart + small * small - large * large) / (2 * apart);
    const auto angle = [](float across, float radius) { return engine::toDegrees(std::acos(across / radius)); };
    // The angle at which a hump leaves the top of the bar, so that its arc starts or ends on that
    // edge and not inside the cloud.
    const auto rising = [&](float radius) { return engine::toDegrees(std::asin((bar - low) / radius)); };
    engine::Path cloud;
    cloud.arc({c.x + w / 2 - h / 2, c.y}, h / 2, -90, 90)
        .arc(right, large, rising(large), angle(meet - apart, large))
        .arc(left, small, angle(meet, small), 180 - rising(small))
        .arc({c.x - w / 2 + h / 2, c.y}, h / 2, 90, 270)
        .close();
    p.fill(cloud, color);
}

void drawTree(Painter& p, Vec2 foot, float h, Color crown, Color trunk) {
    float w = h * 0.52f;
    p.roundBox({foot.x - h * 0.04f, foot.y, h * 0.08f, h * 0.6f}, h * 0.04f, trunk);
    Vec2 top{foot.x, foot.y + h * 0.66f};
    p.ellipse(top, {w / 2, h * 0.34f},
              Paint::radial(top + Vec2{w * 0.18f, h * 0.2f}, h * 0.6f, mix(crown, white, 0.18f), crown));
}

void drawFlower(Painter& p, Vec2 foot, float h, Color petals, Color stem) {
    p.roundBox({foot.x - h * 0.04f, foot.y, h * 0.08f, h * 0.7f}, 2, stem);
    Vec2 head{foot.x, foot.y + h * 0.75f};
    // Petals stand 72 degrees apart, a fifth of a turn; the middle is painted after them to cover
    // where they meet.
    for (int i = 0; i < 5; ++i) p.circle(head + Vec2{0, h * 0.16f}.rotated(i * 72.0f), h * 0.12f, petals);
    p.circle(head, h * 0.1f, sun);
}

namespace {

float skyline(float x, float base, float swell, float length, float offset) {
    float w = (x + offset) / length;
    // The two weights add up to 1, so the height stays within `swell` of `base`.
    return base + swell * (std::sin(w) * 0.65f + std::sin(w * 2.3f + 1) * 0.35f);
}

// Ground with a soft skyline; the wave is fixed to the world, so it can scroll for ever.
void hills(Painter& p, Rect box, float base, float swell, float length, float offset, const Paint& paint) {
    constexpr int steps = 18;
    // Holds 19 points of the skyline and the two lower corners that close the shape.
    Vec2 outline[steps + 3];
    for (int i = 0; i <= steps; ++i) {
        float x = box.x + box.w * static_cast<float>(i) / steps;
        outline[i] = {x, box.y + skyline(x, base, swell, length, offset)};
    }
    outline[steps + 1] = {box.right(), box.y};
    outline[steps + 2] = {box.x, box.y};
    p.polygon(outline, paint);
}

void outdoors(Painter& p, Rect box, const Palette& c, float land, Vec2 travelled) {
    float horizon = box.y + box.h * 0.38f;
    p.rect({box.x, box.y, box.w, horizon - box.y + 2}, c.sky);  // a little over the seam
    p.rect({box.x, horizon, box.w, box.top() - horizon},
           Paint::vertical({0, horizon, 0, box.top() - horizon}, c.field, c.sky));
    p.glow({box.x + box.w * 0.72f, box.y + box.h * 0.72f}, {560, 560}, (c.dark ? c.pop : white).alpha(0.3f));

    // Places run from 250 left of the box to 250 right of it, so things jump from one end to the
    // other out of sight. At rest, 360 lands 110 from the left edge.
    auto across = [&](float x, float share) { return box.x - 250 + wrapped(x - travelled.x * share, box.w + 500); };
    auto height = [&](float part, float share) {  // clouds never end, however high it goes
        return box.y - 100 + wrapped(box.h * part + 100 - travelled.y * share, box.h + 200);
    };
    Color cloud = (c.dark ? c.field : white).alpha(0.62f);
    drawCloud(p, {across(360, 0.1f), height(0.86f, 0.1f)}, 242, cloud);
    drawCloud(p, {across(1180, 0.1f), height(0.83f, 0.1f)}, 190, cloud);
    drawCloud(p, {across(1130, 0.2f), height(0.57f, 0.2f)}, 290, cloud);

    struct Row {
        float tint, base, swell, length, share;
    };
    constexpr Row rows[]{
        {0.30f, 0.355f, 42, 190, 0.2f}, {0.52f, 0.245f, 50, 240, 0.4f}, {0.86f, 0.135f, 40, 300, 0.7f}};
    // Farthest first: a small `share` moves slowly and a small `tint` stays near the sky's colour.
    // Trees grow with it too, from 132 to about 266 at full `land`. Going up lowers `base`, so
    // near ground sinks fastest.
    for (auto& row : rows) {
        float offset = travelled.x * row.share, base = row.base * land * box.h - travelled.y * row.share;
        Color ground = mix(c.sky, c.main, row.tint), shade = mix(c.sky, mix(c.main, c.deep, 0.25f), row.tint);
        hills(p, box, base, row.swell, row.length, offset, Paint::linear({0, box.y + base}, ground, {0, box.y}, shade));
        Color crown = mix(ground, c.deep, 0.16f + row.tint * 0.14f);
        float tall = (60 + row.tint * 240) * land;
        for (int i = 0; i < 2; ++i) {
            float x = across(i ? 300 + row.tint * 900 : 60 + row.tint * 520, row.share);
            for (float step : {0.0f, 0.32f}) {
                float at = x + step * tall, size = tall * (step > 0 ? 0.72f : 1);
                // The foot is looked up on the skyline at the tree's present place, since wrapping
                // can set it down on another part of the wave. Being 8 lower roots it in the
                // slope.
                drawTree(p, {at, box.y + skyline(at, base, row.swell, row.length, offset) - 8}, size, crown,
                         shaded(crown));
            }
        }
    }
    float offset = travelled.x, base = 0.045f * land * box.h - travelled.y;
    Color front = mix(c.main, c.deep, 0.35f);
    hills(p, box, base, 26, 340, offset,
          Paint::linear({0, box.y + base + 30}, front, {0, box.y}, mix(front, c.deep, 0.3f)));
    // The added 250 cancels the margin that `across` takes off, so at rest the flowers stand 190
    // and 870 from the left edge, each with a smaller one 68 beside it.
    for (float x : {190.0f, 870.0f})
        for (float step : {0.0f, 68.0f})
            drawFlower(p, {across(x + 250 + step, 1), box.y + base + 4}, step > 0 ? 62 : 92,
                       step > 0 ? mix(white, c.pop, 0.4f) : white, mix(c.main, c.deep, 0.6f));
}

}  // namespace

void drawBackdrop(Painter& p, Rect box, const Palette& c, Backdrop::Kind kind, Vec2 travelled) {
    if (kind == Backdrop::Outdoors) return outdoors(p, box, c, 1, travelled);
    if (kind == Backdrop::Lowland) return outdoors(p, box, c, 0.5f, travelled);
    p.rect(box, Paint::vertical(box, c.sky, c.field));
    if (kind == Backdrop::Plain) return;
    Color pale = c.dark ? c.field : white;
    // Across counts in drawing units, but down is a share of the height, so the discs keep their
    // relative height in a taller box.
    auto at = [&](float x, float fromTop) { return Vec2{box.x + x, box.top() - box.h * fromTop}; };
    p.circle(at(950, 0.14f), 440, pale.alpha(c.dark ? 0.10f : 0.28f));
    p.circle(at(60, 0.83f), 380, pale.alpha(c.dark ? 0.08f : 0.16f));
    p.circle(at(1000, 0.98f), 260, pale.alpha(c.dark ? 0.07f : 0.14f));
}

void Backdrop::draw(Painter& p) {
    if (object().hasSize()) return drawBackdrop(p, object().rect(), palette, kind, travelled);
    auto camera = engine::Camera::main();
    if (!camera) return;
    engine::View view = camera->view();
    // World units for one unit of the screen: a half height of 10 on a screen 2000 high gives
    // 0.01. The extra 4 percent leaves a margin of 2 percent on each side.
    float unit = 2 * view.halfHeight / view.screen.y, scale = 1.04f * unit;  // a shaken camera sees beyond the edges
    // Sits just inside the far plane, since anything beyond it would be clipped, and leaves the
    // depth in front free for the scene.
    p.push(engine::Affine{
        {scale, 0, 0}, {0, scale, 0}, {0, 0, 1}, view.pose.origin + view.pose.z * (view.farPlane * 0.99f)});
    // The camera's position is divided by `unit` to become a distance in the picture: at 0.01,
    // moving by 1 counts as 100 travelled.
    drawBackdrop(p, Rect::centred({}, view.screen), palette, kind, travelled + view.pose.origin.xy() / unit);
    p.pop();
}

}  // namespace look
