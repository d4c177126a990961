/*
 * Holds the board scene and turns touches into moves. A tap goes to the gem seen under the finger
 * and then, by gameState, to a prop or to OnClick. A pop changes board and score at once, while
 * AsyncPop lets the blocks on the screen catch up; CheckFailSituation then opens the board to
 * touches again or hands over to LevelControl. Leaving saves board, level, score and props, and
 * continueRun builds the scene from them.
 */
#include "games/eliminate/zaz/main.h"

#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/eliminate/zaz/level_control.h"
#include "games/eliminate/zaz/pop_props.h"
#include "games/eliminate/zaz/wood.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/gameframework/first_run_hand.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

void Main::awake() {
    object().sized(boardSide, boardSide).at(0, boardHeight());
    levels = object().child("Levels").add<LevelControl>(*this);
    effects = object().child("Effects").add<EffectControl>(shell.palette);
    props = object().child("Props").add<PopProps>(*this);
    praise = object().child("Praise").at(0, 300).add<UIAction>(shell.palette);
    addFirstRunHand(shell, object(), [this] {
        std::vector<Index> largest;
        if (gameState != GameState::running) return look::Gesture{};
        // Finds the largest group; of equal ones the first stays. The hand taps its first gem, and
        // no gesture is shown while the board isn't running.
        for (Index cell : board.gems())
            if (auto group = board.GetAdjacentBlocks(cell); group.size() > largest.size()) largest = group;
        return largest.empty() ? look::Gesture{} : look::Gesture::tap(placeOf(largest[0]));
    });
}

void Main::startRun() {
    shell.user().set("newGame", true);
    shell.user().set("prevScore", 0);
    ResetProps();
    SetCacheData({});
    levels->StartGame(1);
    shell.save();
}

bool Main::hasSavedRun() { return GetCacheData().has_value(); }

void Main::continueRun() {
    // There must be a readable saved run, which hasSavedRun() tells.
    const CacheData saved = *GetCacheData();
    shell.user().set("newGame", false);
    // The shown score is set too, or it would count up from its old value.
    previousScore = shell.user().score = saved.score;
    // A record without this number leaves the user's stored one in place.
    if (saved.prevScore) shell.user().set("prevScore", *saved.prevScore);
    saved.restoreProps();
    // Level and goal must stand before deal(), which may end the level straight away and then
    // reads them.
    levels->enter(saved.level);
    board = saved.board();
    deal();
    // If deal() found no group, the level is already finishing and the prop stays in hand unused.
    if (propInHand() != PopPropsType::nothing && gameState == GameState::running) props->takeUp(propInHand());
}

void Main::onRunLeft(Leaving why) { why == Leaving::forReplay ? SetCacheData({}) : keep(); }

void Main::keep() {
    CacheData left = CacheData::of(board, shell.user().level, shell.user().score);
    // CacheData::of leaves this empty, so it is filled in here.
    left.prevScore = shell.user().number("prevScore");
    SetCacheData(left);
    shell.save();
}

// Who leaves goes on later; a product is won in one go.
void Main::giveUp(Leaving why) {
    if (why == Leaving::forReplay || ChallengeUser::Playing(shell.spec)) GameScene::giveUp(why);
    else shell.goHome();
}

void Main::NewGame() {
    board = Board::dealt(dice());
    deal();
}

void Main::deal() {
    blocks = {WIDTH, HEIGHT};
    // Every block starts a whole board beyond its cell, where Block::draw skips it, and glides in.
    // Columns start one after another: column 5 waits 6 / 60 = 0.1 s and lands after 0.3 s.
    for (Index cell : board.gems())
        blocks[cell]
            .emplace(board[cell], placeOf(cell) + Vec2{0, boardSide + BLOCK_SIZE})
            .y.head(placeOf(cell).y, (cell.x + 1) / 60.0f);
    sounds().play("deal");
    effects->bird->cheerUp();
    CheckFailSituation();  // it may have been saved at the end of its level
}

void Main::update() {
    const GameUser& user = shell.user();
    // The shown score climbs by 2 or 10 per update and never passes the real one: 245 becomes 250
    // when the score is 250. If the score falls, as after a revive, the min brings it down at
    // once.
    previousScore = std::min(user.score, previousScore + (user.score <= 100 ? 2 : 10));
    // Compares the shown score, so the best is passed when the player sees it happen.
    if (shell.clockRuns() && user.best_score > 0 && previousScore > user.best_score) shell.hud().passBest();
}

// Who leaves now has all his points, however far the counter has come.
void Main::onPause(bool) {
    previousScore = shell.user().score;
    // Repeats the test for a new best with the full score, without waiting for the next frame.
    update();
}

look::Readings Main::readings() const {
    const int best = shell.user().best_score;
    return {.score = look::grouped(previousScore), .best = best > 0 ? "最佳 " + look::grouped(best) : ""};
}

// The gem that is seen there, which may still be on its way to its cell.
std::optional<Index> Main::gemAt(Vec2 place) const {
    for (Index cell : board.gems())
        if (blocks[cell] && Rect::centred(blocks[cell]->place(), {BLOCK_SIZE, BLOCK_SIZE}).contains(place)) return cell;
    return {};
}

