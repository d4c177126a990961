/*
 * Runs one level from loading to the way onward. startRun builds the TileRegion and layOut
 * measures it; from then on region() may be used, which is why callbacks that can come earlier
 * test tileRegion first. A drag goes through pieceAt, hover and drop: the first takes the piece
 * off the board, the second keeps the cells it would cover in `matches`, and the third places it
 * there and calls OnComplete when no slot is free. Positions are in screen units around shellAt
 * and trayAt, and the board's own units are reached through zoom and the two middles. Drawing
 * derives the animations from the stamps and from `settling`, so game state changes at once and
 * the pictures follow.
 */
#include "games/brain/hp/main_controller.h"

#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/brain/hp/lagoon.h"
#include "games/brain/hp/progress.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/faded_load.h"
#include "platform/kit/movers.h"

namespace Tovani::Game::Brain::HP {

using namespace engine;

void MainController::awake() {
    object().stretched().add<BaseController>(shell);
    // The heights that must fit: 214 below the tray, 430 for the tray, 472 from its top to the
    // shell's middle and 470 above that make 1586. With less room the whole object shrinks, and
    // `top` and `bottom` are divided by the scale because children are placed in its units.
    constexpr float needed = 1586;
    const float half = stage().screen().y / 2, room = 2 * half - look::Hud::below() - stage().bottomInset;
    const float scale = std::min(1.0f, room / needed);
    object().scaled(scale);
    const float top = (half - look::Hud::below()) / scale, bottom = (stage().bottomInset - half) / scale;
    // Room beyond 1620 is shared out: a fifth goes below the tray and half above the shell, the
    // rest between them.
    const float spare = std::max(0.0f, room - needed - 34);
    trayAt = {0, bottom + 214 + spare * 0.2f + traySize.y / 2};
    shellAt = {0, std::max(trayAt.y + traySize.y / 2 + 472, top - 470 - spare * 0.5f)};
    const ButtonRow row{shell, object(), trayAt.y - traySize.y / 2 - 116, 440};
    hintButton = row.add(-232, {.icon = "light-bulb"}, [this] { ShowHint(); });
    row.addRestart(232, [this] { Replay(); });
    hatchling =
        object().child("Hatchling").at(trayAt + Vec2{-420, traySize.y / 2 + 10}).add<look::Friend>("turtle", 124);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    object().child("Hand").add<look::Hand>([this] {
        // The hand shows the first piece's way on the very first level, as long as nothing is held
        // or laid.
        if (!shell.playing() || !tileRegion || world > 1 || level > 1 || held() >= 0) return look::Gesture{};
        const auto& pieces = region().pieces;
        if (std::ranges::any_of(pieces, &Piece::onBoard)) return look::Gesture{};
        return look::Gesture::drag(wayHome(0));
    });
}

void MainController::startRun() {
    // A further run in the same scene keeps its level and just clears the board. That also empties
    // a passed level, which is loaded with its saved solution on the shell.
    if (tileRegion) return setCurrentLevel(shell.user(), level), Replay();
    world = chosenWorld(shell);
    level = std::clamp(shell.user().number("current_level"), 1, Const::MAX_LEVEL);
    setCurrentLevel(shell.user(), level);
    const auto gameLevel = GameLevel::load(world, level);
    if (!gameLevel) {
        logWarning("level ", level, " of world ", world, " can't be read");
        return shell.leave(MENU);
    }
    // Saved data that can't be parsed becomes null and so gives an empty board. layOut reads the
    // region, so it has to come after this.
    tileRegion.emplace(*gameLevel, Json::parse(GetLevelData(world, level)).value_or(nullptr));
    layOut();
    if (region().CheckGameComplete()) toast("这关拼好了，点「重来」再拼一次");
}

// The tray is centred on the box round the pieces' places in it, including those now on the board,
// so it doesn't shift while one plays.
void MainController::layOut() {
    zoom = region().zoom();
    fieldMiddle = boundsOf(region().field()).centre();
    Cells tray;
    for (const Piece& piece : region().pieces) std::ranges::copy(piece.trayCells(), std::back_inserter(tray));
    trayMiddle = boundsOf(tray).centre();
}

// The pose's scale is relative to zoom: a piece in the tray is drawn at zoom * 0.53.
Carrier::Pose MainController::inTray(int id) const {
    const Vec2 local = boundsOf(region().pieces[id].trayCells()).centre() - trayMiddle;
    return {trayAt + local * (zoom * Const::SCALED_TILE), Const::SCALED_TILE};
}

Carrier::Pose MainController::resting(int id) const {
    const Piece& piece = region().pieces[id];
    return piece.onBoard() ? Pose{onShell(boundsOf(piece.boardPositions).centre())} : inTray(id);
}

// Measured in the solution's place, but good anywhere, because moving a piece keeps its shape.
Vec2 MainController::offsetOf(int id, Index cell) const {
    return (GetLocalPosition(cell) - boundsOf(region().pieces[id].defaultPositions).centre()) * zoom;
}

std::vector<Vec2> MainController::wayHome(int id) const {
    const Piece& piece = region().pieces[id];
    const Rect box = boundsOf(piece.defaultPositions);
    // Grips the second cell, or the first if there is no other: 1 % 3 is 1, while 1 % 1 is 0.
    const Vec2 grip = offsetOf(id, piece.defaultPositions[1 % piece.defaultPositions.size()]);
    // The finger ends below the target by half the piece's height plus `lift`, since the piece is
    // carried that far above it. The sideways grip stays the same for the whole way.
    return {resting(id).middle + grip * resting(id).scale,
            onShell(box.centre()) + Vec2{grip.x, -box.h * zoom / 2 - lift}};
}

// The piece of the nearest cell; the small ones on the beach may be missed by a little.
std::optional<Carrier::Taken> MainController::pieceAt(Vec2 finger) {
    std::optional<Taken> found;
    // The reach is a full-size hexagon's radius even in the tray, where hexagons have only 0.53 of
    // it. The nearest centre wins where reaches overlap.
    float nearest = EDGE_SIZE * zoom;
    for (int id = 0; tileRegion && id < std::ssize(region().pieces); ++id) {
        const Cells& shape = region().pieces[id].defaultPositions;
        const Pose rest = resting(id);
        for (Index cell : shape)
            if (const float away = distance(finger, rest.middle + offsetOf(id, cell) * rest.scale); away < nearest)
                nearest = away, found = {id, rest, boundsOf(shape).size() * zoom};
    }
    if (!found) return {};
    // The resting pose was read before this, as clearing the covers changes it. Off the board, the
    // piece no longer blocks its own cells in CheckMatch, and emptying `matches` keeps drop from
    // using those of an earlier drag.
    tileRegion->ClearCovers(found->piece);
    settling.erase(found->piece);
    matches.clear();
    hatchling->cheerUp();
    return found;
}

void MainController::hover(int id, Vec2 middle) {
    // From the piece's middle to its first cell, then back through the inverse of onShell into the
    // board's units.
    const Vec2 anchor = middle + offsetOf(id, region().pieces[id].center());
    matches = region().CheckMatch(id, (anchor - shellAt) / zoom + fieldMiddle);
}

bool MainController::drop(int id, Vec2 middle) {
    if (matches.empty()) {
        if (distance(middle, shellAt) < shellRadius) hatchling->droop();
        return false;
    }
    tileRegion->place(id, matches);
    // The glide starts where the piece was let go; resting already gives its new place, since
    // place came first.
    settling[id] = {{middle}, look::Stamp::now()};
    const int laid = static_cast<int>(std::ranges::count_if(region().pieces, &Piece::onBoard));
    // The sound's variant rises with the pieces laid: 0 for the first, 7 from the eighth on.
    sounds().play("onBoard", {.variant = std::min(laid - 1, 7)});
    bursts->spark(resting(id).middle, 120);
    hatchling->hop();
    if (region().CheckGameComplete()) OnComplete();
    return true;
}

void MainController::Replay() {
    putBack();
    for (int id = 0; id < std::ssize(region().pieces); ++id) {
        // The pose has to be noted before the covers are cleared, or the glide would start in the
        // tray and show no movement.
        if (region().pieces[id].onBoard()) settling[id] = {resting(id), look::Stamp::now()};
        tileRegion->ClearCovers(id);
    }
    completed.clear();
    sounds().play("replay");
}

// A purchase or the server's answer may change the count at any time.
void MainController::update() { hintButton->look.text = concat("提示 ", hintCount(shell)); }

void MainController::ShowHint() {
    if (!shell.playing() || !tileRegion) return;
    if (hintCount(shell) <= 0) return putBack(), openShop(shell);
    // Charged further down only once a hint has been found, so asking when there is nothing new
    // costs nothing.
    if (!tileRegion->ShowHint()) return toast("没有新的提示了");
    AddHint(shell, -1);
    hinted.mark();
    sounds().play("star");
}

void MainController::OnComplete() {
    // Copied in the order in which the cells will fade, from the upper right, which is roughly
    // where the turtle heads.
    fading = region().GetTileOnBoard();
    completed.mark();
    tileRegion->hintPieces.clear();
    SetLevelData(world, level, region().SavePrefs().toText());
    // After level 60 this stores 61, meaning that the whole world is passed.
    SetUnlockLevel(world, level + 1);
    sounds().play("complete");
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", level),
                  .stars = 3,
                  .next = [this] { OnNextClick(); },
                  .nextText = level < Const::MAX_LEVEL ? "下一关" : "选世界",
                  .delay = 0.5f,
                  .fanfare = false});
    shell.user().level = level + 1;
}

