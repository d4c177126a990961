/*
 * Takes five gifts under six kinds of failure each, and checks that the player hears of success
 * once and that the balance grows once by the gift's worth. Each round has a new phone and a new
 * account, so nothing claimed earlier can hide a second payment. Balances are read from the
 * server's account, not from what the client believes.
 */
#include "platform/account/promo_code.h"
#include "platform/account/red_packets.h"
#include "platform/account/take_water.h"
#include "platform/account/tovani_token.h"
#include "platform/farm/water_droplets_task.h"
#include "tests/account/app_test.h"
#include "tests/new_phone.h"

namespace Tovani::test {

TEST_F(AppTest, AGiftIsHadOnceAndToldOfWhateverBecomesOfItsRequest) {
    int told = 0, players = 0;
    // Only an answer with error 0 adds 1; null and refusals add nothing, so they leave room for
    // another tap.
    const auto heard = [&told](const ModelBase* answer) { told += answer && answer->error == 0; };
    const auto friendsCode = [this] {
        return control("account", server::Json().set("mobile", "13900139000"))["promo"].text();
    };
    const struct {
        const char *endpoint, *balance;
        engine::Decimal worth;
        std::function<void()> take;
    } gifts[]{
        {"Watering", "water", 10,
         [&] {
             Water dew;
             dew.action = 1, dew.amount = 10;
             Water::TakeWater(dew, heard);
         }},
        {"TakeDot", "dot", engine::Decimal(0.6),
         [&] {
             TovaniToken::GetTovaniBonus([&](const TovaniToken* waiting) {
                 if (waiting && waiting->error == 0) TovaniToken::TakeTovaniBonus(*waiting, heard);
             });
         }},
        {"Welcome", "cash_voucher", 50,
         [&] {
             WelcomeInfo salary;
             salary.action = DailyReward::salary;
             WelcomeInfo::Welcome(salary, heard);
         }},
        {"WaterDropletsTask", "water", 10, [&] { WaterDropletsTask::Claim(WaterDropletsTask::signIn, 10, heard); }},
        {"PromoCode", "water", 20, [&] { PromoCode::SendPromoCode(friendsCode(), heard); }},
    };
    for (const auto& gift : gifts)
        for (const std::string kind : {"error", "status", "garbage", "empty", "lost", "cut"}) {
            SCOPED_TRACE(gift.endpoint + (" " + kind));
            newPhone();
            // Numbers count up from 10000001 behind the prefix, so no round shares an account with
            // another or with the friend whose code is used.
            signIn(control("account", server::Json().set("mobile", "139" + std::to_string(10000000 + ++players))));
            WaterDropletsTask::GetWaterDropletsTask([](const WaterDropletsTask*) {});
            answers();
            const auto held = [&] {
                return control("account",
                               server::Json().set("mobile", std::string(BaseUser::GetMobile())))[gift.balance]
                    .toDecimal();
            };
            const engine::Decimal before = held();
            told = 0;
            fault(kind, gift.endpoint);
            // The second tap comes only if the first brought no good news, as a player would try
            // again.
            for (int taps = 0; taps < 2 && told == 0; ++taps) {
                gift.take();
                answers();
            }
            EXPECT_EQ(told, 1);
            // A gift of 10 paid behind a lost answer and paid again on the second tap would show
            // 20 here.
            EXPECT_EQ((held() - before).toText(), gift.worth.toText());
        }
}

}  // namespace Tovani::test
