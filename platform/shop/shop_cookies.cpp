/*
 * Builds the cookies by which the shop's pages recognise the player, the device and the app's
 * version. Every value passes through cookieValue, and a guest gets an empty list.
 */
#include "platform/shop/shop_cookies.h"

#include "engine/data/encoding.h"
#include "platform/account/base_user.h"
#include "platform/account/device.h"
#include "platform/account/endpoints.h"

namespace Tovani {

namespace {

/// What would end or break a cookie goes as %XX.
std::string cookieValue(std::string_view text) {
    std::string value;
    for (char c : text) {
        // Bytes above 127 fail one of the first two tests whether char is signed or not, so each
        // byte of a Chinese letter is escaped. The percent sign is escaped as well, to keep
        // decoding unambiguous: "50%;" becomes "50%25%3B".
        bool plain = c > ' ' && c < 127 && c != ';' && c != ',' && c != '"' && c != '\\' && c != '%';
        if (plain) value += c;
        else value += engine::percentEscaped(std::string_view(&c, 1));
    }
    return value;
}

}  // namespace

std::vector<engine::web::Cookie> shopCookies() {
    const BaseUser* user = BaseUser::User();
    // So there is no "isLogin" of "false": a guest's cookie is simply absent.
    if (!user) return {};
    const std::pair<const char*, std::string> values[] = {{"isLogin", "true"},
                                                          {"mobile", user->mobile},
                                                          {"uid", std::to_string(user->uid)},
                                                          {"ucode", user->ucode},
                                                          {"token", user->token},
                                                          {"vip", std::to_string(user->vip)},
                                                          {"plat", "android"},
                                                          {"device", wholeDeviceText()},
                                                          {"ver", Constant::version},
                                                          {"ch", Constant::ch},
                                                          {"ver_code", Constant::bundleVersionCode}};
    std::vector<engine::web::Cookie> cookies;
    const std::string base = Constant::BaseShop.address();
    // Eleven values at two addresses make 22 cookies. A new value belongs in the table above,
    // which serves both.
    for (auto& address : {base, base + "kupola/public/"})
        for (auto& [name, value] : values) cookies.push_back({address, name, cookieValue(value)});
    return cookies;
}

}  // namespace Tovani
