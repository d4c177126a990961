/*
 * Runs one level against the clock. startRun() reads the map, builds the table, the meter, the
 * locomotive and the buttons, and hands the table two callbacks. From then on touches go to the
 * table, while update() lets time pass and checks for the end. GameWin() comes from the table's
 * callback and GameOver() from update(), and both close the run through shell.endRun(). Without a
 * map the table pointer stays null, so whatever may run in that state has to test it first.
 */
#include "games/brain/cn/play.h"

#include "engine/sound/sound.h"
#include "games/brain/cn/path_search.h"
#include "games/brain/cn/progress.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/panels/help_panel.h"
#include "platform/kit/faded_load.h"
#include "platform/look/meter.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CN {

using namespace engine;

namespace {

constexpr float hurry = 5;  // seconds before the end, from which the clock is heard

}  // namespace

void Play::awake() { Settings::keepSound(shell); }

void Play::startRun() {
    GameUser& user = shell.user();
    // Written back to the user, so GameWin() and the readings later see a level from 1 to 200.
    user.level = std::clamp(user.level, 1, levelsOfASize);
    const auto map = getObjectMap(GetMap(user), user.level);
    // Leaves before the table exists, which is why update(), draw(), readings() and onPause()
    // check for null.
    if (!map) return shell.leave(MENU);

    constexpr float below = 253;  // the prompt and the buttons
    const Rect room = freeRoom();
    table = &object().child("Table").add<Table>(shell.palette, *map);
    // The rug shrinks when the room is too low for it and the controls. In the tightest case its
    // lower edge lies 253 above the floor of the room, the prompt at 175 and the buttons at 53.
    const float whole = table->rug().h / 2, half = std::min(whole, room.h / 2 - below);
    const float middle = std::max(room.centre().y - 52, room.y + half + below);
    table->object().at(0, middle).scaled(half / whole);
    // The callbacks look up train when they run, so it may be created after them, but it must
    // exist before the first touch.
    table->onStation = [this] { train->hop(); };
    table->onWin = [this] { GameWin(); };
    bar = {-492, middle + half + 52, 984, 40};
    train = &object().child("Train").at(bar.right() - 90, bar.top() - 16).add<look::Friend>(shell.spec.friendIcon, 180);
    numberNextText =
        &object().child("Prompt").at(0, middle - half - 78).add<Label>("", look::round(54, shell.palette.deep));
    addControls(std::max(room.y + 48, middle - half - 200));

    // Searching for a solution is left to the very first level of a new player, the one case in
    // which the hand shows the whole way.
    if (user.total_completed == 0 && user.level == 1 && map->size == sizes[0])
        for (Index cell : PathSearch(*map).solve()) shownWay.push_back(table->layout.centre(cell));
    table->object().child("Hand").add<look::Hand>([this] { return lesson(); });
    if (Settings::ShowTutorial()) ShowTuto();
}

void Play::addControls(float y) {
    const auto add = [&](float x, const char* icon, void (Play::*action)()) {
        auto& button = object().child(icon).sized(106, 106).at(x, y).add<look::IconButton>(icon);
        // Taps do nothing once the run has ended, so Back() and ShowTuto() can count on a table.
        button.onTapped = [this, action] {
            if (shell.playing()) (this->*action)();
        };
        return &button;
    };
    add(-439, "ui/grid", &Play::Back);
    add(309, "ui/question", &Play::ShowTuto);
    soundButton = add(439, "ui/volume", &Play::ChangeSound);
    ButtonRow{shell, object(), y, 594}.addRestart(-65, [this] { table->ReNew(); });
}

// Asked by the hand for what to show now. Before the first cell it is the solution; later it is
// the way back, for a stuck player with at most two completed levels.
look::Gesture Play::lesson() const {
    const GamePlaying& game = table->game;
    if (!shell.playing() || tutorial || table->isHeld()) return {};
    if (game.length() == 0) return look::Gesture::drag(shownWay, 0.28f);
    if (!game.isStuck() || shell.user().total_completed > 2) return {};
    std::vector<Vec2> back;
    // The last three cells from the end backwards: a path of 7 cells gives 6, 5 and 4. A path of
    // one cell has no way back to show.
    for (int i = game.length() - 1; i >= std::max(0, game.length() - 3); --i)
        back.push_back(table->layout.centre(game.listArrayScript[i]));
    return back.size() > 1 ? look::Gesture::drag(back, 0.4f) : look::Gesture{};
}

