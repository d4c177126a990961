/*
 * Lays out, opens, stacks and closes panels that lie on a veil over a canvas. `open` first calls
 * `fit`, which settles size and place, then adds the row of buttons below and starts the entrance.
 * From then on `update` compares the panel with the shared list of opened ones and hides its lower
 * buttons behind a nearer one. `close` runs once, and fades and destroys the veil with the panel
 * in it. Motions and guards run on real time, not on the game's.
 */
#include "platform/look/panel.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"

namespace look {

using engine::Vec3;
namespace ease = engine::ease;

namespace {

struct Veil : engine::Blocker {
    Color color;
    explicit Veil(Color c) : color(c) {}
    void draw(Painter& p) override { p.rect(object().rect().grown(4), color); }
};

// Holds off touches for a moment. Each press starts the wait again, but not beyond `latest`; what
// is left is counted to the earlier of the two, and at 0 the guard removes itself.
struct Guard : engine::Blocker {
    const double latest;
    double until = engine::Time::real + Panel::guardSeconds;
    explicit Guard(double latest) : latest(latest) {}
    double left() const { return std::max(0.0, std::min(until, latest) - engine::Time::real); }
    void onPress(const engine::Touch&) override { until = engine::Time::real + Panel::guardSeconds; }
    void update() override {
        if (left() == 0) object().destroy();
    }
};

// Shared by all panels. Entries whose panel is gone are swept out before the list is used, and its
// order decides between panels on the same layer.
std::vector<engine::Ref<Panel>> opened;  // the newest last

int layerOf(const Panel& panel) {
    const auto canvas = panel.object().findAbove<engine::Canvas>();
    return canvas ? canvas->layerOrder : 0;
}

}  // namespace

Panel& Panel::onto(Object& canvas, const Palette& palette, float veil) {
    Object& shade = canvas.child("Veil").stretched();
    shade.add<Veil>(palette.deep.alpha(veil));
    // The card is a child of the veil, so fading or destroying the veil takes it along. Its height
    // of 100 only stands until `fit`.
    Object& o = shade.child("Panel").sized(width, 100);
    o.add<engine::Blocker>();
    return o.add<Panel>(palette);
}

// Where there is too little room, the picture or the large figure gives way first, then the whole panel gets smaller.
void Panel::fit() {
    constexpr float free = 16, small = 260;  // the row below with its captions
    const float screen = veil().size().y;
    // With bounds set beforehand, the panel keeps to them and adds no room for what stands out of
    // it. Otherwise they come from the screen and its insets.
    const bool placed = lowest >= 0;
    float above = 0, foot = 0;  // what stands out of the panel
    if (!placed) {
        above = outstanding, foot = lip + (below.empty() ? 0 : small);
        highest = engine::stage().topInset + free;
        lowest = screen - engine::stage().bottomInset - free;
    }
    // With room for 1500 and a need of 1700, 200 are missing. `giveWay` saves what it can by
    // lowering `used`, and the scale takes care of the rest.
    const float room = lowest - highest, missing = above + used + inset + foot - room;
    if (missing > 0) giveWay(missing);
    const float height = used + inset, scale = std::min(1.0f, room / (above + height + foot));
    if (top < 0 && placed) top = (highest + lowest - height * scale) / 2;
    else if (top < 0) top = (screen - height * scale) / 2 - (below.empty() ? 0 : 90);
    // The lower bound is applied first and the upper one last, so the upper one wins if both
    // cannot be kept.
    top = std::max(std::min(top, lowest - (height + foot) * scale), highest + above * scale);
    // Turns a distance from the top into a centre measured upwards from the middle: on a screen of
    // 2000, a height of 1000 with its top at 500 lands at 0.
    object().sized(width, height).scaled(scale).at(0, screen / 2 - top - height * scale / 2);
}

void Panel::giveWay(float by) {
    const auto large = picture ? picture : figure;
    if (!large) return;
    // The large part keeps at least 0.74 of its height. Of 400, a lack of 60 gives a share of 0.85
    // and saves all 60; a lack of 200 stops at 0.74 and saves 104.
    const float before = large->size().y, share = std::max(0.74f, 1 - by / before), saved = before * (1 - share);
    const float from = picture ? -160 : figure->position().y;  // the picture's corners hold buttons
    // What lies below the large part moves up by the height saved.
    for (int i = 0; i < object().childCount(); ++i)
        if (Object& child = *object().childAt(i); &child != large.get() && child.position().y < from)
            child.setPosition(child.position() + Vec3{0, saved, 0});
    // Half the saving upwards keeps its top edge where it was while the bottom rises.
    large->sized(large->size().x, before - saved).setPosition(large->position() + Vec3{0, saved / 2, 0});
    if (picture) picture->find("Hero")->setScale(share);
    else figure->find<engine::Label>()->style.size *= share;
    used -= saved;
}

Panel& Panel::open() {
    // Must come first: the row below hangs on the final height, and the entrance ends at the
    // position set here.
    fit();
    Object& o = object();
    const float height = o.size().y;
    if (!below.empty()) {
        const float count = static_cast<float>(below.size()), gap = std::min(184.0f, (width + 24) / count);
        const float side = std::min(128.0f, gap - 24);  // the row is never wider than the card
        float x = width / 2 - gap * (count - 1) / 2;
        buttonsBelow = o.child("Below").stretched().with<engine::Group>();
        for (auto& c : below) {
            iconButton(*buttonsBelow, {x, height + lip + 128}, c.icon, c.tapped, side, c.text, white);
            x += gap;
        }
    }
    std::erase_if(opened, [](auto& panel) { return !panel; });
    opened.emplace_back(*this);
    // The newest lies in front, also on a screen that is older than another panel's.
    if (auto* canvas = o.findAbove<engine::Canvas>(); canvas && canvas->layerOrder > 0) canvas->object().toFront();
    // The items appear one after another, 0.04 seconds apart; empty ones take no turn.
    float delay = 0.04f;
    for (auto& item : items)
        if (item) {
            item->setAlpha(0);
            item->fadeTo(1, 0.16f).delay(delay).realTime();
            delay += 0.04f;
        }
    Vec3 place = o.position();
    o.setPosition(place - Vec3{0, 120, 0});
    o.moveTo(place, 0.32f, ease::outCubic).realTime();
    veil().setAlpha(0);
    veil().fadeTo(1, 0.2f).realTime();
    return *this;
}

Panel& Panel::guard(bool costly) {
    // An ordinary guard is over after 2 seconds however often it is pressed; a costly one in
    // effect waits until the presses stop.
    constexpr double patience = 2;
    const double latest = engine::Time::real + (costly ? 1e9 : patience);
    // Stands beside the veil, not in it, so `close` has to destroy it separately.
    shield = veil().parent()->child("Guard").stretched().with<Guard>(latest);
    return *this;
}

float Panel::guardLeft() const { return shield ? static_cast<float>(shield->find<Guard>()->left()) : 0; }

// Behind another panel this one steps back: its buttons would lie under the other's, where a second tap finds them.
void Panel::update() {
    std::erase_if(opened, [](auto& panel) { return !panel; });
    if (!buttonsBelow || closing) return;
    bool covered = false, staysCovered = false, newer = false;
    for (auto& other : opened) {
        // The list runs from old to new, so panels met after this one count as newer. On the same
        // layer that is enough to cover it; one layer further back it is not, as -1 + 1 is 0.
        if (other.get() == this) newer = true;
        else if (const int nearer = layerOf(*other) - layerOf(*this); other->active() && nearer + newer > 0) {
            covered = true;
            staysCovered = staysCovered || !other->closing;
        }
    }
    // The buttons stay dead while any panel in front is still there, even a closing one, but the
    // panel begins to fade back in as soon as all of those are closing. A full fade takes 0.14
    // seconds.
    buttonsBelow->find<engine::Group>()->touchable = !covered;
    object().setAlpha(engine::clamp01(object().alpha() + (staysCovered ? -1 : 1) * engine::Time::realDelta / 0.14f));
}

void Panel::close() {
    // A second call does nothing, so `closed` is called once, at the start of the way out and not
    // at its end.
    if (std::exchange(closing, true)) return;
    if (shield) shield->destroy();
    object().moveBy({0, -120, 0}, 0.16f, ease::inCubic).realTime();
    Object& all = veil();
    all.add<engine::Group>().touchable = false;  // what lies behind answers at once
    all.fadeTo(0, 0.16f, ease::inCubic).realTime().then([&all] { all.destroy(); });
    if (closed) closed();
}

void Panel::draw(Painter& p) {
    Rect box = object().rect();
    panelShadow(p, {box.x, box.y - lip, box.w, box.h + lip}, corner);
    lipBox(p, box, corner, paper, paper, sand, lip);
}

bool Panel::onBack() {
    // Without a way back, or while closing, the press is left to others. Under a guard it is used
    // up but leads nowhere.
    if (!back || closing) return false;
    if (!shield) back();
    return true;
}

}  // namespace look
