/*
 * Builds, signs and sends the requests to the servers and wraps what comes back. ask puts a
 * signature into a JSON record, askForm takes a form as it is, and both go on to send, which adds
 * address, token and timeout. Each answer is checked for an expired sign-in before the caller gets
 * it, and it's replaced by an empty one if the player has changed since.
 */
#include "platform/account/request.h"

#include "engine/core/log.h"
#include "engine/data/encoding.h"
#include "platform/account/base_user.h"
#include "platform/account/signing.h"

namespace Tovani {
namespace {

std::string signatureOf(const Game::Signature& signs, const engine::Json& record) {
    static bool warned = false;
    // The flag is flipped last in the condition, so it's set only when the warning is really
    // written, and then just once per run.
    if (localServerAddress().empty() && signsWithDevelopmentKey() && !std::exchange(warned, true))
        engine::logWarning("requests to the real servers are signed with the development key: build with -DSIGN_KEY=…");
    std::map<std::string, std::string> fields;
    for (const Game::SignedField& sign : signs)
        fields[std::string(sign.name)] = Util::signedText(record[sign.source()], sign.decimals);
    return Util::GetAppSign(fields);
}

void send(const ServerCall& call, engine::HttpRequest request, OnAnswer onAnswer) {
    request.url = call.endpoint.address();
    if (!call.tail.empty()) request.url += "/" + engine::percentEscaped(call.tail);
    request.method = call.method;
    request.timeout = call.timeout;
    request.once = call.once;
    // Kept for the answer as well, so that a refusal hits the token which this request carried and
    // not a newer one.
    const std::string token = call.authorized ? BaseUser::GetAccessToken() : "";
    if (call.authorized) request.headers.emplace_back("Authorization", token);

    engine::http().send(
        std::move(request), [name = std::string(call.endpoint.path), player = BaseUser::GetUCode(),
                             any = call.changesAccount, token, onAnswer](const engine::HttpAnswer& http) {
            const Answer answer(http);
            engine::logInfo(name, ": status ", http.status, ", error ", answer.json()["error"].text("none"));
            if (http.status == 401 || answer.json()["reason"].text() == signInExpired) BaseUser::RefuseToken(token);
            // The empty Answer counts as sent but not over, with no record in it, so callers see
            // an unknown outcome rather than a refusal.
            onAnswer(any || player == BaseUser::GetUCode() ? answer : Answer());
        });
}

}  // namespace

Answer::Answer(const engine::HttpAnswer& answer) : ok(answer.ok), sent(!answer.unsent), status(answer.status) {
    // An error status leaves body and record empty. That's why send looks for a 401 as well as for
    // the reason in a readable answer.
    if (!ok) return;
    body = answer.body;
    // Unreadable JSON becomes null, which is neither accepted nor refused.
    parsed = engine::Json::parse(body).value_or(engine::Json());
}

void ask(const ServerCall& call, engine::Json record, OnAnswer onAnswer) {
    engine::HttpRequest request;
    request.headers.emplace_back("Content-Type", "application/json; charset=UTF-8");
    if (!record.isNull()) {
        // The signature is worked out from the record's own values, so they must be final by now;
        // a later change would no longer match it.
        if (!call.signs.empty()) record.set("sign", signatureOf(call.signs, record));
        request.body = record.toText();
    }
    send(call, std::move(request), std::move(onAnswer));
}

// Ignores `call.signs`: a form has to bring its signature along as a field.
void askForm(const ServerCall& call, engine::HttpRequest::Fields form, OnAnswer onAnswer) {
    engine::HttpRequest request;
    request.form = std::move(form);
    send(call, std::move(request), std::move(onAnswer));
}

}  // namespace Tovani
