/*
 * Runs a level from start to end. StartGame stores level and goal, makes the board and shows a
 * card before the gems are dealt; when no group is left, finish blinks the remaining gems, counts
 * the bonus down, adds it and then either starts the next level or ends the run. The waiting steps
 * are coroutines that run one after another, and the goal lives in the user's data, where the
 * sign, the praise and the final check read it.
 */
#include "games/eliminate/zaz/level_control.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "games/eliminate/zaz/pop_props.h"
#include "platform/look/meter.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

// Must run before anything reads goalScore(), which only returns the number stored here.
void LevelControl::enter(int level) {
    main.shell.user().level = level;
    main.shell.user().set("goalScore", GetGoalScore(level));
}

void LevelControl::StartGame(int level) {
    // Comes first because the card's text is made from the level and goal set here.
    enter(level);
    main.board = Board::dealt(dice());  // who leaves during the banner finds it again
    run(WaitPlayLevelInfo());
}

// The card stays until the caller destroys it.
Object& LevelControl::openCard(float y, std::string above, std::string below) {
    Object& card = object().child("Card").sized(720, 300).at(0, y);
    card.add<look::Drawing>([](Painter& p, Rect box) {
        look::floatShadow(p, box, 64);
        look::lipBox(p, box, 64, look::paper, look::paper, look::sand, 14);
    });
    look::label(card, {360, 106}, std::move(above), look::round(96));
    look::label(card, {360, 222}, std::move(below), look::round(52, look::ink2));
    look::pop(card);
    return card;
}

Routine LevelControl::WaitPlayLevelInfo() {
    Object& panelNext = openCard(40, fill(" 第 {0} 关 ", main.shell.user().level), fill("目标：{0} 分 ", goalScore()));
    sounds().play("star");
    co_await seconds(2.8f);
    co_await panelNext.fadeTo(0, 0.2f);
    panelNext.destroy();
    // Only now are the gems put on the screen, about three seconds after the card came up.
    main.deal();
}

void LevelControl::LevelFinished() {
    auto left = main.board.gems();
    // The gems burst in this order, the reverse of the one gems() gives.
    std::ranges::reverse(left);
    run(finish(std::move(left)));
}

// The list is taken by value, because the coroutine goes on after LevelFinished has returned and
// its own list is gone.
Routine LevelControl::finish(std::vector<Index> left) {
    const int count = static_cast<int>(left.size());
    main.CancelAllOtherSelectedBlocks();
    Object& panel = openCard(240, fill("奖励 {0} 分", rewardFor(0)), fill("剩余 {0}  个宝石", count));
    co_await WaitBlink(left);
    co_await WaitCheckReward(left, *panel.findBelow<Label>());
    panel.destroy();

    GameUser& user = main.shell.user();
    // Added only after the animation, while main.board still holds the left gems. A run saved in
    // between therefore has neither lost nor gained the bonus: once continued, deal() finds no
    // group and ends the level again.
    user.score += rewardFor(count);
    if (user.score > goalScore()) {
        // Stored before StartGame, so it is the score at the start of the next level, to which a
        // revive goes back.
        user.set("prevScore", user.score);
        main.effects->bird->hop();
        sounds().play("firework");
        StartGame(user.level + 1);
    } else {
        PlayGameover();
    }
}

Routine LevelControl::WaitBlink(std::vector<Index> left) {
    co_await seconds(0.5f);
    for (int blink = 0; blink < 10; ++blink) {
        co_await seconds(0.1f);
        // The last round, blink 9, is odd and so leaves the gems unmarked.
        for (Index cell : left) main.blocks[cell]->selected = blink % 2 == 0;
    }
}

// Shows the bonus shrinking as the gems burst. It changes only the label and the screen; finish
// adds the points itself.
Routine LevelControl::WaitCheckReward(std::vector<Index> left, Ref<Label> reward) {
    int rewardValue = rewardFor(0);
    reward->text = fill("奖励{0}", rewardValue);
    if (left.empty()) {
        sounds().play("applause");
        Good("全部消除！").fadeTo(0, 0.5f).delay(1);
    } else {
        co_await seconds(0.2f);
    }
    for (int k = 1; k <= std::ssize(left); ++k) {
        // Once the reward has run out there is no more waiting, so the remaining gems burst
        // together.
        if (rewardValue > 0) {
            reward->object().punch(0.25f, 0.2f);
            co_await seconds(0.2f);
            rewardValue = rewardFor(k);
            reward->text = fill("奖励{0}", rewardValue);
            sounds().play("gem", {.variant = k});
        }
        main.burst(left[k - 1]);
    }
    reward->object().punch(0.25f, 0.2f);
    co_await seconds(2);
}

void LevelControl::PlayGameover() {
    const GameUser& user = main.shell.user();
    // The record test needs the best values from before this run is registered, so it is made
    // ahead of endRun.
    const int score = user.score;
    // After a new best level the medal shows until the next registration, also for a run that brought none.
    const bool isRecord = user.level > user.best_level || score > user.best_score;
    // A lost run must not be offered for "continue".
    SetCacheData({});
    main.effects->bird->droop();
    main.shell.endRun({.title = isRecord ? "" : "游戏结束",
                       .reason = "没超过目标分",
                       .tellsBest = !isRecord,
                       .facts = {{"gem-stone", "得分", look::grouped(score)},
                                 {"glowing-star", "本关目标", look::grouped(goalScore())}},
                       .buttons = {main.props->revive()},
                       .delay = 0.6f});
}

void LevelControl::showAction() {
    const GameUser& user = main.shell.user();
    // The exchange runs only when the goal is reached. It notes this level and yields the one
    // noted before, so a second call in the same level returns here.
    if (user.score < goalScore() || std::exchange(praised, user.level) == user.level) return;
    sounds().play("pass");
    main.effects->bird->hop();
    Good("目标达成！").fadeTo(0, 0.1f).delay(1).loop(7, true);
}

Object& LevelControl::Good(std::string praise) {
    Object& good = object().child("Good").at(0, -80).turned(-4);  // clear of the bonus card
    good.add<Label>(std::move(praise), look::shout(main.shell.palette, 132)).style.color = look::sunLight;
    look::pop(good).then([&good] { good.punch(0.2f, 0.5f); });
    good.destroy(1.7f);
    return good;
}

void LevelControl::draw(Painter& p) {
    const look::Palette& c = main.shell.palette;
    const GameUser& user = main.shell.user();
    const Rect sign{-492, 548, 548, 164}, bar{sign.x + 32, sign.y + 28, sign.w - 64, 32};
    // The max keeps a goal of 0 from dividing by zero. A score of 300 with a goal of 1200 fills a
    // quarter of the bar.
    const float share = clamp01(static_cast<float>(user.score) / std::max(1, goalScore()));
    p.roundBox(sign, 44, c.deep.alpha(0.72f));
    p.text(concat("第 ", user.level, " 关"), {bar.x, sign.y + 110}, look::round(50, look::white, Align::Left));
    TextStyle goal = look::round(44, share < 1 ? look::sunLight : c.lit(), Align::Right);
    goal.width = 280;
    p.text(concat("目标 ", goalScore()), {bar.right(), sign.y + 110}, goal);
    look::drawMeter(p, bar, share, share < 1 ? look::sun : c.main, c.field.alpha(0.5f));
}

}  // namespace Tovani::Game::Eliminate::ZAZ
