#pragma once

#include "server/core/call.h"
#include "server/core/faults.h"
#include "server/core/request_log.h"
#include "server/http/http_server.h"

namespace server {

struct Options {
    int port = 0;                 // 0 takes a free one
    std::filesystem::path state;  // folder of the state and the log; made when missing
    std::uint64_t seed = 1;
    bool strict = false;  // refuse wrong signatures instead of only logging them
};

// The app's servers on one machine, on 127.0.0.1. State is kept in `state.sqlite`,
// requests are logged in `requests.jsonl`.
class LocalServer {
public:
    static constexpr std::string_view packagePath = "/files/orchard.apk";

    explicit LocalServer(const Options& options);

    int port() const { return http.port(); }
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port()); }
    std::filesystem::path logFile() const { return options.state / "requests.jsonl"; }

    Clock& clock() { return ownClock; }
    RequestLog& requests() { return log; }

private:
    Response handle(const Request& request);
    Response answer(const Request& request, Json& entry);
    Json control(const Request& request);
    Json testAccount(const Json& wish);

    Options options;
    std::mutex mutex;  // one request at a time works with the state
    Clock ownClock;
    std::mt19937_64 random;
    Store store;
    Services services{store, ownClock, random};
    Faults faults;
    std::vector<Request> late;  // what is still to be done
    RequestLog log;
    HttpServer http;
};

}  // namespace server