void Play::update() {
    if (!table) return;
    GamePlaying& game = table->game;
    numberNextText->text = game.prompt();
    soundButton->icon = shell.user().sound > 0 ? "ui/volume" : "ui/volume-off";
    // The clock stands still while the help is open and during the fade out of the scene.
    if (!shell.playing() || tutorial || leaving) return;
    const float before = std::ceil(game.timeLeft());
    game.advance(Time::delta);
    // Sounds when the rounded-up seconds drop to 5, 4, 3, 2 or 1. From 5.01 to 4.99 they go from 6
    // to 5, which counts; the drop from 1 to 0 is left to GameOver().
    if (before <= hurry + 1 && before > 1 && std::ceil(game.timeLeft()) < before) sounds().play("count");
    // The locomotive starts at the right end, at 402, and reaches -402 when the time is up.
    train->object().at(mix(bar.x + 90, bar.right() - 90, game.timeLeft() / game.duration), bar.top() - 16);
    // isGameOver() holds for a win too. It is the playing() check above that keeps a won level
    // from also being lost.
    if (game.isGameOver()) GameOver();
}

void Play::draw(Painter& p) {
    if (!table) return;
    const GamePlaying& game = table->game;
    const Color color =
        game.timeLeft() > hurry ? shell.palette.pop : mix(look::berry, look::sun, 0.3f + 0.3f * look::sway(12));
    look::drawGlossyMeter(p, bar, game.timeLeft() / game.duration, color, shell.palette.deep.alpha(0.16f));
    for (float x = bar.x + 32; x < bar.right() - 20; x += 48)
        p.roundBox({x, bar.y + 9, 10, 22}, 5, look::white.alpha(0.5f));
    if (game.timeLeft() <= 0) return;
    // Four puffs a quarter of a cycle apart. Each drifts to the right, behind the train, and grows
    // from 10 to 32 while it fades to nothing.
    for (int puff = 0; puff < 4; ++puff) {
        const float age = look::wrapped(static_cast<float>(Time::sinceSceneLoad) * 0.6f + puff * 0.25f, 1);
        p.circle(train->object().position().xy() + Vec2{-42 + 120 * age * age, 160 + train->raised() + 56 * age},
                 10 + 22 * age, look::white.alpha(1 - age));
    }
}

look::Readings Play::readings() const {
    if (!table) return {};
    const GamePlaying& game = table->game;
    // The seconds are rounded up, so the counter shows 0 only when the time is really over.
    return {.score = concat(shell.user().level),
            .best = concat(game.length(), " / ", game.totalBox),
            .bestIcon = "",
            .progress = static_cast<float>(game.length()) / static_cast<float>(game.totalBox),
            .counters = {{"stopwatch", 0, concat(static_cast<int>(std::ceil(game.timeLeft())))}}};
}

std::vector<look::Panel::Choice> Play::ways() { return {levelsWay(shell, MENU)}; }

void Play::onPause(bool) {
    if (table) table->letGo();
}

void Play::ShowTuto() {
    // Otherwise the finger that was laying track would go on doing so under the panel.
    table->letGo();
    if (!tutorial) tutorial = showHelp(shell.canvas(), shell.spec);
}

void Play::ChangeSound() {
    const bool on = shell.user().sound < 1;
    shell.user().sound = on;
    shell.save();
    sounds().muteEffects(!on);
}

bool Play::onBack() {
    if (!shell.playing()) return false;
    Back();
    return true;
}

void Play::Back() {
    // A second call during the fade does nothing, and the same flag stops the clock in update().
    if (std::exchange(leaving, true)) return;
    table->letGo();
    leaveFaded(shell, std::string(MENU));
}

void Play::GameWin() {
    const int level = shell.user().level;
    const bool last = level >= levelsOfASize;
    sounds().play("SoundWin");
    train->every(0.1f, 0.5f, [this] { train->hop(); });
    Settings::notePassed(table->map.size, level);
    const auto next = [this, level, last] {
        // The level moves on only when the player chooses to continue, so the result still belongs
        // to the level just won.
        if (!last) shell.user().level = level + 1;
        shell.leave(last ? HOME : MAIN);
    };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat(sizeName(table->map.size), "  第 ", level, " 关"),
                  .next = next,
                  .nextText = last ? "完成" : "下一关",
                  .delay = table->rideSeconds() + 0.3f,
                  .fanfare = false});
}

void Play::GameOver() {
    sounds().play("SoundLose");
    train->droop();
    numberNextText->object().setActive(false);  // it would lie behind the captions of the result
    look::refuse(table->object());
    // At least 1 here, since a path over all cells would have been a win.
    const int left = table->game.totalBox - table->game.length();
    shell.endRun({.outcome = Outcome::lost,
                  .title = left > 5 ? "游戏结束" : "差一点",
                  .reason = concat("时间到了，还差 ", left, " 格"),
                  .facts = {{"locomotive", "本关", concat(shell.user().level)},
                            {"trophy", "最佳", concat(GetBestLevel(shell.user(), table->map.size))}},
                  .delay = 0.9f});
}

}  // namespace Tovani::Game::Brain::CN
