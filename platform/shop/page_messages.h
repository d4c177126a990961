#pragma once
#include "engine/web/web_view.h"

namespace Tovani {

class ShopPage;

/// Does what a page of the shop tells the app: signs in, places an order, starts a game … Other pages aren't heard.
void handlePageMessage(const engine::WebMessage& message, ShopPage& page);

/// A payment has ended: its order may be placed anew.
void forgetOrders();

}  // namespace Tovani
