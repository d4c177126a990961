/*
 * Shows the tide pool and turns touches into moves of a GameplayControl board, which holds the
 * state of play. Touch handlers note the finger's place in cells; update() pulls the held block
 * there, advances the board, then turns its events into sound, sparks and totals for the shell's
 * user. Drawing reads the board directly and changes nothing in it. A loss arrives as an event too
 * and leads to Lose(), either at once or by way of offerContinue(). Lose() and giveUp() both
 * finish in end(), which reports the run.
 */
#include "games/casual/vuzezudiro/field.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/casual/vuzezudiro/art.h"
#include "platform/account/notices.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/board_fit.h"
#include "platform/kit/shared_switches.h"
#include "platform/look/meter.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Casual::VuzeZudiro {

using namespace engine;

namespace {

constexpr float pitch = 154, continueTime = 5;
constexpr Vec2 middleCell{2.5f, 3.5f};
// Centred on the origin of its object: 6 by 8 cells of 154 make 924 by 1232. Cell (2.5, 3.5),
// midway between the outermost centres, falls on that origin.
constexpr Rect poolBox = Rect::centred({}, {GameplayControl::boardW * pitch, GameplayControl::boardH* pitch});

int ceilingOf(int button) { return 5 * button + 5; }

}  // namespace

Vec2 Field::placeOf(Vec2 cells) { return (cells - middleCell) * pitch; }

void Field::awake() {
    object().stretched();
    // Room around the pool in its own units. The strip below holds the next line and the time
    // meter, whose lower edge lies 194 + 38 = 232 under the pool.
    constexpr float above = 170, below = 232;
    const BoardFit fit(above + poolBox.h + below, 0.65f, 40);
    beach = fit.top - above * fit.scale + 40;
    basin = fit.place(object().child("Pool"), above + poolBox.h / 2);
    basin->add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    crab = basin->child("Crab").at(-220, poolBox.top() + 2).add<look::Friend>("crab", 180);
    bursts = basin->child("Bursts").add<look::Bursts>(shell.palette);
    addFirstRunHand(shell, *basin, [this] { return firstMove(); });
    object().add<SharedSwitches>(
        shell, SharedSwitches::Keys{.music = false, .muteKey = "soundVolume", .soundOn = true, .asFloat = true});
    SelectStartFrom(0);
}

// A refusal leaves the earlier choice in place. With a best below 5 it therefore stays 0, which
// StartNewGame() takes as no raised ceiling.
bool Field::SelectStartFrom(int id) {
    if (shell.user().best_level < ceilingOf(id)) return false;
    startFromLevel = ceilingOf(id);
    return true;
}

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    panel.text("从几开始", look::body(look::noteSize, look::ink2));
    Object& row = panel.space(136, 12);
    for (int id = 0; id < 3; ++id) {
        const int ceiling = ceilingOf(id);
        auto& tile =
            look::place(row, 126 + 268 * static_cast<float>(id), 64, {252, 128})
                .add<look::TileButton>(concat(ceiling), [this, ceiling](Painter& p, Rect face) {
                    const bool open = shell.user().best_level >= ceiling, chosen = startFromLevel == ceiling;
                    drawPebble(p, ceiling, face.centre() - Vec2{44, 0}, 104);
                    const Vec2 mark = face.centre() + Vec2{66, 0};
                    if (open) p.circle(mark, 30, chosen ? look::leaf : look::line);
                    if (chosen || !open)
                        p.picture(open ? "ui/check" : "ui/lock", mark, open ? 40 : 56, open ? white : look::ink2);
                });
        tile.onTapped = [this, id, &tile] {
            if (SelectStartFrom(id)) return;
            look::refuse(tile.object());
            toast(concat("合出 ", ceilingOf(id), " 之后开放"));
        };
    }
}

void Field::startRun() {
    if (startFromLevel == 0) SelectStartFrom(0);  // the best may have come from the server meanwhile
    board.StartNewGame(startFromLevel);
    // Stays 0 until the first merge, so that a start ceiling does not pass for a number reached.
    shell.user().level = 0;
    crab->cheerUp();
}

look::Readings Field::readings() const {
    return {
        .counters = {{"crown", 1.0 * shell.user().number("win_count"), concat("X", shell.user().number("win_count"))}}};
}

void Field::update() {
    if (!shell.playing()) return;
    // Repeated each frame and not just on a drag, so a held block goes on towards a resting finger
    // once its way is free. It comes before advance() and takeEvents(), so a merge is shown in the
    // same frame.
    board.MoveBlockSelected(mousePos);
    board.advance(Time::delta);
    for (const Event& event : board.takeEvents()) show(event);
    tide = mix(tide, 1 - board.timeShare(), std::min(1.0f, 4 * Time::delta));

    // The crab scuttles to where it is needed.
    Object& legs = crab->object();
    const float x = legs.position().x, way = board.selected() ? placeOf(board.selected()->at).x * 0.8f - x : 0;
    legs.at(x + way * std::min(1.0f, 9 * Time::delta), legs.position().y)
        .turned(std::fabs(way) > 8 ? 7 * look::sway(30) : 2 * look::sway(2));
}

