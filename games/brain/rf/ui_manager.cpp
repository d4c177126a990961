/*
 * Builds the play scene around a field and passes control between the two: touches are turned into
 * field coordinates and handed down, and the field's events come back through react. A run starts
 * by loading the level the user is on; a pass leads through OnShowGameover to OnNext, which stores
 * the next level and leaves. The user's level is counted from 0 and is the state that loading,
 * hints and results share, while the texts show it plus one. The scene's parts are made in awake,
 * so that has to run before anything else here.
 */
#include "games/brain/rf/ui_manager.h"

#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "games/brain/rf/bay.h"
#include "games/brain/rf/progress.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/gameframework/levels/paid_answers.h"
#include "platform/gameframework/levels/testing_level.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RF {

using namespace engine;

namespace {

constexpr PaidAnswers answers{"Durizav"};

Vec2 pointOf(const Touch& touch) { return (touch.position - stage().screen() / 2) / unit; }

}  // namespace

void UIManager::awake() {
    // Both get 1 only while the session count is 0, so a later awake leaves the player's choice of
    // sound alone.
    if (settings().getInt(Constants::PrefsSessionCount) == 0)
        for (Name key : {Constants::PrefsSessionCount, Constants::PrefsIsSoundOn}) settings().setInt(key, 1);
    settings().setInt(availableKey(0), 1);

    const float y = stage().bottomInset + 112;
    const auto surf = [this](float height, int row) {
        object().child("Surf").stretched().add<look::Drawing>(
            [=, this](Painter& p, Rect box) { drawSurf(p, box, height, row, shell.palette); });
    };
    object().stretched();
    surf(y + 110, 0);
    dolphin = &object().child("Dolphin").anchored({0.5f, 0}).at(0, y - 76).add<look::Friend>("dolphin", 320.0f);
    surf(y - 30, 1);
    field = &object().child("Field").add<Field>(shell.palette);
    field->onEvent = [this](const Event& event) { react(event); };

    const ButtonRow row{shell, object(), y - stage().screen().y / 2, 280};
    row.add(-352, {.text = "菜单", .icon = "ui/menu"}, [this] { menu->MenuShow(); });
    hints = &row.add(352, {.icon = "light-bulb"}, [this] { OnHint(); });
    // The hand shows the drag only while no finger is down, the ball is at rest and the level has
    // no hint to offer; otherwise the gesture is empty.
    const auto teaching = [this] {
        const Level& level = field->game.obstacles.currentLevel;
        const bool idle = !field->cursor.finger && !field->game.ball.CanMove;
        return idle && !level.Hint ? look::Gesture::drag({level.from * unit, level.to * unit}) : look::Gesture{};
    };
    const float aboveFloat = stage().screen().y / 2 - stage().bottomInset + 200;
    addStartPrompt(shell, "按住，拖向浮球再松手，一球全中", teaching, aboveFloat);

    menu = &object().child("Menu").add<MenuManager>(shell);
    menu->BtnRewardedAd = [this] { OnHint(), menu->MenuHide(); };
    menu->LoadLevel = [this](int index) {
        // Choosing the level already being played does nothing, so the throw in hand isn't lost.
        if (shell.playing() && index != shell.user().level) LevelLoad(index);
    };
}

void UIManager::startRun() {
    // A testing level counts from 1, with 0 for none, so 3 loads index 2. A stored level out of
    // range is brought back to the nearest one that exists.
    LevelLoad(testingLevel() ? testingLevel() - 1 : std::clamp(shell.user().level, 0, levelCount - 1));
}

void UIManager::LevelLoad(int index) {
    const auto lines = levelLines("Levels");
    // An index past the last line is treated like a line that can't be read: the scene leaves for
    // the menu and the user's level stays as it was.
    const auto level = index < std::ssize(lines) ? Level::read(lines[index]) : std::nullopt;
    if (!level) {
        logWarning("RF has no level ", index + 1);
        return shell.leave(MENU);
    }
    shell.user().level = index;
    field->LevelLoad(*level);
    // A hint that was already paid for is shown again at once, and OnHint then returns before it
    // could charge for it.
    field->hintShown = answers.has(index);
}

