/*
 * Builds the page that lists the games and the little shop that goes with one of them. The banner
 * and the cards draw on the same catalogue entry: its palette picks both the sky colour and the
 * fruit, and its dappid goes into a message address for the app. gamePages hands out the table
 * that ties page names to their handlers.
 */
#include "platform/catalogue/catalogue.h"
#include "server/pages/pieces.h"
#include "server/pages/visitor.h"

namespace server {
namespace {

using Tovani::Game::GameSpec;

// The number of a game's palette is the index here, so the order matters, and a palette added
// without a colour would read past the end.
constexpr std::array skies = {"#FFEBCB", "#FFE9E6", "#FFF7CF", "#F1FACF", "#DDF9EC",
                              "#DDF2FF", "#F1EAFF", "#FCF3E3", "#CFC6F2", "#CBE6D2"};

// The friend's face takes 48 hundredths of the size, in whole pixels: for 124 it is 59 wide and
// stands 32 from the left and 41 from the top.
Html fruit(const GameSpec& game, int size) {
    auto face = size * 48 / 100;
    return fill(
        "<div style=\"position:relative;width:{size}px;height:{size}px;margin:auto\">{fruit}"
        "<div style=\"position:absolute;left:{side}px;top:{top}px\">{friend}</div></div>",
        {{"size", size},
         {"fruit", picture("fruit-" + std::string(nameOf(game.palette)), size)},
         {"side", (size - face) / 2},
         {"top", size * 335 / 1000},
         {"friend", picture(game.friendIcon, face)}});
}

Html gameCard(const GameSpec& game) {
    return fill(
        "<a class=card style=\"padding:6px 4px 10px;text-align:center\" href=\"{start}\">"
        "<div style=\"background:{sky};border-radius:12px;padding:8px 0 4px;margin:0 2px 7px\">{fruit}</div><span "
        "style=\"font-size:{letters}px\">{title}</span></a>",
        {{"start", message({{"user-game", std::string(game.dappid)}})},
         {"sky", skies[static_cast<size_t>(game.palette)]},
         {"fruit", fruit(game, 80)},
         {"letters", titleSize(game.title, 93, 15)},
         {"title", game.title}});
}

Response gameList(Visitor& visitor) {
    // Must not be empty, as the day is divided by its size below.
    auto games = Tovani::Game::catalogue();
    // A different game every day stands at the top.
    auto& today = games[static_cast<size_t>(visitor.services.clock.day()) % games.size()];
    Html cards;
    // Today's game gets a card too, and the count includes it.
    for (auto& game : games) cards += gameCard(game);
    return document(
        "游戏",
        fill("<a class=row href=\"{start}\" style=\"background:{sky};border-radius:17px;padding:16px\"><div class=grow>"
             "今天玩这个<h1 style=\"font-size:{letters}px\">{title}</h1><br><span class=go "
             "style=\"width:140px\">{icon}开始</span></div>{fruit}</a>"
             "<h2>全部游戏<span class=note>{count} 个</span></h2><div class=three>{cards}</div>",
             {{"start", message({{"user-game", std::string(today.dappid)}})},
              {"sky", skies[static_cast<size_t>(today.palette)]},
              {"letters", titleSize(today.title, 152, 28)},
              {"title", today.title},
              {"icon", icon("play")},
              {"fruit", fruit(today, 124)},
              {"count", static_cast<int>(games.size())},
              {"cards", cards}}));
}

Response gameStore(Visitor& visitor) {
    // Without a match the page keeps its general title and leaves out the fruit.
    auto game = Tovani::Game::findByDappid(visitor.asked("dappid"));
    constexpr std::array goods = {1012, 1025, 1011, 1023, 1015, 1006};
    std::vector<const Product*> list;
    for (int id : goods) list.push_back(findProduct(id));
    auto title = game ? std::string(game->title) + "小店" : "游戏小店";
    return document(title, fill("{fruit}<h2>玩累了，看看这些</h2>{goods}",
                                {{"fruit", game ? fruit(*game, 124) : Html{}}, {"goods", productGrid(list)}}));
}

}  // namespace

std::span<const PageRow> gamePages() {
    static constexpr PageRow rows[] = {{"game_list.aspx", gameList}, {"game_store.aspx", gameStore}};
    return rows;
}

}  // namespace server