void Field::show(const Event& event) {
    const Vec2 at = placeOf(event.at);
    switch (event.kind) {
        case Event::merged:
            shell.user().score = board.score;
            shell.user().level = board.levelMax;
            // Taking the wins and leaving 0 counts each once, even if several merges are shown in
            // one frame.
            shell.user().add("win_count", std::exchange(board.wins, 0));
            sounds().play("click", {.variant = event.id - 1});
            bursts->spark(at, pitch * 0.62f);
            crab->hop();
            return look::shoutOut(*basin, at + Vec2{0, 120}, concat("+", event.id), shell.palette,
                                  event.id == board.levelMax ? 104 : 72);
        case Event::landed: sounds().play("land", {.volume = 0.4f}); return;
        case Event::rose: sounds().play("tide"); return;
        case Event::washedAway: return bursts->crumbs(at, pebbleColor(event.id), 5);
        case Event::lost:
            sounds().play("fail");
            crab->droop();
            basin->shake(10, 0.3f);
            if (board.heart == 0) return Lose();
            // The shell keeps this ending while the offer stands; the continue button replaces it
            // with an empty one.
            shell.holdEnd([this] { Lose(); });
            after(0.7f, [this] {
                if (shell.playing()) offerContinue();
            });
    }
}

void Field::offerContinue() {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    offer = panel;
    // Serves the button, the back key and the timer. A closing panel has had its answer, so the
    // timer cannot end a run that was continued.
    const auto NoThank = [this, &panel] {
        if (!panel.isClosing()) Lose();
    };
    panel.title("石子顶到池边了");
    panel.space(340).add<look::Drawing>([this, shown = look::Stamp::now()](Painter& p, Rect) {
        p.ring({}, 150, 24, look::line);
        // The arc shrinks towards the top: with a quarter of the time left it spans 0 to 90
        // degrees.
        if (const float left = shown.left(continueTime); left > 0)
            p.arc({}, 150, 24, 90 - 360 * left, 90, shell.palette.pop);
        drawPebble(p, board.levelMax, {}, 190);
    });
    panel.text("让海浪冲走两行，每局一次").go("ui/play", "继续玩", [this, &panel] {
        if (panel.isClosing()) return;
        panel.close();
        shell.holdEnd({});
        board.Continue();
        crab->cheerUp();
        sounds().play("tide");
    });
    panel.button({.text = "不用了"}, NoThank).onBackKey(NoThank).open().guard().after(continueTime, NoThank);
}

// A heart is left only if the offer was not taken, and then 0.2 s will do; a loss without an offer
// leaves 0.9 s for the shake to play out.
void Field::Lose() { end({.reason = "石子顶到池边了", .delay = board.heart ? 0.2f : 0.9f}); }

void Field::end(Ending ending) {
    if (offer) offer->close();
    GameUser& user = shell.user();
    user.level = board.score > 0 ? board.levelMax : 0;  // the ceiling alone is no achievement
    // The number becomes the headline when it beats the best and the score does not: level 13 over
    // 12, say, with 40 points against 900.
    const bool onlyNumber = user.level > user.best_level && board.score <= user.best_score;
    if (onlyNumber) ending.title = "新的最大数字", ending.figure = concat(user.level);
    // Not levelMax, which may be just the start ceiling: after a start from 10 and a first merge
    // of two 2s it is still 10, while the largest is 3.
    if (user.level > 0) ending.facts = {{"rock", "最大数字", concat(board.largest)}};
    shell.endRun(std::move(ending));
}

// A new largest number is a best, too, and the start that it opens is the player's at once.
void Field::onRunLeft(Leaving) {
    if (shell.user().level > shell.user().best_level) shell.claimBest();
}

void Field::onPress(const Touch& touch) {
    if (!shell.playing() || board.selected()) return;
    // Set before onDrag(), which ignores other fingers; press() in turn needs the mousePos that
    // onDrag() finds.
    finger = touch.finger;
    onDrag(touch);
    if (board.press(mousePos)) sounds().play("tap");
}

// Reverses placeOf() after taking out the pool's position and scale, so a touch on the pool's
// centre gives (2.5, 3.5). Only mousePos changes here; the block follows in update().
void Field::onDrag(const Touch& touch) {
    if (touch.finger == finger)
        mousePos =
            (toLocal(object(), touch.position) - basin->position().xy()) / (basin->scale().x * pitch) + middleCell;
}

void Field::onRelease(const Touch& touch) {
    if (touch.finger != finger) return;
    onDrag(touch);
    // The finger may have moved since the last update(), so the block is brought to its final
    // place before it is let go.
    board.MoveBlockSelected(mousePos);
    board.release();
}

