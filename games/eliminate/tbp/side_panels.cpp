/*
 * Draws the signs beside the board: the coming bricks, the held brick, and the speed step or the
 * time left. They read the game through a const reference each time they are drawn and change
 * nothing in it. Only the goal sign has a value of its own, which update() eases and draw() shows
 * as a meter.
 */
#include "games/eliminate/tbp/side_panels.h"

#include "games/eliminate/tbp/site.h"
#include "platform/kit/number_text.h"
#include "platform/look/meter.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::Painter;
using engine::Rect;

constexpr engine::Color signColor = engine::rgb(0x17887A);

void NextPanel::draw(Painter& p) {
    const Rect box = object().rect();
    p.roundBox(box, 44, look::white);
    drawSignHead(p, box, "下一个", signColor);
    drawBrick(p, manager.nextBrick, {box.centre().x, box.top() - 204}, 54);
    drawBrick(p, manager.next2Brick, {box.centre().x, box.y + 84}, 32);
}

void HoldPanel::draw(Painter& p) {
    const Rect box = object().rect();
    look::whiteKey(p, box, 44, 14, depth());
    // The contents sink with the key's face, 12 units at a depth of 1.
    p.push({0, -12 * depth()});
    // Only a held brick that can't be exchanged yet is faded; the hint in an empty place stays
    // bright.
    p.pushAlpha(manager.holdable || !manager.holdBrick ? 1 : 0.45f);
    drawSignHead(p, box, "暂存", look::berry);
    const engine::Vec2 middle{box.centre().x, box.centre().y - 36};
    if (manager.holdBrick) drawBrick(p, *manager.holdBrick, middle, 50);
    else p.text("点这里", middle, look::body(look::bodySize, look::ink2));
    p.popAlpha();
    p.pop();
}

void GoalPanel::update() {
    // levelGoal and totalTime are divisors and must not be zero: a NaN would stay in `progress`
    // for good.
    const float part = manager.isClassicMode() ? float(manager.goal) / float(manager.levelGoal)
                                               : manager.remainTime() / manager.totalTime;
    // Closes a fifth of the gap on each call, so from 0 towards 1 it goes 0.2, 0.36, 0.488. It
    // counts calls, not seconds.
    progress += (part - progress) * 0.2f;
}

void GoalPanel::draw(Painter& p) {
    const Rect box = object().rect();
    const bool classic = manager.isClassicMode();
    const bool hurry = !classic && manager.remainTime() <= 10;
    p.roundBox(box, 44, look::white);
    drawSignHead(p, box, classic ? "速度" : "剩余时间", signColor);
    p.text(classic ? std::to_string(manager.difficulty) : clockText(manager.remainTime()),
           {box.centre().x, box.centre().y - 12}, look::round(look::panelTitleSize, hurry ? look::berry : look::ink));

    const Rect bar{box.x + 40, box.y + 36, box.w - 80, 24};
    look::drawMeter(p, bar, progress, hurry ? look::berry : look::sun);
}

}  // namespace Tovani::Game::Eliminate::TBP
