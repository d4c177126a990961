/*
 * Runs the bar along the lower edge and what flies over it. `awake` builds the tray once, while
 * the props, health and bag are read from the game again as they are drawn, so the game need not
 * report those changes. A pick-up handed to `Bagging` flies for a second; `update` then removes it
 * and lets the bag react. Notices, the score's conversion and the refusal work from time stamps:
 * `update` clears old notices, and the drawing code ignores the other two when their time is over.
 */
#include "games/miner/miner/bottom_bar.h"

#include "engine/scene/stage.h"
#include "games/miner/miner/bag.h"
#include "games/miner/miner/kinds.h"
#include "platform/look/meter.h"
#include "platform/look/motion.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

constexpr float trayHeight = 282, itemRow = 180, flightSeconds = 1, itemSize = 144;

constexpr float noticeComes = 0.6f, noticeStays = 1, noticeFades = 5;
// The lucky gem's notice lasts 0.6 + 8 = 8.6 seconds, the others 0.6 + 1 + 5 = 6.6.
float noticeSeconds(BlockType kind) {
    return noticeComes + (kind == BlockType::diamondBlack ? 8 : noticeStays + noticeFades);
}
// Slots stand at x = 110, 254, 398, 542 and 686. The row is negative here, for `at` and `moveTo`,
// whereas `look::place` takes it as a positive number.
Vec2 GetLocationAppear(int slot) { return {110 + itemSize * float(slot), -itemRow}; }

}  // namespace

// Counted from the screen's middle: on a screen 1920 high without an inset this is 282 - 960 =
// -678.
float UIBottomBar::trayTop() const { return trayHeight + stage().bottomInset - stage().screen().y / 2; }
Vec2 UIBottomBar::bagPlace() const { return {430, trayTop() - itemRow}; }

void UIBottomBar::awake() {
    const float height = trayHeight + stage().bottomInset;
    tray = object().child("Tray").sized(1080, height).anchored({0.5f, 0}).at(0, height / 2).with<Blocker>();
    tray->add<look::Drawing>([this](Painter& p, Rect box) { drawTray(p, box); });
    for (int i = 0; i < slots; ++i) {
        // The list is looked up at each call, so a slot follows whatever kind now has its index
        // and turns empty past the end.
        const auto item = [this, i] {
            return i < std::ssize(game.ListPropsItems) ? game.ListPropsItems[i] : PropsItem{BlockType::empty};
        };
        items[i] = look::place(*tray, GetLocationAppear(i).x, itemRow, {124, 124});
        addPropButton(*items[i], item, [this, item] { game.UsePropsItem(item().propsType); });
    }
    look::iconButton(*tray, {836, itemRow}, "ui/store", [this] { onShop(); });
    bag = look::place(*tray, 970, itemRow, {132, 140}, "Bag");
    bag->add<Button>().onTapped = [this] { onBag(); };
    bag->add<look::Drawing>([this](Painter& p, Rect box) { drawBag(p, box); });
    object().child("Flying").add<look::Drawing>([this](Painter& p, Rect) { drawFlying(p); });
}

void UIBottomBar::PlayBagFull() {
    refused.mark();
    // A second refusal may come during the first one's punch; without the reset it would start
    // from a distorted scale.
    bag->stopTweens();
    bag->setScale(1);
    bag->punch(0.25f, 0.6f);
}

void UIBottomBar::playBagAction() {
    if (game.backpack.QueryPropsCount() >= Backpack::pickUpLimit) PlayBagFull();
    else look::squash(*bag);
}

void UIBottomBar::popFadein(BlockType kind) { notices.push_back({{0, trayTop() - 60}, kind}); }

// A kind that has changed its place slides there.
void UIBottomBar::Reload() {
    const auto& now = game.ListPropsItems;
    for (int i = 0; i < std::min<int>(slots, now.size()); ++i) {
        // A kind that wasn't there before yields the old list's size. The check below then skips
        // it, as it does one from beyond the fifth slot, and it appears in place.
        const int before =
            int(std::ranges::find(shownItems, now[i].propsType, &PropsItem::propsType) - shownItems.begin());
        if (before == i || before >= std::min<int>(slots, shownItems.size())) continue;
        // The slot already shows the new kind, so it is set back to that kind's old place first.
        // From slot 3 to slot 1 it slides from x = 542 to 254 in a third of a second.
        items[i]->stopTweens();
        items[i]
            ->at(GetLocationAppear(before))
            .moveTo(GetLocationAppear(i), float(std::abs(before - i)) / 6, ease::linear);
    }
    // Stored only after the comparison, so that a change starts its slide once.
    shownItems = now;
}

void UIBottomBar::update() {
    Reload();
    // The shown value closes 12 percent of the gap per update: after a drop from 100 to 50 it
    // reads 94, then 88.72.
    shownHealth += (float(std::max(0, game.player.health)) - shownHealth) * 0.12f;
    // Several pick-ups that land in the same update make the bag react once.
    if (std::erase_if(flights, [](const Shown& each) { return each.since.since() > flightSeconds; })) playBagAction();
    std::erase_if(notices, [](const Shown& each) { return each.since.since() > noticeSeconds(each.kind); });
    float y = trayTop() + 84;
    // Going backwards puts the newest notice lowest and older ones 136 higher each. They glide
    // there, so a new one pushes the rest up.
    for (auto notice = notices.rbegin(); notice != notices.rend(); ++notice, y += 136)
        notice->at.y += (y - notice->at.y) * 0.15f;
}

