#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Tovani {

// The values index the address table in endpoints.cpp, so a new base needs its row at the same
// position there.
enum class Base : std::uint8_t { account, platform, games, ranks, shop, root, pictures };

// Ends in a slash, ready for a path to follow.
std::string baseAddress(Base base);

/// Takes all servers from one machine, "http://127.0.0.1:8080"; an empty address goes back to the
/// real ones. The setting ORCHARD_SERVER does the same from the start.
void useLocalServer(std::string address);
// Refers to the live text, which a later `useLocalServer` changes; copy it to keep the earlier
// value.
const std::string& localServerAddress();  ///< empty with the real ones

struct Endpoint {
    Base base;
    // A view that owns nothing: give it a literal, or text that outlives the endpoint.
    std::string_view path = {};

    // Builds a new string at each call; one that was kept doesn't follow a later change of server.
    std::string address() const { return baseAddress(base) + std::string(path); }
    // Replaces the path instead of extending it: `BaseShop + "a/" + "b"` is "b" below the shop,
    // without "a/". That's why it's meant for a bare base.
    constexpr Endpoint operator+(std::string_view name) const { return {base, name}; }  ///< below a bare base
};

namespace Constant {

inline constexpr const char* ch = "main";
inline constexpr const char* version = "1.0.0";
inline constexpr const char* bundleVersionCode = "20";

// These have no path of their own, so `address()` gives just the start of the server's addresses,
// as `ShopUser::Init` uses it for the product page.
inline constexpr Endpoint BaseApi1{Base::account};
inline constexpr Endpoint BaseApi2{Base::platform};
inline constexpr Endpoint BaseApi3{Base::games};
inline constexpr Endpoint BaseApi4{Base::ranks};
inline constexpr Endpoint BaseShop{Base::shop};

inline constexpr Endpoint Verify = BaseApi1 + "verify/sender.aspx";
inline constexpr Endpoint BaseUserLogin = BaseShop + "kupola/public/do/login.ashx";
inline constexpr Endpoint BaseUserLoginRegister = BaseShop + "kupola/public/do/register.ashx";
// The path already holds a query, so another parameter would have to be joined with "&", not "?".
inline constexpr Endpoint BagShop = BaseShop + "kupola/public/bags.aspx?parent=farm";

inline constexpr Endpoint AppVersion = BaseApi2 + "AppVersion";
inline constexpr Endpoint BaseUser = BaseApi2 + "BaseUser";
// Both kinds of cast share this address: `CatchFishingEx` calls it with GET, `GetBaseProps`
// without naming a method.
inline constexpr Endpoint CatchFishingEx = BaseApi2 + "CatchFishing";
inline constexpr Endpoint Challenge = BaseApi2 + "Challenge";
inline constexpr Endpoint ChallengeGameOver = BaseApi2 + "ChallengeGameOver";
inline constexpr Endpoint DayWater = BaseApi2 + "DayWater";
// Some constants, like this one, `PromoCode` and `Water`, are named like types in `Tovani`. Keep
// writing `Constant::` before them, as a using directive for this namespace would make the bare
// names ambiguous.
inline constexpr Endpoint Gems = BaseApi2 + "Gems";
// Has the same path as `TakeBaseProps`, so a change of the address must be made in both.
inline constexpr Endpoint GetBaseProps = BaseApi2 + "TakeProps";
inline constexpr Endpoint GetDot = BaseApi2 + "GetDot";
inline constexpr Endpoint Invite = BaseApi2 + "Invite";
inline constexpr Endpoint ProductCategory = BaseApi2 + "ProductCategory";
inline constexpr Endpoint PromoCode = BaseApi2 + "PromoCode";
// `ShopUser::Register` adds the user code to this as a tail, or "0" without one.
inline constexpr Endpoint ShopData = BaseApi2 + "Shop";
inline constexpr Endpoint TakeBaseProps = BaseApi2 + "TakeProps";
inline constexpr Endpoint TakeDot = BaseApi2 + "TakeDot";
inline constexpr Endpoint Welcome = BaseApi2 + "Welcome";
inline constexpr Endpoint Wxpay = BaseApi2 + "Wxpay";
inline constexpr Endpoint Alipay = BaseApi2 + "Alipay";

inline constexpr Endpoint FarmDailyWaterReward = BaseApi2 + "FarmDailyWaterReward";
inline constexpr Endpoint FarmDailyWater = BaseApi2 + "FarmDailyWater";
inline constexpr Endpoint FarmCrops = BaseApi2 + "FarmCrops";
inline constexpr Endpoint FarmCropsGrow = BaseApi2 + "FarmCropsGrow";
inline constexpr Endpoint FarmTree = BaseApi2 + "FarmTree";
inline constexpr Endpoint PayTribute = BaseApi2 + "PayTribute";
inline constexpr Endpoint WaterDropletsTask = BaseApi2 + "WaterDropletsTask";
// Its path is "Watering"; don't confuse it with `WaterDropletsTask` or with `Water`, whose path is
// "water".
inline constexpr Endpoint WaterTask = BaseApi2 + "Watering";

inline constexpr Endpoint MinerGameLevel = BaseApi2 + "MinerLevelPlay";
inline constexpr Endpoint MinerPlayData = BaseApi2 + "PlayData";

// The same three for games of the platform and of the games server.
inline constexpr Endpoint CashVoucher = BaseApi2 + "CashVoucher";
inline constexpr Endpoint DotToken = BaseApi2 + "DotToken";
inline constexpr Endpoint Water = BaseApi2 + "water";
// The paths of these three equal those above, and the base alone tells them apart, so picking the
// wrong constant gives a well-formed address on the other server.
inline constexpr Endpoint CashVoucherLimitless = BaseApi3 + "CashVoucher";
inline constexpr Endpoint DotTokenLimitless = BaseApi3 + "DotToken";
inline constexpr Endpoint WaterLimitless = BaseApi3 + "water";

inline constexpr Endpoint RankAsc = BaseApi4 + "RankAsc";
inline constexpr Endpoint QueryRanking = BaseApi4 + "QueryRanking";
inline constexpr Endpoint PassRanking = BaseApi4 + "QueryPassRanking";
inline constexpr Endpoint QueryKing = BaseApi4 + "QueryKing";
inline constexpr Endpoint KingEra = BaseApi4 + "KingEra";
inline constexpr Endpoint QueryAllKing = BaseApi4 + "QueryAllKing";
inline constexpr Endpoint RichList = BaseApi4 + "RichList";

// There is no bare constant for the root base, so these name base and path directly; the result is
// the same as with `+`. Locally this one is "/old/Take/GoldTrading.aspx" behind the server's
// address.
inline constexpr Endpoint GoldTrading{Base::root, "Take/GoldTrading.aspx"};
inline constexpr Endpoint SendDriftBottle{Base::root, "Bottle/SendDriftBottle.aspx"};
inline constexpr Endpoint sendDriftBottleMessageEx{Base::root, "Bottle/BottleMessageEx.aspx"};
inline constexpr Endpoint GetDriftBottleRelations{Base::root, "get/GetDriftBottleRelations.aspx"};
inline constexpr Endpoint GetDriftBottleMessages{Base::root, "get/GetDriftBottleMessages.aspx"};
inline constexpr Endpoint TakeBottleTeaseMessage{Base::root, "Take/TakeBottleTeaseMessage.aspx"};

// Of games that only the servers still know.
inline constexpr Endpoint FarmRoseRegister = BaseApi2 + "FarmRose";
inline constexpr Endpoint FarmRoseGameOver = BaseApi2 + "FarmRoseGameOver";
inline constexpr Endpoint BouncingBallRegister = BaseApi3 + "BouncingBall";
inline constexpr Endpoint BouncingBallGameOver = BaseApi3 + "BouncingBallGameOver";
inline constexpr Endpoint CatchTheBallRegister = BaseApi3 + "CatchTheBall";
inline constexpr Endpoint CatchTheBallGameOver = BaseApi3 + "CatchTheBallGameOver";
inline constexpr Endpoint EndlessCavesRegister = BaseApi3 + "EndlessCaves";
inline constexpr Endpoint EndlessCavesGameOver = BaseApi3 + "EndlessCavesGameOver";
inline constexpr Endpoint CubeRegister = BaseApi3 + "Cube";
inline constexpr Endpoint CubeGameOver = BaseApi3 + "CubeGameOver";
inline constexpr Endpoint RoadRegister = BaseApi3 + "Road";
inline constexpr Endpoint RoadGameOver = BaseApi3 + "RoadGameOver";
// The prefix `Casual_` is in the constant's name only, not in the path.
inline constexpr Endpoint Casual_BigJump = BaseApi3 + "BigJump";
inline constexpr Endpoint Casual_BigJumpGameOver = BaseApi3 + "BigJumpGameOver";
inline constexpr Endpoint EndlessBakingRegister{Base::root, "games/Boring/EndlessBakingRegister.aspx"};
inline constexpr Endpoint EndlessBakingGameOver{Base::root, "games/Boring/EndlessBakingGameOver.aspx"};
inline constexpr Endpoint BusinessGrowthRegister{Base::root, "games/Boring/BusinessGrowthRegister.aspx"};
inline constexpr Endpoint BusinessGrowthGameOver{Base::root, "games/Boring/BusinessGrowthGameOver.aspx"};

}  // namespace Constant
}  // namespace Tovani
