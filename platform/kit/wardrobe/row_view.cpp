/*
 * Shows the wardrobe as a row or circle to swipe through, with one item in the middle to wear or
 * buy. A single scroll offset drives it: `SnappingRow` turns it into a slot and an item,
 * `Showroom` places and draws the items by it, and `RowSigns` follows it with the name, the button
 * and the arrows. Wearing and buying go through the counter, which calls back for the cheer after
 * a purchase. Row and signs live on a canvas, the showroom apart in the world, and `GoesWith` ends
 * the showroom with the canvas.
 */
#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/draw/renderer.h"
#include "engine/input/key.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "platform/kit/wardrobe/counter.h"
#include "platform/look/backdrop.h"
#include "platform/look/beams.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// The finger's side of the row: it always comes to rest with an item in the middle.
class SnappingRow : public ScrollView {
public:
    static constexpr float pitch = 420;
    /// A circle is a row that holds its items very many times over.
    SnappingRow(int count, bool circle) : ScrollView(false, true), count(count), laps(circle ? 101 : 1) {}

    float at() const { return offset().x / pitch; }  ///< in items
    // Slots count on through the laps, so the remainder gives the item; `count` has to be above
    // zero.
    int current() const { return within(at()) % count; }
    // A circle begins in its middle lap, 50 laps from either end: with 8 items, item 3 is slot 403
    // of 0 to 807.
    void show(int item) { moveTo(item + laps / 2 * count, false); }
    void step(int by) { moveTo(within(at()) + by, true); }
    void onClick(const Touch& touch) override {
        // Only a tap well beside the middle steps; a finger that moved 32 or more was swiping.
        const float aside = touch.position.x - stage().screen().x / 2;
        if (std::fabs(aside) > 270 && distance(touch.position, touch.start) < 32) step(aside > 0 ? 1 : -1);
    }

protected:
    std::optional<Vec2> rest(Vec2 offset, Vec2 speed) const override {
        // A short flick goes on by one, a long one by up to two.
        const float now = offset.x / pitch, more = std::clamp(speed.x / 5000, -1.5f, 1.5f);
        // From 3.2, a speed of 2000 goes to 4, and 6000 goes to 5, as its 1.2 is cut to 1. A
        // release at 300 or slower leaves the rounding to `within`.
        const float goal = speed.x > 300 ? std::ceil(now) : speed.x < -300 ? std::floor(now) : now;
        return Vec2{pitch * static_cast<float>(within(goal + std::trunc(more))), 0};
    }

private:
    int within(float item) const { return std::clamp(static_cast<int>(std::lround(item)), 0, laps * count - 1); }
    void moveTo(int slot, bool glide) {
        // The content is wider than the view by one pitch for each slot after the first, so the
        // last slot can reach the middle too.
        content().sized(object().size() + Vec2{pitch * static_cast<float>(laps * count - 1), 0});
        scrollTo({pitch * static_cast<float>(slot), 0}, glide);
    }
    int count, laps;
};

/// Landscape, pedestals and items, seen by a flat camera of their own in the screen's units from its middle.
class Showroom : public Behaviour {
public:
    static constexpr float floorY = -150, itemSize = 470;
    static constexpr Vec2 ring{410, 190};  // the radii of the circle, as it is seen

    // Without meshes `exhibits` stays empty, and that is what tells the drawing methods to show
    // pictures.
    Showroom(WardrobeCounter& counter, SnappingRow& row) : counter(counter), row(row), turns(counter.wardrobe.count()) {
        if (!counter.look.mesh) return;
        for (int item = 0; item < counter.wardrobe.count(); ++item) {
            Exhibit& one = exhibits.emplace_back(counter.look.mesh(item));
            const Bounds bounds = one.mesh.bounds();
            one.foot = {bounds.centre().x, bounds.low.y, bounds.centre().z};
            const Vec3 size = bounds.size();
            // Counts the height or 0.85 of the footprint's diagonal, whichever is larger: a mesh 3
            // wide, 2 high and 4 deep counts as 4.25.
            meshSize = std::max({meshSize, size.y, Vec2{size.x, size.z}.length() * 0.85f});
        }
    }

    void cheer() { cheeredAt = Time::real; }

    void update() override {
        for (int item = 0; item < std::ssize(turns); ++item) {
            float& turn = turns[item];
            // The middle item spins on while the others swing back to 0. The remainder keeps
            // angles within 180 either way, so 350 becomes -10 and returns the short way.
            turn = std::remainder(item == row.current() ? turn + counter.look.spin * Time::realDelta
                                                        : turn * (1 - clamp01(6 * Time::realDelta)),
                                  360.0f);
        }
    }

