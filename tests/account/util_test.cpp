/*
 * Pins down exact results of the account helpers: checks of phone numbers, mail addresses and
 * integers, Chinese numerals, numbers as they are signed, time stamps and uids. Tables pair an
 * input with what must come out, and a loop compares them. The tests that depend on the present
 * moment share the engine's one wall clock: they set it, take their readings and let it follow the
 * system again, so that later tests don't meet a clock that stands still.
 */
#include <gtest/gtest.h>

#include "engine/data/wall_clock.h"
#include "platform/account/endpoints.h"
#include "platform/account/fresh_names.h"
#include "platform/account/number_texts.h"
#include "platform/account/signing.h"
#include "platform/account/text_checks.h"
#include "platform/account/time_helper.h"
#include "platform/home/drift_bottle.h"

namespace Tovani::test {

TEST(Util, ReadsPhoneNumbersVersionsAndNumerals) {
    // Letters before a mobile number do no harm, as the fourth row shows. The beginnings 128 and
    // 154 are refused although the length is right.
    const std::pair<const char*, bool> phones[] = {{"13812345678", true},  {"12812345678", false},
                                                   {"010-12345678", true}, {"abc13812345678", true},
                                                   {"15412345678", false}, {"", false}};
    for (const auto& [phone, valid] : phones) EXPECT_EQ(Util::IsPhoneNo(phone), valid) << phone;
    // Dots are dropped rather than read as a decimal point, so 1.0.5 becomes 105. Text without
    // digits gives 0.
    EXPECT_EQ(Util::StringToFloat("1.0.5"), 105);
    EXPECT_EQ(Util::StringToFloat("abc"), 0);
    // 10 and 12 begin with a bare 十, but 110 keeps the 一 before it. Neighbouring empty places
    // share one 零: 120005 has three of them after 十二万.
    const std::pair<int, const char*> numbers[] = {{0, "零"},
                                                   {7, "七"},
                                                   {10, "十"},
                                                   {12, "十二"},
                                                   {30, "三十"},
                                                   {105, "一百零五"},
                                                   {110, "一百一十"},
                                                   {2024, "二千零二十四"},
                                                   {120'005, "十二万零五"}};
    for (const auto& [number, text] : numbers) EXPECT_EQ(Util::NumberToChinese(number), text);
}

TEST(Util, ReadsMailAddressesAndNamesBottles) {
    // The dot has to come after the @ with something behind it, and a second @ spoils the address.
    const std::pair<const char*, bool> mails[] = {
        {"a@b.c", true}, {"a.b@c", false}, {"a@b.", false}, {"a@b@c.d", false}};
    for (const auto& [mail, valid] : mails) EXPECT_EQ(Util::emailcheck(mail), valid) << mail;
    for (int kind : {-1, 8}) EXPECT_STREQ(Constant::GetBottleName(kind), "普通瓶子");
    EXPECT_NE(Util::GetHash(), Util::GetHash());
}

TEST(Util, AFractionIsSignedWithSevenDigits) {
    // Seven significant digits, not seven decimals: 12.3456783 is rounded to 12.34568, and a float
    // sum slightly off 0.3 still gives 0.3. Whole numbers and texts keep all their digits.
    const std::pair<engine::Json, const char*> values[] = {{12.3456783f, "12.34568"},
                                                           {0.1f + 0.2f, "0.3"},
                                                           {123456789, "123456789"},
                                                           {"1.23456789", "1.23456789"},
                                                           {{}, ""}};
    for (const auto& [value, text] : values) EXPECT_EQ(Util::signedText(value, -1), text);
    // As a double, 2.005 lies just below its decimal value, so rounding the binary number would
    // give 2.00. The expected 2.01 needs the decimal digits to be rounded.
    EXPECT_EQ(Util::signedText(2.005, 2), "2.01");
}

TEST(TimeHelper, StampsOfSecondsAndMillisecondsMeanTheSameMoment) {
    const engine::DateTime moment = engine::DateTime::fromUnixSeconds(1'700'000'000);
    // Ten digits count as seconds and thirteen as milliseconds, in texts and numbers alike.
    EXPECT_EQ(TimeHelper::ConvertStringToDateTime("1700000000"), moment);
    EXPECT_EQ(TimeHelper::ConvertStringToDateTime("1700000000000"), moment);
    EXPECT_EQ(TimeHelper::GetDateTimeFrom1970Ticks(1700000000), moment);
    EXPECT_EQ(TimeHelper::GetDateTimeFrom1970Ticks(1700000000000), moment);
    EXPECT_EQ(TimeHelper::ConvertDateTimeToInt(moment), 1700000000000);
    EXPECT_EQ(TimeHelper::GetTimeStamp(moment, 10), "1700000000");
    // This pair is no round trip: the moment comes back eight hours later.
    EXPECT_EQ(utc::ConvertIntDatetime(utc::ConvertDateTimeInt(moment)), moment.addHours(8));
}

TEST(TimeHelper, StampsAreMeasuredAgainstNow) {
    engine::wallClock().set(engine::DateTime::fromUnixSeconds(1'592'222'400));
    const std::int64_t now = TimeHelper::getTimeStamp(), minute = 60'000;
    // 71 hours are 2.96 days and count as 2, so the difference is cut and not rounded.
    EXPECT_EQ(TimeHelper::DateDiffDay(now - 71 * 60 * minute), 2);
    EXPECT_TRUE(TimeHelper::IsTime(now + 50 * minute, 60));
    EXPECT_FALSE(TimeHelper::IsTime((now - 70 * minute) / 1000, 60));
    engine::wallClock().followSystem();
}

TEST(Util, AUidIsMadeOfTheMoment) {
    engine::wallClock().set(engine::DateTime::fromUnixSeconds(1'592'222'400));  // in the middle of June 2020
    const std::string uid = std::to_string(Util::getUid());
    engine::wallClock().followSystem();
    EXPECT_TRUE(Util::IsInteger(uid) && uid.starts_with("4061") && uid.size() == 14) << uid;
    for (const char* text : {"", "-1", "1.5"}) EXPECT_FALSE(Util::IsInteger(text)) << text;
    // Both results fit 32 plus 12 for each character: 32 + 12 = 44 and 32 + 5 * 12 = 92.
    EXPECT_EQ(Util::getRtLength("7"), 44);
    EXPECT_EQ(Util::getRtLength("12345"), 92);
}

}  // namespace Tovani::test
