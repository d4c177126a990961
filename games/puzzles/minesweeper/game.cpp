/*
 * Registers the game with its menu, its board and its backdrop, and lets the player choose a level
 * in the menu. A choice from the tabs or from awake goes through choose, which keeps the rules,
 * the rank button and the stored user data on the same mode. The label under the tabs reads that
 * shared mode back.
 */
#include "engine/core/concat.h"
#include "games/puzzles/minesweeper/field.h"
#include "games/puzzles/minesweeper/lawn.h"
#include "games/puzzles/minesweeper/tutorial.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/kit/radio_group.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::MineSweeper {

/// The choice of a level.
class Menu : public GameScene {
public:
    void awake() override {
        // Only a hard run ripens the fruit, and a challenge's time is meant for one.
        const bool ripens = FarmTreeUser::awaits(shell.spec.dappid);
        choose(ripens || ChallengeUser::IsOpenIn(shell.spec) ? hard : GameManager::playMode);
    }

    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        std::vector<std::string> titles;
        for (const LevelSettings& level : levels) titles.push_back(level.title);
        auto& modes = panel.space(100).add<RadioGroup>(shell.palette, titles);
        // The tab is set before onChanged is attached, so this first selection doesn't come back
        // through choose.
        modes.setCurrentTab(GameManager::playMode);
        modes.onChanged = [this](int mode) { choose(mode); };
        panel.space(44, 16).add<look::LiveLabel>(describe, look::body(look::noteSize, look::ink2));
        after(0, [this] { TutorialShow(shell); });
    }

    void draw(engine::Painter& p) override { drawAutumn(p, object().rect(), shell.palette); }

private:
    // The tab's number serves as PlayMode and as index into levels, so tabs, enum and table must
    // keep one order.
    void choose(int mode) {
        GameManager::playMode = static_cast<PlayMode>(mode);
        UIButtonRank::playMode = mode;
        shell.user().set("playMode", mode);
    }
    // For hard it gives 10×13, columns first, then 20 hedgehogs and the note that the run counts.
    static std::string describe() {
        const LevelSettings& level = levels[GameManager::playMode];
        return engine::fill("{0}×{1} 格 · {2} 只刺猬 · {3}", level.cols, level.rows, level.bombs,
                            GameManager::playMode == hard ? "计入纪录" : "不计纪录");
    }
};

static const auto game = GamePlay("MineSweeper", "held-breath").home<Menu>().board<Field>().painted(drawAutumn);

}  // namespace Tovani::Game::MineSweeper
