/*
 * Puts a run of the game on the screen. startRun makes a new run and camera for the chosen mode;
 * touches and keys become calls on that run; update advances it and hands its events to show,
 * which sets off sounds, stamps and the end panel. Drawing and touching share placeOf, and with it
 * the camera's position and pitch, so a tap finds the cell that is seen under it. Before the first
 * run there is neither run nor camera, which is why the handlers test for them.
 */
#include "games/puzzles/minesweeper/field.h"

#include "engine/core/concat.h"
#include "engine/device/stays_lit.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/puzzles/minesweeper/lawn.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/value_text.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/radio_group.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::MineSweeper {

using namespace engine;

// A press is a tap if it ends within 0.3 seconds and strays no further than 32. The rim widens
// both the turf and the area that takes touches.
constexpr float longestTap = 0.3f, tapSlack = 32, blowSeconds = 0.9f, rim = 16;
constexpr int gustCells = 12;

void Field::awake() {
    object().stretched().add<StaysLit>();
    const float y = object().rect().y + stage().bottomInset + 104;
    hedgehog = object().child("Hedgehog").at(390, y - 70).add<look::Friend>("hedgehog", 170);
    object()
        .child("Tools")
        .sized(680, 104)
        .at(-140, y)
        .add<RadioGroup>(shell.palette, std::vector<std::string>{"翻开", "插旗"})
        .onChanged = [this](int tool) { SetToggle(tool == 1); };
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    // The hand shows only while nothing is uncovered or flagged; an empty gesture stands for no
    // hand.
    addFirstRunHand(shell, object(), [this] {
        return run && run->uncovered + run->currentFlags == 0 ? look::Gesture::tap(window().centre()) : look::Gesture{};
    });
}

Rect Field::window() const {
    const Rect screen = object().rect();
    const float bottom = screen.y + stage().bottomInset + 220;
    return {-496, bottom, 992, screen.top() - look::Hud::below() - 36 - bottom};
}

void Field::startRun() {
    const LevelSettings& level = levels[GameManager::playMode];
    shell.user().set("playMode", int(GameManager::playMode));
    shell.user().set("bombs", level.bombs);
    shell.user().set("play_time", 0);
    run.emplace(level, dice());
    camera.emplace(Vec2(float(level.cols), float(level.rows)), window().size(), object().size().y);
    camera->orthoPinch = GameManager::playMode != superHard;
    // New grids clear the stamps of the run before. They need the level's size, as they are
    // indexed by the same cells as the run.
    changed = woken = {level.cols, level.rows};
}

look::Readings Field::readings() const {
    if (!run) return {};
    look::Readings readings{.score = concat(std::lround(run->play_time)),
                            .bestIcon = "ui/stopwatch",
                            .progress = float(run->uncovered) / float(run->safeCells()),
                            .counters = {{"ui/flag", double(run->currentFlags)}, {"hedgehog", double(run->maxBombs)}}};
    // Only hard is measured by a best time, so the other modes show their title in its place.
    if (GameManager::playMode != hard) readings.best = levels[GameManager::playMode].title;
    return readings;
}

Vec2 Field::placeOf(Index cell) const {
    // Cell middles counted from the board's middle, doubled to stay whole until the division: of 9
    // columns, column 0 lies at -4 and column 4 at 0; of 10, column 4 lies at -0.5.
    const Vec2 fromMiddle(float(2 * cell.x + 1 - run->cells.width()) / 2,
                          float(2 * cell.y + 1 - run->cells.height()) / 2);
    return window().centre() + (fromMiddle - camera->position) * camera->pitch();
}

std::optional<Index> Field::cellAt(Vec2 onScreen) const {
    // Touches are measured from a corner of the screen, the scene from its middle.
    const Vec2 point = onScreen - stage().screen() / 2;
    if (!run || !shell.playing() || !window().grown(rim).contains(point)) return {};
    // The way back from placeOf: distance from the middle of cell 0, in cells, rounded to the
    // nearest. At a pitch of 80 a point 130 to the right gives 1.625, so column 2, which spans 120
    // to 200.
    const Vec2 steps = (point - placeOf({})) / camera->pitch();
    const Index cell{int(std::lround(steps.x)), int(std::lround(steps.y))};
    return run->cells.contains(cell) ? std::optional(cell) : std::nullopt;
}

void Field::onPress(const Touch& touch) {
    // A second finger drops the press, so that a pinch opens no cell.
    pressed = Input::fingers() > 1 ? std::nullopt : cellAt(touch.position);
    pressBegan.mark();
}

void Field::onDrag(const Touch& touch) {
    // Once dropped, the press stays so until the next one: a finger that strays and returns is
    // still a drag. The camera pans only from then on, so a slightly shaky tap does not move the
    // board.
    if (distance(touch.position, touch.start) > tapSlack) pressed.reset();
    if (camera && !pressed && Input::fingers() == 1) camera->Pan(touch.delta);
}

