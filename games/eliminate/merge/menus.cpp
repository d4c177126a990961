/*
 * Builds the panels around a run: the start panel, the pages of instructions, the score table and
 * the question for initials. The place of a score that is still unsigned travels through the
 * settings: GameIsOver() writes it, and ShowKeyBoard() takes it out again, called either by the
 * replay button's action or by the menu's update. That way the question is asked once, whichever
 * way the player goes on.
 */
#include "games/eliminate/merge/menus.h"

#include "engine/data/settings.h"
#include "games/eliminate/merge/bakery.h"
#include "games/eliminate/merge/high_scores.h"
#include "games/eliminate/merge/sound_manager.h"
#include "platform/kit/splash.h"
#include "platform/look/text_field.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

namespace {

constexpr float minSplashScreenTime = 6;
constexpr int numOfPages = 4;
constexpr const char* howToPlayTexts[numOfPages][2]{
    {"把点心拖到烤盘的空格里", "成对的点心，点一下就转个方向"},
    {"三个相同的点心连在一起", "就在最后放下的那格合成更高一级"},
    {"三个婚礼蛋糕连在一起", "炸开周围九格，还送一件道具"},
    {"把道具拖到空格里", "清掉九格、一列、一行或一个十字"},
};

constexpr const char* unsignedKey = "UnsignedPlace";  // of the table, whose initials the player hasn't been asked for

look::Panel& menuPanel(Shell& shell, const char* medal, const char* title) {
    SoundManager::PlaySoundEffect(ITEM_SELECT);
    return look::Panel::onto(shell.canvas(), shell.palette).medal(medal).title(title);
}

// The button and the back key share one action, so both sound alike. It holds the panel by
// reference and must not outlive it.
void openWithBack(look::Panel& panel) {
    const auto BackToMenu = [&panel] {
        SoundManager::PlaySoundEffect(BACK_BUTTON);
        panel.close();
    };
    panel.go("ui/back", "返回", BackToMenu).onBackKey(BackToMenu).open();
}

}  // namespace

void MainMenu::awake() {
    // Comes first, so that the table has all its places before the player can open it.
    HighScores::seed();
    object().add<SoundManager>(shell, SoundManager::Scene::menu);
}

void MainMenu::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    std::vector<Picture> pastries;
    for (int level = 0; level < levels; ++level) pastries.emplace_back(pastryOf(static_cast<PieceValue>(level)));
    SplashScreen::onto(panel, {.seconds = minSplashScreenTime, .pieces = pastries});
    panel.pair({"ui/pic", "图解", [this] { HowToPlayMenu::open(shell); }},
               {"ui/trophy", "本机纪录", [this] { HighScoreMenu::open(shell); }});
}

// Not before the first frame: the question stands over the start panel.
void MainMenu::update() {
    // Runs each frame. The call that opens the question also removes the stored place, so later
    // frames find nothing owed and run the empty function.
    GameOver::ShowKeyBoard(shell, [] {});
}

// --- how to play ---

void HowToPlayMenu::open(Shell& shell) {
    look::Panel& panel = menuPanel(shell, "cupcake", "图解");
    // The picture and the two lines are separate spaces of the same panel; the behaviour on the
    // first keeps references to the labels in the second, which turn() rewrites.
    auto& menu = panel.space(440).add<HowToPlayMenu>();
    Object& lines = panel.space(120);
    menu.howToPlayTextLine1 = look::label(lines, {394, 28}, "", look::round(look::rowTitleSize));
    menu.howToPlayTextLine2 = look::label(lines, {394, 96}, "", look::body(look::bodySize, look::ink2));
    // Fills the lines for the first page without a sound.
    menu.turn(0);
    panel.pair({"ui/left", "上一页", [&menu] { menu.turn(-1); }}, {"ui/right", "下一页", [&menu] { menu.turn(1); }});
    openWithBack(panel);
}

void HowToPlayMenu::turn(int pages) {
    if (pages != 0) SoundManager::PlaySoundEffect(ITEM_SELECT);
    // Adding numOfPages keeps a step back from going below zero: from page 0, (0 - 1 + 4) % 4
    // gives 3.
    index = (index + pages + numOfPages) % numOfPages;
    howToPlayTextLine1->text = howToPlayTexts[index][0];
    howToPlayTextLine2->text = howToPlayTexts[index][1];
}