void MainController::OnNextClick() {
    if (level == Const::MAX_LEVEL) return leaveFaded(shell, std::string(HOME));
    // Set before leaving, since the next scene reads the current level in startRun.
    setCurrentLevel(shell.user(), level + 1);
    leaveFaded(shell, std::string(MAIN));
}

look::Readings MainController::readings() const {
    if (!tileRegion) return {.score = "", .best = ""};
    const auto free = std::ranges::count_if(region().slots, [this](Index cell) { return region().isFree(cell); });
    // The share of covered slots: with 2 of 7 free it is 5/7. read refuses a level without slots,
    // so the divisor isn't zero.
    return {.score = concat("Level ", level),
            .best = Const::WORLD_NAME[world - 1],
            .bestIcon = "",
            .progress = 1 - static_cast<float>(free) / static_cast<float>(region().slots.size())};
}

std::vector<look::Panel::Choice> MainController::ways() {
    return {{"ui/grid", "关卡", [this] { leaveFaded(shell, std::string(MENU)); }}};
}

void MainController::draw(Painter& p) {
    if (!tileRegion) return;
    // The turtle waits 0.2 after the mark and then speeds up with the square of the time: at 0.7,
    // `swum` is 0.5 and it has gone 375 of 1500 units.
    const float swum = completed.marked() ? clamp01(completed.since() - 0.2f) : 0;
    const Vec2 away = Vec2{1500 * swum * swum, 0}.rotated(turtleHeading);
    p.push(shellAt + away);
    drawTurtle(p, completed.marked() ? completed.share(0.5f) : 0, completed.marked());
    // From here on cells are drawn in the board's units, with the field's middle on the shell's.
    p.push(-fieldMiddle * zoom, 0, {zoom, zoom});
    drawBoard(p);
    p.pop();
    p.pop();

    drawBeach(p, Rect::centred(trayAt, traySize));
    const float small = zoom * Const::SCALED_TILE;
    // Each piece keeps its print in the sand, also while it is on the board.
    p.push(trayAt - trayMiddle * small, 0, {small, small});
    for (const Piece& piece : region().pieces)
        for (Index cell : piece.trayCells())
            drawHexagon(p, GetLocalPosition(cell) + Vec2{-3, -6}, EDGE_SIZE, look::sand);
    p.pop();
    for (int id = 0; id < std::ssize(region().pieces); ++id) {
        // Laid pieces move by the same offset as the turtle, or they would stay behind when it
        // leaves.
        p.push(region().pieces[id].onBoard() ? away : Vec2{});
        if (id != held()) drawPiece(p, id);
        p.pop();
    }
    drawHints(p);
    // The held piece comes last, so that it lies above the others and the hints.
    if (held() >= 0) drawPiece(p, held());
}

