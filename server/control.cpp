/*
 * Answers the control calls that steer a running server: they arrange accounts, give out the log,
 * add or clear faults, answer requests that were put off, set the clock and store the app version.
 * control() merges the body and the address into one record and picks the step by the path. A
 * refusal is a record with error 1 and a reason. testAccount() does its store work in one
 * transaction, so a wish refused halfway leaves nothing behind.
 */
#include <algorithm>

#include "engine/data/hash.h"
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/account/sessions.h"
#include "server/core/endpoints.h"
#include "server/farm/crops.h"
#include "server/farm/kings.h"
#include "server/games/game_records.h"
#include "server/local_server.h"

// What tests and people set on the running server. Every call takes its values from a JSON body
// or from the address.
namespace server {

static Json refused(std::string_view reason) { return Json().set("error", 1).set("reason", reason); }

Json LocalServer::control(const Request& request) {
    auto wish = Json::parse(request.body).value_or(Json());
    // A value in the address replaces one of the same name in the body.
    for (auto& [name, value] : request.query) wish.set(name, value);
    auto done = Json().set("error", 0);

    if (request.path == "/control/account") return testAccount(wish);
    if (request.path == "/control/log") return log.since(wish["since"].toInt64());
    if (request.path == "/control/fault") {
        auto fault = Fault::parse(wish);
        if (!fault) return refused("kind: error, status, garbage, empty, silence, answer, late, delay, lost or cut");
        faults.add(*fault);
        return done;
    }
    if (request.path == "/control/no-faults") {
        faults.clear();
        return done;
    }
    if (request.path == "/control/catch-up") {
        Json entry;
        // The list is emptied before the first answer, so a request put off meanwhile waits for
        // the next catch-up.
        for (auto& put : std::exchange(late, {})) answer(put, entry);
        return done;
    }
    if (request.path == "/control/clock") {
        auto time = engine::DateTime::parse(wish["now"].text());
        // A text that is no time leaves the clock alone. "real" drops the shift, which on a
        // stopped clock gives its fixed moment again, not the system's time.
        if (time) ownClock.set(*time);
        if (wish["now"].text() == "real") ownClock.reset();
        return done.set("now", ownClock.text());
    }
    if (request.path == "/control/version") {
        if (wish["android_url"].text().empty()) wish.set("android_url", address() + std::string(packagePath));
        store.write({}, "app version", wish);
        return done;
    }
    return refused("account, log, fault, no-faults, catch-up, clock or version");
}

// Signs an account in, making it when its mobile number is new, and sets the named balances and
// other members. The answer is the whole account with its token, as after a sign-in.
Json LocalServer::testAccount(const Json& wish) {
    constexpr std::string_view numbersBesides[]{"fruits", "crop", "poured", "king"};
    // Each refusal below returns before commit(), which also takes back an account made just now.
    Store::Transaction transaction(store);
    auto mobile = wish["mobile"].text("13800138000");
    auto ucode = findAccountByMobile(store, mobile);
    auto account =
        ucode.empty() ? createAccount(services, mobile, wish["nick_name"].text("小果农")) : readAccount(store, ucode);
    for (auto& [name, value] : wish.members()) {
        if (name == "ucode" || name == "uid" || name == "mobile" || name == "records" || name == "password") continue;
        // These aren't taken as members of the account: here they are only checked to be numbers,
        // and the steps after the write use them.
        const bool beside = std::ranges::count(numbersBesides, name);
        if (!beside && !account.has(name)) return refused("an account has no " + name);
        // The member's present type decides, so a number that came as text is stored as a number.
        const bool isNumber = beside || account[name].isNumber();
        const auto number = engine::Decimal::parse(value.text());
        if (isNumber && !number) return refused(name + " is no number: " + value.toText());
        if (!beside) account.set(name, isNumber ? Json(*number) : value);
    }
    // Written before the steps below, which look things up in the store by user code.
    writeAccount(store, account);
    for (auto& [dappid, values] : wish["records"].members()) {
        auto game = Tovani::Game::findByDappid(dappid);
        if (!game) continue;
        auto record = readGame(store, account["ucode"].text(), *game);
        // Only the named members change; the rest of the game's record stays.
        for (auto& [name, value] : values.members()) record.set(name, value);
        writeGame(store, account["ucode"].text(), *game, record);
    }
    if (int fruits = wish["fruits"].toInt()) openFruits(store, account["ucode"].text(), fruits);
    if (int kind = wish["crop"].toInt()) growCrop(services, account["ucode"].text(), kind, wish["poured"].toInt());
    if (int assassins = wish["king"].toInt()) crownPlayer(services, account, assassins);
    if (auto password = wish["password"].text(); !password.empty())
        setPassword(store, account["ucode"].text(), engine::md5(password));
    // Set after the account was written, so the token is in the answer but not in the record
    // written above.
    account.set("token", openSession(store, account["ucode"].text()));
    transaction.commit();
    return account;
}

}  // namespace server
