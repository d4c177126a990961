#include "platform/account/props.h"

#include "engine/core/random.h"
#include "platform/account/base_user.h"
#include "platform/account/refusal.h"

namespace Tovani {
namespace {

constexpr float propsTimeout = 10;

AccountRecord<BaseProps> inventory("MyBaseProps");

/// What the last net caught beyond the thing handed out; the next casts get it.
std::vector<BasePropsControl::Caught> pool;
const AccountOwned ownedPool([] { pool.clear(); });

const BaseProps* keepInventory(const Answer& answer) {
    const std::optional<BaseProps> props = answer.as<BaseProps>();
    return props && answer.accepted() ? &inventory.put(*props) : nullptr;
}

BasePropsControl::Caught takeFromPool(int index) {
    BasePropsControl::Caught caught = std::move(pool[index]);
    pool.erase(pool.begin() + index);
    return caught;
}

}  // namespace

std::string_view BasePropsData::tex() const {
    switch (type) {
        case BasePropsType::diamondRed: return "diamondRed";
        case BasePropsType::diamondYellow: return "diamondYellow";
        case BasePropsType::diamondGreen: return "diamondGreen";
        case BasePropsType::diamondBlue: return "diamondBlue";
        case BasePropsType::diamondPurple: return "diamondPurple";
        case BasePropsType::diamondGray: return "diamondGray";
        case BasePropsType::diamondBlack: return "diamondBlack";
        case BasePropsType::crystalEnergyBlue: return "crystalEnergyBlue";
        case BasePropsType::crystalEnergyYellow: return "crystalEnergyYellow";
        case BasePropsType::livingCrab: return "livingCrab";
        case BasePropsType::goldCoin: return "goldCoin";
        default: return {};
    }
}

std::vector<BasePropsData> BaseProps::GetBasePropsList() {
    std::vector<BasePropsData> items;
    if (const BaseProps* props = inventory.get())
        for (const auto& [kind, item] : props->list) items.push_back(item);
    return items;
}

void BasePropsControl::GetBaseProps() {
    ask({.endpoint = Constant::GetBaseProps, .method = "GET", .tail = BaseUser::GetUCode(), .timeout = propsTimeout},
        {}, [](const Answer& answer) { keepInventory(answer); });
}

void BasePropsControl::GetBaseProps(Callback<Caught> callback) {
    if (!pool.empty()) {
        const Caught caught = takeFromPool(0);
        return callback(&caught);
    }
    exchange<Net>({.endpoint = Constant::CatchFishingEx, .signs = {{"ucode"}, {"mobile"}}, .timeout = propsTimeout},
                  Net(), [callback](const Net* net) {
                      if (acceptedOrTold(net, "网络出了点小状况：）")) {
                          for (const engine::Json& bottle : net->bottles) pool.push_back({.bottle = bottle});
                          for (const BasePropsData& item : net->props) pool.push_back({.props = item});
                      }
                      if (pool.empty()) return callback(nullptr);
                      const Caught caught = takeFromPool(engine::dice().range(0, static_cast<int>(pool.size())));
                      callback(&caught);
                  });
}

void BasePropsControl::CatchFishingEx(Callback<Net> callback) {
    exchange<Net>({.endpoint = Constant::CatchFishingEx, .signs = {{"ucode"}, {"mobile"}}, .method = "GET"}, Net(),
                  [callback](const Net* net) { callback(net && net->error == 0 ? net : nullptr); });
}

void BasePropsData::TakeProps(BaseProps props, Callback<BasePropsData> callback) {
    props.takeAccount();
    exchange<BasePropsData>(
        {.endpoint = Constant::TakeBaseProps, .signs = {{"mobile"}, {"uid"}}, .timeout = propsTimeout}, props,
        std::move(callback));
}

void BasePropsControl::TakeBaseProps(BasePropsData item, Callback<BaseProps> callback) {
    BaseProps request;
    request.list[static_cast<int>(item.type)] = std::move(item);
    ask({.endpoint = Constant::TakeBaseProps, .signs = {{"mobile"}, {"ucode"}}, .timeout = propsTimeout},
        engine::toTree(request), [callback](const Answer& answer) { callback(keepInventory(answer)); });
}

}  // namespace Tovani
