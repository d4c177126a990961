/*
 * Asks for the waiting points and claims them; the claim's check reuses the query, since points
 * that were taken no longer wait.
 */
#include "platform/account/tovani_token.h"

#include "platform/account/renewed.h"

namespace Tovani {

void TovaniToken::GetTovaniBonus(Callback<TovaniToken> callback) {
    exchange<TovaniToken>({.endpoint = Constant::GetDot, .signs = {{"ucode"}, {"mobile"}}}, TovaniToken(),
                          std::move(callback));
}

void TovaniToken::TakeTovaniBonus(const TovaniToken& token, Callback<TovaniToken> callback) {
    // Nothing to claim: the callback hears null at once and no request is sent.
    if (token.gain_dot <= 0) return callback(nullptr);
    const auto renew = [token](const Callback<TovaniToken>& then) {
        GetTovaniBonus([=](const TovaniToken* waiting) {
            // A failed query or an error proves nothing, so it doesn't count as taken.
            const bool isTaken = waiting && waiting->error == 0 && waiting->gain_dot <= 0;
            then(isTaken ? &token : nullptr);
        });
    };
    exchange<TovaniToken>({.endpoint = Constant::TakeDot, .signs = {{"ucode"}, {"dappid"}}, .once = true}, token,
                          renewed<TovaniToken>(renew, std::move(callback)));
}

}  // namespace Tovani
