/*
 * Runs the sliding puzzle through an endless cycle of pictures. The account's level says which
 * picture is next; awake previews it, startRun lays out its tiles and onDone moves the account on.
 * A replay leaves its level in again, which the next startRun uses up. After the puzzle is solved,
 * drawAlive lets the duck swim out of its picture.
 */
#include "games/puzzles/slidingpuzzle/manager.h"

#include "engine/core/concat.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::SlidingPuzzle {

using namespace engine;

namespace {

// The duck is each picture's last figure.
Puzzle puzzleOf(int level) {
    // An entry is a painting with its figures, each with a place and a size, followed by the
    // puzzle's number. Keep the duck last when adding one, as drawAlive moves whatever figure
    // stands there.
    const Puzzle puzzles[]{
        {Painting("tub", {{"soap", {800, 400}, 170}, {"sailboat", {170, 520}, 230}, {"duck", {500, 480}, 480}}), 3},
        {Painting("pond", {{"butterfly", {170, 170}, 190}, {"frog", {170, 760}, 200}, {"duck", {570, 540}, 500}}), 3},
        {Painting("rain", {{"snail", {130, 500}, 170},
                           {"tulip", {860, 470}, 200},
                           {"hatching-chick", {790, 790}, 190},
                           {"duck", {450, 630}, 460}}),
         4},
        {Painting("sea", {{"sailboat", {130, 350}, 210},
                          {"tropical-fish", {170, 810}, 200},
                          {"octopus", {500, 830}, 190},
                          {"crab", {810, 850}, 170},
                          {"spouting-whale", {800, 420}, 260},
                          {"duck", {450, 440}, 420}}),
         4},
        {Painting("moon", {{"owl", {130, 330}, 190},
                           {"shooting-star", {420, 120}, 170},
                           {"swan", {820, 620}, 220},
                           {"frog", {130, 810}, 150},
                           {"duck", {460, 630}, 440}}),
         5},
        {Painting("beach", {{"crab", {760, 880}, 170},
                            {"butterfly", {250, 320}, 150},
                            {"sailboat", {130, 500}, 200},
                            {"duck", {430, 530}, 420}}),
         4},
        {Painting("farm", {{"tractor", {180, 400}, 210},
                           {"cow", {480, 440}, 190},
                           {"rooster", {860, 560}, 150},
                           {"duck", {480, 650}, 390}}),
         4},
        {Painting("autumn", {{"chipmunk", {150, 540}, 170},
                             {"hedgehog", {820, 540}, 170},
                             {"beaver", {760, 800}, 190},
                             {"duck", {470, 610}, 430}}),
         5},
        {Painting("winter", {{"penguin", {170, 610}, 190},
                             {"seal", {790, 700}, 220},
                             {"rabbit", {620, 560}, 140},
                             {"duck", {440, 640}, 400}}),
         4},
        {Painting("blossom", {{"bird", {480, 370}, 130},
                              {"koala", {860, 600}, 180},
                              {"fish", {200, 800}, 170},
                              {"duck", {490, 620}, 420}}),
         5},
        {Painting("oasis", {{"lizard", {120, 640}, 170},
                            {"sun-with-face", {700, 170}, 170},
                            {"turtle", {800, 860}, 190},
                            {"duck", {460, 630}, 410}}),
         4},
        {Painting("jungle", {{"parrot", {240, 330}, 190},
                             {"orangutan", {880, 480}, 190},
                             {"frog", {180, 830}, 160},
                             {"duck", {490, 620}, 420}}),
         5},
        {Painting("lagoon", {{"sauropod", {800, 470}, 250},
                             {"turtle", {170, 760}, 190},
                             {"tropical-fish", {790, 800}, 170},
                             {"duck", {480, 620}, 420}}),
         4},
        {Painting("harbour", {{"small-airplane", {220, 130}, 170},
                              {"sailboat", {160, 590}, 220},
                              {"spouting-whale", {810, 730}, 230},
                              {"duck", {470, 620}, 420}}),
         5},
        {Painting("crater", {{"flying-saucer", {230, 230}, 220},
                             {"alien", {830, 660}, 170},
                             {"rocket", {560, 400}, 170},
                             {"duck", {470, 660}, 400}}),
         5},
    };
    // Levels have no upper end: with 15 pictures, level 15 shows the tub again and level 17 the
    // rain. Callers keep the level from being negative.
    return puzzles[static_cast<size_t>(level) % std::size(puzzles)];
}

// Levels count from 0 inside and from 1 on screen, so level 0 reads "- Level 1 -".
std::string textOf(int level) { return concat("- Level ", level + 1, " -"); }

}  // namespace

