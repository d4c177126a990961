/*
 * Runs the play scene around one Board: chooses the level, steps the board, turns its events into
 * sounds, flashes and effects, draws it and ends the run. Each frame, update first pays off the
 * elapsed time in fixed steps, then shows the events those steps left, then looks for a win, a
 * loss or a level-up. Presses and drags of a single finger are turned into cells for Touch::point.
 * startLevel makes the board, and until it has done so update, draw and readings return early.
 */
#include "games/puzzles/diamondclassic/ui_manager.h"

#include "engine/core/concat.h"
#include "engine/scene/ease.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/puzzles/diamondclassic/garden.h"
#include "games/puzzles/diamondclassic/touch.h"
#include "platform/account/notices.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/look/meter.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::DiamondClassic {

using namespace engine;

namespace {

constexpr float hurry = 10;  // the clock's last seconds

/// How much of a bar, `X` cells long, has unrolled after so many seconds.
float brScale(float X, float seconds) {
    const float unrolled = 31.6f * seconds;
    // The bar grows by 31.6 cells a second and snaps to full once no more than 0.45 of a cell is
    // missing. A bar of 10 cells stands at 0.316 after 0.1 s and at 1 from about 0.3 s.
    return X - unrolled > 0.45f ? unrolled / X : 1;
}

}  // namespace

void UIManager::awake() {
    UIButtonRank::playMode = int(MapLoader::Mode);
    shell.user().set("play_mode", int(MapLoader::Mode));  // the shell asks by it whether to tell the farm's task
    object().stretched().add<SharedSwitches>(shell, switchKeys);
    // The children sit in the object's own space, while draw shifts by middle first. Adding middle
    // here keeps the unicorn on the cloud that drawTimeBar paints at unicornPlace.
    unicorn = object().child("Unicorn").at(unicornPlace + middle).add<look::Friend>(shell.spec.friendIcon, 190.0f);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    praise = object().child("Praise").at(0, 330).add<UIAction>(shell.palette);
    object().child("Hand").add<look::Hand>([this] { return firstMove(); });
}

void UIManager::startRun() {
    const GameUser& user = shell.user();
    if (arcade()) {
        // Levels count from 1 and the records from 0, so level 5 reads entry 4. With no level
        // chosen, nextToPlay picks one, and the line after writes its number back to MapLoader.
        MapPlayer =
            MapLoader::level > 0 ? DataLoader::DataPlayer(user).at(MapLoader::level - 1) : DataLoader::nextToPlay(user);
        MapLoader::level = MapPlayer.Level;
        WorldData::world = worldOf(MapPlayer.Level);
    } else {
        MapPlayer = {.Name = "classic", .UnLocked = true, .HightScore = classicBest(user)};
    }
    sounds().playMusic("crystal");
    startLevel(0);
}

// Called with 0 for a new run and with the running score when classic play moves up a level. If
// the map can't be read, the board is left as it was and the player is sent home.
void UIManager::startLevel(int64_t score) {
    const auto map = CellScript::mapReader(MapPlayer.Name);
    if (!map) {
        toast("这一关打不开");
        return shell.goHome();
    }
    board = std::make_unique<Board>(*map, MapLoader::Mode, levelTime(MapPlayer.Level), dice(), score);
    // The count at the start is kept because readings divides by it to get the share of slabs
    // already broken.
    cellCount = board->CellNotEmpty;
    shell.user().level = MapPlayer.Level;
    shell.user().set("score", score);
    // Flashes are timed by the age of the board they came from, so they must not outlive it.
    flashes.clear();
    banner = {concat("第 ", shownNumber(MapPlayer.Level), " 关"),
              arcade() ? "在石板上消除，敲碎所有石板" : "不限时间，攒满进度就升级", 0, 2};
}

