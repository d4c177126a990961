/*
 * Walks the catalogue to check that each game is found again by its names and paths, and that
 * games next to each other on the farm can be told apart. Lookups are compared by address, so they
 * must return the catalogue's own entry and not a copy.
 */
#include "platform/gameframework/catalogue/catalogue.h"

#include <gtest/gtest.h>

#include <set>

using namespace Tovani::Game;

namespace {

std::string lower(std::string text) {
    // A negative char is undefined for tolower, hence the cast.
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

}  // namespace

TEST(Catalogue, EveryGameIsFoundByWhatNamesIt) {
    for (const GameSpec& game : catalogue()) {
        SCOPED_TRACE(game.code);
        // The name is lowered first to prove that case does not matter.
        EXPECT_EQ(findByDappid(lower(std::string(game.dappid))), &game);
        EXPECT_EQ(findByServerPath(lower(game.registerPath())), &game);
        EXPECT_EQ(findByServerPath(lower(game.gameOverPath())), &game);
        EXPECT_EQ(findByScene(game.dappid), &game);
    }
    EXPECT_EQ(findByDappid("nothing"), nullptr);
    EXPECT_EQ(findByScene("Main"), nullptr);
    EXPECT_EQ(findByScene("KingMain"), findByDappid("usurper"));
}

TEST(Catalogue, FriendsAndTitlesBelongToOneGameAndNeighboursDifferInPalette) {
    std::set<Name> friends, titles;
    const GameSpec* below = nullptr;
    for (const GameSpec& game : farmOrder()) {
        EXPECT_TRUE(friends.insert(game.friendIcon).second) << game.code;
        EXPECT_TRUE(titles.insert(game.title).second) << game.code;
        // The first game has no neighbour below it.
        if (below) {
            EXPECT_NE(game.palette, below->palette) << game.code;
        }
        below = &game;
    }
}
