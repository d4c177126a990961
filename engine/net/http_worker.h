#pragma once

#include <atomic>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/net/http.h"
#include "engine/net/http_cache.h"

namespace engine {

// The background thread that talks to the network.
class HttpWorker {
public:
    struct Event {
        HttpCall call = 0;
        bool done = false;
        float progress = 0;
        HttpAnswer answer;
    };

    HttpWorker();
    ~HttpWorker();

    // For play that must go the same way every time: start() returns when the answer is there, so that requests
    // reach the server, and answers the app, in the order in which they were sent.
    static inline bool oneAtATime = false;

    void start(HttpCall call, HttpRequest request);
    void cancel(HttpCall call);
    void report(Event event);
    std::vector<Event> takeEvents();
    void waitForEvent(float seconds);

private:
    struct Transfer;

    void run();
    void takeOrders();
    void begin(Transfer& transfer);
    void finish(Transfer& transfer, int result);
    void redirect(Transfer& transfer, int status, std::string next);
    void answer(Transfer& transfer, HttpAnswer answer);

    void* multi;
    std::map<HttpCall, std::unique_ptr<Transfer>> transfers;  // this and the cache: the thread's own
    HttpCache cache;

    std::mutex mutex;  // guards what follows
    std::condition_variable arrived;
    std::vector<std::pair<HttpCall, HttpRequest>> toStart;
    std::vector<HttpCall> toCancel;
    std::vector<Event> events;
    bool stopping = false;

    std::thread thread;
};

}  // namespace engine