void UIManager::update() {
    if (!board) return;
    const float before = board->time;
    // Steps are rounded to the nearest whole one and the rest is carried over, even below zero.
    // Two frames of 1.4 steps each give one step, then two, and leave -0.2 owed.
    for (owed += Time::delta; owed > frameTime / 2; owed -= frameTime) board->step();
    for (const Event& event : board->takeEvents()) show(event);
    std::erase_if(flashes, [this](const Flash& flash) { return board->age() - flash.began > 0.5f; });
    // The garden's light eases towards 1 before the jewels start to spawn and after a win, and
    // otherwise towards 0.45 of the progress. The clamp makes a frame longer than a quarter of a
    // second land on the target instead of overshooting it.
    light +=
        ((board->IsWin || !board->spawnStart ? 1 : 0.45f * *readings().progress) - light) * clamp01(4 * Time::delta);
    // Stepping and events go on above even when the shell is no longer playing; the score and the
    // end of the run are handled only while it is.
    if (!shell.playing()) return;
    // Ticks once for each whole second crossed: going from 7.01 to 6.99 turns 7 into 6 and sounds.
    if (board->time < hurry && int(board->time) < int(before)) sounds().play("count");
    shell.user().set("score", board->score);
    shell.user().set("scorebar", board->scorebar);
    if (board->IsWin) ShowWin();
    else if (board->IsLose) ShowLose();
    else if (board->levelledUp) ++MapPlayer.Level, startLevel(board->score);
}

void UIManager::show(const Event& event) {
    flashes.push_back({event, board->age()});
    const auto play = [](const char* sound) { sounds().play(sound); };
    switch (event.kind) {
        // The sound changes every four combos and stays at variant 8 from combo 32 on.
        case Event::clearSound: sounds().play("clear", {.variant = std::min(board->Combo / 4, 8)}); break;
        case Event::number:
            // Praise comes at 4, 6, 8 and so on, and not once the game is over.
            if (event.value >= 4 && event.value % 2 == 0 && !board->over()) praise->onAttack(event.value);
            break;
        case Event::boom: play("bomb"), object().shake(9, 0.25f); break;
        case Event::rowLighting:
        case Event::columnLighting: play("elec"); break;
        case Event::lightingPoint: play("blitz"), unicorn->hop(); break;
        case Event::powerUp: play("power"); break;
        // The first real swap also puts away the hand that firstMove shows.
        case Event::swap: play("flick"), swapped = true; break;
        case Event::unswap: play("unswap"); break;
        case Event::ice: play("ice"); break;
        case Event::lock: play(event.value ? "lock" : "ice"); break;
        case Event::deal: play("whoosh"), unicorn->cheerUp(); break;
        case Event::clock:
            play("collect");
            look::shoutOut(object(), placeOf(event.at) + middle + Vec2{0, 110},
                           concat("+", int(Jewel::BonusTime), "秒"), shell.palette);
            // The flight ends about where drawTimeBar paints the alarm clock, at -448 by 712 from
            // the board's middle.
            bursts->flight("alarm-clock", placeOf(event.at) + middle, Vec2{-450, 700} + middle, 4);
            break;
        case Event::noMove:
            // The banner stays for noMoveSeconds, the same wait after which Touch deals new jewels
            // in arcade play.
            play("no-more"), unicorn->droop();
            banner = {"无路可走", arcade() ? "马上重新发宝石" : "没有可以交换的宝石了", board->age(),
                      Touch::noMoveSeconds};
            break;
        case Event::star: play("star"), unicorn->hop(); break;
        case Event::levelUp: play("garden"), unicorn->hop(), bursts->confetti(); break;
        default: break;
    }
}

void UIManager::ShowWin() {
    const int level = MapPlayer.Level, bonus = timeBonus(board->time);
    const int64_t score = board->score + bonus;
    // MapPlayer is this scene's own copy and still holds the earlier best, so saving the new score
    // does not disturb the comparison. Equalling the best is no record.
    const bool medal = score > MapPlayer.HightScore;
    SavePlayer(level, score);
    sounds().play("garden");
    unicorn->hop();
    // Relies on the board having a starwin whenever it reports a win.
    const Vec2 star = onScreen(board->starwin->PosMap);
    bursts->spark(star, 150);
    for (float x : {-450.0f, -150.0f, 150.0f, 450.0f}) bursts->flight("star", star, {x, 90 - object().size().y / 2}, 3);
    const auto next = [this, level] {
        if (level == levelCount) return shell.leave(GlobalConsts::SCENE_HOME);
        // startRun reads this level when the play scene opens again; after the last level there is
        // none to set and the player goes home.
        MapLoader::level = level + 1;
        shell.leave(GlobalConsts::SCENE_PLAY);
    };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("第 ", shownNumber(level), " 关 · ", look::grouped(double(score)), " 分"),
                  .stars = starsOf(score),
                  .facts = {{"alarm-clock", "时间奖励", look::grouped(bonus)},
                            {medal ? "1st-place-medal" : "trophy", medal ? "新纪录" : "最佳",
                             look::grouped(double(std::max(score, MapPlayer.HightScore)))}},
                  .next = next,
                  .nextText = level == levelCount ? "全部通关" : "下一关",
                  .delay = 1.7f,
                  .fanfare = false});
}

