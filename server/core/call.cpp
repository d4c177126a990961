/*
 * Draws random texts and builds the two standard answers, both starting from the request's own
 * record.
 */
#include "server/core/call.h"

namespace server {

std::string Services::drawText(size_t length, std::string_view letters) {
    std::string text;
    while (text.size() < length) text += letters[static_cast<size_t>(draw(0, static_cast<int>(letters.size()) - 1))];
    return text;
}

Json Call::answer() const {
    // A body that is a list or a text can't hold members, so an empty object replaces it.
    Json record = body.isObject() ? body : Json(Json::Object());
    record.set("error", 0);
    record.set("reason", nullptr);
    return record;
}

Json Call::refuse(std::string_view reason) const {
    Json record = answer();
    record.set("error", 1);
    record.set("reason", reason);
    return record;
}

}  // namespace server
