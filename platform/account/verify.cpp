/*
 * Requests an SMS code with a signed form and hands the parsed answer on.
 */
#include "platform/account/verify.h"

#include "platform/account/request.h"
#include "platform/account/signing.h"

namespace Tovani {

void Verify::send(const std::string& phoneNumber, std::function<void(const Verify*)> callback) {
    const std::string sign = Util::GetAppSign({{"phoneNumber", phoneNumber}});
    askForm({.endpoint = Constant::Verify, .method = "GET"}, {{"phoneNumber", phoneNumber}, {"sign", sign}},
            [callback](const Answer& answer) {
                const std::optional<Verify> verify = answer.as<Verify>();
                // Null tells that the answer gave no Verify. The pointer is to a local, so a
                // caller must copy what it keeps.
                callback(verify ? &*verify : nullptr);
            });
}

}  // namespace Tovani