void Field::onRelease(const Touch&) {
    const auto cell = std::exchange(pressed, {});
    if (!cell || !shell.playing()) return;
    // The cells that this tap opens arrive as events in a later update, so the count must start
    // again before the tap is passed on.
    openedByTap = 0;
    run->OnTap(*cell);
}

void Field::onKey(int key, bool down) {
    if (!down || !run) return;
    if (key == 'q' && debugMode()) run->ProcessEvent(run->in("MARK_QUESTION") ? "PLAY" : "QUESTION");
    if (key != Key::RightButton) return;
    // The right button flags the cell under the pointer, whichever tool is chosen.
    if (const auto cell = cellAt(Input::position())) run->PutFlag(*cell);
}

void Field::SetToggle(bool flag) {
    if (run) run->Mark(flag);
}

void Field::steerCamera() {
    if (Input::wheel() != 0) camera->wheel(Input::wheel());
    // Both fingers must have moved in this frame, or it is no pinch.
    if (Input::fingers() != 2 || Input::delta(0) == Vec2{} || Input::delta(1) == Vec2{}) return;
    // Taking back both movements gives the distance of the frame before: fingers 200 apart that
    // each moved 5 outwards were at 190, so the pinch gets 10.
    const Vec2 curDist = Input::position(0) - Input::position(1),
               prevDist = curDist - Input::delta(0) + Input::delta(1);
    camera->pinch(curDist.length() - prevDist.length());
}

void Field::update() {
    if (!run || Time::scale == 0) return;  // an end in the frame of a pause waits for the play to go on
    // A finger that rests too long no longer taps, and from here on it can pan at once.
    if (pressBegan.since() > longestTap) pressed.reset();
    if (shell.playing()) steerCamera();
    run->advance(Time::delta);
    // Evening comes as the lawn is cleared.
    const Color backgroundColors[]{shell.palette.sky.alpha(0), look::sun.alpha(0.3f), shell.palette.main.alpha(0.35f),
                                   look::berry.alpha(0.3f)};
    // Each quarter of the cleared cells has its colour: of 100 safe cells, 24 give index 0 and 25
    // give index 1. A cleared lawn would give 4, hence the cap at 3. Mixing by the frame's time
    // lets the colour drift instead of jump.
    evening = mix(evening, backgroundColors[std::min(3, 4 * run->uncovered / run->safeCells())], Time::delta);
    if (shell.playing()) shell.user().set("play_time", Decimal(run->play_time).rounded(2));
    for (const Event& event : run->takeEvents()) show(event);
}

void Field::show(const Event& event) {
    switch (event.kind) {
        case Event::opened:
            changed[event.cell].mark();
            // Compared for equality, so a tap that clears a large patch sets off one gust, at its
            // twelfth cell.
            if (++openedByTap == gustCells) {
                sounds().play("gust");
                hedgehog->hop();
            }
            // One tap can open many cells in a frame; they share a rustle every 0.06 seconds. The
            // stamp is set before this return, so the leaves of each cell still blow away.
            if (rustled.since() < 0.06f) return;
            rustled.mark();
            // A cell with no neighbours to count uses variant 1 too.
            sounds().play("rustle", {.variant = std::max(1, run->cells[event.cell].bombsAround)});
            return;
        case Event::flagged:
            changed[event.cell].mark();
            sounds().play("flag", {.variant = run->cells[event.cell].marked ? 2 : 1});
            return;
        case Event::exploded:
            woken[event.cell].mark();
            sounds().play("wake", {.variant = dice().range(1, 5)});
            return;
        case Event::lost:
            // Besides marking the cell, this tells the drawing code that the run is lost: the
            // board shakes, wrong flags are crossed out and the hedgehogs leap instead of
            // sleeping.
            trodden = event.cell;
            bursts->crumbs(placeOf(event.cell), shell.palette.main);
            hedgehog->droop();
            sounds().play("fail");
            return OnShowGameover(false);
        case Event::won:
            // A win uncovers the hedgehogs through their stamps alone; their cells stay covered in
            // the run.
            for (const Index cell : run->cells.cells())
                if (run->cells[cell].hasBomb) woken[cell].mark();
            hedgehog->hop();
            sounds().play("gust");
            return OnShowGameover(true);
    }
}

