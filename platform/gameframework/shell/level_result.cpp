#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/levels/stars.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using engine::Object;

namespace {

constexpr float friendHeight = 190;

}  // namespace

void Shell::openPassed() {
    look::Panel& p = look::Panel::onto(*front, palette, 0.93f);
    panel = p;
    const float top = look::Hud::topInset() + friendHeight;
    const bool rewarded = ending.counts && user().action > 0;  // else nothing is reported, and no chest comes
    if (rewarded) p.fromTop(top);
    if (ending.stars >= 0) p.space(236).add<LandingStars>(ending.stars, ending.starTimes);
    p.title(ending.title.empty() ? "过关啦！" : ending.title);
    if (!ending.figure.empty()) p.text(ending.figure, look::round(look::sectionSize, look::ink2));
    addOwnRows(p);
    const look::Panel::Choice again{"ui/replay", "重玩", [this] { playAgain(); }};
    if (const auto ways = game->ways(); ways.empty()) p.button({.text = again.text, .icon = again.icon}, again.tapped);
    else p.pair(again, ways.front());
    p.onBackKey([this] { goHome(); }).open();

    auto& glad =
        p.object().child("Friend").anchored({0.5f, 1}).at(0, -10).add<look::Friend>(spec.friendIcon, friendHeight);
    glad.every(0.5f, 1.3f, [&glad] { glad.hop(); });

    Object& screen = p.veil();
    const float height = engine::stage().screen().y,
                bottom = height - std::max(48.0f, engine::stage().bottomInset) - 100;
    if (rewarded) {
        // The chest opens between the panel and the buttons.
        const float from = top + p.object().size().y + 40, to = bottom - 100;
        Object& rewards =
            look::place(screen, 540, (from + to) / 2, {984, to - from}, "Rewards").tagged("GameoverContent");
        rewards.setSiblingIndex(0);
    }
    look::iconButton(
        screen, {165, bottom}, "ui/home", [this] { goHome(); }, 150);
    look::button(
        screen, {630, bottom}, 720,
        {.kind = look::Kind::Go, .size = look::Size::Large, .text = ending.nextText, .icon = "ui/play"},
        ending.next ? ending.next : [this] { replay(); });
    screen.child("Confetti").add<look::Bursts>(palette).confetti();
    engine::sounds().play("pass");
}

void Shell::openLost() {
    look::Panel& p = look::Panel::onto(*front, palette);
    panel = p;
    p.medal(spec.friendIcon).title(ending.title.empty() ? "差一点" : ending.title);
    if (!ending.figure.empty()) p.text(ending.figure, look::round(look::sectionSize, look::ink2));
    addOwnRows(p);
    auto ways = game->ways();
    ways.insert(ways.begin(), {"ui/home", "主页", [this] { goHome(); }});
    p.go("ui/replay", "再来一次", [this] { playAgain(); }).small(ways).onBackKey([this] { goHome(); }).open();
    engine::sounds().play("gameover");
}

}  // namespace Tovani::Game
