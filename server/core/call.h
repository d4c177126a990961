#pragma once

#include <random>

#include "platform/catalogue/game_spec.h"
#include "server/core/clock.h"
#include "server/core/store.h"
#include "server/http/message.h"

namespace server {

using engine::Decimal;

// What every endpoint works with.
struct Services {
    Store& store;
    Clock& clock;
    std::mt19937_64& random;

    // A whole number from `from` to `to`, both included.
    int draw(int from, int to) { return std::uniform_int_distribution(from, to)(random); }
    std::string drawText(size_t length, std::string_view letters = "0123456789abcdef");
};

// One request on its way to its endpoint.
struct Call {
    Services& services;
    const Tovani::Game::GameSpec* game;  // that the path belongs to, or none
    const Request& request;
    std::string tail;   // what the path holds behind the endpoint's name: a user code
    Json body;          // the JSON record, or a form's fields
    std::string ucode;  // the account that asks; empty for nobody

    Store& store() { return services.store; }
    Clock& clock() { return services.clock; }

    // The request's record as an accepted answer, to be completed by the endpoint.
    Json answer() const;
    // The same as a refusal. Nothing that the endpoint wrote is kept then.
    Json refuse(std::string_view reason) const;
};

// Who may ask.
enum class Token {
    required,  // the account whose token the request carries
    none,      // anybody: the app sends no token here
};

struct Endpoint {
    // `name` stands behind the base, as in "/platform/api/" and "Gems". Case doesn't matter.
    std::string_view base;
    std::string_view name;
    std::string_view method;        // empty: any
    Tovani::Game::Signature signs;  // none: unsigned
    Token token;
    // The answer's record; a text is sent as plain text.
    Json (*answer)(Call&);
    const Tovani::Game::GameSpec* game = nullptr;
    Tovani::Game::Signature otherSigns = {};  // of a second call to the same path
};

inline constexpr std::string_view platformApi = "/platform/api/";
inline constexpr std::string_view gamesApi = "/games/api/";
inline constexpr std::string_view ranksApi = "/ranks/api/";
inline constexpr std::string_view accountBase = "/account/";
inline constexpr std::string_view shopBase = "/shop/";
inline constexpr std::string_view oldPages = "/old/";

}  // namespace server