void UIManager::ShowLose() {
    unicorn->droop();
    sounds().play("fail");
    if (!arcade()) {
        // endRun works with the best score set here; keepClassicBest is called only after it.
        shell.user().set("best_score", classicBest(shell.user()));
        shell.endRun({.reason = "没有可以交换的了", .delay = 1.5f, .chest = false});
        return keepClassicBest(shell.user());
    }
    const bool timeUp = board->time <= 0;
    if (timeUp) sounds().playMusic("dusk");
    // The wording follows the slabs left: more than 5 is a plain end, 5 or fewer a near miss, and
    // with 0 only the star was still on its way down.
    shell.endRun({.outcome = Outcome::lost,
                  .title = board->CellNotEmpty > 5 ? "游戏结束" : "差一点",
                  .reason = timeUp ? "时间到了" : "没有可以交换的了",
                  .figure = board->CellNotEmpty > 0 ? concat("还剩 ", board->CellNotEmpty, " 块石板") : "星星还没到底",
                  .facts = {{"gem-stone", "得分", look::grouped(double(board->score))},
                            {"trophy", "最佳", look::grouped(double(MapPlayer.HightScore))}},
                  .delay = 1.0f});
}

void UIManager::onPress(const engine::Touch& touch) {
    if (finger || !board || !shell.playing()) return;
    finger = touch.finger;
    Touch::point(*board, cellAt(fromMiddle(touch)), true);
}

// A quick finger is past the neighbour in one frame: it counts as far as the neighbour.
void UIManager::onDrag(const engine::Touch& touch) {
    // finger is set only after onPress has found a board, so the board needs no null test here.
    // Once a swap has been tried the selection is gone, and the rest of the same drag does
    // nothing.
    if (finger != touch.finger || !shell.playing() || !board->JewelSelected) return;
    const Index from = board->JewelSelected->PosMap;
    const Vec2 way = fromMiddle(touch) - placeOf(from);
    if (cellAt(fromMiddle(touch)) == from || distance(touch.position, touch.start) < 24) return;
    // The longer side of the way decides, so 130 right and 40 down is one step right; a tie goes
    // up or down.
    const Index step =
        std::fabs(way.x) > std::fabs(way.y) ? Index{way.x > 0 ? 1 : -1, 0} : Index{0, way.y > 0 ? 1 : -1};
    Touch::point(*board, from + step, false);
}

void UIManager::onRelease(const engine::Touch& touch) {
    if (finger == touch.finger) finger.reset();
}

void UIManager::onPause(bool paused) { sounds().playMusic(paused ? "dew" : "crystal"); }

// The hand shows only to a player with no best level or score, while no finger is down and no swap
// has been made. It needs the two cells in SupportObj, so it waits until the search for a move has
// found some.
look::Gesture UIManager::firstMove() const {
    const GameUser& user = shell.user();
    if (swapped || finger || !shell.playing() || !board || !board->SupportObj || user.best_level + user.best_score > 0)
        return {};
    return look::Gesture::drag({onScreen((*board->SupportObj)[0]), onScreen((*board->SupportObj)[1])});
}

look::Readings UIManager::readings() const {
    if (!board) return {};
    std::string best = concat("第 ", shownNumber(MapPlayer.Level), " 关");
    std::string icon;
    if (MapPlayer.HightScore > 0) best += " · 最佳 " + look::grouped(double(MapPlayer.HightScore)), icon = "ui/trophy";
    // progress must stay set whenever there is a board, since update and drawTimeBar dereference
    // it unchecked. With 10 of 40 slabs left it is 0.75.
    return {.score = look::grouped(double(board->score)),
            .best = best,
            .bestIcon = icon,
            .progress = arcade() ? 1 - float(board->CellNotEmpty) / float(cellCount)
                                 : clamp01(float(board->scorebar) / Board::timeValue)};
}

