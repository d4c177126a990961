/*
 * Keeps the choice of the boss in the settings, offers it on a panel of cards, and draws a boss
 * with his hat. One setting holds the index of the boss, the other the index plus 1, so that 0
 * there can mean that no choice was made. A tap on a card stores the choice, closes the panel and
 * then tells the caller.
 */
#include "games/crackpot/bt/boss_controller.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Crackpot::BT {

using namespace engine;

namespace {

constexpr const char *bossKey = "RariZavaBoss", *selectKey = "RariZavaOnSelectBoss";

bool isBoss(int index) { return index >= 0 && index < std::ssize(BossController::bosss); }

void drawBossCard(Painter& p, Rect face, int index) {
    const auto& boss = BossController::bosss[static_cast<size_t>(index)];
    p.push(face.centre() + Vec2{0, 18});
    drawBoss(p, boss, 200);
    p.pop();
    p.text(boss.name, {face.centre().x, face.y + 48}, look::round(look::rowTitleSize));
    if (index != BossController::Boss()) return;
    const Vec2 mark{face.right() - 52, face.top() - 52};
    p.circle(mark, 34, look::leaf);
    p.picture("ui/check", mark, 44);
}

}  // namespace

// A stored index outside the list, such as 99, counts as 0, so chosen can use the result as an
// index unchecked.
int BossController::Boss() {
    const int stored = settings().getInt(bossKey);
    return isBoss(stored) ? stored : 0;
}

int BossController::OnSelect() { return settings().getInt(selectKey); }

// Picking index 2 stores 2 as the boss and 3 as the selection. An index outside the list leaves
// the boss as he was.
void BossController::OnSelectBoss(int index) {
    if (isBoss(index)) settings().setInt(bossKey, index);
    settings().setInt(selectKey, index + 1);
    settings().save();
}

void BossController::OnBoss(Shell& shell, std::function<void()> picked) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    Object& room = panel.title("把谁扔上去？").space(760);
    for (int i = 0; i < std::ssize(bosss); ++i) {
        // Two cards a row: card 3 falls in column 1 and row 1, at 597 and 570.
        Object& card = look::place(room, 191 + 406.0f * (i % 2), 180 + 390.0f * (i / 2), {382, 350});
        card.add<look::TileButton>(bosss[static_cast<size_t>(i)].name,
                                   [i](Painter& p, Rect face) { drawBossCard(p, face, i); })
            .onTapped = [i, picked, &panel] {
            OnSelectBoss(i);
            sounds().play("squawk");
            panel.close();
            // The choice is already stored here, so picked can read the new boss through chosen.
            picked();
        };
    }
    const auto close = [&panel] { panel.close(); };
    panel.button({.text = "关闭", .icon = "ui/close"}, close).onBackKey(close).open();
}

// All measures are shares of the height: the rooster at 200 wears his hat at (-48, 100), 68 high.
// A lift of 0.14 raises it by 28 and tilts it from 8 to 16.4.
void drawBoss(Painter& p, const BossController::Look& boss, float height, float hatLift) {
    p.picture(boss.picture, Vec2{}, height);
    p.picture("top-hat", (boss.head + Vec2{0, 0.1f + hatLift}) * height, 0.34f * height, white, 8 + 60 * hatLift);
}

}  // namespace Tovani::Game::Crackpot::BT
