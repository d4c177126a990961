#pragma once

/// Shows what gold coins cost in lucky gems. Nothing can be bought yet.
namespace Tovani::GoldCoinsShopController {
void Show();
}