    void drawMeshes(Renderer& renderer) override {
        if (exhibits.empty()) return;
        eachInSight([&](int item, Vec2 foot, float scale) {
            Exhibit& one = exhibits[item];
            one.material.color = counter.tint(item);
            const float k = scale * itemSize / meshSize;
            const Quat turned = Quat::euler({-20, 0, 0}) * Quat::euler({0, 32 + turns[item], 0});
            // Feet that are higher on the screen also go deeper into the scene, so the circle's
            // front items hide those behind.
            const Affine place = Affine::of({foot.x, foot.y + lift(item), foot.y * 1.5f - 600}, turned, {k, k, k});
            // Read from the right: the mesh's foot goes to the origin first, so scaling and
            // turning leave it on its pedestal.
            renderer.mesh(one.mesh, object().world() * place * Affine{.origin = -one.foot}, one.material);
        });
    }

    void draw(Painter& p) override {
        const look::Palette& c = counter.palette;
        const Vec2 half = stage().screen() / 2;
        const bool circle = counter.look.circle;
        const float horizon = floorY + (circle ? ring.y : 0);
        const Rect meadow{-half.x, -half.y, 2 * half.x, half.y + horizon};
        look::drawBackdrop(p, {-half.x, horizon - 20, 2 * half.x, half.y - horizon + 20}, c, look::Backdrop::Lowland,
                           {circle ? 0 : row.offset().x * 0.6f, 0});
        const Paint grass =
            Paint::vertical(meadow, c.dark ? mix(c.sky, c.deep, 0.3f) : c.field, c.dark ? c.deep : c.main);
        p.rect(meadow, grass);
        p.ellipse({0, horizon - 150}, {1100, 270}, grass);
        if (circle) drawTurntable(p);
        p.glow({0, floorY + 230}, {520, 520}, look::white.alpha(c.dark ? 0.22f : 0.6f));
        drawSunburst(p);
        eachInSight([&](int item, Vec2 foot, float scale) {
            p.push(foot, 0, {scale, scale});
            drawPedestal(p, item);
            // A picture has no side to show: it hurries through the edge-on view, and comes back as it was.
            const float across = std::min(8 * std::fabs(std::cos(toRadians(turns[item]))), 1.0f);
            // The width shrinks only within about 7 degrees of the edge-on view, where the cosine
            // is below 1/8.
            p.push({}, 0, {counter.look.spinsPictures ? across : 1, 1});
            if (exhibits.empty()) counter.drawItem(p, item, {0, itemSize / 2 - 34 + lift(item)}, itemSize);
            p.pop();
            p.pop();
        });
    }

private:
    struct Exhibit {
        Mesh mesh;
        Material material = {.gloss = 0.25f};
        Vec3 foot = {};
    };

    template <class Each>
    void eachInSight(Each each) const {
        if (counter.look.circle) return eachOnRing(each);
        // From the outside in, so that the middle item is painted over its neighbours.
        for (int aside : {-2, 2, -1, 1, 0}) {
            const int item = row.current() + aside;
            if (item < 0 || item >= counter.wardrobe.count()) continue;
            // Changes smoothly while the row moves: half an item away gives a `far` of 0.5 and a
            // scale of 0.73, a whole one the full 0.46.
            const float away = static_cast<float>(item) - row.at(), far = smoothstep(0, 1, std::fabs(away));
            each(item, Vec2{away * SnappingRow::pitch, floorY + 50 * far}, mix(1.0f, 0.46f, far));
        }
    }

    template <class Each>
    void eachOnRing(Each each) const {
        const int count = counter.wardrobe.count();
        for (int nth = count; nth > 0; --nth) {  // from the back
            // Goes through the offsets by falling distance: for 5 items 2, -2, 1, -1, 0. Adding
            // `count` keeps the sum from being negative.
            const int item = (row.current() + count + nth / 2 * (nth % 2 ? 1 : -1)) % count;
            // `at` counts through all laps, and the remainder takes the short way round: with 8
            // items, item 3 seen from 404 is -1 away.
            const float away = std::remainder(static_cast<float>(item) - row.at(), static_cast<float>(count));
            const Vec2 out = Vec2{0, -1}.rotated(360 * away / static_cast<float>(count));
            // The front of the ring comes down to `floorY`, as 40 - 190 = -150. Beyond the middle
            // item the scale falls from nearly 0.45 in front to 0.31 at the back.
            each(item, out * ring + Vec2{0, floorY + ring.y},
                 mix(1.0f, 0.38f - 0.07f * out.y, smoothstep(0, 1, std::fabs(away))));
        }
    }

