#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <thread>
#include <unordered_map>

#include "server/http/message.h"

namespace server {

// HTTP/1.1 on the loopback interface, one thread a connection. Any method may carry a body,
// GET included: the app asks for many records that way.
class HttpServer {
public:
    using Handler = std::function<Response(const Request&)>;

    explicit HttpServer(Handler handler) : handler(std::move(handler)) {}
    ~HttpServer() { stop(); }
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;

    // Port 0 takes a free one. Throws std::system_error when the port can't be had.
    void start(int port);
    void stop();
    int port() const { return boundPort; }

private:
    void accept();
    void serve(int socket);

    Handler handler;
    int listener = -1;
    int boundPort = 0;
    std::atomic<bool> stopping = false;
    std::thread acceptor;
    std::mutex mutex;
    std::unordered_map<int, std::thread> connections;  // by socket
    std::vector<std::thread> ended;
};

}  // namespace server
