#pragma once
#include <variant>

#include "engine/scene/object.h"
#include "engine/ui/text_input.h"
#include "platform/account/props.h"
#include "platform/home/conversations.h"

/// The rows of the player's base; each is built onto an empty object of its height.
namespace Tovani {

struct WalletEntry {};
using BaseListData = std::variant<WalletEntry, BasePropsData, DriftBottleRelation, DriftBottleMessage>;

constexpr float lowestBaseRow = 160;
float heightOfRow(const BaseListData& entry);

void itemWallet(engine::Object& row);
void BaseItem(engine::Object& row, const BasePropsData& props);
void BaseListBottleRelationItem(engine::Object& row, const DriftBottleRelation& relation, std::function<void()> open);
void BaseListMessageItem(engine::Object& row, const DriftBottleMessage& message);
engine::TextInput& BaseListItemWrite(engine::Object& row, std::function<void(const engine::TextInput&)> send);

}  // namespace Tovani