void Main::onRelease(const Touch& touch) {
    if (touch.finger != 0 || !shell.playing()) return;
    // Kept because PlayScore later lets the points flash up at this place.
    touchPosition = toLocal(object(), touch.position);
    const auto cell = gemAt(touchPosition);
    // The hammer is also told of taps beside the gems, since it follows the finger; the other two
    // cases need a gem.
    if (gameState == GameState::propshHammer) props->OnPropsHammerClick(cell, touchPosition);
    else if (cell && gameState == GameState::propsChange) props->OnPropsChangeClick(*cell, touchPosition);
    else if (cell && gameState == GameState::running) OnClick(*cell);
}

void Main::OnClick(Index cell) {
    if (board.GetAdjacentBlocks(cell).size() > 1) return PopThisBlock(cell, false);
    SelectThisBlock(cell);
    CheckFailSituation();  // a prop may have taken the last pair apart
}

void Main::SelectThisBlock(Index cell) {
    CancelAllOtherSelectedBlocks();
    blocks[cell]->selected = true;
}

void Main::CancelAllOtherSelectedBlocks() {
    for (Index cell : blocks.cells())
        if (blocks[cell]) blocks[cell]->selected = false;
}

void Main::PopThisBlock(Index cell, bool isProps) {
    // The group has to be found before its cells are emptied below. A hammer takes its one gem,
    // whatever lies next to it.
    const auto group = isProps ? std::vector{cell} : board.GetAdjacentBlocks(cell);
    // Closes the board to taps until CheckFailSituation at the end of AsyncPop.
    gameState = GameState::idle;
    CancelAllOtherSelectedBlocks();
    PlayScore(static_cast<int>(group.size()));
    for (Index member : group) {
        board[member] = noGem;
        blocks[member]->selected = true;
    }
    // PopBlock closes the gaps in board now and returns the shifts, which the blocks follow only
    // after the bursts. Until then blocks still has the old layout.
    run(AsyncPop(group, board.PopBlock(), isProps));
}

void Main::PlayScore(int count) {
    praise->onAttack(count);
    shell.user().score += scoreOf(count);
    effects->flash(touchPosition, scoreOf(count));
    if (count >= 4) effects->bird->hop();
}

Routine Main::AsyncPop(std::vector<Index> group, std::vector<Shift> shifts, bool isProps) {
    const int total = static_cast<int>(group.size());
    for (int k = 1; k <= total; ++k) {
        // Only the first five gems wait and sound; the others burst along with the fifth. Four
        // gems take 4 * 0.08 = 0.32 s, ten take 5 * 0.06 = 0.3 s. The volume rises from 0.4 to 1
        // at the fourth.
        if (k <= 5) {
            co_await seconds(total <= 4 ? 0.08f : 0.06f);
            sounds().play("gem", {.volume = std::min(1.0f, 0.2f * k + 0.2f), .variant = k, .shared = false});
        }
        burst(group[k - 1]);
    }
    if (total > 7)
        for (const char* sound : {"applause", "nine", "firework2"}) sounds().play(sound);
    const bool fell = std::ranges::any_of(shifts, [](Shift shift) { return shift.to.y != shift.from.y; });
    // When something falls, the sideways slide waits 0.5 s, so that the 0.2 s fall is over first.
    follow(shifts, fell ? 0.5f : 0);
    if (!isProps) levels->showAction();
    CheckFailSituation();
}

// Moves the block out and leaves its cell empty, so the cell must hold one.
void Main::burst(Index cell) { effects->loadEffect(*std::exchange(blocks[cell], {})); }

void Main::follow(const std::vector<Shift>& shifts, float sidewaysAfter) {
    // One gem's target may be another's source, as when 3 goes to 2 and 4 to 3. So all sources are
    // cleared first and the blocks are taken from the copy; clearing as it goes would delete gems
    // just placed. The copied glides go on from where they are.
    const auto before = blocks;
    for (Shift shift : shifts) blocks[shift.from].reset();
    for (auto [from, to] : shifts) {
        Block& block = blocks[to].emplace(*before[from]);
        block.x.head(placeOf(to).x, sidewaysAfter);
        block.y.head(placeOf(to).y);
    }
}

// Whoever has set another state comes through here to open the board again. Without a group the
// state stays idle while the level finishes.
void Main::CheckFailSituation() {
    gameState = board.hasGroup() ? GameState::running : GameState::idle;
    if (gameState == GameState::idle) levels->LevelFinished();
}

// Both have to change: board decides the groups and is saved, the block is what is drawn.
void Main::recolor(Index cell, int colorType) { board[cell] = blocks[cell]->colorType = colorType; }

void Main::onResetBlock() { follow(board.onResetBlock(dice()), 0); }

void Main::resume() {
    gameState = GameState::running;
    CancelAllOtherSelectedBlocks();
    // The level isn't ended here. The state is running, so a tap on any gem reaches OnClick, which
    // finds no group and ends it.
    if (!board.hasGroup()) toast("没有相连的宝石了，点任意宝石结算");
}

void Main::draw(Painter& p) {
    drawMossBed(p, object().rect(), shell.palette);
    // Selected gems come in a second pass, so that their wider frames lie over their neighbours.
    for (bool selected : {false, true})
        for (Index cell : blocks.cells())
            if (blocks[cell] && blocks[cell]->selected == selected) blocks[cell]->draw(p);
}

}  // namespace Tovani::Game::Eliminate::ZAZ
