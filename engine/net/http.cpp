/*
 * Keeps the callbacks of running requests on the main thread while a single HttpWorker does the
 * transfers. send() files the callbacks under a new number and hands the request over, and
 * deliver() later matches the worker's events to those numbers. An event whose number is no longer
 * listed is dropped, which is how cancelling silences a call.
 */
#include "engine/net/http.h"

#include <chrono>

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "engine/net/http_worker.h"

namespace engine {

namespace {

HttpWorker& worker() {
    // Before the worker, so that the TLS library outlives it when the process ends.
    [[maybe_unused]] static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    static HttpWorker instance;
    return instance;
}

}  // namespace

HttpCall Http::send(HttpRequest request, OnAnswer onAnswer) {
    const HttpCall call = ++last;
    calls[call] = {std::move(onAnswer), std::move(request.onProgress)};
    if (request.largestAnswer == 0) request.largestAnswer = request.file.empty() ? 1 << 20 : 256 << 20;
    // Goes through the worker's queue as well, so the callback comes from deliver() and never from
    // within send().
    if (offline) worker().report({.call = call, .done = true, .answer = {.unsent = true}});
    else worker().start(call, std::move(request));
    return call;
}

void Http::cancel(HttpCall call) {
    if (calls.erase(call)) worker().cancel(call);
}

void Http::deliver() {
    // Held answers stay in the worker's queue, in their order.
    if (calls.empty() || holdAnswers) return;
    for (const HttpWorker::Event& event : worker().takeEvents()) {
        // Looked up anew for each event, since a callback may cancel others of the same batch.
        const auto found = calls.find(event.call);
        if (found == calls.end()) continue;
        if (event.done) {
            // Taken out and erased first, so that the callback already finds this call gone from
            // underWay().
            const OnAnswer onAnswer = std::move(found->second.onAnswer);
            calls.erase(found);
            if (onAnswer) onAnswer(event.answer);
        } else if (const auto onProgress = found->second.onProgress) {
            onProgress(event.progress);
        }
    }
}

bool Http::waitIdle(float seconds) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<float>(seconds);
    for (deliver(); !calls.empty(); deliver()) {
        const float left = std::chrono::duration<float>(end - Clock::now()).count();
        if (left <= 0 || holdAnswers) return false;
        worker().waitForEvent(left);
    }
    return true;
}

bool Http::connected() const {
    if (offline) return false;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return true;  // whoever can't tell should try
    bool found = false;
    for (const ifaddrs* a = all; a && !found; a = a->ifa_next)
        found = a->ifa_addr && (a->ifa_addr->sa_family == AF_INET || a->ifa_addr->sa_family == AF_INET6) &&
                (a->ifa_flags & IFF_RUNNING) && !(a->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(all);
    return found;
}

Http& http() {
    static Http client;
    return client;
}

}  // namespace engine
