/*
 * Plays the workshop automatically through the same taps and drags a person would use. Each call
 * of `runWorkshop` looks at the board and makes at most one move, trying the most useful first:
 * close a dialog, open a box, merge, fly, clear a place, buy. It reads the game's state directly
 * but changes it through the screen alone.
 */
#include <ranges>

#include "app/play/game_player.h"
#include "games/casual/duvorodova/field.h"

namespace Tovani::Game::Casual::DuvorOdova {

namespace {

/// The best coin plane that it can afford; else one that gives much for its price.
int bargain(const MainController& game) {
    // Two planes merge into one of the next level, so index i is worth 2^i of the first plane. The
    // result is that worth for each coin.
    const auto value = [&](int i) { return static_cast<float>(1 << i) / game.priceOf(i).amount; };
    int best = 0;
    for (int i = 1; i < Const::RUBY_PLANE_INDEX && game.onSale(i); ++i)
        if (value(i) * 3 > value(best) || game.affords(game.priceOf(i))) best = i;
    return best;
}

void buy(app::VirtualPlayer& player, int index) {
    if (!player.tap("商店")) return;
    player.wait(0.4);
    // The card is 250 high with its button 188 from the top, so the button is 63 below the middle.
    if (auto* card = player.the<Shell>().canvas().find(engine::concat("Plane", index)))
        player.tapAt(player.at(*card, {0, -64}));
    player.key("escape");
}

// Merges what it can, keeps its best planes in the air, and buys a partner for its smallest.
void runWorkshop(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    const MainController& game = field.workshop();
    const auto& places = game.parkingManager.places;
    const auto seen = [&](Vec2 at) { return player.at(field.airfield(), at); };
    const auto spot = [&](int place) { return seen(field.placeOf(place)); };
    player.wait(0.35);
    if (field.IsDialogShowed()) return player.wait(0.5), void(player.key("escape"));

    std::vector<int> planes;  // the best first
    for (int i = 0; i < std::ssize(places); ++i) {
        if (places[i].box) return player.tapAt(spot(i));
        if (places[i].plane) planes.push_back(i);
    }
    const auto level = [&](int place) { return places[place].plane->level; };
    // Equal levels end up side by side, so comparing neighbours finds every pair. The stable sort
    // keeps them in place order.
    std::ranges::stable_sort(planes, std::greater(), level);
    for (size_t i = 1; i < planes.size(); ++i) {
        const int a = planes[i - 1], b = planes[i];
        if (level(a) != level(b)) continue;
        if (game.merges(b, a)) return player.drag({spot(b), spot(a)});
        // A pair that can't merge yet may have a plane in the air. If `a` is at rest the tap goes
        // to `b`, otherwise to `a`, and a later call can merge them.
        return player.tapAt(spot(places[a].idle() ? b : a));
    }
    for (int i = 0; i < std::min<int>(2, static_cast<int>(planes.size())); ++i) {
        if (!places[planes[i]].idle()) continue;
        // With a full runway, the lowest plane in the air is called back instead, and the better
        // one takes its slot in a later call.
        if (!game.IsFull()) return player.drag({spot(planes[i]), seen(runwayAt)});
        for (int lesser : planes | std::views::reverse)
            if (!places[lesser].idle()) return player.tapAt(spot(lesser));
    }
    // `planes` can't be empty on a full board, since a box would have ended the call above. The
    // last one is the lowest level and goes to the bin.
    if (!game.parkingManager.GetEmptyPlace()) return player.drag({spot(planes.back()), seen(field.binPlace())});
    // Buys no higher than the smallest plane, so that the new one finds a partner: if that is
    // level 3, the index is at most 2. An empty board starts with index 0.
    const int index = std::min(bargain(game), planes.empty() ? 0 : level(planes.back()) - 1);
    if (game.affords(game.priceOf(index))) buy(player, index);
}

const app::GamePlayer gamePlayer{"DuvorOdova",
                                 {.play = runWorkshop,
                                  .giveUp = [](app::VirtualPlayer& player) { player.wait(1), player.key("escape"); },
                                  .thinks = 0.3}};

}  // namespace

}  // namespace Tovani::Game::Casual::DuvorOdova
