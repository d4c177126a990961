#include "platform/account/challenge.h"
#include "platform/account/gems.h"
#include "platform/account/gold_coins.h"
#include "platform/account/props.h"
#include "platform/account/red_packets.h"
#include "platform/account/take_water.h"
#include "platform/account/tovani_token.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/record/transfer.h"
#include "platform/hub/goods/featured_card.h"
#include "platform/shop/product_category.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

using Game::GameRecord;

/// What the phone keeps of the servers' answers.
std::string keptRecords() {
    std::string all;
    for (const char* key : {"baseuserUser", "SnakeUser", "MyBaseProps", "WelcomeInfoUser", "ShopUserUserUser",
                            "ChallengeUserUser", "ProductCategoryUser", "FarmFruitData", "KingRankDataUser"})
        all += key + (": " + engine::settings().getText(key)) + '\n';
    return all;
}

TEST_F(AppTest, TheServersLogHoldsNoMobileNumber) {
    BaseUser::Login(BaseUser::GetMobile(), "secret1", [](auto&&...) {});
    BaseUser::Refresh([](auto&&...) {});
    answers();
    const server::Json log = newRequests();
    EXPECT_GE(log.size(), 2u);
    EXPECT_EQ(log.toText().find(BaseUser::GetMobile()), std::string::npos) << log.toText();
}

TEST_F(AppTest, NoBadAnswerChangesWhatIsKeptAndEachCallIsAnsweredOnce) {
    const Game::GameSpec& snake = *Game::findByDappid("Snake");
    int answered = 0;
    const auto once = [&](auto&&...) { answered++; };
    TovaniToken token;
    token.gain_dot = 1;
    BasePropsData caught;
    caught.type = BasePropsType::goldCoin;
    const std::pair<const char*, std::function<void()>> calls[] = {
        {"sign-in", [&] { BaseUser::Login("13800138000", "secret1", once); }},
        {"account", [&] { BaseUser::Refresh(once); }},
        {"gems", [&] { Gems::Trade({"base", 5, GemExchangeType::buyProps}, once); }},
        {"gold", [&] { GoldCoins::Trading("base", 5, GoldExchangeType::reward, 1, once); }},
        {"points", [&] { TovaniToken::TakeTovaniBonus(token, once); }},
        {"props", [&] { BasePropsControl::TakeBaseProps(caught, once); }},
        {"salary", [&] { WelcomeInfo::Welcome({}, once); }},
        {"card", [&] { ShopUser::Register(once); }},
        {"categories", [&] { ProductCategory::Register(once); }},
        {"water task", [&] { Water::TakeWater({}, once); }},
        {"challenge", [&] { ChallengeUser::Register(once); }},
        {"tree", [&] { FarmTreeUser::Register(once); }},
        {"king", [&] { KingUser::GetKing(once); }},
        {"era", [&] { KingUser::UpdateKingEra("新纪元", once); }},
        {"game", [&] { GameRecord::of(snake).Register(once); }},
        {"game over", [&] { GameRecord::of(snake).SendGameOver(once, Game::RunKind::challenge); }},
        {"wallet", [&] { Game::transfer(snake, Game::Currency::water, once); }},
    };
    for (auto& [name, call] : calls) call();
    answers();
    GameRecord::of(snake).user().bal_water = 3;
    GameRecord::of(snake).save();
    wait(49);  // nothing is fresh any more

    const std::string before = keptRecords();
    ASSERT_EQ(before.find(": \n"), before.npos) << before;
    for (const std::string kind : {"error", "status", "garbage", "empty", "no server"})
        for (auto& [name, call] : calls) {
            if (kind == "no server") useLocalServer("http://127.0.0.1:1");
            else fault(kind);
            answered = 0;
            call();
            answers();
            EXPECT_EQ(answered, 1) << name << ", " << kind;
            EXPECT_EQ(keptRecords(), before) << name << ", " << kind;
        }
}

}  // namespace Tovani::test
