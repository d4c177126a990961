/*
 * Walks the catalogue of games and checks that its entries agree with themselves and with one
 * another. Lookups must lead back to the very entry they started from, friends and titles must be
 * unique, and names used for signatures, bests, challenges and the farm must belong to fields of
 * the record or the request. Nothing is sent or played, and a new game is covered as soon as it is
 * in the catalogue.
 */
#include "platform/catalogue/catalogue.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

using namespace Tovani::Game;

namespace {

std::string lower(std::string text) {
    // A plain char may be negative, for which tolower is undefined, hence the cast.
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

using Names = std::set<Name>;

// Names that a game may use without listing them in its own record. They depend on whether it is
// played for score or by level.
Names sharedFields(Form form) {
    Names names = {"ucode", "uid", "mobile", "acode", "dappid", "action", "play"};
    if (form == Form::score) names.insert({"score", "best_score", "pre_best_score"});
    else
        names.insert(
            {"level", "best_level", "pre_best_level", "pre_total_completed", "total_completed", "total", "completed"});
    return names;
}

}  // namespace

TEST(Catalogue, EveryGameIsFoundByWhatNamesIt) {
    for (const GameSpec& game : catalogue()) {
        SCOPED_TRACE(game.code);
        // Pointers are compared, so an earlier game with the same name would fail the test, and so
        // would a copy of the entry.
        EXPECT_EQ(findByDappid(lower(std::string(game.dappid))), &game);
        EXPECT_EQ(findByServerPath(lower(game.registerPath())), &game);
        EXPECT_EQ(findByServerPath(lower(game.gameOverPath())), &game);
        EXPECT_EQ(findByScene(game.dappid), &game);
        EXPECT_NE(std::ranges::find(game.scenes, game.playScene()), game.scenes.end());
    }
    EXPECT_EQ(findByDappid("nothing"), nullptr);
    EXPECT_EQ(findByScene("nothing"), nullptr);
}

TEST(Catalogue, FriendsAndTitlesBelongToOneGameAndNeighboursDifferInPalette) {
    Names friends, titles;
    const GameSpec* below = nullptr;
    for (const GameSpec& game : farmOrder()) {
        EXPECT_TRUE(friends.insert(game.friendIcon).second) << game.code << " has the friend of another game";
        EXPECT_TRUE(titles.insert(game.title).second) << game.code << " has the title of another game";
        if (below) {
            EXPECT_NE(game.palette, below->palette) << game.code << " has the palette of the game before it";
        }
        below = &game;
    }
}

TEST(Catalogue, EveryNamedFieldIsInItsRecord) {
    for (const GameSpec& game : catalogue()) {
        SCOPED_TRACE(game.code);
        Names record = sharedFields(game.form);
        // The set starts with the shared names, so an own field that repeats one of them is caught
        // too.
        for (const RecordField& field : game.record.fields)
            EXPECT_TRUE(record.insert(field.name).second) << field.name << " twice";
        // An empty name stands for a part the game doesn't use.
        const auto inRecord = [&](Name name) { EXPECT_TRUE(name.empty() || record.contains(name)) << name; };
        for (const SignedField& field : game.registration.signature) inRecord(field.source());
        for (const Best& best : game.bests()) {
            for (Name name : {best.value, best.best, best.previous, best.when.field}) inRecord(name);
        }
        for (Name name :
             {game.farmValue(), game.challenge.value, game.gameOver.sum.of, game.gameOver.sum.in, game.shop.hints}) {
            // A game by level may name a challenge value that its record lacks; a game by score
            // may not.
            if (game.form == Form::score || name != game.challenge.value) inRecord(name);
        }

        // Only what is sent can be signed: the shared fields and those the report adds.
        Names request = sharedFields(game.form);
        for (const ReportField& field : game.gameOver.fields) {
            request.insert(field.name);
            if (field.source() != notFilled) inRecord(field.source());
        }
        for (const SignedField& field : game.gameOverSignature())
            EXPECT_TRUE(request.contains(field.source())) << field.name;
    }
}

TEST(Catalogue, FarmTargetsPointTheWayTheirValueIsJudged) {
    for (const GameSpec& game : farmOrder()) {
        // The sign of the target tells the direction: below zero exactly when the smaller value is
        // kept. Zero would tell none.
        EXPECT_NE(game.farm.target, 0) << game.code;
        EXPECT_EQ(game.farm.target < 0, game.keepOf(game.farmValue()) == Keep::smaller) << game.code;
    }
}