// Each picture is a before and an after, on 3 x 3 tiles.
void HowToPlayMenu::draw(Painter& p) {
    // Nine signs a picture, row by row from the top: a digit is a level, '.' a hollow, '*' icing
    // and '-' a ClearRow power-up.
    constexpr const char* pictures[numOfPages][2]{
        {"...12....", ".1..2...."}, {".1.11....", "....2...."}, {"25.773.74", "*********"}, {"3.54-2.61", "3.5....61"}};
    constexpr float scale = 0.56f;
    for (int side = 0; side < 2; ++side) {
        const Vec2 middle{side ? 226.0f : -226.0f, 40};
        p.roundBox(Rect::centred(middle, {336, 336}), 36, rgb(0xB97834));
        for (int i = 0; i < 9; ++i) {
            // Sign 5 lands in the right column of the middle row: 5 % 3 - 1 is 1, and 1 - 5 / 3 is
            // 0, with y growing upwards.
            const Vec2 at = middle + Vec2{static_cast<float>(i % 3 - 1), static_cast<float>(1 - i / 3)} * pitch * scale;
            const char sign = pictures[index][side][i];
            drawHollow(p, at, scale);
            if (sign == '*') drawIcing(p, at, i, scale);
            else if (sign == '-') drawPowerup(p, at, PowerupType::ClearRow, scale);
            else if (sign != '.') drawPiece(p, at, static_cast<PieceValue>(sign - '1'), scale);
        }
    }
    // The first page shows a pair being turned, so it has the turning sign between its pictures
    // instead of the arrow.
    p.picture(index == 0 ? "ui/refresh" : "ui/arrow-right", Vec2{0, 40}, 76, look::ink);
    // The dots stand at -66, -22, 22 and 66. The 1.5 that centres them fits four pages and has to
    // change with numOfPages.
    for (int page = 0; page < numOfPages; ++page)
        p.circle({44 * (static_cast<float>(page) - 1.5f), -184}, 12, page == index ? look::sunLip : look::sand);
}

// --- the table ---

void HighScoreMenu::open(Shell& shell) {
    look::Panel& panel = menuPanel(shell, "trophy", "本机纪录");
    constexpr const char* medals[]{"1st-place-medal", "2nd-place-medal", "3rd-place-medal"};
    for (int place = 1; place <= HighScores::places; ++place) {
        const auto [score, initials] = HighScores::at(place);
        Object& row = panel.space(120, 16).with<look::Card>(44.0f);
        if (place <= 3) look::sprite(row, {76, 60}, medals[place - 1], 88);
        else look::label(row, {76, 60}, std::to_string(place), look::round(look::rowTitleSize, look::ink2));
        look::label(row, {160, 60}, initials, look::round(look::rowTitleSize, look::ink, Align::Left), 260);
        look::label(row, {740, 60}, look::grouped(score), look::round(look::sectionSize, look::ink, Align::Right), 310);
    }
    openWithBack(panel);
}

void GameOver::GameIsOver(Shell& shell, Ending& ending) {
    const int place = HighScores::add(static_cast<int>(shell.user().score));
    // Also written when it is 0, which replaces a place left from an earlier run. Without a place
    // the ending keeps its usual panel and replay.
    settings().setInt(unsignedKey, place);
    if (place == 0) return;
    // Shared by both functions, which run after this one has returned: the first fills in the
    // note, the second changes its text if it still exists.
    const auto playerScore = std::make_shared<Ref<look::Note>>();
    ending.more = [playerScore, place](look::Panel& result) {
        result.note("trophy", "本机纪录第 " + std::to_string(place) + " 名", true, playerScore.get());
    };
    ending.replay = [&shell, playerScore] {
        if (*playerScore) (*playerScore)->text = "Please Wait...";
        ShowKeyBoard(shell, [&shell] { shell.replay(); });
    };
}

void GameOver::ShowKeyBoard(Shell& shell, std::function<void()> then) {
    const int place = settings().getInt(unsignedKey);
    if (place == 0) return then();
    // Removed before the panel opens. Otherwise the menu's next update would open a second one.
    settings().remove(unsignedKey);
    look::Panel& panel = menuPanel(shell, "trophy", "上榜啦！");
    panel.text("第 " + std::to_string(place) + " 名，留下你的名字吧");
    TextInput& keyBoard = look::textField(panel.space(120), 788, "ui/pencil", "最多三个字");
    // The done key, the button, the back key and a dismissed keyboard all end here. The first
    // closes the panel, and the check stops the others, so the name is signed and `then` runs only
    // once.
    const auto finish = [&panel, place, then](std::string_view name) {
        if (panel.isClosing()) return;
        HighScores::sign(place, name);
        panel.close();
        then();
    };
    keyBoard.onDone = [finish, &keyBoard] { finish(keyBoard.text()); };
    // Without the check, a tap on the button that also dismisses the keyboard could sign with
    // empty initials before the button reads the text.
    keyBoard.onDismissed = [finish] {
        if (!Input::pressed()) finish("");  // a press may be on its way to the button
    };
    panel.go("ui/check", "完成", keyBoard.onDone).onBackKey([finish] { finish(""); });
    panel.fromTop(look::Hud::topInset() + 160).open();
    keyBoard.focus();
}

}  // namespace Tovani::Game::Eliminate::MG
