/*
 * Turns what the shop's web pages send into actions of the app. handlePageMessage checks the
 * page's address, picks the first entry of kinds that the message names, has a guest sign in first
 * where the entry is for players, and runs its handler. A handler refuses a bad message by
 * throwing std::runtime_error, which ends as a toast. The maps games and orders outlive a message
 * and hold back quick repeats. An order goes on to awaitPayment and PayController, and
 * forgetOrders lets its number be used again.
 */
#include "platform/shop/page_messages.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/data/encoding.h"
#include "engine/data/lower_case.h"
#include "engine/data/trimmed.h"
#include "engine/scene/scenes.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/front/scene_loading.h"
#include "platform/front/way_back.h"
#include "platform/shop/pay_controller.h"
#include "platform/shop/product_free_info.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::DateTime;
using engine::WebMessage;

/// Since when; a time is never renewed.
std::map<std::string, DateTime> games, orders;

constexpr auto justNow = engine::TimeSpan::fromSeconds(10);

// The absolute difference matters when the clock is set back: an hour backwards gives 3600
// seconds, not a negative span that would count as just now.
bool isJustNow(DateTime time) { return (DateTime::now() - time).absolute() < justNow; }

const std::string& need(const WebMessage& message, const char* name) {
    auto value = message.find(name);
    if (!value) throw std::runtime_error(std::string(name) + " is missing");
    return *value;
}

/// Some pages escape a record once more than the address needs.
template <class Record>
Record read(const std::string& json) {
    // Text that parses as it stands is not unescaped, so a "%25" inside one of its values
    // survives.
    const bool escaped = !engine::Json::parse(json);
    auto record = engine::fromJson<Record>(escaped ? engine::percentUnescaped(json) : json);
    if (!record) throw std::runtime_error("unreadable record");
    return *record;
}

/// Shopkeepers leave blanks round their products' names.
template <class Product>
Product readProduct(const std::string& json) {
    auto product = read<Product>(json);
    for (engine::Text* name : {&product.product_name, &product.product_subname}) *name = engine::trimmed(*name);
    return product;
}

void takeAccount(const std::string& json) {
    auto account = read<BaseUser>(json);
    // Throws before createUser is reached, so a refused record creates no user.
    if (account.ucode.empty() || account.error != 0) throw std::runtime_error("no account");
    BaseUser::createUser(std::move(account));
}

void signIn(const WebMessage& message, ShopPage& page) {
    // The order counts: account, then cookies made from it, then the move to index.aspx, which is
    // thus requested with the new cookies.
    takeAccount(need(message, "user-data"));
    page.refreshCookies();
    page.web().run("window.location.href='index.aspx'");
}

void refreshAccount(const WebMessage& message, ShopPage& page) {
    takeAccount(need(message, "user-update"));
    page.refreshCookies();
}

void placeOrder(const WebMessage& message, ShopPage& page) {
    // All four must be there before anything is recorded or shown, though only "wxpay" and
    // "order_info" are read further on.
    for (auto key : {"alipay", "wxpay", "order_no", "order_info"})
        if (!message.find(key)) return toast(std::string(" OnPageMessage Exception=") + key + " is missing");
    auto order = read<OrderInfo>(need(message, "order_info"));
    std::string number = order.order_no;
    if (!number.empty()) {
        // emplace leaves an existing entry alone, so the time is that of the first attempt. Placed
        // at 0 s, an order is refused at 4 s, but goes through at 12 s after the toast. An order
        // without a number is never held back.
        auto [placed, fresh] = orders.emplace(number, DateTime::now());
        if (!fresh) {
            toast("已存在" + number + "订单正在处理中...");
            if (isJustNow(placed->second)) return;
        }
    }
    toast("订单" + number + "正在处理中...");
    const std::string way = engine::lowerCase(engine::trimmed(need(message, "wxpay")));
    // Runs after this function has returned, hence the copy of the number. Erasing it lets the
    // player try again at once.
    auto failed = [number] { orders.erase(number); };
    // Comes before the request, so that the payment is already known when its result arrives. Any
    // "wxpay" value but "true", in whatever letter case, means Alipay.
    CanvasWebView::awaitPayment(way == "true" ? PayType::wxpay : PayType::alipay, number, page);
    if (way == "true") PayController::WxPayOrder(WxpayModel(order), failed);
    else PayController::AlipayOrder(AlipayModel(order), failed);
}

void launchGame(const WebMessage& message, ShopPage& page) {
    const std::string scene = engine::trimmed(need(message, "user-game"));
    auto [launched, fresh] = games.emplace(scene, DateTime::now());
    if (!fresh && isJustNow(launched->second)) return toast("正在处理中...");
    // Only a scene that can be found gets a way back. The address is copied, as the message may be
    // gone by then.
    if (engine::scenes::find(scene))
        WayBack::over(page.reopen ? page.reopen : [address = message.page] { CanvasWebView::Show(address); });
    CanvasWebView::Hide();
    AsyncLoadGame::Show(scene);
}

void close(const WebMessage&, ShopPage& page) {
    if (page.onClose) page.onClose();
    if (CanvasWebView::onClosedByPage) CanvasWebView::onClosedByPage();
}

void growProduct(const WebMessage& message, ShopPage&) {
    CanvasWebView::Hide();
    auto& product = need(message, "free");
    if (product.empty()) return toast("productFree=");
    // Stored before the scene is asked for, so that the scene can find it.
    ProductFreeInfo::Update(readProduct<ProductFreeInfo>(product));
    AsyncLoadGame::Show("FarmProduct");
}

void challengeFor(const WebMessage& message, ShopPage&) {
    CanvasWebView::Hide();
    auto& product = need(message, "challenge");
    if (product.empty()) return toast("productFree=");
    auto info = readProduct<ProductChallengeInfo>(product);
    // Set here, whatever the page sent.
    info.validity = true;
    ProductChallengeInfo::Update(info);
    AsyncLoadGame::Show("Shop");
}

/// The first of these that a message names is what it is about.
struct Kind {
    const char* name;
    void (*handle)(const WebMessage&, ShopPage&);
    bool forPlayers = false;
    const char* failure = " OnPageMessage Exception=";
};
// The order decides when a message names several of these.
constexpr Kind kinds[] = {
    {"user-data", signIn, false, " OnPageMessage ex="},
    {"user-update", refreshAccount, false, " OnPageMessage ex="},
    {"user-order", placeOrder, false, " OnPageMessage ex="},
    {"user-game", launchGame, true},
    {"user-close", close},
    {"user-tree", growProduct, true},
    {"user-challenge", challengeFor, true},
};

}  // namespace

void handlePageMessage(const WebMessage& message, ShopPage& page) {
    if (!message.page.starts_with(Constant::BaseShop.address())) {
        engine::logWarning("a page outside the shop sent a message");
        return;
    }
    if (message.arguments.empty()) return toast("数据错误！");
    for (auto& kind : kinds) {
        if (!message.find(kind.name)) continue;
        // The message is copied and the page held by a Ref, since signing in takes time.
        // Afterwards the message passes through all checks again, unless the page has gone.
        if (kind.forPlayers && !BaseUser::IsSignedIn())
            return CanvasWebView::AskToSignIn([message, asking = engine::Ref(page)] {
                if (asking) handlePageMessage(message, *asking);
            });
        try {
            kind.handle(message, page);
        } catch (const std::runtime_error& e) {
            toast(std::string(kind.failure) + e.what());
        }
        return;
    }
}

// Clears all numbers, not just the one that was paid.
void forgetOrders() { orders.clear(); }

}  // namespace Tovani
