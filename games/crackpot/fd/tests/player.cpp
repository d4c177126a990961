/*
 * Plays the game automatically. In each frame `bestPlace` looks at the items and names an x, and
 * `play` holds the finger there, turned into screen units. With nothing good in sight the dragon
 * stays where it is, unless something harmful is close.
 */
#include "app/play/game_player.h"
#include "games/crackpot/fd/castle.h"
#include "games/crackpot/fd/feast.h"

namespace Tovani::Game::Crackpot::FD {

// Goes for the lowest good thing, and gives way to bombs, princesses and what would break a combo of apples.
static float bestPlace(const GameManager& game) {
    const Sprite* apple = &spriteNamed("F04");
    const auto harmful = [&](const Item& item) {
        if (item.tag == Tag::Bomb || item.tag == Tag::Girl) return true;
        return game.formerFruit == apple && item.sprite != apple && item.tag != Tag::Time;
    };
    const float x = game.dragon.at.x;
    float aim = x, lowest = 9;
    for (const Item& item : game.items)
        if (!harmful(item) && item.at.y > DragonControl::height && item.at.y < lowest)
            aim = item.at.x, lowest = item.at.y;
    for (const Item& item : game.items) {
        const float above = item.at.y - DragonControl::height;
        if (!harmful(item) || above < -1 || above > 2.4f) continue;
        const bool left = item.at.x > 1 || (item.at.x > -1 && x < item.at.x);
        // A distance of 1.2 is more than the widest item can touch at, 0.5 + 0.55 = 1.05. Beyond x
        // 1 there is little room on the right, so it passes on the left: an item at 1.5 moves the
        // aim to 0.3 or less.
        aim = left ? std::min(aim, item.at.x - 1.2f) : std::max(aim, item.at.x + 1.2f);
    }
    return aim;
}

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<Feast>().manager;
    for (;; player.frame()) player.touch(player.middle() + Vec2{bestPlace(game) * unit, 700});
}

static const app::GamePlayer gamePlayer{"FD", {.play = play}};

}  // namespace Tovani::Game::Crackpot::FD
