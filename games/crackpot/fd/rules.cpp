/*
 * Plays a run without drawing anything. Each `advance` moves the dragon, then lets items appear,
 * fall and meet it, then runs the clock, and returns the events gathered on the way for others to
 * show. A bomb or the end of the time makes the dragon tumble, but the state stays `playing` until
 * `resultDelay` seconds later.
 */
#include "games/crackpot/fd/rules.h"

namespace Tovani::Game::Crackpot::FD {

void DragonControl::MoveByMouse(std::optional<float> touch) {
    // The speed grows with the distance: a finger 0.3 away gives 3 units a second, and from 1 unit
    // on it is the full 10. Without a finger each call takes off a tenth.
    velocity = {touch ? std::clamp((*touch - at.x) * 10, -speedMax, speedMax) : velocity.x * 0.9f, 0};
}

void DragonControl::GameOver() {
    canPlay = false;
    tumbling = true;
    velocity = {0.1f, -1.5f};
}

// Leaves the dragon, the time and the end countdown alone, so a new run needs a fresh manager.
// `combo` needs no reset, as a null `formerFruit` makes the first bite start at 1.
void GameManager::StartGame() {
    state = GameState::playing;
    score = 0;
    formerFruit = nullptr;
    sinceTick = 0;
    items.clear();  // no bomb that fell behind a dialog
}

std::vector<Event> GameManager::advance(float seconds, std::optional<float> touch, engine::Random& dice) {
    moveDragon(seconds, touch);
    if (spawner.advance(seconds, items, score, playNormal, dice)) events.push_back({Event::dropped, items.back()});
    for (size_t i = 0; i < items.size();) {
        Item& item = items[i];
        item.at += item.speed * seconds;
        item.age += seconds;
        const bool touches = !dragon.gone && distance(item.at, dragon.at) < item.radius() + DragonControl::radius;
        // After an erase the next item has moved to `i`, so the index stays. The reference `item`
        // is no longer valid then.
        if ((touches && meet(item)) || item.at.y < offScreenY) items.erase(items.begin() + static_cast<long>(i));
        else ++i;
    }
    if (state == GameState::playing) TimeTick(seconds);
    if (state == GameState::playing && dragon.tumbling && (sinceEnd += seconds) >= resultDelay)
        state = GameState::gameOver;
    return std::exchange(events, {});
}

void GameManager::moveDragon(float seconds, std::optional<float> touch) {
    if (dragon.gone) return;
    // For the first half second the dragon runs in by itself, from x -1.9 to about -0.4, and
    // ignores the finger.
    dragon.canPlay = (age += seconds) >= 0.5f && !dragon.tumbling;
    if (dragon.canPlay) dragon.MoveByMouse(touch);
    dragon.at += dragon.velocity * seconds;
    if (dragon.tumbling) {
        dragon.velocity.y -= 9.81f * seconds;
        dragon.angle -= 240 * seconds;
        dragon.gone = dragon.at.y < -10;
        if (dragon.gone) events.push_back({Event::fell});
    } else if (std::fabs(dragon.at.x) > DragonControl::spriteWidthHalf) {
        dragon.at.x = std::copysign(DragonControl::spriteWidthHalf, dragon.at.x);
        dragon.velocity = {};
    }
}

void GameManager::TimeTick(float seconds) {
    if ((sinceTick += seconds) < 1) return;
    // Subtracting keeps the remainder, so uneven frames don't slow the clock.
    sinceTick -= 1;
    if (!dragon.canPlay || time <= 0) return;
    if (--time <= 9) events.push_back({Event::ticked});
    if (time > 0) return;
    dragon.GameOver();
    events.push_back({Event::timesUp});
}

bool GameManager::meet(const Item& item) {
    events.push_back({Event::touched, item});
    // Before the run an item is reported as touched but stays and falls on. During it, clocks and
    // bombs do the same once the dragon can't play, while food, money and girls still count.
    if (state != GameState::playing) return false;
    switch (item.tag) {
        case Tag::Fruit:
        case Tag::Hotdog:
        case Tag::Money: ScoreUp(item, item.tag == Tag::Money); return true;
        case Tag::Girl: ScoreDown(item); return true;
        case Tag::Time:
            if (dragon.canPlay) TimeAddUp(item);
            return dragon.canPlay;
        case Tag::Bomb: break;
    }
    if (!dragon.canPlay) return false;
    dragon.GameOver();
    dragon.velocity = {0.1f, -2.5f};
    events.push_back({Event::exploded, item});
    return true;
}

void GameManager::ScoreUp(const Item& item, bool isMoney) {
    // Three apples in a row give 1, 2 and 3, three coins 2, 4 and 6. The same picture counts, not
    // the same tag.
    combo = item.sprite == formerFruit ? combo + 1 : 1;
    formerFruit = item.sprite;
    const int gain = isMoney ? 2 * combo : combo;
    score += gain;
    events.push_back({Event::ate, item, gain});
}

void GameManager::ScoreDown(const Item& item) {
    // Remembering her picture breaks the combo, since the next fruit differs from it. The score
    // may fall below 0.
    formerFruit = item.sprite;
    score -= 3;
    events.push_back({Event::ate, item, -3});
}

void GameManager::TimeAddUp(const Item& item) {
    time += 3;
    sinceTick = 0;
    events.push_back({Event::timeAdded, item});
}

}  // namespace Tovani::Game::Crackpot::FD
