/*
 * Runs one level by whole frames. A step first fires the actions that are due, then moves the
 * jewels, and only then gives the timers, the finger and the menu their turn. Delayed work goes
 * through after(), the opening deal and the start of the clock included.
 */
#include "games/puzzles/diamondclassic/board.h"

#include "games/puzzles/diamondclassic/jewel_controller.h"
#include "games/puzzles/diamondclassic/jewel_spawn.h"
#include "games/puzzles/diamondclassic/menu.h"
#include "games/puzzles/diamondclassic/touch.h"

namespace Tovani::Game::DiamondClassic {

Board::Board(const Map& map, PlayMode mode, float seconds, engine::Random& random, int64_t score)
    : Mode(mode), random(random), map(map), time(seconds), score(score) {
    if (arcade())
        for (Index cell : map.cells()) {
            layers[cell] = map.layers(cell);
            CellNotEmpty += map.isCell(cell);
        }
    after(dealAt, [this] { JewelSpawn::Respawn(*this); });
    // Gives back the hold that clockStops starts with.
    after(runAt, [this] { --clockStops; });
    EffectTimer::start(*this);
}

void Board::after(float seconds, std::function<void()> action) {
    // 0.45 seconds are 27 frames. At least one is added, so an action that schedules another can't
    // keep step() looping within a frame.
    due.emplace(frame + std::max(1, int(std::lround(seconds / frameTime))), std::move(action));
}

void Board::step() {
    ++frame;
    while (!due.empty() && due.begin()->first <= frame) due.extract(due.begin()).mapped()();
    for (const auto& jewel : jewels)
        if (jewel->isMove()) Process::move(*this, *jewel);
    Process::DropTimerCd(*this);
    Touch::update(*this);
    Menu::update(*this);
}

void Board::playAnimation(Index cell) {
    if (layers[cell] == 0 || map.isCovered(cell)) return;
    tell({Event::layer, pointOf(cell), layers[cell]});
    // A cell with 3 layers counts as cleared on the third call. The last such cell calls for the
    // star.
    if (--layers[cell] == 0 && --CellNotEmpty == 0) showstar = true;
}

void Board::RemoveCellEffect(Index cell) {
    if (!map.isCovered(cell)) return;
    const bool lock = map.isLock(cell);
    tell({lock ? Event::lock : Event::ice, pointOf(cell), map.topLock(cell.x) == cell.y});
    // Drops the last decimal digit, which holds the cover: 43 becomes 4. Lock and place in the
    // column must be read before.
    map[cell] /= 10;
    if (lock && DropTimer <= 0) DropTimer = Jewel::droptime;  // a sweep may open it without clearing anything
    if (Jewel* freed = JewelList[cell]) JewelController::JewelProcessing(*this, *freed);
}

}  // namespace Tovani::Game::DiamondClassic