void UIManager::update() {
    hints->look.text = HintShop::countText(shell);
    // The dolphin swims along under the ball.
    Vec3 place = dolphin->object().position();
    const float under = field->cursor.shown ? field->game.ball.position.x * 36 : 0;
    // Goes a share of the remaining way in each frame, 3/60 = 0.05 at sixty frames a second, and
    // back to the middle when the cursor isn't shown.
    place.x = mix(place.x, under, 3 * Time::delta);
    dolphin->object().at(place).turned(5 * look::sway(1.6f));
}

look::Readings UIManager::readings() const {
    const Obstacles& now = field->game.obstacles;
    // At least 1, since the progress below divides by it.
    const int all = std::max(1, now.currentLevel.DisappearedFiguresQTY());
    return {.score = concat("第", shell.user().level + 1, "关"),
            .best = concat("浮球 ", now.hitsQTY, "/", all),
            .bestIcon = "",
            .progress = static_cast<float>(now.hitsQTY) / all};
}

std::vector<look::Panel::Choice> UIManager::ways() { return {levelsWay(shell, MENU)}; }

void UIManager::onPress(const Touch& touch) {
    if (shell.playing()) field->Press(pointOf(touch), touch.finger);
}

void UIManager::onDrag(const Touch& touch) {
    // Other fingers are ignored, and with no finger held nothing matches.
    if (field->cursor.finger != touch.finger) return;
    field->cursor.pointer = pointOf(touch);
    if (menu->IsMenuShown() && distance(field->cursor.pointer, field->game.ball.position) > BallBehaviour::BallRadius)
        menu->MenuHide();
}

void UIManager::onRelease(const Touch& touch) {
    // Moves the pointer to the point of release before UnPress is called.
    onDrag(touch);
    if (field->cursor.finger == touch.finger && field->UnPress()) dolphin->cheerUp();
}

void UIManager::onCancel(const Touch& touch) {
    // Lets go without UnPress, unlike a release.
    if (field->cursor.finger == touch.finger) field->cursor.finger.reset();
}

void UIManager::react(const Event& event) {
    const Obstacles& now = field->game.obstacles;
    if (event.kind == Event::disappeared) dolphin->hop();
    if (event.kind == Event::passed) OnShowGameover();
    // A ball that stops after the level is passed has nothing missing to report.
    if (event.kind != Event::stopped || now.isCurrentLevelPassed) return;
    dolphin->droop();
    // Keeps the shout within 300 of the middle sideways, 620 below it and 520 above, wherever the
    // event was.
    const Vec2 at{std::clamp(event.at.x * unit, -300.0f, 300.0f), std::clamp(event.at.y * unit, -620.0f, 520.0f)};
    look::shoutOut(object(), at, concat("还差 ", now.currentLevel.DisappearedFiguresQTY() - event.hits, " 个"),
                   shell.palette, 84);
}

void UIManager::OnHint() {
    if (!shell.playing() || field->hintShown) return;
    if (!field->game.obstacles.currentLevel.Hint) return toast("该级别没有提示！");
    // Paying comes after the other checks, so a level without a hint or one already shown costs
    // nothing. If it fails, nothing is kept or shown.
    if (!HintShop::spend(shell)) return;
    answers.keep(shell.user().level);
    field->hintShown = true;
}

void UIManager::OnShowGameover() {
    // The passed level counted from 1 is also the index of the next one: after index 4 the panel
    // says 5, index 5 is opened and OnNext gets 5, while the answer dropped is that of 4.
    const int number = shell.user().level + 1;
    const bool isTestMode = testingLevel() > 0;
    // A level under test opens nothing and, by the counts field below, isn't counted either.
    if (!isTestMode) settings().setInt(availableKey(number), 1);
    answers.drop(number - 1);
    menu->MenuHide();
    look::shoutOut(object(), {0, 0}, "全中！", shell.palette, 108);
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", number),
                  .more =
                      [this](look::Panel& result) {
                          if (shell.user().action > 0) result.note("1st-place-medal", "新纪录", false);
                      },
                  .next = [=, this] { OnNext(number); },
                  .nextText = number < levelCount ? "下一关" : "选关",
                  .counts = !isTestMode});
}

// Takes an index from 0, so levelCount means the last level was passed. The level isn't loaded
// here: startRun reads it from the user.
void UIManager::OnNext(int index) {
    if (index >= levelCount) return shell.leave(MENU);
    shell.user().level = index;
    shell.leave(MAIN);
}

}  // namespace Tovani::Game::Brain::RF