void Field::onCancel(const Touch& touch) {
    if (touch.finger == finger) board.release();
}

void Field::onPause(bool) { board.release(); }

// Takes the first lone, resting block that can reach an equal one; pairs are passed over. Without
// such a block the gesture is empty.
look::Gesture Field::firstMove() const {
    for (const Block& block : board.listAllBlocks) {
        if (block.attachedTo || board.isMoving(block)) continue;
        std::vector<Vec2> way;
        for (Cell cell : board.wayToMerge(block)) way.push_back(placeOf(cell.centre()));
        if (!way.empty()) return look::Gesture::drag(way, 0.6f);
    }
    return {};
}

void Field::draw(Painter& p) { drawShore(p, object().rect(), beach, shell.palette); }

void Field::drawPlay(Painter& p) const {
    drawPool(p, poolBox, tide, shell.palette);
    const bool full = board.height() == GameplayControl::boardH;
    const Rect topRow{poolBox.x, poolBox.top() - pitch, poolBox.w, pitch};
    if (full) p.roundBox(topRow, {46, 46, 0, 0}, look::berry.alpha(0.6f + 0.25f * look::sway(7)));
    // Sixteen dashes from x = -440 to 439.5. They change colour at 7 rows, one before the pool is
    // full.
    for (float x = topRow.x + 22; x < topRow.right() - 30; x += 56.5f)
        p.roundBox({x, topRow.y - 4, 32, 8}, 4,
                   board.height() >= GameplayControl::boardH - 1 ? look::berry : white.alpha(0.7f));

    const Block* selected = board.selected();
    // Cuts off a new line while it is still below the floor.
    p.pushClip({poolBox.x - 30, poolBox.y - 6, poolBox.w + 60, poolBox.h + 40});
    // Two passes, so that held pebbles and their band lie over the resting ones.
    for (bool lifted : {false, true}) {
        for (const Block& block : board.listAllBlocks) {
            if (board.held(block) != lifted) continue;
            Vec2 at = placeOf(block.at);
            if (full && block.cell.y == GameplayControl::boardH - 1) at.x += 4 * look::sway(26, block.cell.x);
            if (lifted) p.glow(at - Vec2{8, 18}, {112, 108}, look::night.alpha(0.5f));
            const bool wanted =
                selected && !lifted &&
                (block.id == selected->id || (selected->attachedTo && block.id == selected->attachedTo->id));
            // The swell peaks 0.1 s after a merge and is gone at 0.2 s. A block that never merged
            // starts with sinceMerge at 9, which clamps to 1, where the sine is 0.
            const float swell = 0.2f * std::sin(pi * clamp01(block.sinceMerge / 0.2f));
            if (wanted)
                p.roundBox(Rect::centred(at, {pitch + 6, pitch + 6}), 56, white.alpha(0.7f + 0.2f * look::sway(8)));
            drawPebble(p, block.id, at, pitch * (1 + swell + (lifted ? 0.06f : 0)));
        }
        // Both halves of a pair point at each other; only the left one draws, so the band is
        // painted once.
        for (const Block& block : board.listAllBlocks)
            if (block.attachedTo && block.cell.x < block.attachedTo->cell.x && board.held(block) == lifted)
                drawConnector(p, placeOf(mix(block.at, block.attachedTo->at, 0.5f)));
    }
    p.popClip();
    drawRim(p, poolBox, shell.palette);
    drawNextLine(p);
    drawTimeline(p);
}

// What the tide will bring, so that there is something to prepare for.
void Field::drawNextLine(Painter& p) const {
    if (board.state == GameState::MENU) return;
    const float y = poolBox.y - 92, risen = 10 * (1 - board.timeShare());
    p.roundBox(Rect::centred({0, y}, {poolBox.w, 96}), 48, shell.palette.shaded().alpha(0.22f));
    for (int x = 0; x < GameplayControl::boardW; ++x)
        drawPebble(p, board.nextLine(x), {placeOf({static_cast<float>(x), 0}).x, y + risen}, 84);
    // Between columns 1 and 2, the ones that AddNewLine() joins.
    drawConnector(p, {placeOf({1.5f, 0}).x, y + risen});
}

void Field::drawTimeline(Painter& p) const {
    const Vec2 at{0, poolBox.y - 194};
    p.roundBox(Rect::centred(at, {poolBox.w + 60, 76}), 38, white.alpha(0.8f));
    p.picture("water-wave", at + Vec2{-440, 2}, 58);
    p.text("涨潮", at + Vec2{-358, 0}, look::round(look::noteSize, shell.palette.deep));
    look::drawMeter(p, {-300, at.y - 17, 766, 34}, board.timeShare(),
                    board.timeShare() < 0.2f ? look::berry : shell.palette.pop, look::sand);
}

}  // namespace Tovani::Game::Casual::VuzeZudiro
