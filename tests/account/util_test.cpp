#include <gtest/gtest.h>

#include "platform/account/endpoints.h"
#include "platform/account/time_helper.h"
#include "platform/account/util.h"

namespace Tovani::test {

TEST(Util, ReadsPhoneNumbersVersionsAndNumerals) {
    const std::pair<const char*, bool> phones[] = {{"13812345678", true},  {"12812345678", false},
                                                   {"010-12345678", true}, {"abc13812345678", true},
                                                   {"15412345678", false}, {"", false}};
    for (const auto& [phone, valid] : phones) EXPECT_EQ(Util::IsPhoneNo(phone), valid) << phone;
    EXPECT_EQ(Util::StringToFloat("1.0.5"), 105);
    EXPECT_EQ(Util::StringToFloat("abc"), 0);
    const std::pair<int, const char*> numbers[] = {
        {7, "七"}, {-5, "零十五"}, {105, "一百五"}, {10, "一十零"}, {100000, "一十零"}};
    for (const auto& [number, text] : numbers) EXPECT_EQ(Util::NumberToChinese(number), text);
}

TEST(Util, ReadsMailAddressesAndNamesBottles) {
    const std::pair<const char*, bool> mails[] = {
        {"a@b.c", true}, {"a.b@c", false}, {"a@b.", false}, {"a@b@c.d", false}};
    for (const auto& [mail, valid] : mails) EXPECT_EQ(Util::emailcheck(mail), valid) << mail;
    for (int kind : {-1, 8}) EXPECT_STREQ(Constant::GetBottleName(kind), "普通瓶子");
    EXPECT_NE(Util::GetHash(), Util::GetHash());
}

TEST(TimeHelper, StampsOfSecondsAndMillisecondsMeanTheSameMoment) {
    const engine::DateTime moment = engine::DateTime::fromUnixSeconds(1'700'000'000);
    EXPECT_EQ(TimeHelper::ConvertStringToDateTime("1700000000"), moment);
    EXPECT_EQ(TimeHelper::ConvertStringToDateTime("1700000000000"), moment);
    EXPECT_EQ(TimeHelper::GetDateTimeFrom1970Ticks(1700000000), moment);
    EXPECT_EQ(TimeHelper::GetDateTimeFrom1970Ticks(1700000000000), moment);
    EXPECT_EQ(TimeHelper::ConvertDateTimeToInt(moment), 1700000000000);
}

}  // namespace Tovani::test
