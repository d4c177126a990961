/*
 * Checks the data types that carry values between the program, its files and the server: exact
 * decimals, dates, JSON, records, hashes and text encodings. Most tests take a text in and out
 * again and expect it unchanged, or give broken text and expect an empty result. Records build on
 * the others, since their fields are decimals, dates and texts read through JSON.
 */
#include <gtest/gtest.h>

#include "engine/data/cipher.h"
#include "engine/data/encoding.h"
#include "engine/data/hash.h"
#include "engine/data/parse_number.h"
#include "engine/data/record.h"
#include "engine/data/unicode.h"
#include "engine/data/wall_clock.h"

using namespace engine;

// Products and sums keep the decimals of their operands, zeros included, while a quotient has as
// many digits as it needs, up to 28 decimals.
TEST(Decimal, KeepsItsScaleAndRoundsHalfAwayFromZero) {
    EXPECT_EQ((9.9_dec * 200).toText(), "1980.0");
    EXPECT_EQ((1.10_dec + 2.345_dec).toText(), "3.445");
    EXPECT_EQ((0.1_dec - 0.30_dec).toText(), "-0.20");
    EXPECT_EQ((10_dec / 4).toText(), "2.5");
    EXPECT_EQ((1_dec / 3).toText(), "0.3333333333333333333333333333");
    EXPECT_EQ((2_dec / 3).toText(), "0.6666666666666666666666666667");
    EXPECT_EQ((100_dec / 0.5_dec).toText(), "200");
    // The largest number that 96 bits hold; the product is exact, so its digits must survive a
    // step through a wider number.
    EXPECT_EQ((79228162514264337593543950335_dec * 0.1_dec).toText(), "7922816251426433759354395033.5");
    EXPECT_EQ((1.2345678901234567890123456789_dec * 1.2345678901234567890123456789_dec).toText(),
              "1.5241578753238836750495351563");
    EXPECT_EQ(Decimal(0.1).toText(), "0.1");
    // As a float the sum is slightly off 0.3, so the conversion must stop at the digits a float
    // can vouch for.
    EXPECT_EQ(Decimal(0.1f + 0.2f).toText(), "0.3");
    EXPECT_EQ(Decimal::parse("1.5e3")->toText(), "1500");
    EXPECT_EQ(Decimal::parse("12.5e-2")->toText(), "0.125");
    for (const char* broken : {"", "-", ".", "1,5", "1.2.3", "0x1", "1e", "99999999999999999999999999999999"}) {
        EXPECT_FALSE(Decimal::parse(broken)) << broken;
    }

    EXPECT_EQ((0.125_dec).toFixed(2), "0.13");
    EXPECT_EQ((-0.125_dec).toFixed(2), "-0.13");
    // What rounds to zero loses its minus sign.
    EXPECT_EQ((-0.001_dec).toFixed(2), "0.00");
    EXPECT_EQ((5_dec).toFixed(2), "5.00");
    EXPECT_EQ((5.5_dec).toFixed(3), "5.500");
    EXPECT_EQ((2.5_dec).toFixed(0), "3");
    // Unlike toFixed, toInt cuts the fraction off and doesn't round.
    EXPECT_EQ((-7.9_dec).toInt(), -7);

    // Equality goes by value, although the two are written with different numbers of decimals.
    EXPECT_EQ(1.0_dec, 1);
    EXPECT_LT(-2.5_dec, -2.49_dec);
    EXPECT_GT(0.01_dec, -1);
}

// Compares readFraction with std::from_chars in value, error and the place where reading stopped,
// as in "1e5e", which ends before the second e.
TEST(Numbers, AreReadAlikeWithThePhonesLibrary) {
    for (const std::string_view text : {"0", "-1.5e3x", "12.", ".5", "1e5e", "0x10", "4.9e-324", "-7 8", "", "+1", " 1",
                                        "-", "x", "1e999", "3.14159265358979"}) {
        const char *begin = text.data(), *end = begin + text.size();
        // Both start at 7, so a reader that writes to its result on failure is noticed.
        double one = 7, other = 7;
        const auto expected = std::from_chars(begin, end, one), read = readFraction(begin, end, other);
        EXPECT_EQ(other, one) << text;
        EXPECT_EQ(read.ec, expected.ec) << text;
        EXPECT_EQ(read.ptr, expected.ptr) << text;
    }
}

