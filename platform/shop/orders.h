#pragma once
#include "platform/account/model_base.h"

namespace Tovani {

/// What the app reads of an order that a page of the shop places.
struct OrderInfo {
    engine::Text order_no, subject, body;
    engine::Decimal total_amount, total_cash_amount;
    RECORD(order_no, subject, body, total_amount, total_cash_amount)
};

struct WxpayModel : ModelBase {
    engine::Text body, detail;
    engine::Decimal total_amount;
    engine::Text attach;
    int total_fee = 0;  ///< in cents
    engine::Text bundle_id = "com.tovani.main", platform = "Android", order_no, result;
    RECORD_OF(ModelBase, body, detail, total_amount, attach, total_fee, bundle_id, platform, order_no, result)

    WxpayModel() = default;
    explicit WxpayModel(const OrderInfo& order);
};

/// What the payment's software on the phone needs to know.
struct WxpayResultModel {
    engine::Text appid, partnerid, package, noncestr, timestamp, prepayid, sign;
    RECORD(appid, partnerid, package, noncestr, timestamp, prepayid, sign)
};

struct AlipayModel : ModelBase {
    engine::Text subject, body;
    engine::Decimal total_amount;
    engine::Text order_info;  ///< of the answer: the signed order
    engine::Text order_no, result;
    RECORD_OF(ModelBase, subject, body, total_amount, order_info, order_no, result)

    AlipayModel() = default;
    explicit AlipayModel(const OrderInfo& order);
};

}  // namespace Tovani
