/*
 * Collects the fields of a signature from a request's body as the texts to be signed.
 */
#include "server/core/signature.h"

#include "platform/account/signing.h"

namespace server {

std::map<std::string, std::string> signedFields(const Tovani::Game::Signature& signs, const Json& body) {
    std::map<std::string, std::string> fields;
    for (auto& sign : signs) {
        // The field's own name serves when the body has nothing under its source.
        auto& value = body[sign.source()].isNull() ? body[sign.name] : body[sign.source()];
        fields[std::string(sign.name)] = Tovani::Util::signedText(value, sign.decimals);
    }
    return fields;
}

}  // namespace server
