/*
 * Runs a sliding puzzle of three pictures, on tables of 3, 4 and 5 squares a side. A tap on a
 * picture, a replay or mayStart puts an index into chosen, and startRun takes it out again and
 * lays the tiles. With nothing chosen, the user's best_level leads to the next picture. Indices
 * count from 0 but user levels from 1, so a best_level of 1 means that picture 0 is done and
 * picture 1 is open.
 */
#include "games/casual/zezezuredeva/manager.h"

#include "engine/core/concat.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/live_label.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

using namespace engine;

namespace {

struct Head {
    Vec2 at;  // between the eyes, in the painting
    float scale;
};
struct Level {
    const char* image;
    int size;
    std::vector<Head> heads;
};
constexpr int levelCount = 3;
const Level puzzles[levelCount]{
    {"morning", 3, {{{470, 370}, 1.5f}}},
    {"evening", 4, {{{320, 270}, 1.15f}, {{690, 560}, 0.85f}}},
    {"night", 5, {{{200, 400}, 0.85f}, {{500, 230}, 0.95f}, {{770, 590}, 0.7f}}},
};

Puzzle puzzleOf(int level) { return {Painting(puzzles[level].image), puzzles[level].size}; }

// The user's passed count splits the faces in three: with 1 passed, index 0 gets the check, index
// 1 stays plain and index 2 lies dark under the lock.
void drawLevelFace(Painter& p, Rect face, const Puzzle& puzzle, int level, int passed) {
    const Rect picture = Rect::centred(face.centre() + Vec2{0, 28}, {196, 196});
    puzzle.image.draw(p, picture);
    p.text(concat(puzzle.size, " × ", puzzle.size), {face.centre().x, face.y + 40}, look::round(look::bodySize));
    if (level > passed) {
        p.rect(picture, look::ink.alpha(0.55f));
        p.picture("ui/lock", picture.centre(), 84);
    } else if (level < passed) {
        const Vec2 corner{picture.right() - 10, picture.top() - 10};
        p.circle(corner, 32, look::leaf);
        p.picture("ui/check", corner, 40);
    }
}

}  // namespace

void ZezezuRedevaManager::awake() {
    settings = {.borderEffectColor = rgb(0xFFE9C2), .lip = rgb(0xD39A5B), .frame = rgb(0xC97A3C)};
    SlidingTable::awake();
    // Who has passed all three has a best_level of 3, which is no index, so the clamp shows the
    // last picture, 2.
    level = std::clamp(shell.user().best_level, 0, levelCount - 1);
    preview(puzzleOf(level));
    // Too long for the score's letters.
    look::place(shell.canvas(), 540, look::Hud::topInset() + 88, {600, 100})
        .add<look::LiveLabel>([this] { return concat("第 【 ", level + 1, " 】 关"); },
                              look::round(look::panelTitleSize, shell.palette.deep));
}

void ZezezuRedevaManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    Object& row = panel.space(296);
    pictures = row;
    for (int index = 0; index < levelCount; ++index) {
        // The face keeps its own puzzle but reads best_level at each drawing, so locks and checks
        // follow the record without a new panel.
        auto face = [this, index, puzzle = puzzleOf(index)](Painter& p, Rect box) {
            drawLevelFace(p, box, puzzle, index, shell.user().best_level);
        };
        Object& button = row.child("Level").sized(244, 290).at(272 * static_cast<float>(index - 1), 0);
        button.add<look::TileButton>(concat("第", index + 1, "关"), face).onTapped = [this, index] {
            OnPlayGame(index);
        };
    }
}

// Choosing must come before the start, because mayStart and startRun both read chosen. A locked
// picture leaves it untouched: with best_level 1, index 2 is refused and index 1 goes through.
void ZezezuRedevaManager::OnPlayGame(int index) {
    if (shell.user().best_level < index) return toast("请先解锁上一级！");
    chosen = index;
    shell.startRun();
}

// A chosen picture, an unsolved one or an open challenge lets the run start. With all three solved
// and nothing chosen, the waiting tree picks picture 0; otherwise the player is sent to the
// pictures.
bool ZezezuRedevaManager::mayStart() {
    if (chosen || shell.user().best_level < levelCount || ChallengeUser::IsOpenIn(shell.spec)) return true;
    // Any picture opens the fruit, the first one soonest.
    if (pictures && FarmTreeUser::awaits(shell.spec.dappid)) return chosen = 0, true;
    toast("您已经完成解锁！");
    if (pictures) look::swell(*pictures);
    return false;
}

void ZezezuRedevaManager::startRun() {
    // The exchange empties chosen, so that a pick serves one run and the next start falls back on
    // best_level.
    level = std::exchange(chosen, {}).value_or(std::clamp(shell.user().best_level, 0, levelCount - 1));
    shell.user().set("current_level", level);
    shell.user().level = 0;  // the last run's would look like a product won
    addBaseTiles(puzzleOf(level));
}

void ZezezuRedevaManager::onRunLeft(Leaving why) {
    // chosen is static and outlives this manager, so the same picture can come up again in a new
    // one.
    if (why == Leaving::forReplay) chosen = level;
}

look::Readings ZezezuRedevaManager::readings() const { return {.score = "", .progress = progress()}; }

void ZezezuRedevaManager::onDone(Ending ending) {
    GameUser& user = shell.user();
    user.level = level + 1;
    ending.figure = concat("第", level + 1, "关");
    // After the last picture there is no next one, so the button offers the choice of pictures
    // instead.
    if (std::max(user.level, user.best_level) >= levelCount) ending.nextText = "选关";
    ending.replay = [this] {
        chosen = level;
        shell.startRun(Start::replay);
    };
    shell.endRun(std::move(ending));
}

// The giraffes blink, twice at a time.
void ZezezuRedevaManager::drawAlive(Painter& p, Rect box, float age) {
    puzzle.image.draw(p, box);
    // Of every 2.5 seconds the first 0.62 hold the two blinks: the lids are drawn from 0.13 to
    // 0.31 and from 0.44 to 0.62.
    const float moment = std::fmod(age, 2.5f);
    if (moment > 0.62f || std::fmod(moment, 0.31f) < 0.13f) return;
    for (const Head& head : puzzles[level].heads) {
        // Heads are given in the painting's own measure, so their size shrinks or grows with the
        // box, as placeIn does for their place.
        const float scale = head.scale * box.w / Painting::side;
        p.push(Painting::placeIn(box, head.at), 0, {scale, scale});
        for (float x : {-46.0f, 46.0f}) {
            p.ellipse({x, 0}, {22, 26}, rgb(0xFFC94D));
            p.arc({x, 8}, 17, 7, 200, 340, rgb(0x4A2617));
        }
        p.pop();
    }
}

}  // namespace Tovani::Game::Casual::ZezezuRedeva
