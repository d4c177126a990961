#pragma once

#include <functional>

#include "server/http/message.h"

struct MHD_Daemon;

namespace server {

// HTTP on the loopback interface, by libmicrohttpd; one thread a connection. Any method may carry a body,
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
    Handler handler;
    MHD_Daemon* daemon = nullptr;
    int boundPort = 0;
};

}  // namespace server