// The settings are filled in before the base class awakes, so that it finds them in place.
void SlidingPuzzleManager::awake() {
    settings = {.slide = false,
                .resultAfter = 3,
                .borderEffectColor = white,
                .lip = mix(shell.palette.pop, white, 0.65f),
                .frame = mix(shell.palette.pop, white, 0.15f)};
    SlidingTable::awake();
    level = std::max(0, shell.user().level);
    preview(puzzleOf(level));
}

void SlidingPuzzleManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    // Asks the account each time instead of using the member level, which may still be that of a
    // replayed picture.
    const auto next = [this] { return textOf(std::max(0, shell.user().level)); };
    panel.space(72).add<look::LiveLabel>(next, look::round(look::sectionSize, look::ink2));
}

look::Readings SlidingPuzzleManager::readings() const { return {.score = textOf(level), .progress = progress()}; }

void SlidingPuzzleManager::startRun() {
    // Taking the value out of again makes it count for one run. With the account at 7 and again at
    // 6, this run plays 6 and the next one 7.
    level = std::exchange(again, {}).value_or(std::max(0, shell.user().level));
    addBaseTiles(puzzleOf(level));
}

void SlidingPuzzleManager::onRunLeft(Leaving why) {
    // Other reasons for leaving don't touch again.
    if (why == Leaving::forReplay) again = level;
}

void SlidingPuzzleManager::onDone(Ending ending) {
    // Replaying an old picture can't set the account back: finishing 3 with the account at 7 keeps
    // 7, while finishing 7 makes it 8.
    shell.user().level = std::max(shell.user().level, level + 1);
    ending.figure = concat("LEVEL:", level + 1);
    ending.more = [this](look::Panel& result) {
        if (shell.user().action > 0) result.note("sports-medal", "新纪录", true);
    };
    ending.replay = [this] {
        // Has to be set before the run starts, or startRun would take the account's level, which
        // has moved on by now.
        again = level;
        shell.startRun(Start::replay);
    };
    shell.endRun(std::move(ending));
}

// The duck swims off, and leaves bubbles behind.
void SlidingPuzzleManager::drawAlive(Painter& p, Rect box, float age) {
    // Works on a copy, so the puzzle's own picture stays as it was and the duck's place follows
    // from age alone, not from the frame before.
    Painting alive = puzzle.image;
    Painting::Figure& duck = alive.figures.back();
    const Vec2 start = duck.at;
    // The duck bobs on the spot for 0.6 seconds, then gains speed to the left: 210 units after one
    // more second, 840 after two.
    const float swum = std::max(0.0f, age - 0.6f);
    duck.at += Vec2{-210 * swum * swum, 12 * std::sin(7 * age)};
    alive.draw(p, box);
    // Bubbles stand at fixed steps of 56 behind the duck, and the first appears once it has moved
    // more than 20. The further it gets from one, the higher, wider and paler that bubble is. With
    // the duck gone from 500 to 290, the one at 620 has gone = 190 / 700, about 0.27, and a radius
    // of 18.5.
    for (float x = start.x + 120; x > std::max(50.0f, duck.at.x + 140); x -= 56) {
        const float gone = clamp01((x - duck.at.x - 140) / 700);
        const Vec2 at{x, start.y + 150 + 30 * std::sin(x) - 220 * gone};
        p.ring(Painting::placeIn(box, at), 12 + 24 * gone, 6, white.alpha(0.9f * (1 - gone)));
    }
}

}  // namespace Tovani::Game::SlidingPuzzle
