/*
 * Turns libmicrohttpd's callbacks into one Request in, one Response out. The library calls receive
 * several times for a request; the Request lives in the per-request state pointer between those
 * calls, grows with the body, and goes to the handler once the body has ended. The response is
 * then sent, withheld or replaced by a closed connection. The completion callback frees the
 * Request.
 */
#include "server/http/http_server.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <poll.h>

#include <system_error>
#include <utility>

namespace server {
namespace {

constexpr size_t maxHead = 128 * 1024;
constexpr size_t maxBody = 16 * 1024 * 1024;

Fields fieldsOf(MHD_Connection* connection, MHD_ValueKind kind) {
    Fields fields;
    auto add = [](void* to, MHD_ValueKind kind, const char* name, const char* value) {
        static_cast<Fields*>(to)->emplace_back(kind == MHD_HEADER_KIND ? lowerCase(name) : name, value ? value : "");
        return MHD_YES;
    };
    MHD_get_connection_values(connection, kind, add, &fields);
    return fields;
}

// Ends when the peer gives up or the server stops.
void waitForHangUp(MHD_Connection* connection) {
    pollfd peer{MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd, POLLRDHUP, 0};
    // Only the peer's hang-up is asked for, so further data from it doesn't end the wait. A signal
    // interrupts poll with EINTR, and the wait starts again.
    while (::poll(&peer, 1, -1) < 0 && errno == EINTR) {
    }
}

MHD_Result send(MHD_Connection* connection, Response response) {
    // The library sends after this function has returned and the body is gone, hence the copy.
    auto* answer = MHD_create_response_from_buffer(response.body.size(), response.body.data(), MHD_RESPMEM_MUST_COPY);
    response.headers.emplace_back(MHD_HTTP_HEADER_CONTENT_TYPE, response.type);
    for (auto& [name, value] : response.headers) MHD_add_response_header(answer, name.c_str(), value.c_str());
    auto queued = MHD_queue_response(connection, response.status, answer);
    // Gives up this function's own reference; a queued response is kept by the library until it's
    // sent.
    MHD_destroy_response(answer);
    return queued;
}

// Called when a request's head has come, then for each piece of its body, then once with none.
MHD_Result receive(void* handler, MHD_Connection* connection, const char* path, const char* method, const char*,
                   const char* piece, size_t* size, void** state) {
    auto* request = static_cast<Request*>(*state);
    if (!request) {
        *state = new Request{.method = method,
                             .path = path,
                             .query = fieldsOf(connection, MHD_GET_ARGUMENT_KIND),
                             .headers = fieldsOf(connection, MHD_HEADER_KIND)};
        return MHD_YES;
    }
    if (*size > 0) {
        // Setting size to 0 reports the piece as consumed; otherwise the library would offer the
        // same bytes again.
        request->body.append(piece, std::exchange(*size, 0));
        // The limit is checked after appending: exactly 16 MiB passes, one byte more closes the
        // connection.
        return request->body.size() <= maxBody ? MHD_YES : MHD_NO;
    }
    auto response = (*static_cast<HttpServer::Handler*>(handler))(*request);
    if (response.cut) return MHD_NO;
    if (!response.silent) return send(connection, std::move(response));
    waitForHangUp(connection);
    return MHD_NO;
}

void forget(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
    delete static_cast<Request*>(std::exchange(*state, nullptr));
}

}  // namespace

void HttpServer::start(int port) {
    sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // With a thread for each connection, a handler that sleeps or a silent response holds up only
    // its own peer.
    daemon = MHD_start_daemon(MHD_USE_THREAD_PER_CONNECTION | MHD_USE_POLL_INTERNAL_THREAD | MHD_USE_ITC,
                              static_cast<uint16_t>(port), nullptr, nullptr, receive, &handler,  //
                              MHD_OPTION_SOCK_ADDR, &address,                                    //
                              MHD_OPTION_CONNECTION_MEMORY_LIMIT, maxHead,                       //
                              MHD_OPTION_NOTIFY_COMPLETED, forget, nullptr,                      //
                              MHD_OPTION_END);
    if (!daemon) throw std::system_error(errno, std::generic_category(), "port " + std::to_string(port));
    // Asked of the daemon, since for port 0 the system picks the number.
    boundPort = MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

void HttpServer::stop() {
    if (daemon) MHD_stop_daemon(std::exchange(daemon, nullptr));
}

}  // namespace server
