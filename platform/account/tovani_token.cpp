#include "platform/account/tovani_token.h"

namespace Tovani {

void TovaniToken::GetTovaniBonus(Callback<TovaniToken> callback) {
    exchange<TovaniToken>({.endpoint = Constant::GetDot, .signs = {{"ucode"}, {"mobile"}}}, TovaniToken(),
                          std::move(callback));
}

void TovaniToken::TakeTovaniBonus(const TovaniToken& token, Callback<TovaniToken> callback) {
    if (token.gain_dot <= 0) return callback(nullptr);
    exchange<TovaniToken>({.endpoint = Constant::TakeDot, .signs = {{"ucode"}, {"dappid"}}}, token,
                          std::move(callback));
}

}  // namespace Tovani
