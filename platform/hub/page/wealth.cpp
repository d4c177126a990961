/*
 * Turns four balances into finished texts once a second and draws them with their icons in one
 * rounded row. The widths are measured at each drawing, so text size and spacing follow the
 * values.
 */
#include "platform/hub/page/wealth.h"

#include "platform/account/base_user.h"
#include "platform/look/grouped.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

namespace {

/// 12.50 is 12.5, and 3.00 is 3; who has thousands needs no hundredths.
std::string shortly(const engine::Decimal& value) {
    // The fraction is cut off, not rounded: 12345.67 is grouped as 12345.
    if (value >= 10'000) return look::grouped(std::floor(value.toDouble()));
    // The two decimals keep the trimming below off the whole number: 100.00 loses its zeros up to
    // the point and then the point, which leaves 100.
    std::string text = look::grouped(value.toDouble(), 2);
    while (text.back() == '0') text.pop_back();
    if (text.back() == '.') text.pop_back();
    return text;
}

}  // namespace

void UIWealth::update() {
    if (!reading.isDue()) return;
    values[0] = BaseUser::GetLuckyGems().toFixed(2);
    values[1] = shortly(BaseUser::GetGoldCoins());
    values[2] = BaseUser::GetWater().toFixed(2) + "克";
    values[3] = BaseUser::GetCashVoucher().toFixed(2) + "元";
}

std::string UIWealth::shownText() const {
    return engine::concat(values[0], " ", values[1], " ", values[2], " ", values[3]);
}

void UIWealth::draw(Painter& p) {
    static const engine::Picture icons[] = {"gem-stone", "coin", "droplet", "ticket"};
    constexpr float icon = 48, gap = 12, margin = 34;
    const Rect box = object().rect();
    look::floatShadow(p, box, box.h / 2);
    p.roundBox(box, box.h / 2, look::white);

    // Each takes the room it needs; all shrink together when a fortune needs more than there is.
    float size = look::bodySize, words[4], all = 0;
    const auto measure = [&] {
        all = 0;
        for (int i = 0; i < 4; ++i) all += words[i] = engine::measureText(values[i], look::round(size)).x;
    };
    // What is left for the four texts with at least 24 between neighbours: in a box 984 wide, 984
    // - 68 - 240 - 72 = 604.
    const float room = box.w - 2 * margin - 4 * (icon + gap) - 3 * 24;
    measure();
    // Texts of 755 in a room of 604 get 0.8 of the size. They are measured again because the
    // positions below need the widths at the new size.
    if (all > room) size *= room / all, measure();
    const float between = (box.w - 2 * margin - 4 * (icon + gap) - all) / 3;
    float x = box.x + margin;
    for (int i = 0; i < 4; ++i) {
        p.picture(icons[i], Vec2{x + icon / 2, box.centre().y}, icon);
        p.text(values[i], {x + icon + gap, box.centre().y}, look::round(size, look::ink, look::Align::Left));
        x += icon + gap + words[i] + between;
        // x already stands at the next icon, so the line goes half a gap back.
        if (i < 3) p.rect({x - between / 2 - 1, box.centre().y - 26, 3, 52}, look::line);
    }
}

}  // namespace Tovani