std::vector<look::Panel::Choice> UIManager::ways() {
    if (!arcade()) return {};
    return {{"ui/grid", "关卡", [this] { shell.goHome(); }}};
}

std::string UIManager::homeScene() const {
    return arcade() ? GlobalConsts::SCENE_MAP_SELECT : GlobalConsts::SCENE_HOME;
}

void UIManager::paintWorld(Painter& p, Rect screen, const look::Palette& palette) {
    const auto* play = stage().find<UIManager>();
    const int level = play ? play->MapPlayer.Level : 1;
    // Classic levels go round the worlds, so the level after the last world starts again at the
    // first. Without a play scene the garden is that of level 1, with no light.
    drawGarden(p, screen, palette, arcade() ? worldOf(level) : (level - 1) % worldCount, play ? play->light : 0);
}

void UIManager::draw(Painter& p) {
    if (!board) return;
    p.push(middle);
    drawTimeBar(p);
    drawBoard(p, *board, shell.palette);
    // Two passes over the flashes put the numbers on top of all the others.
    for (bool numbers : {false, true})
        for (const Flash& flash : flashes)
            if ((flash.event.kind == Event::number) == numbers) drawFlash(p, flash, board->age(), shell.palette);
    drawBanner(p);
    p.pop();
}

// The clock and what is left to do; in classic play the way to the next level.
void UIManager::drawTimeBar(Painter& p) const {
    constexpr float y = 712;
    const Rect pill{-500, y - 48, 800, 96};
    look::drawCloud(p, unicornPlace + Vec2{8, 10}, 220, white);
    p.roundBox(pill, 48, look::paper);
    const bool late = arcade() && board->time < hurry, hunt = board->starwin;
    Rect bar{arcade() ? -296.0f : -400.0f, y - 17, !arcade() ? 660.0f : hunt ? 290.0f : 380.0f, 34};
    // The bar is kept at least as wide as it is high, so its first moments show a stub of 34 and
    // not a sliver.
    bar.w = std::max(bar.h, bar.w * brScale(bar.w / cellSide, board->age()));
    const float share = arcade() ? clamp01(board->time / levelTime(MapPlayer.Level)) : *readings().progress;
    look::drawMeter(p, bar, share, late ? look::berry : shell.palette.main, look::sand);
    p.picture(arcade() ? "alarm-clock" : "gem-stone", Vec2{-448, y}, 66, white, late ? 12 * look::sway(22) : 0);
    if (!arcade()) return;
    // Rounded up, so a clock with 0.2 s left still reads 1.
    p.text(concat(int(std::ceil(board->time))), {-356, y}, look::round(50, late ? look::berry : look::ink));
    if (hunt) p.picture("star", Vec2{46, y}, 66 + 6 * look::sway(6));
    else drawSlab(p, {146, y}, 56, 1);
    p.text(hunt ? "送到底部" : concat(board->CellNotEmpty), {hunt ? 176.0f : 228.0f, y}, look::round(hunt ? 44 : 50));
}

void UIManager::drawBanner(Painter& p) const {
    const float age = board->age() - banner.began;
    if (age >= banner.seconds) return;
    // Fades over the last fifth of a second: with 0.1 s left the alpha is 0.5.
    p.pushAlpha(clamp01(5 * (banner.seconds - age)));
    p.push({0, 120}, 0, Vec2{1, 1} * look::popSize(age));
    look::lipBox(p, Rect::centred({}, {820, 320}), 72, look::paper, look::paper, look::sand, 16);
    for (int type = 0; type < 6; ++type)
        p.picture(jewelPicture(type), Vec2{110 * (float(type) - 2.5f), 166 + 8 * look::sway(5, type)}, 96);
    p.text(banner.title, {0, 24}, look::round(look::gameTitleSize));
    p.text(banner.note, {0, -92}, look::body(look::bodySize, look::ink2));
    p.pop();
    p.popAlpha();
}

}  // namespace Tovani::Game::DiamondClassic