void MainController::drawBoard(Painter& p) {
    drawField(p, region(), completed.marked() ? completed.share(0.3f) : 0);
    if (held() < 0) return;
    for (Index cell : matches) drawHexagon(p, GetLocalPosition(cell), EDGE_SIZE, mix(glassOf(held()), white, 0.6f));
}

// Above the pieces, so that one in the way doesn't hide them.
void MainController::drawHints(Painter& p) {
    const float alpha = mix(0.65f, 0.2f, pingPong(hinted.since() / 0.6f, 1));
    for (const auto& hint : region().hintPieces) {
        // Cells are compared in order, which works because moving a shape keeps the order of its
        // cells.
        if (region().pieces[hint.id].boardPositions == hint.cells) continue;
        // The newest hint shrinks from seven times its size into place. It is told by its address,
        // so the loop variable must stay a reference.
        const float scale = zoom * (&hint == &region().hintPieces.back() ? mix(7.0f, 1.0f, hinted.share(0.3f)) : 1);
        const Vec2 middle = boundsOf(hint.cells).centre();
        p.push(onShell(middle), 0, {scale, scale});
        for (Index cell : hint.cells) {
            drawHexagon(p, GetLocalPosition(cell) - middle, EDGE_SIZE - 2, glassOf(hint.id).alpha(alpha));
            p.circle(GetLocalPosition(cell) - middle, 9, glassOf(hint.id));
        }
        p.pop();
    }
}

