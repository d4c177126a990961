/*
 * Gives the server tests their HTTP client and fixture. The fixture makes a temporary folder,
 * starts a server on it and asks that server for an account. post() adds the account's fields, a
 * signature and the token to a record, and requests end in send(), which opens one connection for
 * one answer.
 */
#include "tests/server/client.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server::test {

Answer send(int port, const std::string& method, const std::string& path, const std::string& body,
            const std::string& token, const std::string& type) {
    int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // Splits milliseconds into seconds and microseconds: 500 gives 0 and 500000. The limit holds
    // for each recv(), not for the whole answer.
    timeval patience{.tv_sec = patienceMs / 1000, .tv_usec = patienceMs % 1000 * 1000};
    ::setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    std::string answer;
    if (::connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0) {
        // Asks the server to close the connection, since the loop below reads until recv() gives
        // 0, or less on a timeout.
        auto request = method + " " + path +
                       " HTTP/1.1\r\nHost: localhost\r\nConnection: close\r\nContent-Type: " + type +
                       "\r\nAuthorization: " + (token.empty() ? "null" : token) +
                       "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
        ::send(socket, request.data(), request.size(), MSG_NOSIGNAL);
        char bytes[4096];
        for (ssize_t count; (count = ::recv(socket, bytes, sizeof bytes, 0)) > 0;)
            answer.append(bytes, static_cast<size_t>(count));
    }
    ::close(socket);
    auto head = answer.find("\r\n\r\n");
    if (head == std::string::npos) return {};
    // In "HTTP/1.1 200 OK" the number is read from the first blank on; stoi skips the blank and
    // stops after 200.
    return {std::stoi(answer.substr(answer.find(' '))), answer.substr(head + 4)};
}

LocalServerTest::LocalServerTest() {
    std::string name = std::filesystem::temp_directory_path() / "orchard-server-XXXXXX";
    folder = mkdtemp(name.data());
    restart();
    account = control("account");
}

LocalServerTest::~LocalServerTest() {
    // The server has to stop before its folder is removed.
    server.reset();
    std::filesystem::remove_all(folder);
}

void LocalServerTest::restart(bool strict) {
    // The old server must be gone before a new one opens the same folder; what it stored there
    // outlives it.
    server.reset();
    server = std::make_unique<LocalServer>(Options{.state = folder, .strict = strict});
}

Json LocalServerTest::control(const std::string& call, const Json& wish) {
    return send(server->port(), "POST", "/control/" + call, wish.toText()).json();
}

Answer LocalServerTest::post(const std::string& path, Json record, std::initializer_list<std::string> signs,
                             const std::string& method) {
    for (auto field : {"ucode", "mobile", "acode", "uid"})
        if (!record.has(field)) record.set(field, account[field]);
    std::map<std::string, std::string> fields;
    for (auto& sign : signs) {
        auto equals = sign.find('=');  // "amount=1.00" where the app writes a value in its own way
        fields[sign.substr(0, equals)] = equals == std::string::npos ? record[sign].text() : sign.substr(equals + 1);
    }
    // Signs after the gaps are filled, so the account's values can be covered. A record that
    // brings its own sign keeps it, even a wrong one.
    if (!record.has("sign")) record.set("sign", Tovani::Util::GetAppSign(fields));
    return send(server->port(), method, path, record.toText(), account["token"].text());
}

Json LocalServerTest::accountNow() {
    return send(server->port(), "GET", "/platform/api/BaseUser/" + account["ucode"].text(), {}, account["token"].text())
        .json();
}

Json LocalServerTest::lastLogEntry() { return control("log")["entries"].items().back(); }

}  // namespace server::test