    void drawTurntable(Painter& p) const {
        const look::Palette& c = counter.palette;
        const Vec2 middle{0, floorY + ring.y - 80}, radii = ring + Vec2{190, 140};
        p.ellipse(middle - Vec2{0, 36}, radii, look::shaded(c.pop));
        p.ellipse(middle, radii, Paint::linear(middle + Vec2{0, radii.y}, look::lit(c.pop), middle, c.pop));
        for (float degrees = 0; degrees < 360; degrees += 10) {
            // Passing one item turns the dots by 60 degrees, a multiple of their spacing of 10, so
            // the jump back at each whole item doesn't show.
            const Vec2 out = Vec2{0, -1}.rotated(degrees - 60 * look::wrapped(row.at(), 1));
            p.ellipse(middle + out * (radii - Vec2{34, 22}), Vec2{13, 8} * (1 - 0.25f * out.y), look::paper);
        }
    }

    float lift(int item) const {
        // The hop starts and ends at 0 and peaks at 110 half way through its 0.45 seconds; `since`
        // stays 1 afterwards, so the item rests.
        const float since = clamp01(static_cast<float>(Time::real - cheeredAt) / 0.45f);
        return item == row.current() ? 440 * since * (1 - since) : 0;
    }

    void drawSunburst(Painter& p) {
        // Over 1.6 seconds the burst grows in the first fifth, fades in the last two fifths, and
        // slows down to a quarter turn.
        const float t = static_cast<float>(Time::real - cheeredAt) / 1.6f, size = smoothstep(0, 0.2f, t);
        if (t >= 1) return;
        p.push({0, floorY + itemSize / 2}, 90 * t * (2 - t), {size, size});
        p.pushAlpha(1 - smoothstep(0.6f, 1, t));
        for (int twice = 0; twice < 2; ++twice) sunburst.draw(p);
        p.popAlpha();
        p.pop();
    }

    void drawPedestal(Painter& p, int item) const {
        constexpr Vec2 top{262, 88};
        constexpr float thick = 64;
        const look::Palette& c = counter.palette;
        const bool owned = counter.wardrobe.owns(item), worn = item == counter.wardrobe.worn();
        const Paint side = Paint::linear({-top.x, 0}, mix(look::sand, c.deep, 0.2f), {top.x, 0}, look::sand);
        p.glow({0, -thick - 26}, top * 1.35f, c.deep.alpha(0.4f));
        p.ellipse({0, -thick}, top, side);
        p.rect({-top.x, -thick, 2 * top.x, thick}, side);
        p.ellipse({}, top, look::paper);
        p.glow({0, -4}, top * 0.8f, c.deep.alpha(0.3f));
        if (owned && !worn) return;
        const Vec2 badge{0, -top.y - thick / 2 - 8};
        p.circle(badge, 54, look::white);
        p.circle(badge, 46, worn ? look::leaf : look::ink2);
        p.picture(worn ? "ui/check" : "ui/lock", badge, 54);
    }

    WardrobeCounter& counter;
    SnappingRow& row;
    std::vector<float> turns;  // of each item, in degrees
    std::vector<Exhibit> exhibits;
    look::Beams sunburst{720};
    // Starts above zero because `drawMeshes` divides by it.
    float meshSize = 1e-3f;  // of the largest: all keep their sizes among each other
    // Long enough ago that no cheer is running at the start.
    double cheeredAt = -100;
};

/// The name above the item in the middle and the button below it.
class RowSigns : public Behaviour {
public:
    RowSigns(WardrobeCounter& counter, SnappingRow& row, Showroom& room) : counter(counter), row(row), room(room) {}

    void awake() override {
        const Vec2 middle = stage().screen() / 2;
        const Color text = counter.palette.text();
        name = look::label(object(), {middle.x, middle.y - 500}, "", look::round(look::gameTitleSize, text), 900);
        place = look::label(object(), {middle.x, middle.y - 400}, "", look::round(look::bodySize, text));
        const float y = middle.y + 560 + (middle.y - 960) / 3;
        action = look::button(object(), {middle.x, y}, 560, {.size = look::Size::Large}, [this] { take(); });
        action->onRefused = action->onTapped;  // tells what is missing
        before = look::iconButton(object(), {112, y}, "ui/left", [this] { turn(-1); }, 128);
        behind = look::iconButton(object(), {968, y}, "ui/right", [this] { turn(1); }, 128);
        bursts = object().child("Bursts").add<look::Bursts>(counter.palette);
        // Fills the signs at once and reports the opening item; as `shown` is still -1, no sound
        // is played.
        update();
    }