void MainController::drawPiece(Painter& p, int id) {
    const Piece& piece = region().pieces[id];
    Pose now = pose(id, resting(id));
    if (const auto glide = settling.find(id); glide != settling.end()) {
        const auto& [from, began] = glide->second;
        // A piece snaps quickly onto the board and takes about four times as long back to the
        // beach.
        const float way = ease::outQuad(began.share(piece.onBoard() ? 0.06f : 0.25f));
        now = {mix(from.middle, now.middle, way), mix(from.scale, now.scale, way)};
    }
    const Cells& cells = piece.onBoard() ? piece.boardPositions : piece.defaultPositions;
    const float scale = zoom * now.scale;
    // Puts the middle of the cells on the pose, wherever on the board they are counted from.
    p.push(now.middle - boundsOf(cells).centre() * scale, 0, {scale, scale});
    for (Index cell : id == held() ? cells : Cells{})
        drawHexagon(p, GetLocalPosition(cell) + Vec2{-6, -12}, EDGE_SIZE, shell.palette.deep.alpha(0.25f));
    for (Index cell : cells) {
        const auto turn = static_cast<float>(std::ranges::find(fading, cell) - fading.begin());
        // Cells fade one after another, 0.03 apart and 0.5 each: the third starts at 0.06 and is
        // gone at 0.56.
        p.pushAlpha(completed.marked() && piece.onBoard() ? 1 - clamp01((completed.since() - 0.03f * turn) / 0.5f) : 1);
        drawGlass(p, GetLocalPosition(cell), glassOf(id));
        p.popAlpha();
    }
    p.pop();
}

}  // namespace Tovani::Game::Brain::HP
