/*
 * Signs players in or registers them, and brings the held account up to date. Both ways of signing
 * in send a form through signIn, and takeAccount stores an accepted account before the caller
 * hears of it. Refresh asks with the player's code instead and stores the answer only if it's for
 * the player who is signed in now. Each request notes when it was asked, and createUser gets that
 * along with the account.
 */
#include "platform/account/base_user.h"
#include "platform/account/hashes.h"
#include "platform/account/request.h"
#include "platform/account/signing.h"

namespace Tovani {
namespace {

/// Keeps an accepted account. The callback also gets a refused one, for its reason.
void takeAccount(const Answer& answer, const AskedAt& asked, const BaseUser::Callback& callback) {
    const std::optional<BaseUser> account = answer.as<BaseUser>();
    const bool accepted = account && answer.accepted();
    // Nothing is stored for an accepted answer without a code, and the caller gets null as for an
    // unreadable one.
    if (accepted && account->ucode.empty()) return callback(nullptr);  // an account has its code
    if (accepted) BaseUser::createUser(*account, asked);
    callback(account ? &*account : nullptr);
}

void signIn(const Endpoint& endpoint, engine::HttpRequest::Fields form, BaseUser::Callback callback) {
    // Signing in can change the player, so the answer must be let through even if the player is no
    // longer the one at the time of asking. AskedAt is made with the lambda, before the request
    // goes out.
    askForm({.endpoint = endpoint, .changesAccount = true}, std::move(form),
            [callback, asked = AskedAt()](const Answer& answer) { takeAccount(answer, asked, callback); });
}

}  // namespace

void BaseUser::Login(const std::string& mobile, const std::string& pwd, Callback callback) {
    // Signed over the password itself, while the form carries only its MD5, here in upper-case
    // digits.
    const std::string sign = Util::GetAppSign({{"mobile", mobile}, {"pwd", pwd}});
    signIn(Constant::BaseUserLogin,
           {{"mobile", mobile}, {"sign", sign}, {"encry", "1"}, {"pwd_encry", Util::GetMD5(pwd)}}, std::move(callback));
}

void BaseUser::LoginRegister(const std::string& mobile, const std::string& pwd, const std::string& nick_name,
                             const std::string& verify_code, Callback callback) {
    const std::string sign =
        Util::GetAppSign({{"mobile", mobile}, {"pwd", pwd}, {"nick_name", nick_name}, {"verify_code", verify_code}});
    // The servers expect the signature twice.
    signIn(Constant::BaseUserLoginRegister,
           {{"mobile", mobile},
            {"sign", sign},
            {"encry", "1"},
            {"pwd_encry", Util::GetMD5Pwd(pwd)},
            {"nick_name", nick_name},
            {"verify_code", verify_code},
            {"sign", sign}},
           std::move(callback));
}

void BaseUser::GetUserData(Callback callback) {
    const BaseUser* held = User();
    // Reads through `held`, so it may be called only after the null check below.
    const auto age = [&] { return TimeHelper::GetDateDiffSpan(engine::DateTime::now(), held->update_time); };
    // An account updated 40 seconds ago is handed over without a request; after 90 seconds it's
    // asked for again. Without a player the callback gets null at once.
    if (!held || age() < engine::TimeSpan::fromMinutes(1)) return callback(held);
    Refresh(std::move(callback));
}

void BaseUser::Refresh(Callback callback, float timeout) {
    const ServerCall call{.endpoint = Constant::BaseUser, .method = "GET", .tail = GetUCode(), .timeout = timeout};
    ask(call, {}, [callback, asked = AskedAt()](const Answer& answer) {
        const std::optional<BaseUser> account = answer.as<BaseUser>();
        // An account with another code is treated like a failed request and never replaces the
        // held one.
        const bool good = account && answer.accepted() && account->ucode == GetUCode();
        if (good) createUser(*account, asked);
        // Hands over the stored account and not the local copy, which ends with this call.
        callback(good ? User() : nullptr);
    });
}

}  // namespace Tovani
