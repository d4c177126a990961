/*
 * Puts main menu, level menu and board side by side, one screen apart, and travels between them by
 * sliding the whole row. slideTo() locks touches, stores the new place and starts the moves; a
 * timer then calls arrive(), which hides the menus out of sight and lifts the lock. The level menu
 * is a snapshot that refreshView() builds anew after a choice of difficulty or a return from the
 * board. currentScene is static, so awake() opens a reloaded scene at the place that was set
 * before.
 */
#include "games/brain/cf/combined_screen.h"

#include "engine/core/concat.h"
#include "engine/ui/fader.h"
#include "games/brain/cf/difficulties.h"
#include "games/brain/cf/progress.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

void CombinedScreen::awake() {
    // The order must match the enum Place, because its values index this array and set each
    // panel's position in the row.
    panels = {shell.field().child("all_mainMenu").stretched(), shell.field().child("all_level").stretched(),
              main.object()};
    isLock = shell.canvas().child("Lock").stretched().with<Blocker>();
    addMainMenu();
    refreshView();
    // The chooser is opened on the level panel, so it waits there until the player slides over.
    if (currentScene == all_mainMenu) chooseDiff();
    // With the level menu current, the three panels stand at -1, 0 and 1 screen widths.
    for (int place = 0; place < std::ssize(panels); ++place) panels[place]->at(offsetOf(place), 0);
    arrive();
    fader().cover(0).then([] { fader().uncover(1); });
}

void CombinedScreen::addMainMenu() {
    look::Panel::onto(*panels[all_mainMenu], shell.palette, 0)
        .scene(470, shell.spec.friendIcon, 460)
        .title(texts().GetString("mainTitle"), 92)
        .go("ui/play", "开始", [this] { slideTo(all_level); })
        .pair({"ui/wave", "海边", [this] { shell.leave("MainHome"); }},
              {"ui/store", "商店", [this] { openCoinPanel(); }})
        .onBackKey([this] { shell.goBack(); })
        .open();
}

// It shows the offers, but no server sells them.
void CombinedScreen::openCoinPanel() {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette).medal("coin").title(texts().GetString("titleShop"));
    const auto addRow = [&panel](const std::string& detail, const std::string& price) {
        panel.offer("coin", texts().GetString(detail), "暂不出售", texts().GetString(price), {}).setUsable(false);
    };
    for (int row = 0; row < 3; ++row) addRow(concat("price", row, "Tip"), concat("price", row));
    addRow("freeCoin", "free");
    const auto close = [&panel] { panel.close(); };
    panel.button({.text = texts().GetString("btnClose"), .icon = "ui/close"}, close).onBackKey(close).open();
}

// This menu goes by the settings, not by the record: it is open up to the level after the one last won.
void CombinedScreen::refreshView() {
    // Levels count from 0, and passed is also the next level to play: with 4, levels 0 to 4 are
    // open.
    const int difficulty = chosenDifficulty(shell.user()), passed = levelPass(difficulty);
    const auto clickLevel = [this](int level) {
        chooseLevel(shell.user(), level);
        slideTo(all_game);
    };
    const LevelListing listing{.title = difficultyName(difficulty),
                               .chapter = texts().GetString("levelTitle"),
                               .count = totalLevel[difficulty],
                               .next = passed,
                               .open = [passed](int level) { return level <= passed; },
                               .stars = [difficulty](int level) { return isPassed(difficulty, level) ? 3 : 0; },
                               .play = clickLevel,
                               .goOn = texts().GetString("continue"),
                               .back = [this] { slideTo(all_mainMenu); }};
    if (levels) levels->destroy();
    levels = panels[all_level]->child("Levels").stretched();
    // First among its siblings, so a panel that chooseDiff() opens on the same parent comes after
    // the list.
    levels->setSiblingIndex(0);
    levels->add<LevelList>(shell, 1, 0, [listing](int) { return listing; });
    look::button(*levels, {540, look::Hud::topInset() + 226}, 260,
                 {.size = look::Size::Small, .text = texts().GetString("btnDiff")}, [this] { chooseDiff(); });
}

void CombinedScreen::chooseDiff() {
    auto& middle = look::Panel::onto(*panels[all_level], shell.palette).title(texts().GetString("btnDiff"));
    const auto selectDifficulty = [this, &middle] {
        middle.close();
        refreshView();
    };
    addDifficulties(middle, shell, selectDifficulty);
    middle.onBackKey(selectDifficulty).open();
}

void CombinedScreen::loadLevelScene() {
    shell.resume();
    if (!shell.playing()) {  // the run is over, and the next one needs a fresh scene
        // Set before leaving, because awake() of the next scene goes by it.
        currentScene = all_level;
        return shell.leave(MAIN);
    }
    main.clear();
    refreshView();
    slideTo(all_level, 0.4f);
}

void CombinedScreen::slideTo(Place to, float delay) {
    if (isLock->activeSelf()) return;
    isLock->setActive(true);
    shell.hud().object().setActive(false);
    // offsetOf() measures from currentScene, so this must change before the moves are set: from
    // main menu to board, the targets are -2, -1 and 0 screens.
    currentScene = to;
    for (int place = 0; place < std::ssize(panels); ++place) {
        panels[place]->setActive(true);
        panels[place]->moveTo({offsetOf(place), 0}, 1, ease::outBounce).delay(delay);
    }
    // The wait is the delay plus the 1 of the move; a shorter one would let arrive() hide a menu
    // still in motion.
    after(delay + 1, [this] {
        arrive();
        main.startRun();
    });
}

// A menu out of sight must not hear the back key.
void CombinedScreen::arrive() {
    for (Place menu : {all_mainMenu, all_level}) panels[menu]->setActive(menu == currentScene);
    shell.hud().object().setActive(currentScene == all_game);
    isLock->setActive(false);
}

}  // namespace Tovani::Game::Brain::CF
