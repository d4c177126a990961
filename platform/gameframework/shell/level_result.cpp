/*
 * Builds the two results of a game with levels: one for a level passed, with stars, confetti and a
 * way on, and one for a level lost, with a reason and another try. Both take their words from the
 * run's Ending, with a default where it is empty, and the further buttons from the game.
 */
#include "engine/sound/sound.h"
#include "platform/gameframework/panels/setback.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/gameframework/shell.h"
#include "platform/look/friend.h"

namespace Tovani::Game {

namespace {

constexpr float friendHeight = 170;

}  // namespace

void Shell::openPassed() {
    const Ending& ending = run.ending;
    look::Panel& p = look::Panel::onto(*front, palette, 0.93f);
    panel = p;
    // Zero stars still get their row; only a negative number means that the level has none.
    if (ending.stars >= 0) p.space(236).add<LandingStars>(ending.stars, ending.starTimes);
    else p.space(16);  // the banner of a ripe fruit hangs over the edge
    p.title(ending.title.empty() ? "过关啦！" : ending.title);
    if (!ending.figure.empty()) p.text(ending.figure, look::round(look::sectionSize, look::ink2));
    addOwnRows(p);
    const look::Panel::Choice again{"ui/replay", "重玩", [this] { playAgain(); }};
    if (const auto ways = game->ways(); ways.empty()) p.button({.text = again.text, .icon = again.icon}, again.tapped);
    else p.pair(again, ways.front());
    // Without a `next` of its own, the button plays the scene again through replay.
    frameResult({"ui/play", ending.nextText, ending.next ? ending.next : [this] { replay(); }}, run.rewarded);

    engine::Object& crown = p.object().child("Crown").anchored({0.5f, 1}).at(0, -10).tagged("GameoverCrown");
    auto& glad = crown.child("Friend").add<look::Friend>(spec.friendIcon, friendHeight);
    // The timer belongs to the friend that it captures, so it can't outlive it.
    glad.every(0.5f, 1.3f, [&glad] { glad.hop(); });

    p.veil().child("Confetti").add<look::Bursts>(palette).confetti();
    if (ending.fanfare) engine::sounds().play("pass");
}

void Shell::openLost() {
    const Ending& ending = run.ending;
    look::Panel& p = look::Panel::onto(*front, palette);
    panel = p;
    pictureSetback(p, spec.friendIcon, ending.reason.empty() ? "再试一次吧！" : ending.reason, true);
    p.title(ending.title.empty() ? "差一点" : ending.title);
    if (!ending.figure.empty()) p.text(ending.figure, look::round(look::sectionSize, look::ink2));
    addOwnRows(p);
    auto ways = game->ways();
    ways.insert(ways.begin(), {"ui/exit", "离开", [this] { goHome(); }});
    p.go("ui/replay", "再来一次", [this] { playAgain(); })
        .small(ways)
        .onBackKey([this] { goHome(); })
        .open()
        .guard(run.revivable);
    engine::sounds().play("gameover");
}

}  // namespace Tovani::Game
