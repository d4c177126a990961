/*
 * Fills the two payment models from an order.
 */
#include "platform/shop/orders.h"

namespace Tovani {

// The fee is the cash amount in cents: 12.34 becomes 1234.
WxpayModel::WxpayModel(const OrderInfo& order)
    : body(order.subject),
      detail(order.body),
      total_amount(order.total_amount),
      total_fee(static_cast<int>((order.total_cash_amount * 100).toInt())),
      order_no(order.order_no) {}

// Here the total is the cash amount, to two places.
AlipayModel::AlipayModel(const OrderInfo& order)
    : subject(order.subject), total_amount(order.total_cash_amount.rounded(2)), order_no(order.order_no) {}

}  // namespace Tovani
