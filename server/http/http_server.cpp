#include "server/http/http_server.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <charconv>
#include <optional>
#include <system_error>

#include "engine/data/hash.h"

namespace server {
namespace {

constexpr size_t maxHead = 64 * 1024;
constexpr size_t maxBody = 16 * 1024 * 1024;

[[noreturn]] void fail(const char* what) { throw std::system_error(errno, std::generic_category(), what); }

std::string_view reasonPhrase(int status) {
    switch (status) {
        case 200: return "OK";
        case 302: return "Found";
        case 400: return "Bad Request";
        case 404: return "Not Found";
        default: return "Internal Server Error";
    }
}

class Connection {
public:
    explicit Connection(int socket) : peer(socket) {}

    // None when the peer has gone or doesn't speak HTTP.
    std::optional<Request> read() {
        size_t headEnd;
        while ((headEnd = buffer.find("\r\n\r\n")) == std::string::npos)
            if (buffer.size() > maxHead || !receive()) return {};
        Request request;
        if (!parseHead(std::string_view(buffer).substr(0, headEnd), request)) return {};
        buffer.erase(0, headEnd + 4);
        if (lowerCase(request.header("expect")) == "100-continue" && !send("HTTP/1.1 100 Continue\r\n\r\n")) return {};
        if (lowerCase(request.header("transfer-encoding")) == "chunked") {
            if (!readChunks(request.body)) return {};
        } else if (auto length = request.header("content-length"); !length.empty()) {
            size_t size = 0;
            auto [end, error] = std::from_chars(length.data(), length.data() + length.size(), size);
            if (error != std::errc() || end != length.data() + length.size() || size > maxBody) return {};
            if (!take(size, request.body)) return {};
        }
        return request;
    }

    bool write(const Response& response, bool keep, bool headOnly) {
        std::string text = "HTTP/1.1 " + std::to_string(response.status) + " ";
        text += reasonPhrase(response.status);
        text += "\r\nContent-Type: " + response.type + "\r\nContent-Length: " + std::to_string(response.body.size());
        text += keep ? "\r\nConnection: keep-alive\r\n" : "\r\nConnection: close\r\n";
        for (auto& [name, value] : response.headers) text += name + ": " + value + "\r\n";
        text += "\r\n";
        if (!headOnly) text += response.body;
        return send(text);
    }

    void waitForEnd() {
        while (receive()) buffer.clear();
    }

private:
    bool receive() {
        char bytes[16 * 1024];
        auto count = ::recv(peer, bytes, sizeof bytes, 0);
        if (count <= 0) return false;
        buffer.append(bytes, static_cast<size_t>(count));
        return true;
    }

    bool send(std::string_view text) {
        while (!text.empty()) {
            auto count = ::send(peer, text.data(), text.size(), MSG_NOSIGNAL);
            if (count <= 0) return false;
            text.remove_prefix(static_cast<size_t>(count));
        }
        return true;
    }

    bool take(size_t size, std::string& target) {
        while (buffer.size() < size)
            if (!receive()) return false;
        target.append(buffer, 0, size);
        buffer.erase(0, size);
        return true;
    }

    bool readChunks(std::string& body) {
        for (;;) {
            size_t lineEnd;
            while ((lineEnd = buffer.find("\r\n")) == std::string::npos)
                if (buffer.size() > maxHead || !receive()) return false;
            size_t size = 0;
            auto [end, error] = std::from_chars(buffer.data(), buffer.data() + lineEnd, size, 16);
            if (error != std::errc() || size > maxBody || body.size() + size > maxBody) return false;
            buffer.erase(0, lineEnd + 2);
            std::string lineBreak;
            if (!take(size, body) || !take(2, lineBreak)) return false;
            if (size == 0) return true;
        }
    }

    static bool parseHead(std::string_view head, Request& request) {
        auto line = head.substr(0, head.find("\r\n"));
        auto first = line.find(' '), last = line.rfind(' ');
        if (first == std::string_view::npos || first == last) return false;
        request.method = line.substr(0, first);
        auto target = line.substr(first + 1, last - first - 1);
        auto mark = std::min(target.find('?'), target.size());
        request.path = engine::percentUnescaped(target.substr(0, mark));
        request.query = parseForm(target.substr(std::min(mark + 1, target.size())));
        for (size_t at = line.size() + 2; at < head.size();) {
            auto field = head.substr(at, head.find("\r\n", at) - at);
            at += field.size() + 2;
            auto colon = field.find(':');
            if (colon == std::string_view::npos) return false;
            auto value = field.substr(colon + 1);
            while (!value.empty() && (value.front() == ' ' || value.front() == '\t')) value.remove_prefix(1);
            while (!value.empty() && (value.back() == ' ' || value.back() == '\t')) value.remove_suffix(1);
            request.headers.emplace_back(lowerCase(field.substr(0, colon)), value);
        }
        return true;
    }

    int peer;
    std::string buffer;
};

}  // namespace

void HttpServer::start(int port) {
    listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (listener < 0) fail("socket");
    int on = 1;
    ::setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<uint16_t>(port));
    socklen_t size = sizeof address;
    if (::bind(listener, reinterpret_cast<sockaddr*>(&address), size) < 0 || ::listen(listener, 64) < 0 ||
        ::getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) < 0) {
        int reason = errno;
        ::close(std::exchange(listener, -1));
        errno = reason;
        fail("port");
    }
    boundPort = ntohs(address.sin_port);
    acceptor = std::thread([this] { accept(); });
}

void HttpServer::stop() {
    if (listener < 0) return;
    stopping = true;
    ::shutdown(listener, SHUT_RDWR);
    acceptor.join();
    ::close(std::exchange(listener, -1));
    {
        std::lock_guard lock(mutex);
        for (auto& [socket, thread] : connections) ::shutdown(socket, SHUT_RDWR);
    }
    // From here on the connections' threads leave both containers alone.
    for (auto& [socket, thread] : connections) {
        thread.join();
        ::close(socket);
    }
    for (auto& thread : ended) thread.join();
    connections.clear();
    ended.clear();
    stopping = false;
}

void HttpServer::accept() {
    while (!stopping) {
        int socket = ::accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        if (socket < 0) {
            if (errno == EINTR || errno == ECONNABORTED) continue;
            if (!stopping && errno == EMFILE) {
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
                continue;
            }
            return;
        }
        int on = 1;
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        std::vector<std::thread> finished;
        {
            std::lock_guard lock(mutex);
            finished.swap(ended);
            connections[socket] = std::thread([this, socket] { serve(socket); });
        }
        for (auto& thread : finished) thread.join();
    }
}

void HttpServer::serve(int socket) {
    Connection connection(socket);
    while (auto request = connection.read()) {
        auto response = handler(*request);
        if (response.silent) {
            connection.waitForEnd();
            break;
        }
        bool keep = lowerCase(request->header("connection")) != "close";
        if (!connection.write(response, keep, request->method == "HEAD") || !keep) break;
    }
    std::lock_guard lock(mutex);
    if (stopping) return;
    ended.push_back(std::move(connections[socket]));
    connections.erase(socket);
    ::close(socket);
}

}  // namespace server