    void onKey(int key, bool down) override {
        if (!down) return;
        if (key == Key::Enter) take();
        // The arrow keys obey the same ends as the buttons, which `update` hides there.
        if (key == Key::Left && before->object().activeSelf()) turn(-1);
        if (key == Key::Right && behind->object().activeSelf()) turn(1);
    }

    void update() override {
        const Wardrobe& wardrobe = counter.wardrobe;
        const int item = row.current();
        if (const int last = std::exchange(shown, item); last != item) {
            if (last >= 0) sounds().play("count");
            if (counter.look.onShown) counter.look.onShown(item);
        }
        const bool owned = wardrobe.owns(item), worn = item == wardrobe.worn();
        name->text = wardrobe.items[item].title;
        place->text = concat(item + 1, " / ", wardrobe.count());
        action->look.text = counter.caption(item);
        action->look.icon = owned ? "ui/check" : counter.look.priceText ? "ui/lock" : wardrobe.purse.icon;
        // A worn item's button turns plain unless `onChosen` is set, for then a tap on it still
        // leads on.
        action->look.kind = worn && !counter.look.onChosen ? look::Kind::Plain : look::Kind::Go;
        action->setUsable(owned || wardrobe.affords(item));
        const bool endless = counter.look.wraps || counter.look.circle;
        before->object().setActive(endless || item > 0);
        behind->object().setActive(endless || item < wardrobe.count() - 1);
    }

private:
    void turn(int by) {
        const int count = counter.wardrobe.count(), next = row.current() + by;
        // Wrapping jumps without a glide: with 8 items, -1 becomes 7. A circle without `wraps`
        // just steps on into the next lap.
        if (counter.look.wraps && (next < 0 || next >= count)) row.show((next + count) % count);
        else row.step(by);
    }
    void take() {
        counter.take(row.current(), action->object(), [this] {
            room.cheer();
            bursts->spark({0, Showroom::floorY + Showroom::itemSize / 2}, 280);
            bursts->confetti();
        });
    }

    WardrobeCounter& counter;
    SnappingRow& row;
    Showroom& room;
    Ref<Label> name, place;
    Ref<look::Button> action;
    Ref<look::IconButton> before, behind;
    Ref<look::Bursts> bursts;
    int shown = -1;
};

/// Takes another object along when its own goes.
struct GoesWith : Behaviour {
    explicit GoesWith(Object& other) : other(other) {}
    void onDestroy() override {
        // The `Ref` is empty if the other object went first.
        if (other) other->destroy();
    }
    Ref<Object> other;
};

}  // namespace

Object& addWardrobeRow(const look::Palette& palette, Wardrobe wardrobe, WardrobeLook look) {
    // These, like the look's `circle` and `opensAt`, have to be read before wardrobe and look move
    // into the counter.
    const int count = wardrobe.count(), worn = wardrobe.worn();
    Object& canvas = Canvas::onto(6);
    auto& row = canvas.child("Row").stretched().add<SnappingRow>(count, look.circle);
    row.show(look.opensAt < 0 ? worn : look.opensAt);
    auto& counter = look::place(canvas, 922, look::Hud::topInset() + 80, {220, 112}, "Purse")
                        .add<WardrobeCounter>(palette, std::move(wardrobe), std::move(look));

    // Beyond the sight of the game's cameras, and on a layer that keeps the game's things out of this one's.
    constexpr int layer = 31;
    Object& world = stage().create("Showroom").at(0, 0, 20000).layered(layer);
    auto& camera = world.child("Camera").at(0, 0, -1500).add<Camera>();
    camera.fitWidth(stage().screen().x);
    camera.farPlane = 2000;
    camera.depth = 100;
    // Unsigned, since bit 31 is the sign bit of an int.
    camera.layers = 1u << layer;
    auto& room = world.add<Showroom>(counter, row);
    canvas.child("Signs").stretched().add<RowSigns>(counter, row, room);
    // The showroom isn't a child of the canvas, so destroying the canvas alone would leave it
    // behind.
    return canvas.with<GoesWith>(world);
}

}  // namespace Tovani::Game
