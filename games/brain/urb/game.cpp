/*
 * Builds the screens around the board: home with its two modes, the list of worlds and the list of
 * levels. The choice travels as a Selection that grows from screen to screen, first the mode, then
 * the world, then the level, and the later screens read it back from the user's record. Worlds and
 * levels count from 0 here and get 1 added where this code writes them out. The GamePlay value at
 * the end ties the scenes to their names.
 */
#include "games/brain/urb/lawn.h"
#include "games/brain/urb/play.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"
#include "platform/hub/quit_controller.h"
#include "platform/kit/development_only.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::URB {

using namespace engine;

namespace {

// Any mode other than "Star" is taken for the classic one, here and in titleOf.
const char* iconOf(std::string_view mode) { return mode == "Star" ? "star" : "egg"; }
const char* titleOf(std::string_view mode) { return mode == "Star" ? "星星" : "经典"; }
std::string titleOfWorld(int world) { return concat("世界 ", world + 1); }

class ZorezaZodiHomeController : public FarmScene {
public:
    void awake() override {
        FarmScene::awake();
        DevelopmentOnly(rubies, LevelController);
        SetMusic();
    }
    void start() override {
        FarmScene::start();
        // `home` is set by fillStart, so without a start panel there is no button to dress.
        if (!home) return;
        for (look::Button* button : home->object().allBelow<look::Button>())
            if (button->look.kind == look::Kind::Go) makeContinueButton(*button);
        if (DayAction("ZorezaZodi_greeting")) home->hero().every(0.6f, 1.2f, [&hen = home->hero()] { hen.hop(); });
    }
    void update() override {  // the server's answer may tell of more
        // The label is rebuilt only when the total differs from the one last shown; `goOn` stays
        // empty until a continue button has been found.
        if (goOn && shownTotal != shell.user().total_completed) nameNextLevel();
    }
    std::vector<look::Panel::Choice> ways() override { return {HintShop::way(shell), QuitController::way()}; }
    void fillStart(look::Panel& panel) override {
        home = panel;
        GameScene::fillStart(panel);
        Object& room = panel.space(170);
        // The numbers are centres: tiles 382 wide at 191 and 597 cover 0 to 382 and 406 to 788,
        // which leaves a gap of 24.
        addMode(look::place(room, 191, 85, {382, 170}), "Classic", "步数越少越好");
        addMode(look::place(room, 597, 85, {382, 170}), "Star", "沿路收集星星");
    }

private:
    void addMode(Object& box, const char* mode, const char* aim) {
        // The drawing function outlives this call and copies just the pointers, so `mode` and
        // `aim` must be string literals or live as long.
        auto& tile = box.add<look::TileButton>(titleOf(mode), [=](Painter& p, Rect face) {
            p.picture(iconOf(mode), face.centre() + Vec2{-110, 26}, 72);
            p.text(titleOf(mode), face.centre() + Vec2{-56, 26},
                   look::round(look::rowTitleSize, look::ink, Align::Left));
            p.text(aim, face.centre() - Vec2{0, 42}, look::body(look::noteSize, look::ink2));
        });
        tile.onTapped = [this, mode] { goTo({mode}, WORLDS); };
    }

    void makeContinueButton(look::Button& button) {
        constexpr Vec3 way{1000, 0};
        goOn = button;
        nameNextLevel();
        Object& box = button.object();
        // Starts 1000 to the left and moves by the same amount, so the button ends exactly where
        // the panel had put it.
        box.at(box.position() - way).moveBy(way, 0.4f, ease::outBack).delay(0.4f);
        button.onTapped = [this, way, &box] {
            box.moveBy(way, 0.4f, ease::inBack);
            // The record may have changed since the label was written, so it is read again before
            // the level is chosen.
            Prefs::restore(shell.user());
            goTo(Prefs::continuePlay(), MAIN);
        };
    }

    void nameNextLevel() {
        // Noted first, so that update stays quiet until the total changes again.
        shownTotal = shell.user().total_completed;
        Prefs::restore(shell.user());
        const Selection at = Prefs::continuePlay();
        goOn->look.icon = at.mode == "Star" ? "ui/star" : iconOf(at.mode);
        // At the very first level the button keeps its own text. World 0 and level 4 would read
        // "继续 1-5".
        if (at.world > 0 || at.level > 0) goOn->look.text = concat("继续 ", at.world + 1, "-", at.level + 1);
    }

    Ref<look::Panel> home;
    Ref<look::Button> goOn;
    int shownTotal = 0;
};

struct ZorezaZodiWorldController : FarmScene {
    void awake() override {
        FarmScene::awake();
        const std::string mode = Selection::of(shell.user()).mode;
        std::vector<LevelPack> worlds;
        for (int world = 0; world < Const::NUMWORLD; ++world) {
            int stars = 0;
            // Sums all levels of the world, including those not yet played.
            for (int level = 0; level < Const::NUMLEVEL; ++level) stars += Prefs::GetNumStar({mode, world, level});
            // The unlocked level counts from 0, so it equals the number passed: when 3 is
            // unlocked, levels 0, 1 and 2 are done. The callbacks copy mode and world, because
            // they run after this loop has ended.
            worlds.push_back({.title = titleOfWorld(world),
                              .passed = Prefs::GetUnlockedLevel(mode, world),
                              .total = Const::NUMLEVEL,
                              .open = Prefs::IsWorldUnlocked(mode, world),
                              .choose = [this, mode, world] { goTo({mode, world}, LEVELS); },
                              .lockedText = "通过上一个世界后解锁",
                              .stars = stars,
                              .picture = [world](Painter& p) { p.picture(cropOf(world), Vec2{}, 200); }});
        }
        float delay = 0.1f;
        for (Button* item : addPackPage(shell.canvas(), shell.palette, worlds).allBelow<Button>()) {
            // The final place must be read before the item is shifted out to the right. The items
            // then slide in one after another, at 0.1, 0.15, 0.2 seconds and so on.
            const Vec3 place = item->object().position();
            item->object().at(place + Vec3{1080, 0}).moveTo(place, 0.25f).delay(delay);
            delay += 0.05f;
        }
    }
};

struct ZorezaZodiSelectLevelControler : FarmScene {
    void awake() override {
        FarmScene::awake();
        const Selection at = Selection::of(shell.user());
        const int unlocked = Prefs::GetUnlockedLevel(at.mode, at.world);
        // The callbacks hold copies of `at` and `unlocked`, as the list calls them after awake has
        // returned. An unlocked level of 3 opens four entries, 0 to 3, and the list shows the
        // state as it was when the scene opened.
        LevelList::onto(shell, {.title = titleOfWorld(at.world),
                                .chapter = titleOf(at.mode),
                                .count = Const::NUMLEVEL,
                                .next = unlocked,
                                .open = [unlocked](int level) { return level <= unlocked; },
                                .stars = [at](int level) { return Prefs::GetNumStar({at.mode, at.world, level}); },
                                .play = [this, at](int level) { goTo({at.mode, at.world, level}, MAIN); }});
    }
};

// Built at program start, before any scene exists. Going back from the levels leads to the worlds.
const auto game = GamePlay("URB", "lawn")
                      .home<ZorezaZodiHomeController>()
                      .side<ZorezaZodiWorldController>(WORLDS, {.title = "选择世界"})
                      .side<ZorezaZodiSelectLevelControler>(LEVELS, {.back = WORLDS})
                      .board<ZorezaZodiMainController>();

}  // namespace

}  // namespace Tovani::Game::Brain::URB
