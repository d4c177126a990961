#include "platform/look/panel.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "platform/look/backdrop.h"

namespace look {

using engine::Vec3;
namespace ease = engine::ease;

namespace {

constexpr float width = 900, inset = 56, corner = 72, lip = 16;

// A tap turns it over; a drag takes the knob along, and the side where it is let go counts.
class SlideSwitch : public Switch {
public:
    using Switch::Switch;
    void onPress(const engine::Touch& touch) override {
        Switch::onPress(touch);
        wasOn = on(), sliding = false;
    }
    void onDrag(const engine::Touch& touch) override {
        Switch::onDrag(touch);
        sliding |= std::fabs(touch.position.x - touch.start.x) > 40;
        if (sliding) setOn(engine::toLocal(object(), touch.position).x >= object().rect().centre().x);
    }
    void onRelease(const engine::Touch& touch) override {
        Switch::onRelease(touch);
        if (on() != wasOn) setOn(wasOn), tapped();
    }
    void onCancel(const engine::Touch& touch) override {
        Switch::onCancel(touch);
        if (sliding) setOn(wasOn);
    }
    void onClick(const engine::Touch& touch) override {
        if (!sliding) Switch::onClick(touch);
    }

private:
    bool wasOn = false, sliding = false;
};

struct Veil : engine::Blocker {
    Color color;
    explicit Veil(Color c) : color(c) {}
    void draw(Painter& p) override { p.rect(object().rect().grown(4), color); }
};

std::vector<engine::Ref<Panel>> opened;  // the newest last

int layerOf(const Panel& panel) {
    const auto canvas = panel.object().findAbove<engine::Canvas>();
    return canvas ? canvas->layerOrder : 0;
}

}  // namespace

Panel& Panel::onto(Object& canvas, const Palette& palette, float veil) {
    Object& shade = canvas.child("Veil").stretched();
    shade.add<Veil>(palette.deep.alpha(veil));
    Object& o = shade.child("Panel").sized(width, 100);
    o.add<engine::Blocker>();
    return o.add<Panel>(palette);
}

Object& Panel::add(float height, float gap, float wide) {
    if (used == 0) used = inset;
    else used += gap;
    Object& o = object().child().sized(wide, height).anchored({0.5f, 1}).at(0, -used - height / 2);
    used += height;
    items.emplace_back(o);
    return o;
}
Object& Panel::space(float height, float gap) { return add(height, gap); }

Panel& Panel::scene(float height, std::string_view hero, float heroHeight, bool treesRight) {
    Object& o = object().child("Scene").sized(width, height).anchored({0.5f, 1}).at(0, -height / 2);
    o.add<Drawing>([this, treesRight](Painter& p, Rect box) {
        const float raised = std::max(0.0f, box.h - 440);  // the upper edge cuts no cloud
        constexpr Vec2 beside{900, 0};                     // the trees leave the middle to the hero
        p.pushClip(box, {corner, corner, 0, 0});
        p.push({}, 0, {treesRight ? -1.0f : 1.0f, 1});
        drawBackdrop(p, {box.x - 90, box.y - 380 + raised, box.w + 180, 1500}, palette, Backdrop::Outdoors, beside);
        p.pop();
        p.popClip();
    });
    Object& stand = o.child("Hero").anchored({0.5f, 0}).at(0, 76);
    stand.add<Drawing>([heroHeight](Painter& p, Rect) {
        p.glow({0, -4}, {heroHeight * 0.42f, heroHeight * 0.06f}, night.alpha(0.35f));
    });
    Object& friendly = stand.child("Friend");
    friendly.add<Friend>(hero, heroHeight);
    bob(friendly);
    used = height;
    return *this;
}

Panel& Panel::medal(std::string_view sprite, float height) {
    Object& o = object().child("Medal").sized(height, height).anchored({0.5f, 1}).at(0, height * 0.02f);
    o.add<engine::Image>(engine::Picture(sprite));
    used = height * 0.5f;
    return *this;
}

Panel& Panel::title(std::string text, float size, Color color) {
    add(size * 1.2f, 36).add<engine::Label>(std::move(text), round(size, color));
    used += 12;
    return *this;
}

Panel& Panel::text(std::string text, TextStyle style) {
    style.width = width - 2 * inset;
    float height = engine::measureText(text, style).y;
    add(height, 20).add<engine::Label>(std::move(text), style);
    return *this;
}

engine::Label& Panel::number(float size) { return add(size, 8).add<engine::Label>("0", round(size)); }

Panel& Panel::chips(const std::vector<Fact>& facts) {
    if (facts.size() > 3) {
        chips({facts[0], facts[1]});
        return chips({facts.begin() + 2, facts.end()});
    }
    Object& row = add(134, 32);
    float count = static_cast<float>(facts.size()), each = (width - 2 * inset - 24 * (count - 1)) / count;
    float x = each / 2;
    for (auto& f : facts) {
        Object& chip = place(row, x, 67, {each, 134});
        chip.add<Card>(44.0f);
        sprite(chip, {66, 67}, f.icon.c_str(), 76);
        chip.child()
            .sized(each - 140, 44)
            .anchored({0, 1})
            .at(118 + (each - 140) / 2, -44)
            .add<engine::Label>(f.caption, body(noteSize, ink2, Align::Left));
        chip.child()
            .sized(each - 140, 60)
            .anchored({0, 1})
            .at(118 + (each - 140) / 2, -90)
            .add<engine::Label>(f.value, round(rowTitleSize, ink, Align::Left));
        if (f.tapped) chip.add<engine::Button>().onTapped = f.tapped;
        x += each + 24;
    }
    return *this;
}

Panel& Panel::row(const char* icon, std::string text, bool on, std::function<void(bool)> changed) {
    Object& row = add(136, used == 0 ? 0 : 20);
    row.add<Card>(44.0f);
    sprite(row, {72, 68}, icon, 60, ink);
    row.child()
        .sized(420, 60)
        .anchored({0, 0.5f})
        .at(130 + 210, 0)
        .add<engine::Label>(std::move(text), round(rowTitleSize, ink, Align::Left));
    auto& knob = row.child("Switch").sized(156, 112).anchored({1, 0.5f}).at(-32 - 78, 0).add<SlideSwitch>(on);
    knob.onChanged = std::move(changed);
    return *this;
}

Button& Panel::offer(std::string_view icon, std::string title, std::string note, std::string price,
                     std::function<void()> buy) {
    Object& row = add(164, 20);
    row.add<Card>(44.0f);
    sprite(row, {88, 82}, std::string(icon).c_str(), 96);
    row.child()
        .sized(380, 60)
        .anchored({0, 1})
        .at(168 + 190, -58)
        .add<engine::Label>(std::move(title), round(rowTitleSize, ink, Align::Left));
    row.child()
        .sized(380, 44)
        .anchored({0, 1})
        .at(168 + 190, -112)
        .add<engine::Label>(std::move(note), body(noteSize, ink2, Align::Left));
    return look::button(row, {788 - 20 - 105, 82}, 210,
                        {.kind = Kind::Go, .size = Size::Small, .text = std::move(price), .icon = "gem-stone"},
                        std::move(buy));
}

Panel& Panel::note(std::string_view icon, std::string text, bool done, engine::Ref<Note>* kept) {
    auto& note = add(116, 28).add<Note>(icon, std::move(text), done);
    if (kept) *kept = note;
    return *this;
}

void Note::draw(Painter& p) {
    Rect box = object().rect();
    float middle = box.centre().y;
    p.roundBox(box, 44, done ? engine::rgb(0xE2F3D0) : line);
    p.picture(icon, Vec2{box.x + 82, middle + 4}, 110);
    TextStyle style = body(bodySize, done ? leafLip : ink, Align::Left);
    style.width = box.w - 260;
    p.text(text, {box.x + 150, middle}, style);
    if (!done) return;
    p.circle({box.right() - 56, middle}, 32, leaf);
    p.picture("ui/check", Vec2{box.right() - 56, middle}, 40, white);
}

Panel& Panel::button(ButtonLook look, std::function<void()> tapped) {
    Object& o = add(heightOf(look.size), 32);
    used += 16;
    auto& b = o.add<look::Button>(std::move(look));
    b.onTapped = std::move(tapped);
    return *this;
}

Panel& Panel::pair(Choice left, Choice right) {
    Object& row = add(106, 24);
    used += 10;
    float each = (width - 2 * inset - 24) / 2;
    look::button(row, {each / 2, 53}, each, {.text = left.text, .icon = left.icon}, left.tapped);
    look::button(row, {each * 1.5f + 24, 53}, each, {.text = right.text, .icon = right.icon}, right.tapped);
    return *this;
}

Panel& Panel::small(std::vector<Choice> choices) { return below = std::move(choices), *this; }

Panel& Panel::open() {
    float height = used + inset;
    Object& o = object();
    const float scale = bottom < 0 ? 1 : std::min(1.0f, (bottom - top) / height);
    if (bottom >= 0) top = (top + bottom - height * scale) / 2;
    o.sized(width, height)
        .scaled(scale)
        .at(0, top >= 0        ? veil().size().y / 2 - top - height * scale / 2
               : below.empty() ? 0
                               : 90);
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

Panel& Panel::guard() {
    Object& shield = veil().parent()->child("Guard").stretched().with<engine::Blocker>();
    shield.fadeTo(1, guardSeconds).realTime().then([&shield] { shield.destroy(); });
    return *this;
}

// Behind another panel this one steps back: its buttons would lie under the other's, where a second tap finds them.
void Panel::update() {
    std::erase_if(opened, [](auto& panel) { return !panel; });
    if (!buttonsBelow || closing) return;
    bool covered = false, staysCovered = false, newer = false;
    for (auto& other : opened) {
        if (other.get() == this) newer = true;
        else if (const int nearer = layerOf(*other) - layerOf(*this); other->active() && nearer + newer > 0) {
            covered = true;
            staysCovered = staysCovered || !other->closing;
        }
    }
    buttonsBelow->find<engine::Group>()->touchable = !covered;
    object().setAlpha(engine::clamp01(object().alpha() + (staysCovered ? -1 : 1) * engine::Time::realDelta / 0.14f));
}

void Panel::close() {
    if (std::exchange(closing, true)) return;
    object().moveBy({0, -120, 0}, 0.16f, ease::inCubic).realTime();
    Object& all = veil();
    all.add<engine::Group>().touchable = false;  // what lies behind answers at once
    all.fadeTo(0, 0.16f, ease::inCubic).realTime().then([&all] { all.destroy(); });
}

void Panel::draw(Painter& p) {
    Rect box = object().rect();
    panelShadow(p, {box.x, box.y - lip, box.w, box.h + lip}, corner);
    lipBox(p, box, corner, paper, paper, sand, lip);
}

bool Panel::onBack() {
    if (!back || closing) return false;
    back();
    return true;
}

}  // namespace look
