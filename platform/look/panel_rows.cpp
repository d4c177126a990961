/*
 * Fills a panel from the top down. Most groups go through add(), which hangs a child from the
 * panel's upper edge and moves `used`, the height taken so far, so the order of calls is the order
 * on screen. The picture and the medal set `used` outright instead of adding to it, so they have
 * to come before any other group. What they let stand out above the edge goes into `outstanding`.
 * small() places nothing and only keeps its choices for later.
 */
#include "engine/ui/image.h"
#include "platform/look/backdrop.h"
#include "platform/look/friend.h"
#include "platform/look/panel.h"
#include "platform/look/slide_switch.h"

// What a panel can hold.
namespace look {

// The first group takes the inset in place of its gap, and `used` being 0 is what marks it as
// first. A first group 72 high fills 56 to 128; with a gap of 20 the next one starts at 148.
Object& Panel::add(float height, float gap, float wide) {
    if (used == 0) used = inset;
    else used += gap;
    // Anchored to the middle of the upper edge with y pointing up, so the centre lies half a
    // height below what is used.
    Object& o = object().child().sized(wide, height).anchored({0.5f, 1}).at(0, -used - height / 2);
    used += height;
    // The picture and the medal are not made by add() and so do not get in here.
    items.emplace_back(o);
    return o;
}
Object& Panel::space(float height, float gap) { return add(height, gap); }

Panel& Panel::scene(float height, std::string_view hero, float heroHeight, bool treesRight) {
    Object& o = object().child("Scene").sized(width, height).anchored({0.5f, 1}).at(0, -height / 2);
    picture = o;
    o.add<Drawing>([this, treesRight](Painter& p, Rect box) {
        // Up to 440 high the backdrop keeps its place above the box's lower edge. A box of 600
        // lifts it by 160, so its top stays 680 over the box's top, as at 440.
        const float raised = std::max(0.0f, box.h - 440);  // the upper edge cuts no cloud
        constexpr Vec2 beside{900, 0};                     // the trees leave the middle to the hero
        // Only the upper corners are round, since the panel goes on below. The backdrop is 90
        // wider than the box on either side and relies on this clip.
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
    // No longer 0, so the next group keeps its own gap below the picture instead of the inset.
    used = height;
    // The hero's feet are 76 above the picture's lower edge, and 10 are kept free over the head. A
    // hero of 420 in a picture of 400 gives 106; one that fits inside gives 0.
    outstanding = std::max(0.0f, 76 + heroHeight + 10 - height);
    return *this;
}

// The centre lies slightly above the panel's edge, so 0.52 of the height stands out. At 210 that
// is 109.2 above the edge, and the groups below count from 105.
Panel& Panel::medal(std::string_view sprite, float height) {
    Object& o = object().child("Medal").sized(height, height).anchored({0.5f, 1}).at(0, height * 0.02f);
    o.add<engine::Image>(engine::Picture(sprite));
    used = height * 0.5f;
    outstanding = height * 0.52f;
    return *this;
}

Panel& Panel::title(std::string text, float size, Color color) {
    add(size * 1.2f, 36).add<engine::Label>(std::move(text), round(size, color));
    used += 12;
    return *this;
}

Panel& Panel::text(std::string text, TextStyle style) {
    // Has to be set before measuring, because the height depends on where the lines break. It
    // replaces any width in the caller's style.
    style.width = width - 2 * inset;
    float height = engine::measureText(text, style).y;
    add(height, 20).add<engine::Label>(std::move(text), style);
    return *this;
}

engine::Label& Panel::number(float size) {
    // Kept for the panel's later use; a second number would take the place of the first here.
    figure = add(size, 8);
    return figure->add<engine::Label>("0", round(size));
}

// Takes two facts off the front until at most three are left, so five make rows of two and three,
// and seven make two, two and three.
Panel& Panel::chips(const std::vector<Fact>& facts) {
    if (facts.size() > 3) {
        chips({facts[0], facts[1]});
        return chips({facts.begin() + 2, facts.end()});
    }
    Object& row = add(134, 32);
    // The gaps of 24 come off first: two chips are 382 wide each, three about 247.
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
        // Facts without an action get no button at all.
        if (f.tapped) chip.add<engine::Button>().onTapped = f.tapped;
        x += each + 24;
    }
    return *this;
}

Panel& Panel::row(const char* icon, std::string text, bool on, std::function<void(bool)> changed) {
    Object& row = add(136, used == 0 ? 0 : 20);
    row.add<Card>(44.0f);
    sprite(row, {72, 68}, icon, 60, ink);
    // Children are placed by their centre, so 130 + 210 puts the left edge of the 420 wide text at
    // 130. It ends at 550, and the switch begins at 600.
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
    // sprite() wants a terminated string, which a string_view does not promise, hence the copy.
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
    // The centre at 663 leaves 20 between the button and the card's right edge. The `look::` is
    // needed because Panel::button hides the free function.
    return look::button(row, {788 - 20 - 105, 82}, 210,
                        {.kind = Kind::Go, .size = Size::Small, .text = std::move(price), .icon = "gem-stone"},
                        std::move(buy));
}

Panel& Panel::note(std::string_view icon, std::string text, bool done, engine::Ref<Note>* kept) {
    auto& note = add(116, 28).add<Note>(icon, std::move(text), done);
    if (kept) *kept = note;
    return *this;
}

Panel& Panel::button(ButtonLook look, std::function<void()> tapped) {
    // The height is read before `look` is moved into the button.
    Object& o = add(heightOf(look.size), 32);
    used += 16;
    auto& b = o.add<look::Button>(std::move(look));
    b.onTapped = std::move(tapped);
    return *this;
}

Panel& Panel::pair(Choice left, Choice right) {
    Object& row = add(106, 24);
    used += 10;
    // Each button is 382 wide; the centres at 191 and 597 leave the gap of 24 between them.
    float each = (width - 2 * inset - 24) / 2;
    look::button(row, {each / 2, 53}, each, {.text = left.text, .icon = left.icon}, left.tapped);
    look::button(row, {each * 1.5f + 24, 53}, each, {.text = right.text, .icon = right.icon}, right.tapped);
    return *this;
}

Panel& Panel::small(std::vector<Choice> choices) { return below = std::move(choices), *this; }

}  // namespace look
