/*
 * Leads the player into a run and out of it. Start tiles and introductions end in beginGame, which
 * deals a fresh board, while a stored run comes back through continueRun. The mode lives in the
 * user's "playMode", and choosing one also swaps best_score for that mode's own best. A few flags
 * tie the steps together: hasBegun blocks a second start, while introducing and givenUp decide in
 * onRunLeft whether the board is stored.
 */
#include "games/puzzles/blockpuzzle/ui_manager.h"

#include "engine/core/concat.h"
#include "engine/data/files.h"
#include "engine/data/settings.h"
#include "engine/device/phone.h"
#include "engine/draw/device.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/puzzles/blockpuzzle/date_time_manager.h"
#include "games/puzzles/blockpuzzle/window_transition.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

namespace {

struct ModeCard {
    const char *name, *picture, *best;
    const char* playedBefore = nullptr;  // none: the mode has no introduction
    const char* intro = nullptr;
};
// Indexed by GameMode, so the order must follow that enum. The keys are spelled unevenly, but they
// are what is stored: a changed one would lose a best score or show an introduction again.
constexpr ModeCard modeCards[]{
    {"经典", "mode-classic", "bestClassicScore", "BlockPuzzle_Classic_playedBefore",
     "把积木拖到地毯上\n填满一行或一列就能收走"},
    {"花样", "puzzle-piece", "bestPlusScore", "BlockPuzzle_Plus_playedbefore", "多了十字、拱门和台阶\n给它们留好位置"},
    {"炸弹", "bomb", "bestBombScore", "BlockPuzzle_Bomb_playedbefore",
     "每放一块积木，炸弹就倒数一下\n数到 0 之前，填满它的行或列"},
    {"蜂巢", "mode-hexa", "bestHexaScore"},
    {"限时", "alarm-clock", "bestTimerScore", "BlockPuzzle_Timer_playedBefore",
     "时间条走完，游戏就结束\n每填满一行或一列，它回涨 5 秒"},
};

const ModeCard& cardOf(GameMode mode) { return modeCards[static_cast<int>(mode)]; }

constexpr float gateSeconds = 0.5f;

/// Takes every touch and the back key while it lives.
struct ClosedGate : Behaviour {
    bool onBack() override { return true; }
};

void openRatingPage() {
    phone().ask("OpenRatingPage", "", [](const std::string& result) {
        if (result.empty()) toast("这里还没有评价页面");
    });
}

}  // namespace

void UIManager::awake() {
    Field::awake();
    WindowStack = shell.canvas().add<DialogController>(shell.palette);
    settings().add("LaunchCount", 1);
    const int lastOpenedDays = DateTimeManager::UpdateDateData();
    settings().save();
    UIButtonRank::playMode = static_cast<int>(mode());
    // Taken over before the first lateUpdate, so that an unchanged setting doesn't look like music
    // just switched on.
    isMusicEnabled = shell.user().music > 0;
    // The name misleads: 0, or none at all, lets the music play.
    if (settings().getInt("isMusicEnabled") != 0) after(0, [] { sounds().stopMusic(0); });
    // A run begun within these 0.2 seconds wins over both offers, and a stored run wins over the
    // request for a review.
    after(0.2f, [this, lastOpenedDays] {
        if (hasBegun) return;
        if (hasSavedRun()) shell.startRun(Start::saved);
        else if (lastOpenedDays > 0 && settings().getInt("HasReviewedApp") == 0) showReview();
    });
}

void UIManager::lateUpdate() {
    WindowTransition::animateWindows(shell.canvas());
    // Music is started only on the step from off to on. Switching it off isn't handled here.
    const bool wasEnabled = std::exchange(isMusicEnabled, shell.user().music > 0);
    if (isMusicEnabled && !wasEnabled) sounds().playMusic(music);
    // Made after whatever the key has opened, the gate is asked before it.
    if (!Input::pressed(Key::Escape) || gate) return;
    // For half a second the gate swallows touches and further back keys, so a double press can't
    // act twice. While it lives, no second one is made.
    gate = shell.canvas().child("Gate").stretched().with<Blocker>().with<ClosedGate>();
    gate->fadeTo(1, gateSeconds).realTime().then([this] { gate->destroy(); });
}

