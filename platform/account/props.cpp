#include "platform/account/props.h"

#include <optional>

#include "platform/account/base_user.h"
#include "platform/account/fishing.h"

namespace Tovani {
namespace {

AccountRecord<BaseProps> inventory("MyBaseProps");

const BaseProps* keepInventory(const Answer& answer) {
    const std::optional<BaseProps> props = answer.as<BaseProps>();
    if (!props || !answer.accepted()) return nullptr;
    const BaseProps& kept = inventory.put(*props);
    if (BaseProps::onChanged) BaseProps::onChanged();
    return &kept;
}

}  // namespace

engine::Decimal unitPrice(BasePropsType type) {
    switch (type) {
        case BasePropsType::livingCrab: return engine::Decimal(1) / 10;
        case BasePropsType::goldCoin: return engine::Decimal(1) / 100;
        case BasePropsType::diamondBlack: return 1;
        default: return engine::Decimal(1) / 2;
    }
}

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
