/*
 * Plays merges and falls on screen and keeps the score. Two grids describe the same cells: `field`
 * holds the numbers and `bricks` the objects. Merge changes `field` first, then lets AnimateMerge
 * and fall bring the objects after it, so between its waits the two may differ. The settings hold
 * the shared sound switch and the mark of a used revival.
 */
#include "platform/kit/bricks/brick_scene.h"

#include "engine/data/settings.h"
#include "platform/account/notices.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game {

using namespace engine;

static bool sfxIsOn() { return settings().getInt("Sfx", 1) == 1; }

BrickScene::BrickScene(Setup setup)
    : setup(setup),
      field(setup.bricksCount.x, setup.bricksCount.y),
      bricks(field.width(), field.height()),
      progress(UserProgress::Current(setup.progressKey)) {}

void BrickScene::awake() {
    bursts = object().child("Bursts").ordered(3).add<look::Bursts>(shell.palette);
    object().with<PointerInputController>().with<StandaloneInputController>();
}

void BrickScene::startRun() {
    // Clears the mark that GameOver checks, which gives each run one revival; the top score
    // survives the reset of the score.
    settings().setInt("revive", 0);
    progress.setScore(0);
}

Vec2 BrickScene::GetBrickPosition(Index cell) const {
    // Centres the field on (0, 0): with 5 columns, x = 0 lies 2 pitches to the left and x = 2 in
    // the middle.
    return Vec2{cell.x - (field.width() - 1) / 2.0f, cell.y - (field.height() - 1) / 2.0f} * setup.pitch;
}

Brick& BrickScene::Spawn(Index cell, int number) {
    // Clears the cell first, or a brick already there would stay on screen with nothing in the
    // grid pointing to it.
    remove(cell);
    field[cell] = number;
    bricks[cell] = object().child("Brick").at(GetBrickPosition(cell)).add<Brick>(number, setup.look);
    return *bricks[cell];
}

void BrickScene::remove(Index cell) {
    field[cell] = 0;
    if (bricks[cell]) bricks[cell]->object().destroy();
}

void BrickScene::fall(Brick& brick, Index to) {
    Object& body = brick.object();
    body.moveTo(GetBrickPosition(to), setup.moveDuration, ease::linear).then([&body] { look::squash(body); });
}

Routine BrickScene::Merge(Index cell, bool continuous) {
    std::vector<Index> cells(1, cell);
    for (int chain = 1; chain == 1 || continuous; ++chain) {
        // The numbers of the drawn-in cells are 0 from here on, though their bricks are still to
        // walk.
        const auto groups = field.Merge(cells);
        if (groups.empty()) break;
        cells.clear();
        std::vector<Running> walks;
        for (const auto& group : groups) {
            cells.push_back(group.cell);
            // Emptied cells are checked again in the next pass, since other bricks may fall into
            // them; those still empty form no group.
            for (const auto& path : group.paths) cells.push_back(path.front());
            walks.push_back(run(AnimateMerge(group, chain)));
        }
        // All walks were started above and run side by side; the wait ends with the last.
        // Normalize must not come sooner, because AnimateMerge finds the staying brick by its
        // cell.
        for (const Running& walk : walks) co_await walk;
        co_await seconds(animationSeconds);

        const auto falls = field.Normalize();
        // Even without a fall, the new number of a merged brick may match a neighbour, so a
        // continuous merge goes on to another pass.
        if (falls.empty()) continue;
        for (auto [from, to] : falls) {
            // Works only in the order of the list, lowest first in a column: each target has been
            // vacated by the time it is filled.
            bricks[to] = std::exchange(bricks[from], nullptr);
            fall(*bricks[to], to);
            cells.push_back(to);
        }
        co_await seconds(setup.moveDuration);
        if (setup.landing) play(setup.landing);
        co_await seconds(animationSeconds);
    }
}

// The farthest bricks start first and pick up the nearer ones, so that all arrive together.
Routine BrickScene::AnimateMerge(BrickField::Group group, int chain) {
    std::vector<Ref<Brick>> walking;
    size_t longest = 0;
    for (const auto& path : group.paths) {
        // Taken out of the grid, so that the cell is free for another brick while this one walks.
        walking.push_back(std::exchange(bricks[path.front()], nullptr));
        longest = std::max(longest, path.size());
    }
    Brick& stays = *bricks[group.cell];
    stays.object().toFront();
    // Counts the steps left. With paths of 4 and 2 cells, the long one moves to its index 1, then
    // 2, then 3, and the short one only in the last round, to its index 1. The group needs at
    // least one path, or `longest - 1` would wrap around.
    for (size_t left = longest - 1; left > 0; --left) {
        for (size_t i = 0; i < walking.size(); ++i)
            if (const auto& path = group.paths[i]; path.size() > left)
                walking[i]->object().moveTo(GetBrickPosition(path[path.size() - left]), setup.moveDuration,
                                            ease::linear);
        co_await seconds(setup.moveDuration);
    }
    for (auto& brick : walking) brick->object().destroy();

    // Only now does the field get the new number, in time for the Normalize that follows in Merge.
    field[group.cell] = stays.number = setup.merged(stays.number, group.size());
    progress.setScore(progress.score + stays.number);
    shell.user().score += stays.number;
    stays.grown.mark();
    look::swell(stays.object());
    bursts->spark(GetBrickPosition(group.cell), setup.pitch.x * 0.6f);
    onMerged(group.cell, group.size(), chain);
}

void BrickScene::GameOver(Ending ending) {
    const auto onRevive = [this] {
        if (settings().getInt("revive") > 0) return toast("您本局复活道具已全部用完！");
        // Marked before the run resumes, so a second try in the same run gets only the toast.
        settings().setInt("revive", 1);
        Revive();
    };
    if (debugMode()) ending.buttons.push_back({"ui/heart", "复活", onRevive});
    shell.endRun(std::move(ending));
}

void BrickScene::play(const char* sound, int variant) const {
    if (sfxIsOn()) sounds().play(sound, {.variant = variant});
}

std::vector<look::Panel::Choice> BrickScene::ways() {
    return {{"ui/volume", "方块音效", [this] { openSfxSwitch(); }}};
}

void BrickScene::openSfxSwitch() {
    auto& p = look::Panel::onto(shell.canvas(), shell.palette);
    p.title("方块音效").row("ui/volume", "方块的声音", sfxIsOn(), [](bool on) {
        // Stored and saved with each flip, so closing the panel has nothing left to do.
        settings().setInt("Sfx", on);
        settings().save();
    });
    const auto close = [&p] { p.close(); };
    p.go("ui/check", "完成", close).onBackKey(close).open();
}

}  // namespace Tovani::Game