TEST(DateTime, ReadsAndWritesIsoTexts) {
    for (const char* text :
         {"2024-02-29T07:08:09", "2024-05-06T07:08:09.1234567Z", "0001-01-01T00:00:00", "9999-12-31T23:59:59.5"}) {
        ASSERT_TRUE(DateTime::parse(text)) << text;
        EXPECT_EQ(DateTime::parse(text)->toIso(), text);
    }
    // February 29 is good in 2024 above and refused in 2023, so the leap year is really worked
    // out.
    for (const char* broken :
         {"", "2023-02-29", "2024-13-01", "2024-01-01T24:00:00", "2024-01-01T00:00:00x", "yesterday"}) {
        EXPECT_FALSE(DateTime::parse(broken)) << broken;
    }
    const auto east = DateTime::parse("2024-05-06T01:00:00+08:00");
    // One in the morning, eight hours east, is five in the afternoon of the day before.
    EXPECT_EQ(east->toUtc().toIso(), "2024-05-05T17:00:00Z");
    EXPECT_EQ(DateTime::parse(east->toIso()), east);
    EXPECT_EQ(DateTime(2024, 5, 6, 7, 8, 9).format("yyyy/MM/dd HH:mm:ss"), "2024/05/06 07:08:09");
}

TEST(DateTime, CountsTicksAndSpans) {
    const DateTime day(2024, 12, 31, 18);
    // A tick is 100 nanoseconds and they are counted from the start of the year 1.
    EXPECT_EQ(DateTime(1970, 1, 1).ticks(), 621'355'968'000'000'000);
    EXPECT_EQ(day.dayOfYear(), 366);
    EXPECT_DOUBLE_EQ((day.addDays(1.5) - day).totalHours(), 36);
    EXPECT_EQ(day.addHours(6).date(), DateTime(2025, 1, 1));

    // The clock is stopped so that now() can be compared exactly. It is shared by the whole
    // process, so it has to follow the system again at the end.
    wallClock().set(day);
    EXPECT_EQ(DateTime::now(), day);
    EXPECT_EQ(DateTime::fromBinary(DateTime::now().toBinary()), day);
    EXPECT_EQ(DateTime::fromUnixSeconds(day.unixSeconds()), day);
    wallClock().followSystem();
}

TEST(Json, ReadsTreesInOrderAndForgivesMissingParts) {
    const auto json =
        Json::parse(R"({"z":[1,2.50,{"name":"果"}],"a":null,"big":12345678901234567890.10,"t":true,"s":"17"})");
    ASSERT_TRUE(json);
    EXPECT_EQ((*json)["z"][2]["name"].text(), "果");
    // An index past the end gives an empty value that can be asked further, so the default of 5
    // comes through two more steps.
    EXPECT_EQ((*json)["z"][9]["name"]["deeper"].toInt(5), 5);
    EXPECT_EQ((*json)["s"].toInt(), 17);
    // Numbers keep their written digits; as doubles, 2.50 would lose its zero and the long number
    // its end.
    EXPECT_EQ((*json)["z"][1].toDecimal().toText(), "2.50");
    EXPECT_EQ(json->members()[0].first, "z");
    EXPECT_EQ(json->toText(),
              R"({"z":[1,2.50,{"name":"果"}],"a":null,"big":12345678901234567890.10,"t":true,"s":"17"})");
    // Setting "a" again replaces its value but keeps its place before "b".
    EXPECT_EQ(Json().set("a", 1).set("b", "x\"\n").set("a", Json().add(0.5).add(false)).toText(),
              R"({"a":[0.5,false],"b":"x\"\n"})");
}

