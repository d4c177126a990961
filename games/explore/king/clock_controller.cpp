/*
 * Runs a clock that judges the player by lucky gems instead of by a played round. start() picks
 * the hand speeds, puts up the stop button and runs judge(), a coroutine that shows made-up sums,
 * then counts the user's score up. update() turns the hands once `spinning` is set, and draw()
 * shows them with the texts judge() left in `tip` and `message`. The count's end and the button
 * both lead to OnStop().
 */
#include "games/explore/king/clock_controller.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Explore::King {

using namespace engine;

// The slope falls as gems grow, and the fixed parts make the pieces nearly meet at 128 and 256.
// With 100 gems and no luck, gem is 136 and the result 85.376 + 8 * 0.3333, about 88. The cap is
// applied in 64 bits, before the narrowing cast.
int judgedScore(Decimal luckyGems, float luck) {
    const Decimal gem = luckyGems + 36;
    const Decimal total = gem > 256   ? 128.042_dec + (gem - 256) * 0.16666_dec
                          : gem > 128 ? 85.376_dec + (gem - 128) * 0.3333_dec
                                      : gem * 0.6666_dec;
    return static_cast<int>(std::min<std::int64_t>((gem * Decimal(luck) + total).toInt(), INT32_MAX));
}

void ClockController::start() {
    hand1_speed = float(dice().range(-128, 128));
    hand2_speed = float(dice().range(-1024, 1024));
    look::button(object(), {492, 980}, 360, {.text = "停止", .icon = "ui/stop"}, [this] { OnStop(); });
    run(judge());
}

Routine ClockController::judge() {
    static constexpr const char* dis[]{"不要怀疑我的智商", "我很准确的",       "不错吧,你自己玩恐怕连一半也得不到",
                                       "你很幸运了",       "不错哦",           "去赚点幸运宝石吧",
                                       "去赚点幸运宝石吧", "去赚点幸运宝石吧", "无语凝噎"};
    const auto famous = levelLines("famous"), theory = levelLines("theory"), formula = levelLines("formula");
    const auto any = [](const std::vector<std::string>& lines) { return lines.empty() ? "" : dice().pick(lines); };
    const int count = judgedScore(BaseUser::GetLuckyGems(), dice().range(-0.1f, 0.1f));
    for (int line = 0; line < 60; ++line) {
        tip = fill("正在根据{0}[{1}]{2}计算...", any(famous), any(theory), any(formula));
        if (line % 3 == 0) sounds().play("count");
        co_await seconds(0.1f);
    }
    tip = "得出公式:128*(2/3)+128*(1/3)+(total-256)*(1/6)";
    co_await seconds(1);
    tip = fill("根据当前您的幸运宝石数量\n系统判定得分:<size=64><color=#D93A58>{0}</color></size>,{1}", count,
               dice().pick(dis));
    sounds().play("success");
    spinning = true;
    // By the time gone, since a step may be shorter than a frame.
    const double began = Time::now, time = std::max(12.0 / std::max(count, 1), 0.01);
    for (int index = 0; index < count;) {
        co_await seconds(float(time));
        if (!shell.playing()) co_return;  // the run was left: its result keeps what it had reached
        // Moves on by at least one at each wake-up and stops at `count`; the loop condition keeps
        // the lower bound within the upper.
        index = std::clamp(int((Time::now - began) / time), index + 1, count);
        message = fill("已抓{0}人", index);
        // Written at each step, so stopping early keeps the points counted so far.
        shell.user().score = index;
        sounds().play("count");
    }
    co_await seconds(0.5f);
    OnStop();
}

void ClockController::OnStop() {
    // Called before destroy(), because the callback is a member of this component.
    ended();
    object().destroy();
}

void ClockController::update() {
    if (!spinning) return;
    hand1 += hand1_speed * Time::delta;
    hand2 += hand2_speed * Time::delta;
}

void ClockController::draw(Painter& p) {
    const auto& c = shell.palette;
    const Rect card{-492, -390, 984, 210};
    const float free = stage().screen().y / 2 - look::Hud::below() - object().position().y;
    // The bells reach 160 + 62 = 222 above the dial's centre, so 236 leaves a gap of 14.
    const float dial = std::min(850.0f, free - 236);  // below the HUD, with its bells
    p.push({0, dial}, spinning ? 0 : 2 * look::sway(30));
    for (float x : {-130.0f, 130.0f}) p.circle({x, 160}, 62, look::sunLip);
    p.circle({0, -14}, 200, look::sunLip);
    p.circle({}, 200, Paint::radial({70, 100}, 330, look::sunLight, look::sun));
    p.circle({}, 166, look::paper);
    for (int hour = 0; hour < 12; ++hour) p.circle(Vec2{0, 140}.rotated(30 * float(hour)), hour % 3 ? 6 : 11, c.main);
    p.line({}, Vec2{0, 84}.rotated(hand1), 22, c.deep);
    p.line({}, Vec2{0, 124}.rotated(hand2), 12, look::berry);
    p.circle({}, 20, look::sun);
    p.pop();
    p.roundBox(card, 52, look::paper);
    TextStyle style = look::body(40);
    style.width = card.w - 60;
    style.markup = true;
    p.text(tip, card.centre(), style);
    p.text(message, {0, -96}, look::shout(c, 84));
}

}  // namespace Tovani::Game::Explore::King
