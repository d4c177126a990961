/*
 * Works out who is looking at a page and reads what the request carries. The constructor goes from
 * the cookie header to the token, from the token to the session's owner and from there to the
 * account; the other methods build on that account or on the request's query and body.
 */
#include "server/pages/visitor.h"

#include "engine/data/encoding.h"
#include "server/account/accounts.h"
#include "server/account/sessions.h"
#include "server/shop/payments.h"

namespace server {

static Fields readCookies(std::string_view header) {
    Fields cookies;
    while (!header.empty()) {
        auto one = header.substr(0, header.find(';'));
        // remove_prefix must not go past the end, and the last cookie has no semicolon after it,
        // hence the min. From "a=1; token=x" the first round takes "a=1" and leaves " token=x",
        // whose space is dropped below.
        header.remove_prefix(std::min(one.size() + 1, header.size()));
        one.remove_prefix(std::min(one.find_first_not_of(' '), one.size()));
        auto equals = std::min(one.find('='), one.size());
        // A cookie without an equals sign is kept under its whole text, with an empty value.
        cookies.emplace_back(one.substr(0, equals), one.substr(std::min(equals + 1, one.size())));
    }
    return cookies;
}

Visitor::Visitor(Services& services, const Request& request)
    : services(services), request(request), cookies(readCookies(request.header("cookie"))) {
    auto claimed = valueOf(cookies, "token");
    auto owner = claimed.empty() ? "" : sessionOwner(services.store, claimed);
    // Without a session's owner, token and account both stay unset, and the visitor is a guest.
    if (owner.empty()) return;
    token = claimed;
    account = readAccount(services.store, owner);
}

std::string Visitor::asked(std::string_view field) const { return valueOf(request.query, field); }
std::string Visitor::sent(std::string_view field) const { return valueOf(parseForm(request.body), field); }

int Visitor::askedNumber(std::string_view field) const { return Json(asked(field)).toInt(); }

Json::List Visitor::prizeCards(int product) const { return services.store.read(ucode(), prizeName(product)).items(); }

Html Visitor::accountNews(std::string_view kind) {
    if (account.isNull()) return {};
    // Read again, because the page may have changed the account since the constructor ran. Call
    // this after such changes, or the app hears of the old state.
    account = readAccount(services.store, ucode());
    auto record = account;
    record.set("token", token).set("error", 0);
    return fill("<script>location.href='{news}'</script>",
                {{"news", message({{kind, engine::percentEscaped(record.toText())}})}});
}

}  // namespace server