TEST(Json, BrokenTextGivesNothing) {
    // The 100,000 brackets must be refused as too deep before the nesting uses up the stack.
    for (const std::string& broken : {std::string(), std::string("{"), std::string("[1,]"), std::string("{} {}"),
                                      std::string("\"\xFF\""), std::string(100'000, '['), std::string("nul")}) {
        EXPECT_FALSE(Json::parse(broken)) << broken.substr(0, 20);
    }
}

namespace {

struct Base {
    int error = 0;
    std::int64_t uid = 0;
    Text reason;
    Decimal cash;
    RECORD(error, uid, reason, cash)
};

struct Fruit {
    float size = 0;
    bool ripe = false;
    RECORD(size, ripe)
};

// The fields of Base are written before those of Tree, and each group in the order of its macro,
// which the expected text below depends on.
struct Tree : Base {
    Text name;
    DateTime planted;
    std::vector<Fruit> fruits;
    std::map<int, Text> notes;
    std::optional<Fruit> best;
    RECORD_OF(Base, name, planted, fruits, notes, best)
};

}  // namespace

TEST(Record, TravelsByFieldName) {
    // The uid is 2^53 + 1, the first whole number a double can't hold, so it must not pass through
    // one. Null and an empty text have to stay apart as well.
    const std::string text =
        R"({"error":0,"uid":9007199254740993,"reason":null,"cash":1980.0,"name":"","planted":"2024-05-06T07:08:09",)"
        R"("fruits":[{"size":0.1,"ripe":true}],"notes":{"7":"a"},"best":null})";
    const auto tree = fromJson<Tree>(text);
    ASSERT_TRUE(tree);
    EXPECT_TRUE(tree->reason.absent());
    EXPECT_FALSE(tree->name.absent());
    EXPECT_EQ(toJson(*tree), text);

    // Unknown names are passed over, missing ones leave the fields as they were built, and a
    // decimal may come as a text.
    const auto sparse = fromJson<Tree>(R"({"unknown":[1],"name":"n","cash":"3.50"})");
    ASSERT_TRUE(sparse);
    EXPECT_EQ(sparse->name, "n");
    EXPECT_EQ(sparse->cash.toText(), "3.50");
}

// One field of the wrong kind refuses the whole record, so no half-filled one is returned.
// 5000000000 is a whole number but too large for the int it is meant for.
TEST(Record, OfAnotherKindGivesNothing) {
    for (const char* text :
         {"", "null", "[]", "7", R"({"uid":"x"})", R"({"error":5000000000})", R"({"error":1.5})", R"({"fruits":{}})",
          R"({"fruits":[3]})", R"({"notes":{"x":"a"}})", R"({"planted":"soon"})"}) {
        EXPECT_FALSE(fromJson<Tree>(text)) << text;
    }
}

TEST(Hash, MatchesKnownValues) {
    EXPECT_EQ(md5("abc", HexCase::Upper), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(hmacSha512("Jefe", "what do ya want for nothing?").substr(0, 32), "164b7a7bfcf819e2e395fbe73b56e0a3");
    EXPECT_EQ(randomHex(9).size(), 9u);
    // Lengths from 0 to 3 go through each way a group of three bytes can end, with two, one or no
    // padding signs.
    for (const std::string text : {"", "a", "ab", "abc"}) EXPECT_EQ(fromBase64(toBase64(text)), text);
    EXPECT_EQ(toBase64("ab"), "YWI=");
    EXPECT_FALSE(fromBase64("YW!="));
    EXPECT_EQ(percentEscaped("a b&果"), "a%20b%26%E6%9E%9C");
    // The last escape has one digit too few and is kept as it stands.
    EXPECT_EQ(percentUnescaped("a%20b%26%E6%9E%9C%2"), "a b&果%2");
}

TEST(Hash, CiphersTextUnderAPassword) {
    const std::string cipher = encipher("钱 🍎 12", "secret", "salt");
    EXPECT_EQ(decipher(cipher, "secret", "salt"), "钱 🍎 12");
    // A wrong password may give nothing or other text, and the check accepts either.
    EXPECT_NE(decipher(cipher, "other", "salt"), "钱 🍎 12");
    EXPECT_FALSE(decipher("not a cipher", "secret", "salt"));
    // The stray byte becomes the replacement character, and the apple takes two UTF-16 units and
    // comes back whole.
    EXPECT_EQ(toUtf8(toUtf16("a\xFF果🍎")), "a\uFFFD果🍎");
}

TEST(Unicode, NoLetterIsCutInTwo) {
    // The family is several code points and the flag two, yet each counts as one letter of the
    // three.
    EXPECT_EQ(firstLetters("👨‍👩‍👧果🇨🇳农", 3), "👨‍👩‍👧果🇨🇳");
    // A limit beyond the end returns the whole text.
    EXPECT_EQ(firstLetters("果🍎", 6), "果🍎");
}
