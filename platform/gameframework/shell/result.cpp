#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

void Shell::closePanel() {
    if (panel) panel->close();
    panel = nullptr;
}

const Best& Shell::best() {
    auto own = std::ranges::find_if(spec.bests(), [this](const Best& best) { return user().meets(best.when); });
    return own == spec.bests().end() ? spec.bests()[0] : *own;
}

std::string Shell::resultOf(Name field) {
    double value = user()[field].toDouble();
    if (spec.gameOver.lowerIsBetter && value <= 0) return "–";  // none yet
    const std::string own = game->valueText(value);
    return !own.empty() ? own : fill(spec.screens.panelText, look::grouped(value, spec.screens.decimals));
}

std::string Shell::targetText(int value) const {
    const std::string own = game->valueText(std::abs(value));
    return !own.empty() ? own : look::grouped(std::abs(value));
}

void Shell::addOwnRows(look::Panel& result) {
    if (!ending.reason.empty()) result.text(ending.reason);
    if (!ending.facts.empty()) result.chips(ending.facts);
    if (ending.more) ending.more(result);
    for (const auto& own : ending.buttons) result.button({.text = own.text, .icon = own.icon}, own.tapped);
}

void Shell::playAgain() {
    if (auto own = ending.replay) own();
    else replay();
}

void Shell::openEnd() {
    const Best& best = this->best();
    auto& p = look::Panel::onto(*front, palette, 0.93f);
    panel = p;
    p.fromTop(look::Hud::topInset() + 146);
    p.medal(newBest ? "1st-place-medal" : spec.friendIcon);
    p.title(!ending.title.empty() ? ending.title
            : newBest             ? "新纪录"
                                  : "游戏结束",
            look::sectionSize, newBest ? look::berry : look::ink);
    auto& figure = p.number();
    bool plain = game->valueText(0).empty() && spec.screens.panelText == plainNumber;
    if (!ending.figure.empty()) figure.text = ending.figure;
    else if (plain) look::countUp(figure, 0, user()[best.value].toDouble(), spec.screens.decimals);
    else figure.text = resultOf(best.value);
    bool before = newBest && !best.previous.empty() && user()[best.previous].toDouble() > 0;
    p.text((before ? "上次最佳 " : "最佳 ") + resultOf(before ? best.previous : best.best),
           look::body(look::noteSize, look::ink2));
    if (auto fruit = FarmTreeUser::GetFruitUser(spec.dappid); fruit && fruit->locked)
        p.note(concat("fruit-", nameOf(spec.palette)), "果子目标 " + targetText(fruit->target), false, &task);
    addOwnRows(p);
    p.onBackKey([this] { goHome(); }).open();

    // The chest opens between the panel and the buttons, its light behind them.
    Object& screen = p.veil();
    float bottom = stage().screen().y - std::max(48.0f, stage().bottomInset) - 100;
    look::iconButton(
        screen, {165, bottom}, "ui/home", [this] { goHome(); }, 150);
    look::button(screen, {630, bottom}, 720,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "再来一次", .icon = "ui/replay"},
                 [this] { playAgain(); });
    float above = p.object().position().y - p.object().size().y / 2, below = screen.size().y / 2 - bottom + 110;
    Object& rewards =
        screen.child("Rewards").sized(984, above - below).at(0, (above + below) / 2).tagged("GameoverContent");
    rewards.setSiblingIndex(0);
    if (newBest) screen.child("Confetti").add<look::Bursts>(palette).confetti();
    sounds().play(newBest ? "cheer" : "gameover");
}

}  // namespace Tovani::Game