void UIManager::onKey(int key, bool down) {
    // Saves a picture of the next frame, in debug mode only. The index is kept in the settings, so
    // numbering goes on after a restart instead of overwriting IMG0.PNG.
    if (key != 'c' || !down || !debugMode() || !Device::current()) return;
    const int captureIndex = settings().getInt("captureIndex");
    Device::current()->saveNextFrame(files::folder() / concat("IMG", captureIndex, ".PNG"), 2);
    settings().setInt("captureIndex", captureIndex + 1);
}

// --- runs ---

GameMode UIManager::modeOf(const GameUser& user) {
    // The stored number is checked before it becomes an index: with five cards, -1 or 5 falls back
    // to classic.
    const int stored = user.number("playMode");
    return stored >= 0 && stored < std::ssize(modeCards) ? static_cast<GameMode>(stored) : GameMode::classic;
}

void UIManager::chooseMode(GameMode mode) {
    GameUser& user = shell.user();
    // The stored mode and the one that the rank button uses are set together, so they can't drift
    // apart.
    user.set("playMode", UIButtonRank::playMode = static_cast<int>(mode));
    user.best_score = user.number(cardOf(mode).best);
}

void UIManager::mergeAnswer(GameUser& merged, const GameUser& /*answer*/, const GameUser& current) {
    // The mode comes from `current`, the figure from `merged`. Outside a run the merged best_score
    // stays as it is.
    const bool playing = GameRecord::of(*findByDappid("BlockPuzzle")).isRunning();
    if (playing) merged.best_score = merged.number(cardOf(modeOf(current)).best);
}

void UIManager::startRun() {
    hasBegun = true;
    // Not idle, though the mode stays the same: it sets best_score to this mode's own best.
    chooseMode(mode());
    beginGame();
    const ModeCard& card = cardOf(mode());
    if (!card.playedBefore || settings().getInt(card.playedBefore) != 0) return;
    // Marked when it is shown, not when it is read to the end, so leaving halfway doesn't bring it
    // back.
    settings().setInt(card.playedBefore, 1);
    settings().save();
    if (mode() == GameMode::classic) return showClassicIntro();
    showIntro(card.picture, concat(card.name, "模式"), card.intro, {"开始", [this] { beginGame(); }});
}

void UIManager::beginGame() {
    show(GamePlay(mode(), dice()));
    data.begin(play);
    isGamePaused = false;
}

// A challenge is a game of its own, from 0.
bool UIManager::hasSavedRun() {
    if (ChallengeUser::IsOpenIn(shell.spec)) return false;
    // A throwaway generator, so that merely asking leaves dice() alone. continueRun hands over the
    // real one.
    Random unused;
    return GameDataManager::CheckForLastStatus(unused).has_value();
}

void UIManager::continueRun() {
    hasBegun = true;
    // Dereferenced unchecked: call this only after hasSavedRun has said yes.
    show(*GameDataManager::CheckForLastStatus(dice()));
    data.resume(play);
    // The stored run decides the mode, whichever one the user had chosen last.
    chooseMode(play.GamePlayMode);
    shell.user().score = play.score;
    isGamePaused = true;
}

void UIManager::onRunLeft(Leaving why) {
    // A replay or a run given up wipes the stored one. A practice board or one behind an
    // introduction is neither stored nor wiped, so an earlier store stays.
    if (why == Leaving::forReplay || givenUp) data.ResetGameData();
    else if (!help && !introducing) data.store(play);
}

void UIManager::askToLeave(std::function<void()> leave) {
    const auto giveUp = [this, leave] {
        // Set before leave(), so that onRunLeft discards the run instead of storing it.
        givenUp = true;
        // Fetched before leave(); after that call nothing of this object is used.
        GameUser& user = shell.user();
        leave();
        user.score = 0;  // not before: it may be a new best, also in a run for a product
    };
    WindowStack->showYesNoDialog("要离开吗？", "这一局不会保留", giveUp, {}, DialogShow::stack);
}

// --- introductions ---