void UIBottomBar::drawTray(Painter& p, Rect box) const {
    p.roundBox(box, {56, 56, 0, 0}, Paint::vertical(box, mix(palette.sky, palette.field, 0.45f), palette.sky));
    const int health = std::max(0, game.player.health);
    const bool low = health <= 20;
    const Rect bar{box.x + 96, box.top() - 80, 796, 48};
    const auto filled = [&](float amount, Color colour) {
        if (amount > 0.5f) look::fillMeter(p, bar, amount / Player::fullHealth, colour);
    };
    p.roundBox(bar, 24, palette.deep);
    // White goes underneath. After a loss the coloured part drops at once and the white beyond it
    // shrinks slowly; after a gain both grow together.
    filled(shownHealth, white);
    filled(std::min(shownHealth, float(health)), low ? rgb(0xFF5C72) : health <= 45 ? palette.pop : palette.main);
    p.picture("red-heart", Vec2{bar.x - 6, bar.centre().y}, 84 + (low ? 9 * look::sway(12) : 0));
    p.text(std::to_string(health), {box.right() - 110, bar.centre().y}, look::round(64, low ? rgb(0xFFB3BC) : white));
}

void UIBottomBar::drawBag(Painter& p, Rect box) const {
    const int held = game.backpack.QueryPropsCount();
    if (held >= Backpack::pickUpLimit) drawPickUp(p, BlockType::diamondYellow, {-30, box.top() - 22}, 52);
    drawBagOfSize(p, GetBackpackType(), box.centre(), 128);
    drawBadge(p, {box.right() - 16, box.top() - 20}, held, held >= 9 ? look::berry : look::leafLip);
}

void UIBottomBar::drawNotice(Painter& p, const Shown& notice) const {
    const bool lucky = notice.kind == BlockType::diamondBlack;
    const float left = noticeSeconds(notice.kind) - notice.since.since();
    // The lucky notice fades only in its last second. The others spend their last 5 seconds
    // fading, after 1.6 at full strength.
    p.pushAlpha(lucky ? clamp01(left) : ease::inOutExpo(clamp01(left / noticeFades)));
    p.push(notice.at, 0, Vec2{1, 1} * ease::outBack(notice.since.share(noticeComes)));
    p.roundBox(Rect::centred({}, {620, 120}), 44, look::paper);
    drawPickUp(p, notice.kind, {-236, 0}, 88);
    p.text(lucky ? "幸运宝石" : productOf(notice.kind).tipTitle, {-170, 24}, look::round(44, look::ink, Align::Left));
    p.text(lucky ? "挖到宝啦！" : productOf(notice.kind).notice, {-170, -26},
           look::body(look::noteSize, look::ink2, Align::Left));
    p.pop();
    p.popAlpha();
}

void UIBottomBar::drawConversion(Painter& p) const {
    // In the first second the score moves to the middle, then it counts down for `countFrames`,
    // and in one more second the energy drops to the health bar. `conversion` stays set
    // afterwards, so the age has to end the drawing.
    const float age = converted.since(), counted = 1 + float(conversion->countFrames) / framesASecond;
    if (age > counted + 1) return;
    const Vec2 score{0, stage().screen().y / 2 - 160}, middle{0, 330}, health{430, trayTop() - 56};
    const Vec2 at = age < counted ? mix(score, middle, ease::outCubic(clamp01(age)))
                                  : mix(middle, health, ease::inCubic(age - counted));
    // One `step` is taken off per frame after the first second: 500 with a step of 5 shows 350
    // after 30 frames. The energy is the floor, so the count never goes below it.
    const float left = conversion->score - conversion->step * std::max(0.0f, age - 1) * framesASecond;
    const std::string text = std::to_string(int(std::max(conversion->energy, left)));
    if (age >= counted) p.picture("red-heart", at - Vec2{150, 0}, 110);
    p.text(age < counted ? text : "+" + text, at, look::shout(palette, look::scoreSize, false));
}

void UIBottomBar::drawFlying(Painter& p) const {
    for (const Shown& notice : notices) drawNotice(p, notice);
    for (const Shown& flight : flights) {
        const float t = ease::inOutQuad(flight.since.share(flightSeconds));
        // The sine lifts the path by 160 halfway and by nothing at its ends, while the picture
        // shrinks from 110 to 55.
        drawPickUp(p, flight.kind, mix(flight.at, bagPlace(), t) + Vec2{0, 160 * std::sin(pi * t)}, 110 - 55 * t);
    }
    if (conversion) drawConversion(p);
    if (refused.since() < 1.5f) p.text("背包已满", {400, trayTop() + 44}, look::shout(palette, 54));
}

}  // namespace Tovani::Game::Miner
