#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>

#include "platform/account/signing.h"
#include "platform/catalogue/game_spec.h"
#include "server/http/message.h"
#include "server/local_server.h"

namespace server::test {

struct Answer {
    int status = 0;  // 0: none came
    std::string body;
    Json json() const { return Json::parse(body).value_or(Json()); }
};

inline int patienceMs = 20'000;  // for an answer

// Speaks plain HTTP over a socket of its own.
Answer send(int port, const std::string& method, const std::string& path, const std::string& body = {},
            const std::string& token = {}, const std::string& type = "application/json; charset=UTF-8");

// A server with a folder of its own, and an account that is signed in.
class LocalServerTest : public testing::Test {
protected:
    LocalServerTest();
    ~LocalServerTest() override;

    void restart(bool strict = false);
    Json control(const std::string& call, const Json& wish = {});
    // Sends the record as the app does: with the account's fields, signed over `signs`, with the token.
    Answer post(const std::string& path, Json record, std::initializer_list<std::string> signs,
                const std::string& method = "POST");
    Json accountNow();
    Json lastLogEntry();

    std::filesystem::path folder;
    std::unique_ptr<LocalServer> server;
    Json account;
};

}  // namespace server::test
