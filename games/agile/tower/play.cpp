/*
 * Runs the pancake tower on screen: a tap drops the sliding block, and the outcome drives score,
 * sounds, bursts and the challenge ladder. Each update handles the tap first, then moves the block
 * and the camera. The rung is kept in the user's record and the counts within a challenge in the
 * settings, tied together by the rung number. Starting a run loads both; losing or leaving it
 * stores them, unless the record is already further up.
 */
#include "games/agile/tower/play.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/tower/kitchen.h"
#include "platform/kit/fingers.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::TT {

using namespace engine;

namespace {

// The counts of the current challenge, and which one they belong to.
constexpr const char *countedKey = "RezirudErerevChallenge", *achievedKey = "RezirudErerevAchieved",
                     *gamesKey = "RezirudErerevGames";

}  // namespace

void Play::awake() {
    camera = shell.flatWorld(6.8f);
    shell.hud().misty = true;
    chef = shell.over().child("Friend").at(-410, -170).add<look::Friend>("pancakes", 170);
    shell.over().child("Balloon").ordered(-1).add<look::Drawing>([this](Painter& p, Rect) {
        p.picture("balloon", chef->object().position().xy() + Vec2{0, 215 + chef->raised()}, 230, white,
                  4 * look::sway(1.3f));
    });
    addStartPrompt(shell, "对齐时点一下，放下松饼",
                   [this] { return isFirstTap ? look::Gesture::tap({230, -480}) : look::Gesture{}; });
}

void Play::startRun() {
    game.initialize(dice());
    shell.user().set("perfectScore", 0);
    // Copied once, so the dashed line stays put for the whole run even if best_score changes.
    highestPoint = shell.user().best_score;
    ready.mark();
    loadLevels();
    card = shell.over()
               .child("Challenge")
               .at(0, stage().screen().y / 2 - look::Hud::below() - 140)
               .sized(960, 220)
               .with<look::Card>(52, look::paper);
    look::label(*card, {480, 70}, concat("LEVEL ", levelManager.currentLevelIndex + 1),
                look::round(72, shell.palette.deep));
    look::label(*card, {480, 158}, challengeText(), look::round(42), 900);
    look::pop(*card);
}

std::string Play::challengeText() const {
    std::string text = levelManager.currentChallenge.getDisplayText();
    for (char& letter : text) letter = static_cast<char>(std::toupper(letter));
    return text;
}

void Play::loadLevels() {
    levelManager = levelsOf(shell.user());
    // The counts are stored with the rung they were earned on; if the record names another rung,
    // they belong to a different challenge, and this one starts from zero.
    if (settings().getInt(countedKey) != rungOf(levelManager)) return;
    Challenge& challenge = levelManager.currentChallenge;
    challenge.achievedValue = std::clamp(settings().getInt(achievedKey), 0, challenge.targetValue);
    challenge.gamesPlayed = std::clamp(settings().getInt(gamesKey), 0, challenge.targetGames);
}

// As they would stand if the run ended now.
LevelManager Play::saveLevels(LevelManager levels) {
    // Works on a copy, so the member keeps the state of the run, and saving twice gives the same
    // result instead of counting the game twice.
    levels.onGameOverEvent();
    // On a new phone the account's challenge may have come during the run.
    if (rungOf(levelsOf(shell.user())) > rungOf(levels)) return levels;
    settings().setInt(countedKey, rungOf(levels));
    settings().setInt(achievedKey, levels.currentChallenge.achievedValue);
    settings().setInt(gamesKey, levels.currentChallenge.gamesPlayed);
    shell.user().set("highestPosition", shell.user().best_score);
    shell.user().set("CurrentLevelIndex", levels.currentLevelIndex);
    shell.user().set("CurrentChallengeIndex", levels.currentChallengeIndex);
    shell.save();
    return levels;
}

void Play::onRunLeft(Leaving) { saveLevels(levelManager); }

void Play::update() {
    const bool tapped = pressedOnPlay();
    // Taps in the first 0.2 seconds of a run are ignored. The drop comes before advance, so it is
    // judged at the position the last frame left.
    if (shell.playing() && ready.since() >= 0.2f && tapped) onTapAction();
    game.advance(Time::delta);
    cameraManager.advance(game, Time::delta);
    camera->object().at(blockWidth / 2, cameraManager.y, -10);
    chef->object().at(-410, -130 + 12 * look::sway(1.3f));
    // The fade in draw also reaches zero at 0.5 seconds.
    std::erase_if(brokenBlocks, [](const auto& piece) { return piece.second.since() > 0.5f; });
}

