/*
 * Registers ZAZ with its home scene, its board scene and its background painter. The home scene
 * takes level and score from the saved run, tells whether there is one to continue, and adds the
 * best score to the start panel.
 */
#include "engine/core/concat.h"
#include "games/eliminate/zaz/cache_data.h"
#include "games/eliminate/zaz/main.h"
#include "games/eliminate/zaz/wood.h"
#include "platform/gameframework/panels/mark_row.h"

namespace Tovani::Game::Eliminate::ZAZ {

class LoginManager : public GameScene {
public:
    void awake() override {  // maybe from a run for a product, which the saved one has outlasted
        const auto saved = GetCacheData();
        // With no saved run the user's level and score stay as they are.
        if (saved) shell.user().level = saved->level, shell.user().score = saved->score;
    }
    bool hasSavedRun() override { return GetCacheData().has_value(); }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        MarkRow::onto(panel, [this] {
            return Mark{"gem-stone", engine::fill("最高分：{0}", look::grouped(shell.user().best_score))};
        });
    }
};

static const auto game =
    GamePlay("ZAZ", "celesta", look::Backdrop::Plain).home<LoginManager>().board<Main>().painted(drawWood);

}  // namespace Tovani::Game::Eliminate::ZAZ
