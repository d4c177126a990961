/*
 * Fetches the king first, then checks that a refused era leaves the stored one alone and that his
 * money grows with time.
 */
#include "platform/gameframework/fruit/king_user.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

TEST_F(AppTest, ARefusedEraKeepsTheKingsOldOne) {
    KingUser::GetKing([](const KingUser* king) { EXPECT_TRUE(king); });
    answers();
    const std::string era = KingUser::Data()->era;
    int error = 0;
    fault("error");
    KingUser::UpdateKingEra("新年", [&](const KingUser* answer) { error = answer ? answer->error : -1; });
    answers();
    EXPECT_EQ(error, 1);
    EXPECT_EQ(KingUser::Data()->era, era);
}

TEST_F(AppTest, AKingsIncomeGrowsWithTheReign) {
    KingUser::GetKing([](const KingUser*) {});
    answers();
    const double before = KingUser::GetMoney();
    wait(1);
    // An hour at 0.00011574 a second makes about 0.4167, which is some 10 a day.
    EXPECT_NEAR(KingUser::GetMoney() - before, 3600 * 0.00011574, 0.001);
}

}  // namespace Tovani::test