void Field::OnShowGameover(bool win) {
    ended.mark();
    const std::string time = valueText(Unit::seconds, run->play_time);
    const double best = shell.user()["best_play_time"].toDouble();
    std::vector<look::Panel::Fact> facts;
    if (best > 0 && (!win || GameManager::playMode != hard))  // else the shell's panel tells it
        facts.push_back({"stopwatch", "困难最快", valueText(Unit::seconds, best)});
    const int left = run->safeCells() - run->uncovered;
    // With more than 10 safe cells left the title is the plain one, with 10 or fewer it says that
    // it was close.
    if (!win)
        return shell.endRun({.outcome = Outcome::lost,
                             .title = left > 10 ? "游戏结束" : "差一点",
                             .reason = "踩到刺猬了",
                             .figure = fill("{0} 秒 · 还剩 {1} 格", std::lround(run->play_time), left),
                             .facts = facts,
                             .delay = 2,
                             .counts = false});
    facts.push_back({"hedgehog", "每只用时", valueText(Unit::seconds, run->play_time / float(run->maxBombs))});
    // The panel waits until the last leaves have blown away.
    Ending ending{.facts = facts, .delay = blowSeconds};
    if (GameManager::playMode != hard) {  // no best to measure it by
        ending.outcome = Outcome::passed;
        ending.figure = time;
        ending.nextText = "再来一次";
    } else if (best > 0 && run->play_time >= best) {
        // Reached in hard alone, when an earlier best was equalled or not reached.
        ending.title = "扫完啦";
    }
    shell.endRun(std::move(ending));
}

void Field::draw(Painter& p) {
    if (!run) return;
    const Rect sky{-540, object().rect().top() - 460, 1080, 460};
    p.rect(sky, Paint::vertical(sky, evening, evening.alpha(0)));
    const float pitch = camera->pitch();
    const Vec2 whole = Vec2(float(run->cells.width()), float(run->cells.height())) * pitch;
    // A board smaller than the window gets a frame of its own size, a larger one is cut to the
    // window.
    const Rect frame = Rect::centred(window().centre(), {std::min(whole.x, window().w), std::min(whole.y, window().h)});
    // A short shake that fades within 0.3 seconds of a loss; otherwise the shift is 0.
    p.push({10 * (trodden ? ended.left(0.3f) : 0) * look::sway(70), 0});
    if (run->flagging()) p.roundBox({frame.x - 28, frame.y - 42, frame.w + 56, frame.h + 70}, 46, shell.palette.pop);
    drawTurf(p, frame.grown(rim));
    const auto eachCell = [&](void (Field::*drawn)(Painter&, Index) const) {
        for (const Index cell : run->cells.cells()) {
            // Skips cells that lie wholly outside the frame; one that still shows an edge has its
            // middle within half a pitch.
            if (!frame.grown(pitch / 2).contains(placeOf(cell))) continue;
            // Cells are drawn as if 100 wide, so at a pitch of 50 everything in them is halved.
            p.push(placeOf(cell), 0, Vec2{pitch, pitch} / 100);
            (this->*drawn)(p, cell);
            p.pop();
        }
    };
    // Clipped only when zoomed, as the board may then reach past the frame. With all of it in
    // sight, leaves and leaps may cross the edge.
    if (camera->zoomed()) p.pushClip(frame, 20);
    eachCell(&Field::drawCell);
    // A second pass, or the neighbours drawn later would cover the leaping hedgehogs and the blown
    // leaves.
    eachCell(&Field::drawAbove);
    if (camera->zoomed()) p.popClip();
    p.pop();
}

void Field::drawCell(Painter& p, Index at) const {
    const Cell& cell = run->cells[at];
    // A hedgehog's cell can be bared while still covered, by its woken stamp.
    if (cell.covered && !woken[at].marked()) {
        drawLeaves(p, at, shell.palette, pressed == at);
        if (cell.marked) drawFlag(p, shell.palette, changed[at].since());
        // After a loss, a flag on a cell without a hedgehog is crossed out.
        if (cell.marked && trodden && !cell.hasBomb) p.picture("ui/close", {0, 4}, 84, look::berry);
        return;
    }
    drawGrass(p, at);
    if (trodden == at) p.roundBox({-49, -49, 98, 98}, 12, look::sunLight);
    if (!cell.hasBomb) drawCount(p, cell.bombsAround, changed[at].since());
}

void Field::drawAbove(Painter& p, Index at) const {
    // The moment the leaves went: a cell that is still covered was bared by waking, any other by
    // being opened.
    const look::Stamp& bared = run->cells[at].covered ? woken[at] : changed[at];
    if (woken[at].marked()) {
        const float leap = trodden ? bared.hump(0.5f) : 0;
        // At a full leap of 1 the trodden hedgehog grows from 88 to about 194, the others to about
        // 123. Without a loss leap is 0 and they lie still.
        p.picture("hedgehog", {0, 60 * leap}, 88 * (1 + (trodden == at ? 1.2f : 0.4f) * leap), white, 14 * leap);
        if (!trodden) p.text("z", {30, 36 + 5 * look::sway(3, at.x)}, look::round(40, shell.palette.deep));
    }
    if (bared.since() < blowSeconds) drawBlownLeaves(p, at, bared.share(blowSeconds));
}

}  // namespace Tovani::Game::MineSweeper
