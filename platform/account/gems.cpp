#include "platform/account/gems.h"

#include "engine/input/input.h"
#include "platform/account/base_user.h"

namespace Tovani {

static constexpr const char* gemExchanges[] = {"fishing",  "take",       "buyProps",  "gameRevive",
                                               "revive",   "gemTrading", "buyGold",   "upgrade",
                                               "exchange", "gift",       "shopOrder", "buyHint"};

Gems::Gems() : balance(BaseUser::GetLuckyGems()) {}

Gems::Gems(std::string dappid, engine::Decimal amount, GemExchangeType type) : Gems() {
    this->dappid = std::move(dappid);
    this->amount = amount;
    ex_type = gemExchanges[static_cast<int>(type)];
}

void Gems::Trade(const Gems& trade, Callback<Gems> callback) {
    constexpr double settles = 0.6;  // a second tap may come later than the answer
    engine::Input::restControls(settles);
    exchange<Gems>({.endpoint = Constant::Gems, .signs = {{"ucode"}, {"mobile"}, {"amount", {}, 2}}, .timeout = 10},
                   trade, [callback](const Gems* answer) {
                       if (answer && answer->error == 0) BaseUser::UpdateGems(answer->balance, true);
                       callback(answer);
                   });
}

}  // namespace Tovani
