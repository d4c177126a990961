/*
 * Signs players in, registers them and reads their account back. Signing in and registering both
 * end in signedIn, which opens a session and puts its token into the record that is returned.
 * Handlers marked as needing a token work on the player in call.ucode. The table at the end ties
 * each handler to its path, method, signature fields and need of a token.
 */
#include "platform/account/text_checks.h"
#include "server/account/accounts.h"
#include "server/account/sessions.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

Json signedIn(Call& call, Json account) {
    // Nothing is written back here: the plain token goes out with the answer, while openSession
    // stores its hash.
    account.set("token", openSession(call.store(), account["ucode"].text()));
    return account;
}

Json signIn(Call& call) {
    auto ucode = findAccountByMobile(call.store(), call.body["mobile"].text());
    // An unknown number is refused before a password is looked up, with the same words as a wrong
    // password.
    if (ucode.empty() || !isPassword(call.store(), ucode, call.body["pwd_encry"].text()))
        return call.refuse("手机号码或密码错误！");
    return signedIn(call, readAccount(call.store(), ucode));
}

Json registerAccount(Call& call) {
    auto mobile = call.body["mobile"].text();
    if (mobile.empty()) return call.refuse("请输入有效的手机号码！");
    if (!findAccountByMobile(call.store(), mobile).empty()) return call.refuse("该手机号码已注册，请直接登录！");
    if (auto code = call.body["verify_code"].text(); code.size() != 6 || !Tovani::Util::IsInteger(code))
        return call.refuse("验证码错误！");
    // 32 is the length of an MD5 hash in hex, which is what arrives here instead of the typed
    // password.
    if (call.body["pwd_encry"].text().size() != 32) return call.refuse("请输入6位以上密码！");
    auto account = createAccount(call.services, mobile, call.body["nick_name"].text());
    // The password is kept under the ucode that createAccount has just drawn, so the account must
    // come first.
    setPassword(call.store(), account["ucode"].text(), call.body["pwd_encry"].text());
    return signedIn(call, account);
}

Json sendCode(Call& call) {
    return Json()
        .set("phone", call.body["phoneNumber"])
        .set("code", nullptr)
        .set("time", call.clock().text())
        .set("error", 0)
        .set("reason", nullptr);
}

Json account(Call& call) {
    auto account = readAccount(call.store(), call.ucode);
    // The stored record holds no token, so the one from the request's header is handed back.
    account.set("token", call.request.header("authorization"));
    return account;
}

Json dayWater(Call& call) { return call.answer().set("token", nullptr); }

}  // namespace

std::span<const Endpoint> accountEndpoints() {
    // The signatures of the first two cover the password as typed, which the server never sees.
    static const Endpoint endpoints[] = {
        {shopBase, "kupola/public/do/login.ashx", "POST", {}, Token::none, signIn},
        {shopBase, "kupola/public/do/register.ashx", "POST", {}, Token::none, registerAccount},
        {accountBase, "verify/sender.aspx", "", {{"phoneNumber"}}, Token::none, sendCode},
        {platformApi, "BaseUser", "GET", {}, Token::required, account},
        {platformApi, "DayWater", "POST", {{"ucode"}, {"dappid"}}, Token::required, dayWater},
    };
    return endpoints;
}

}  // namespace server