void Play::onTapAction() {
    if (std::exchange(isFirstTap, false)) {
        // The first tap both starts the challenge and drops a block. The start must come first, as
        // a challenge that is still Inactive can't be completed.
        levelManager.onGameStartedEvent();
        card->setActive(false);
    }
    const GameManager::Drop drop = game.drop(dice());
    if (const auto& piece = drop.brokenBlock) {
        brokenBlocks.push_back({*piece, look::Stamp::now()});
        shell.bursts().crumbs({piece->middle(), piece->y()}, look::sunLight, 6);
        sounds().play("slice");
        // Reached by a cut and by a miss, as a miss reports the whole block as broken.
        streak = 0;
    }
    if (!drop.hit) return onGameOverAction();
    // Taken before the events, so announce can tell whether this block moved the ladder on.
    const int rung = rungOf(levelManager);
    shell.user().score = game.score();
    placed.mark();
    levelManager.onScoreEvent();
    if (drop.perfect) onPerfectScoreAction();
    announce(rung, levelManager);
}

void Play::announce(int rungBefore, const LevelManager& levels) {
    if (rungOf(levels) == rungBefore) return;
    sounds().play("success");
    shell.shout({blockWidth / 2, game.oldBlock().y() - 2},
                levels.currentChallengeIndex == 0 ? "升级啦！" : "挑战完成！");
}

void Play::onPerfectScoreAction() {
    const Block& top = game.oldBlock();
    shell.user().set("perfectScore", game.perfectScore);
    levelManager.onPerfectScoreEvent();
    perfects[top.floor].mark();
    for (float x : {top.x, top.right()}) shell.bursts().crumbs({x, top.y()}, shell.palette.shaded(), 7);
    shell.bursts().spark({top.middle(), top.y()}, 180);
    // streak is raised inside this argument and read by the sound below, so the order counts: the
    // first perfect shows no number, the second ×2.
    shell.shout({top.middle(), top.y() + 1.3f}, ++streak > 1 ? concat("完美 ×", streak) : "完美", 84);
    sounds().play("syrup", {.variant = streak});
    chef->hop();
}

void Play::onGameOverAction() {
    chef->droop();
    camera->shake(0.06f);
    sounds().play("fail");
    shell.endRun({.reason = "松饼落空了", .facts = {{"sparkles", "完美", concat(game.perfectScore)}}, .delay = 1.1f});
    // A challenge completed during the run has already moved the member's rung and isn't shouted
    // again; one that needed this finished game moves only in the returned copy, so it is
    // announced here.
    announce(rungOf(levelManager), saveLevels(levelManager));
}

void Play::draw(Painter& p) {
    const Rect seen = camera->visible();
    drawKitchen(p, seen, shell.palette);
    if (!isFirstTap && highestPoint >= 1) drawHighestPointer(p, seen);
    for (const Block& block : game.tower) {
        if (block.y() < seen.y - 0.5f || block.y() > seen.top() + 0.5f) continue;
        const float depth = static_cast<float>(game.score() - block.floor);
        const auto perfect = perfects.find(block.floor);
        // The top block dips fully, the one below it by three quarters, and from four blocks down
        // nothing moves.
        p.push({0, -0.1f * placed.hump(0.22f) * clamp01(1 - depth / 4)});
        drawPancake(p, block, perfect == perfects.end() ? 0 : perfect->second.share(0.4f), shell.palette);
        p.pop();
    }
    if (!game.isGameOver) {
        const Block& block = game.activeBlock;
        drawPancake(p, block, 0, shell.palette);
        const float butter = std::min(0.5f, block.width * 0.6f);
        p.roundBox(Rect::centred({block.middle(), block.y() + 0.33f}, {butter, 0.2f}), std::min(0.07f, butter / 2),
                   look::sun);
    }
    for (const auto& [piece, cut] : brokenBlocks) {
        p.push({0, -2 * cut.since()});
        p.pushAlpha(clamp01((0.5f - cut.since()) / 0.3f));
        drawPancake(p, piece, 0, shell.palette);
        p.popAlpha();
        p.pop();
    }
}

void Play::drawHighestPointer(Painter& p, Rect seen) const {
    // The top edge of that block, since Block::y() is its middle: a best of 10 gives 5.25.
    const float y = blockBaseHeight + blockHeight * static_cast<float>(highestPoint);
    for (float x = seen.x; x < seen.right(); x += 0.4f) p.line({x, y}, {x + 0.2f, y}, 0.05f, shell.palette.pop);
    // Scaled so that the sign can be laid out in units of 1/1080 of the visible width.
    p.push({seen.right() - 1.15f, y}, 0, Vec2{1, 1} * (seen.w / 1080));
    p.roundBox(Rect::centred({}, {290, 76}), 38, look::paper);
    p.picture("trophy", Vec2{-100, 0}, 54);
    p.text(concat("本局 ", game.score()), {28, 0}, look::round(42));
    p.pop();
}

}  // namespace Tovani::Game::Agile::TT
