#pragma once
#include <functional>
#include <string>

#include "engine/scene/behaviour.h"
#include "platform/shop/shop_page.h"

namespace Tovani {

enum class PayType { alipay, wxpay };

/// The web shop over the whole screen, with the way back at the top.
class CanvasWebView : public engine::Behaviour {
public:
    /// Opens a page of the shop, for a player who is signed in; others are asked to do so first. `force` opens it
    /// anyway.
    static void Show(const std::string& page = ShopPage::index, bool force = false);
    static void Hide();

    static inline void (*onClosedByPage)() = nullptr;  ///< any page of the shop has asked to be closed
    static void ShowOnHub(std::string page);           ///< leaves the running scene for it

    /// Opens the sign-in dialog; `then` is what the player wanted to do.
    static inline std::function<void(std::function<void()> then)> onSignIn;
    static void AskToSignIn(std::function<void()> then = {});

    /// How the phone's payment app ended: the server's own page tells the player what came of the order.
    static void Wxpay_Result(const std::string& result) { paid(PayType::wxpay, result); }
    static void Alipay_Result(const std::string& result) { paid(PayType::alipay, result); }
    static void awaitPayment(PayType type, std::string order_no, ShopPage& orderPage);

    ShopPage& page();
    void awake() override;
    bool onBack() override;

private:
    static CanvasWebView* Get();
    static void paid(PayType type, const std::string& result);
};

}  // namespace Tovani
