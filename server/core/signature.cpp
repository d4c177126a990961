#include "server/core/signature.h"

namespace server {

std::map<std::string, std::string> signedFields(const Tovani::Game::Signature& signs, const Json& body) {
    std::map<std::string, std::string> fields;
    for (auto& sign : signs) {
        auto& value = body[sign.source()].isNull() ? body[sign.name] : body[sign.source()];
        fields[std::string(sign.name)] = sign.decimals >= 0 ? value.toDecimal().toFixed(sign.decimals) : value.text();
    }
    return fields;
}

}  // namespace server
