/*
 * Keeps the words being sent in `last` until it is known what became of them. sayOnce compares new
 * words with these: different ones go straight to send, the same ones are first sought in the
 * conversation by look, so a repeat after a lost answer isn't posted twice.
 */
#include "platform/home/say_once.h"

#include "platform/account/unheard.h"
#include "platform/home/conversations.h"

namespace Tovani {
namespace {

struct Words {
    std::string relationHash, text;
    int before = 0;
};
struct : Unheard {
    Words words;
} last;  ///< without words once they were told of
const AccountOwned ownedWords([] { last = {}; });

/// `then` gets nothing when the conversation can't be had.
void look(const Words& words, const std::function<void(std::optional<bool> standThere)>& then) {
    const auto read = [words, then](const DriftBottleMessageControl* conversation) {
        if (!conversation) return then({});
        // With `before` at 2, the words must be found at least 3 times.
        const bool standThere = conversation->timesSaid(words.text) > words.before;
        if (standThere) last = {};
        then(standThere);
    };
    DriftBottleMessageControl::GetDriftBottleMessages(words.relationHash, read, DriftBottleMessageControl::anew);
}

Answer accepted() { return Answer({.ok = true, .status = 200, .body = R"({"error":0})"}); }

void send(const Words& words, const ServerCall& call, const engine::Json& record, const OnAnswer& done) {
    last = {{}, words};
    ask(call, record, [=](const Answer& answer) {
        last.over = answer.isOver();
        // In these cases nothing is in doubt, so there is nothing to remember.
        if (answer.accepted() || answer.refused() || !answer.isSent()) {
            last = {};
            return done(answer);
        }
        look(words, [=](std::optional<bool> standThere) { done(standThere == true ? accepted() : answer); });
    });
}

}  // namespace

void sayOnce(const std::string& relationHash, const std::string& text, int before, const ServerCall& call,
             const engine::Json& record, const OnAnswer& done) {
    // A copy, because `last` may change before the callback runs. It also keeps the first
    // `before`, which the lost attempt hasn't raised.
    const Words words = last.words;
    if (words.relationHash != relationHash || words.text != text)
        return send({relationHash, text, before}, call, record, done);
    look(words, [=](std::optional<bool> standThere) {
        // An unreadable conversation gives an empty Answer and leaves `last` for the next try.
        if (standThere == false && !last.isUnderWay()) send(words, call, record, done);
        else done(standThere == true ? accepted() : Answer());
    });
}

}  // namespace Tovani
