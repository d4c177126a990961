#include "games/brain/ub/barnyard.h"
#include "games/brain/ub/play.h"
#include "games/brain/ub/progress.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/development_only.h"
#include "platform/kit/level_store.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::UB {

using namespace engine;

namespace {

int newestLevel(int world) { return std::min(Const::WORLD_LEVELS, LevelController::GetUnlockLevel(world)); }

/// The home: the four worlds. Its yellow button plays the newest level of the last one, or of the next when that is
/// done.
class WorldManager : public GameScene {
public:
    void awake() override {
        object().add<BaseController>(shell);
        DevelopmentOnly({}, {"UBB_"});
    }

    bool mayStart() override {
        LevelController::restore(shell.user());
        LevelController::countStarsAndUnlockWorlds();
        const int open = std::clamp(LevelController::GetUnlockWorld(), 1, Const::WORLDS);
        int world = std::min(currentWorld(shell), open);
        while (world < open && LevelController::GetUnlockLevel(world) > Const::WORLD_LEVELS) ++world;
        shell.user().set("current_world", world);
        chooseLevel(shell, newestLevel(world));
        return true;
    }

    void fillStart(look::Panel& panel) override {
        panel.scene(340, shell.spec.friendIcon, 350).title(std::string(shell.spec.title), look::gameTitleSize);
        panel.note("star", "", false, &stars);
        room = panel.space(384);
        showWorlds();
    }

    void update() override {  // the server's answer may tell of more
        if (room && shownTotal != shell.user().total_completed) showWorlds();
    }

private:
    void showWorlds() {
        shownTotal = shell.user().total_completed;
        LevelController::restore(shell.user());
        stars->text = concat("已收集 ", LevelController::countStarsAndUnlockWorlds(), " 颗星");
        if (Object* shown = room->find("Worlds")) shown->destroy();
        Object& worlds = room->child("Worlds").stretched();
        for (int i = 0; i < Const::WORLDS; ++i)
            addWorld(look::place(worlds, i % 2 ? 597 : 191, i < 2 ? 90 : 294, {382, 180}), i);
    }

    void addWorld(Object& box, int index) {
        static constexpr const char* emblems[] = {"carrot", "ear-of-corn", "cheese-wedge", "glass-of-milk"};
        const bool open = index < LevelController::GetUnlockWorld();
        const std::string count =
            open ? concat(newestLevel(index + 1), "/", Const::WORLD_LEVELS) : concat(Const::UNLOCK_STAR[index]);
        auto& tile = box.add<look::TileButton>(Const::WORLD_NAMES[index], [=](Painter& p, Rect face) {
            const Vec2 at{face.x + 132, face.centre().y};
            if (open) p.picture(emblems[index], at - Vec2{62, 0}, 96);
            else p.picture("ui/lock", at - Vec2{62, 0}, 76, look::ink2.alpha(0.6f));
            p.text(Const::WORLD_NAMES[index], at + Vec2{0, 30},
                   look::round(44, open ? look::ink : look::ink2, Align::Left));
            if (!open) p.picture("star", at + Vec2{22, -32}, 44);
            p.text(count, at + Vec2{open ? 0 : 54.0f, -32}, look::round(44, look::ink2, Align::Left));
        });
        if (!open) tile.color = look::line;
        tile.onTapped = [this, index] { StartWorld(index); };
    }

    void StartWorld(int index) {
        if (index >= LevelController::GetUnlockWorld())
            return toast(concat("Collect ", Const::UNLOCK_STAR[index], " stars to unlock ", Const::WORLD_NAMES[index]));
        shell.user().set("current_world", index + 1);
        shell.leave(MENU);
    }

    Ref<Object> room;
    Ref<look::Note> stars;
    int shownTotal = 0;
};

void selectLevel(Shell& shell) {
    shell.canvas().add<BaseController>(shell);
    LevelController::restore(shell.user());
    const int world = currentWorld(shell), passed = LevelController::GetUnlockLevel(world) - 1;
    std::vector<Level> previews;
    for (int level = 1; level <= Const::WORLD_LEVELS; ++level)
        previews.push_back(loadLevel(world, level).value_or(Level{}));
    LevelList::onto(shell, {.title = Const::WORLD_NAMES[world - 1],
                            .chapter = concat(LevelController::starsOfWorld(world), "/", Const::WORLD_LEVELS * 3),
                            .count = Const::WORLD_LEVELS,
                            .next = passed,
                            .open = [passed](int index) { return index <= passed; },
                            .stars =
                                [=](int index) {
                                    return index < passed ? LevelController::GetNumStarInWorld(world, index + 1, 1) : 0;
                                },
                            .play =
                                [&shell](int index) {
                                    chooseLevel(shell, index + 1);
                                    shell.leave(MAIN);
                                },
                            .picture = [previews](Painter& p, int index) { drawPreview(p, previews[index]); },
                            .previewsAll = true});
}

const auto game =
    GamePlay("UB", "barnyard").home<WorldManager>().side(MENU, selectLevel).board<MainManager>().painted(drawBarnyard);

}  // namespace

}  // namespace Tovani::Game::Brain::UB
