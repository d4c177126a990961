/*
 * Runs one level from loading to the win. awake sets up the friend and the buttons, then startRun
 * brings in the board and links its callbacks to them. Hints pause the rules while the player
 * decides, and a win ends the run and prepares the next level. The pack and level are read from
 * the user's values, which the other scenes have set.
 */
#include "games/brain/ls/play.h"

#include "games/brain/ls/editor_palette.h"
#include "games/brain/ls/progress.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::LS {

using namespace engine;

void Play::awake() {
    snake = &object().child("Snake").at(-190, lawnEdge() - 40).add<look::Friend>(shell.spec.friendIcon, 240);

    const ButtonRow row{shell, object(), freeRoom().y + 64, 415};
    hints = &row.add(-284, {.icon = "ui/bulb"}, [this] { ShowHintPoupup(); });
    row.addRestart(155, [this] { board->Restart(); });
    object().child("Theme").sized(106, 106).at(439, row.y).add<look::IconButton>("ui/moon").onTapped =
        GameColorManager::ChangeColor;
}

void Play::startRun() {
    GameUser& user = shell.user();
    const Name pack = packNames[currentPack(user)];
    user.set("current_pack_name", pack);
    chooseLevel(user, user.number("current_level"));
    // An editor board takes precedence, and then no level file is loaded.
    const auto empty = editorBoard(), level = empty ? empty : LoadLevel(pack, user.level);
    // Without a level there is no board, which is why readings() checks for it before asking its
    // share.
    if (!level) return shell.leave(MENU);
    board = &object().child("Board").at(0, (lawnEdge() + freeRoom().y + 130) / 2).add<LoopBoard>(shell.palette, *level);
    board->onClosed = [this] { snake->hop(); };
    board->onWin = [this] { ShowWinPopup(); };
    // The hand is shown only to a player who has completed nothing yet, in the first pack and
    // outside the editor.
    if (empty) addEditorPalette(object(), *board);
    else if (user.total_completed == 0 && pack == packNames[0]) addHand();
}

void Play::addHand() {
    board->object().child("Hand").add<look::Hand>([this] {
        // Points at the first block in reading order that isn't right, and so moves on as blocks
        // are fixed. Outside play, or with nothing left to fix, the gesture is empty.
        for (Index cell : board->game.listBlocks.cells())
            if (shell.playing() && !board->game.isRight(cell)) return look::Gesture::tap(board->layout.centre(cell));
        return look::Gesture{};
    });
}

void Play::update() { hints->look.text = HintShop::countText(shell); }

look::Readings Play::readings() const {
    const int level = std::max(1, shell.user().number("current_level"));
    return {.score = concat(level),
            .best = concat(packTitles[currentPack(shell.user())], " ", level),
            .bestIcon = "",
            .progress = board ? board->joinedShare() : 0};
}

std::vector<look::Panel::Choice> Play::ways() { return {levelsWay(shell, MENU)}; }

void Play::ShowHintPoupup() {
    if (board->game.gameState != GameState::PLAYING) return;
    if (!board->game.hasHintLeft()) return toast("最后一块留给你啦");
    board->game.gameState = GameState::PAUSING;
    auto& popup = look::Panel::onto(shell.canvas(), shell.palette);
    const auto answer = [this, &popup](bool use) {
        return [this, &popup, use] {
            // A second tap or the back key may arrive while the popup is closing; without this
            // check it could spend another hint.
            if (popup.isClosing()) return;
            popup.close();
            // Has to come before the hint, since noteClosed looks at the state during it and a
            // later write could cover a win.
            board->game.gameState = GameState::PLAYING;
            if (use) UseHint();
        };
    };
    popup.medal("light-bulb").title("提示").text("把几块转到正确的方向");
    popup.chips({{"light-bulb", "剩余提示", concat(HintShop::owned(shell))}});
    // With no hints owned the button changes its text but keeps the same action, which goes
    // through HintShop::spend.
    popup.go("ui/bulb", HintShop::owned(shell) < 1 ? "获取提示" : "使用提示", answer(true));
    popup.button({.text = "取消", .icon = "ui/close"}, answer(false)).onBackKey(answer(false)).open();
}

void Play::UseHint() {
    // When spend returns false, the board stays as it is.
    if (!HintShop::spend(shell)) return;
    board->Hint();
}

void Play::ShowWinPopup() {
    GameUser& user = shell.user();
    const int passed = user.number("current_level");
    const bool last = passed >= levelsOfAPack;
    snake->every(0.1f, 0.5f, [this] { snake->hop(); });
    // The level is captured by value now, so the button leads on from the level just won even if
    // the user's values change meanwhile.
    const auto next = [this, passed, last] {
        chooseLevel(shell.user(), passed + 1);
        shell.leave(last ? MENU : MAIN);
    };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", passed),
                  .facts = {{"trophy", "最佳", concat(std::max(passed, levelsPassed(user, currentPack(user))))}},
                  .next = next,
                  .nextText = last ? "选关" : "下一关",
                  .delay = 1.4f,
                  .fanfare = false});
    // Set after endRun, so that call still finds the level that was played.
    shell.user().level = passed + 1;
}

}  // namespace Tovani::Game::Brain::LS
