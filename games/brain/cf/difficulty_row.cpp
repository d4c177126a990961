/*
 * Draws a difficulty as a pressable row with a sewn button, its name, a progress bar and the count
 * of levels won, and plays a tap sound before the base class handles the press.
 */
#include "games/brain/cf/difficulty_row.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "games/brain/cf/progress.h"
#include "games/brain/cf/rules.h"
#include "games/brain/cf/wool.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

void DifficultyRow::draw(Painter& p) {
    const Rect box = object().rect();
    constexpr float lip = 10;
    look::pressable(p, box, 44, look::white, rgb(0xFFFDF8), look::sand, lip, depth());
    // Moves the content along with the pressed face: at depth 1 it shifts by -8.
    p.push({0, -(lip - 2) * depth()});
    const int total = totalLevel[difficulty], passed = std::min(GetBestLevel(shell.user(), difficulty), total);
    const Vec2 spot{box.x + 70, box.centre().y};
    drawSewnButton(p, spot, 38, difficulty + 1, passed == total);
    p.text(difficultyName(difficulty), {spot.x + 64, spot.y}, look::round(look::rowTitleSize, look::ink, Align::Left));
    const Rect bar{box.x + 330, spot.y - 13, 232, 26};
    p.roundBox(bar, 13, look::line);
    const float share = static_cast<float>(passed) / static_cast<float>(total);
    // At least 26 wide, the bar's height, so that the ends stay round: 3 of 100 would be only 7
    // wide. With nothing won no fill is drawn.
    if (share > 0) p.roundBox({bar.x, bar.y, std::max(26.0f, bar.w * share), bar.h}, 13, look::sun);
    p.text(concat(passed, "/", total), {box.right() - 36, spot.y}, look::round(40, look::ink2, Align::Right));
    p.pop();
}

void DifficultyRow::onPress(const Touch& touch) {
    sounds().play("tap");
    engine::Button::onPress(touch);
}

std::string DifficultyRow::shownText() const { return difficultyName(difficulty); }

}  // namespace Tovani::Game::Brain::CF
