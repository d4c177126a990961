#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/data/record.h"
#include "engine/net/http.h"
#include "platform/account/endpoints.h"
#include "platform/catalogue/game_spec.h"

namespace Tovani {

/// The servers' reason for a token that they don't know.
inline constexpr std::string_view signInExpired = "登录已过期，请重新登录！";

/// One request to the servers. What isn't named is as with most of them.
struct ServerCall {
    Endpoint endpoint;
    Game::Signature signs = {};  ///< none: unsigned
    std::string_view method = "POST";
    std::string tail = {};   ///< last step of the address
    bool authorized = true;  ///< carries the account's token
    float timeout = 30;
    bool once = false;            ///< costs the player something: no connection may send it twice
    bool changesAccount = false;  ///< signs in; any other answer is for the player who asked
};

class Answer {
public:
    Answer() = default;
    explicit Answer(const engine::HttpAnswer& answer);

    bool arrived() const { return ok; }   ///< with a success status
    bool isSent() const { return sent; }  ///< a server may have got the request
    /// Whether the server is done with the request, however it went. A gateway's word isn't the server's.
    bool isOver() const { return status > 0 && status < firstOfGateways; }
    /// Only an accepted record may change what the app keeps. Servers may leave out what is 0, `error` too.
    bool accepted() const { return isRecord() && !refused(); }
    bool refused() const { return parsed["error"].toInt() != 0; }
    const std::string& text() const { return body; }
    const engine::Json& json() const { return parsed; }

    /// Also gives a refused record, whose `reason` tells the player why.
    template <class Record>
    std::optional<Record> as() const {
        std::optional<Record> record;
        if (isRecord() && !engine::fromTree(parsed, record.emplace())) record.reset();
        return record;
    }

private:
    bool isRecord() const { return parsed.isObject() && parsed.size() > 0; }

    static constexpr int firstOfGateways = 502;

    bool ok = false, sent = true;
    int status = 0;
    std::string body;
    engine::Json parsed;
};

using OnAnswer = std::function<void(const Answer&)>;

/// Signs and sends a record (null: no body). `onAnswer` is called once, on the main thread, whatever
/// happens; an answer that comes after another player signed in counts as none.
void ask(const ServerCall& call, engine::Json record, OnAnswer onAnswer);
void askForm(const ServerCall& call, engine::HttpRequest::Fields form, OnAnswer onAnswer);

/// Gets nothing when no readable answer came.
template <class Record>
using Callback = std::function<void(const Record*)>;

/// Sends a record and hands over the one that comes back, refused or not.
template <class Reply, class Record>
void exchange(const ServerCall& call, const Record& record, Callback<Reply> callback) {
    ask(call, engine::toTree(record), [callback](const Answer& answer) {
        const std::optional<Reply> reply = answer.as<Reply>();
        callback(reply ? &*reply : nullptr);
    });
}

}  // namespace Tovani
