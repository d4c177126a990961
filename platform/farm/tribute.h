#pragma once
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani {

/// Goods of the shop to be bought for the king.
namespace PayTributeController {
void Show();
std::string page(int pid, const KingUser& king);
}  // namespace PayTributeController

}  // namespace Tovani
