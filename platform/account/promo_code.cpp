#include "platform/account/promo_code.h"

namespace Tovani {

void PromoCode::SendPromoCode(std::string code, Callback<PromoCode> callback) {
    PromoCode request;
    request.promo = std::move(code);
    request.action = 1;
    exchange<PromoCode>({.endpoint = Constant::PromoCode, .signs = {{"ucode"}, {"dappid"}}, .authorized = false},
                        request, std::move(callback));
}

}  // namespace Tovani
