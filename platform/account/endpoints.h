#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Tovani {

enum class Base : std::uint8_t { account, platform, games, ranks, shop, root, pictures };

std::string baseAddress(Base base);

/// Takes all servers from one machine, "http://127.0.0.1:8080"; an empty address goes back to the
/// real ones. The setting ORCHARD_SERVER does the same from the start.
void useLocalServer(std::string address);
const std::string& localServerAddress();  ///< empty with the real ones

struct Endpoint {
    Base base;
    std::string_view path = {};

    std::string address() const { return baseAddress(base) + std::string(path); }
};

namespace Constant {

inline constexpr const char* ch = "main";
inline constexpr const char* version = "1.0.0";
inline constexpr const char* bundleVersionCode = "20";

inline constexpr Endpoint BaseApi1{Base::account};
inline constexpr Endpoint BaseApi2{Base::platform};
inline constexpr Endpoint BaseApi3{Base::games};
inline constexpr Endpoint BaseApi4{Base::ranks};
inline constexpr Endpoint BaseShop{Base::shop};

inline constexpr Endpoint Verify{Base::account, "verify/sender.aspx"};
inline constexpr Endpoint BaseUserLogin{Base::shop, "kupola/public/do/login.ashx"};
inline constexpr Endpoint BaseUserLoginRegister{Base::shop, "kupola/public/do/register.ashx"};
inline constexpr Endpoint BagShop{Base::shop, "kupola/public/bags.aspx?parent=farm"};

inline constexpr Endpoint AppVersion{Base::platform, "AppVersion"};
inline constexpr Endpoint BaseUser{Base::platform, "BaseUser"};
inline constexpr Endpoint CatchFishingEx{Base::platform, "CatchFishing"};
inline constexpr Endpoint Challenge{Base::platform, "Challenge"};
inline constexpr Endpoint ChallengeGameOver{Base::platform, "ChallengeGameOver"};
inline constexpr Endpoint DayWater{Base::platform, "DayWater"};
inline constexpr Endpoint Gems{Base::platform, "Gems"};
inline constexpr Endpoint GetBaseProps{Base::platform, "TakeProps"};
inline constexpr Endpoint GetDot{Base::platform, "GetDot"};
inline constexpr Endpoint Invite{Base::platform, "Invite"};
inline constexpr Endpoint ProductCategory{Base::platform, "ProductCategory"};
inline constexpr Endpoint PromoCode{Base::platform, "PromoCode"};
inline constexpr Endpoint ShopData{Base::platform, "Shop"};
inline constexpr Endpoint TakeBaseProps{Base::platform, "TakeProps"};
inline constexpr Endpoint TakeDot{Base::platform, "TakeDot"};
inline constexpr Endpoint Welcome{Base::platform, "Welcome"};
inline constexpr Endpoint Wxpay{Base::platform, "Wxpay"};
inline constexpr Endpoint Alipay{Base::platform, "Alipay"};

inline constexpr Endpoint FarmDailyWaterReward{Base::platform, "FarmDailyWaterReward"};
inline constexpr Endpoint FarmDailyWater{Base::platform, "FarmDailyWater"};
inline constexpr Endpoint FarmCrops{Base::platform, "FarmCrops"};
inline constexpr Endpoint FarmCropsGrow{Base::platform, "FarmCropsGrow"};
inline constexpr Endpoint FarmTree{Base::platform, "FarmTree"};
inline constexpr Endpoint PayTribute{Base::platform, "PayTribute"};
inline constexpr Endpoint WaterDropletsTask{Base::platform, "WaterDropletsTask"};
inline constexpr Endpoint WaterTask{Base::platform, "Watering"};

inline constexpr Endpoint MinerGameLevel{Base::platform, "MinerLevelPlay"};
inline constexpr Endpoint MinerPlayData{Base::platform, "PlayData"};

// The same three for games of the platform and of the games server.
inline constexpr Endpoint CashVoucher{Base::platform, "CashVoucher"};
inline constexpr Endpoint DotToken{Base::platform, "DotToken"};
inline constexpr Endpoint Water{Base::platform, "water"};
inline constexpr Endpoint CashVoucherLimitless{Base::games, "CashVoucher"};
inline constexpr Endpoint DotTokenLimitless{Base::games, "DotToken"};
inline constexpr Endpoint WaterLimitless{Base::games, "water"};

inline constexpr Endpoint RankAsc{Base::ranks, "RankAsc"};
inline constexpr Endpoint QueryRanking{Base::ranks, "QueryRanking"};
inline constexpr Endpoint PassRanking{Base::ranks, "QueryPassRanking"};
inline constexpr Endpoint QueryKing{Base::ranks, "QueryKing"};
inline constexpr Endpoint KingEra{Base::ranks, "KingEra"};
inline constexpr Endpoint QueryAllKing{Base::ranks, "QueryAllKing"};
inline constexpr Endpoint RichList{Base::ranks, "RichList"};

inline constexpr Endpoint GoldTrading{Base::root, "Take/GoldTrading.aspx"};
inline constexpr Endpoint SendDriftBottle{Base::root, "Bottle/SendDriftBottle.aspx"};
inline constexpr Endpoint sendDriftBottleMessageEx{Base::root, "Bottle/BottleMessageEx.aspx"};
inline constexpr Endpoint GetDriftBottleRelations{Base::root, "get/GetDriftBottleRelations.aspx"};
inline constexpr Endpoint GetDriftBottleMessages{Base::root, "get/GetDriftBottleMessages.aspx"};
inline constexpr Endpoint TakeBottleTeaseMessage{Base::root, "Take/TakeBottleTeaseMessage.aspx"};

// Of games that only the servers still know.
inline constexpr Endpoint FarmRoseRegister{Base::platform, "FarmRose"};
inline constexpr Endpoint FarmRoseGameOver{Base::platform, "FarmRoseGameOver"};
inline constexpr Endpoint BouncingBallRegister{Base::games, "BouncingBall"};
inline constexpr Endpoint BouncingBallGameOver{Base::games, "BouncingBallGameOver"};
inline constexpr Endpoint CatchTheBallRegister{Base::games, "CatchTheBall"};
inline constexpr Endpoint CatchTheBallGameOver{Base::games, "CatchTheBallGameOver"};
inline constexpr Endpoint EndlessCavesRegister{Base::games, "EndlessCaves"};
inline constexpr Endpoint EndlessCavesGameOver{Base::games, "EndlessCavesGameOver"};
inline constexpr Endpoint CubeRegister{Base::games, "Cube"};
inline constexpr Endpoint CubeGameOver{Base::games, "CubeGameOver"};
inline constexpr Endpoint RoadRegister{Base::games, "Road"};
inline constexpr Endpoint RoadGameOver{Base::games, "RoadGameOver"};
inline constexpr Endpoint Casual_BigJump{Base::games, "BigJump"};
inline constexpr Endpoint Casual_BigJumpGameOver{Base::games, "BigJumpGameOver"};
inline constexpr Endpoint EndlessBakingRegister{Base::root, "games/Boring/EndlessBakingRegister.aspx"};
inline constexpr Endpoint EndlessBakingGameOver{Base::root, "games/Boring/EndlessBakingGameOver.aspx"};
inline constexpr Endpoint BusinessGrowthRegister{Base::root, "games/Boring/BusinessGrowthRegister.aspx"};
inline constexpr Endpoint BusinessGrowthGameOver{Base::root, "games/Boring/BusinessGrowthGameOver.aspx"};

}  // namespace Constant
}  // namespace Tovani