void UIManager::showIntro(const char* picture, std::string title, std::string text, Step on, bool offersSkip) {
    introducing = isGamePaused = true;
    // With an empty tray there is nothing to drag behind the page. The blocks come back when
    // beginGame deals anew.
    play.tray.blockContainer = {};
    look::Panel* page = nullptr;
    // The lambda must have run by the time showDialog returns, since `page` is used right below.
    WindowStack->showDialog([&](look::Panel& p) {
        const auto leadingTo = [&](std::function<void()> then) {
            return [this, &p, then] {
                // A second tap while the page slides out would otherwise run `then` twice.
                if (p.isClosing()) return;
                p.close();
                // Cleared before then(), which may open the next page and set it again.
                introducing = false;
                then();
            };
        };
        // The back key skips to a fresh game even on pages that show no button for it.
        const auto skip = leadingTo([this] { beginGame(); });
        p.medal(picture).title(title).text(text).go("ui/play", on.text, leadingTo(on.then)).onBackKey(skip);
        if (offersSkip) p.button({.text = "跳过", .icon = "ui/skip-forward"}, skip);
        page = &p;
    });
    page->guard();  // its button lies where the last one did: a double tap would turn two pages
}

// The first page leads to the second, whose button starts the practice. helpComplete then shows
// the last page, and its button begins the real run.
void UIManager::showClassicIntro() {
    const auto secondPage = [this] {
        showIntro("teddy-bear", "一起试试", "三块积木都放不下时，游戏结束\n先跟小熊练习两步吧",
                  {"练习", [this] { beginHelp(); }}, true);
    };
    const ModeCard& card = cardOf(GameMode::classic);
    showIntro(card.picture, "经典模式", card.intro, {"好的", secondPage}, true);
}

void UIManager::helpComplete() {
    showIntro("party-popper", "准备好了", "一次填满好几条，得分更多\n放错了还可以撤销一步",
              {"开始", [this] { beginGame(); }});
}

// --- menus ---

void UIManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    Object& row = panel.space(216);
    for (int i = 0; i < std::ssize(modeCards); ++i) {
        const ModeCard& card = modeCards[i];
        // Tiles 148 wide stand 160 apart, which leaves gaps of 12: their centres lie at 74, 234,
        // 394, 554 and 714.
        Object& box = look::place(row, 74 + 160 * static_cast<float>(i), 108, {148, 216});
        // The card may be held by reference, as the table is static. The best score is read at
        // each drawing, so it is never stale.
        auto& tile = box.add<look::TileButton>(card.name, [this, &card](Painter& p, Rect face) {
            TextStyle figure = look::round(look::noteSize, look::ink2);
            figure.width = face.w - 12;
            p.picture(card.picture, face.centre() + Vec2{0, 46}, 86);
            p.text(card.name, face.centre() + Vec2{0, -28}, look::round(look::bodySize));
            p.text(shell.user()[card.best].text(), face.centre() + Vec2{0, -74}, figure);
        });
        tile.corner = 36;
        if (static_cast<GameMode>(i) == mode()) tile.color = rgb(0xFFEBC0), tile.lip = look::sun;
        tile.onTapped = [this, i] {
            // The tiles may still take a tap while the run starts. Without this a second one would
            // change the mode under it.
            if (hasBegun) return;
            chooseMode(static_cast<GameMode>(i));
            shell.startRun();
        };
    }
}

std::vector<look::Panel::Choice> UIManager::ways() {
    return {{"ui/moon", "主题", [this] { showSettings(); }}};
}

void UIManager::showSettings() {
    const auto store = [this] { WindowStack->showOkDialog("商店", "所有模式和主题都是免费的", {}, DialogShow::stack); };
    const auto fill = [&](look::Panel& p) {
        p.title("主题").row("ui/moon", "深色", ThemeManager::isDarkTheme(), ThemeManager::ToggleThemeStatus);
        p.go("ui/check", "完成", [&p] { p.close(); });
        p.pair({"ui/store", "商店", store}, {"ui/thumb-up", "评价", openRatingPage});
    };
    WindowStack->showDialog(fill, DialogShow::stack);  // an introduction may lie below, and only it deals the blocks
}

void UIManager::showReview() {
    WindowStack->showDialog([&](look::Panel& p) {
        p.medal(shell.spec.friendIcon).title("喜欢吗？").text("给小熊写一句评价吧");
        p.go("ui/thumb-up", "去评价", [&p] {
            openRatingPage();
            // Noted on the tap, whether or not a page opens. The other button notes nothing, so
            // the question can return.
            settings().setInt("HasReviewedApp", 1);
            settings().save();
            p.close();
        });
        p.button({.text = "下次再说"}, [&p] { p.close(); });
    });
}

}  // namespace Tovani::Game::BlockPuzzle
