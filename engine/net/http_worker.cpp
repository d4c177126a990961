/*
 * Runs all transfers in one background thread on a single curl multi handle. Other threads only
 * leave orders under the mutex and wake the thread, which takes them, drives curl and reports
 * events back. A transfer goes through begin(), then finish(), perhaps redirect() and begin()
 * again, and ends in answer(), which destroys it. After a call that may have answered, the
 * Transfer must not be touched. The transfers and the cache are used by this thread alone and need
 * no lock.
 */
#include "engine/net/http_worker.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include <curl/curl.h>

#include "engine/core/log.h"
#include "engine/data/encoding.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/net/url.h"

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

constexpr int mostRedirects = 10;
constexpr long connectSeconds = 20;
constexpr long stalledSeconds = 60;

// Header names are the same in upper and lower case.
bool sameName(const std::string& a, const char* b) { return curl_strequal(a.c_str(), b) != 0; }

}  // namespace

// One request with its curl handle. Curl keeps a plain pointer to it, so it must stay at its
// address as long as the handle lives.
struct HttpWorker::Transfer {
    HttpWorker* worker = nullptr;
    HttpCall call = 0;
    HttpRequest request;
    std::string askedUrl;   // before any redirect: what the cache knows the answer by
    Clock::time_point end;  // of the time-out
    int redirects = 0;

    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    std::string body;
    std::size_t received = 0;
    std::filesystem::path partFile;
    std::FILE* part = nullptr;
    float progress = 0;

    ~Transfer() {
        release();
        // keepFile() clears the name on success, so only an unfinished download is removed here.
        if (!partFile.empty()) std::remove(partFile.c_str());
    }

    void release() {
        if (easy) {
            // The handle has to leave the multi handle before it is cleaned up, and the header
            // list must outlive it. Everything is set to null so that a redirect can begin afresh
            // on the same Transfer.
            curl_multi_remove_handle(worker->multi, easy);
            curl_easy_cleanup(easy);
        }
        curl_slist_free_all(headers);
        if (part) std::fclose(part);
        easy = nullptr;
        headers = nullptr;
        part = nullptr;
    }

    // Only a good answer belongs into the file; the page of an error goes into the body.
    bool toFile() const {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        return !partFile.empty() && status >= 200 && status < 300;
    }

    bool receive(const char* data, std::size_t size) {
        received += size;
        // Counts what arrives in all, in memory or on disk. A false return makes curl end the
        // transfer with an error.
        if (received > request.largestAnswer) return false;
        if (!toFile()) {
            body.append(data, size);
            return true;
        }
        if (!part) part = std::fopen(partFile.c_str(), "wb");
        return part && std::fwrite(data, 1, size, part) == size;
    }

    // Gives the complete download its name.
    bool keepFile() {
        if (!toFile()) return true;
        // An empty answer never reached receive(), so its file is made here.
        if (!part) part = std::fopen(partFile.c_str(), "wb");
        // Closing writes out what is buffered, so its result counts too.
        const bool written = part && std::fclose(part) == 0;
        part = nullptr;
        if (!written || std::rename(partFile.c_str(), request.file.c_str()) != 0) return false;
        partFile.clear();
        return true;
    }

    void showProgress(curl_off_t total, curl_off_t now) {
        const float reached = total > 0 ? float(double(now) / double(total)) : 0;
        // Reports steps of at least a hundredth, and the end itself once: after 0.50, 0.505 is
        // passed over and 0.51 or more is told. An unknown size gives 0 and is never told.
        if (reached <= progress || (reached < 1 && reached < progress + 0.01f)) return;
        progress = reached;
        worker->report({.call = call, .progress = reached});
    }
};

HttpWorker::HttpWorker() : multi(curl_multi_init()), thread([this] { run(); }) {}

HttpWorker::~HttpWorker() {
    {
        std::lock_guard lock(mutex);
        stopping = true;
    }
    // Wakes the thread from its poll, so that it sees the flag. run() then frees the transfers,
    // and only after that may the multi handle go.
    curl_multi_wakeup(multi);
    thread.join();
    curl_multi_cleanup(multi);
}

void HttpWorker::start(HttpCall call, HttpRequest request) {
    {
        std::lock_guard lock(mutex);
        toStart.emplace_back(call, std::move(request));
    }
    curl_multi_wakeup(multi);
    if (!oneAtATime) return;
    const auto endsIt = [call](const Event& event) { return event.call == call && event.done; };
    std::unique_lock lock(mutex);
    // The event is only waited for and not taken out, so its callback still comes through
    // takeEvents().
    arrived.wait(lock, [&] { return std::ranges::any_of(events, endsIt); });
}

void HttpWorker::cancel(HttpCall call) {
    {
        std::lock_guard lock(mutex);
        toCancel.push_back(call);
    }
    curl_multi_wakeup(multi);
}

std::vector<HttpWorker::Event> HttpWorker::takeEvents() {
    std::lock_guard lock(mutex);
    return std::exchange(events, {});
}

void HttpWorker::waitForEvent(float seconds) {
    std::unique_lock lock(mutex);
    arrived.wait_for(lock, std::chrono::duration<float>(seconds), [this] { return !events.empty(); });
}

void HttpWorker::report(Event event) {
    {
        std::lock_guard lock(mutex);
        events.push_back(std::move(event));
    }
    arrived.notify_all();
}

void HttpWorker::run() {
    while (true) {
        {
            std::lock_guard lock(mutex);
            if (stopping) break;
        }
        takeOrders();
        int running = 0;
        curl_multi_perform(multi, &running);
        int waiting = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &waiting)) {
            if (message->msg != CURLMSG_DONE) continue;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // This destroys the transfer and its curl handle, unless it is redirected, so the
            // message is not to be read afterwards.
            finish(*transfer, message->data.result);
        }
        // Sleeps until a socket is ready, curl has something due or another thread calls
        // curl_multi_wakeup(). A wake-up that comes just before the poll is not lost.
        curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
    }
    transfers.clear();
}

void HttpWorker::takeOrders() {
    std::vector<std::pair<HttpCall, HttpRequest>> started;
    std::vector<HttpCall> cancelled;
    {
        // The lock covers only the swap: begin() may report an answer at once, and report() locks
        // the same mutex.
        std::lock_guard lock(mutex);
        started.swap(toStart);
        cancelled.swap(toCancel);
    }
    for (auto& [call, request] : started) {
        auto transfer = std::make_unique<Transfer>();
        transfer->worker = this;
        transfer->call = call;
        transfer->end = Clock::now() + std::chrono::milliseconds(std::int64_t(request.timeout * 1000));
        if (!request.file.empty())
            transfer->partFile = concat(request.file.string(), ".", randomHex(8), files::unfinished);
        transfer->askedUrl = request.url;
        transfer->request = std::move(request);
        // Stored before it begins, because begin() may already answer and erase it.
        begin(*(transfers[call] = std::move(transfer)));
    }
    // Comes after the starts, so that a request sent and cancelled in the same round is found.
    for (const HttpCall call : cancelled) transfers.erase(call);
}

void HttpWorker::begin(Transfer& transfer) {
    const HttpRequest& request = transfer.request;
    if (!isAllowedUrl(request.url)) {
        logError("no request is sent to ", shownUrl(request.url), ": only https is allowed beyond this machine");
        finish(transfer, CURLE_UNSUPPORTED_PROTOCOL);
        return;
    }
    if (!isWithinReach(request.url)) return finish(transfer, CURLE_COULDNT_CONNECT);

    if (!request.cacheFolder.empty()) {
        cache.open(request.cacheFolder);
        // A fresh copy answers without any connection. The transfer is gone after that, hence the
        // return.
        if (auto body = cache.isFresh(transfer.askedUrl) ? cache.read(transfer.askedUrl) : std::nullopt) {
            answer(transfer, {.ok = true, .status = 200, .body = std::move(*body)});
            return;
        }
    }

    CURL* easy = transfer.easy = curl_easy_init();
    const auto set = [easy](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_PRIVATE, &transfer);
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // never wait for a name server that does not answer
    set(CURLOPT_ACCEPT_ENCODING, "");
    set(CURLOPT_CONNECTTIMEOUT, connectSeconds);
    // Curl repeats a request by itself only when a reused connection proves dead; a new one rules
    // that out.
    if (request.once) set(CURLOPT_FRESH_CONNECT, 1L);
    // An empty proxy also overrides one set in the environment, which could not reach this
    // machine's own addresses.
    if (request.url.starts_with("http:")) set(CURLOPT_PROXY, "");
    if (request.timeout > 0) {
        // The time-out covers redirects too: of 10 seconds, 6 are left after a first answer that
        // took 4. At least 1 is set, as curl takes 0 for no limit.
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(transfer.end - Clock::now()).count();
        set(CURLOPT_TIMEOUT_MS, std::max(1L, long(left)));
    } else {
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, stalledSeconds);
    }

    std::string body = request.body;
    for (const auto& [name, value] : request.form) {
        body += (body.empty() ? "" : "&") + percentEscaped(name) + "=" + percentEscaped(value);
    }
    // An empty POST still needs this, so that its length is sent as 0. Curl copies as many bytes
    // as the size says, so the size is set first; the copy is needed because body ends with this
    // method.
    if (!body.empty() || request.method == "POST") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        set(CURLOPT_COPYPOSTFIELDS, body.c_str());
    }
    set(CURLOPT_CUSTOMREQUEST, request.method.c_str());

    const auto header = [&](const std::string& line) {
        transfer.headers = curl_slist_append(transfer.headers, line.c_str());
    };
    // A name with a colon and no value takes away a header that curl would add by itself, here the
    // one that waits for the server's consent before a body.
    header("Expect:");
    bool typed = !request.form.empty();
    if (typed) header("Content-Type: application/x-www-form-urlencoded");
    for (const auto& [name, value] : request.headers) {
        // A line break would end this header and begin another one.
        if ((name + value).find_first_of("\r\n") != std::string::npos) {
            logError("a request header with a line break in it was left out");
            continue;
        }
        const bool isType = sameName(name, "Content-Type");
        // The form's own type, added above, stands.
        if (isType && !request.form.empty()) continue;
        typed = typed || isType;
        // Curl sends a header with an empty value only when it is written with a semicolon; with a
        // colon it would be removed.
        header(value.empty() ? name + ";" : name + ": " + value);
    }
    if (!typed) header("Content-Type:");
    set(CURLOPT_HTTPHEADER, transfer.headers);

    set(CURLOPT_WRITEDATA, &transfer);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t size, std::size_t count, void* user) -> std::size_t {
            return static_cast<Transfer*>(user)->receive(data, size * count) ? size * count : 0;
        });
    if (!request.file.empty()) {
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFODATA, &transfer);
        set(
            CURLOPT_XFERINFOFUNCTION, +[](void* user, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) -> int {
                static_cast<Transfer*>(user)->showProgress(total, now);
                return 0;
            });
    }
    // Nothing is sent yet; that begins with curl_multi_perform() in run().
    curl_multi_add_handle(multi, easy);
}

void HttpWorker::finish(Transfer& transfer, int result) {
    const HttpRequest& request = transfer.request;
    if (result != CURLE_OK) {
        if (transfer.easy)
            logWarning(request.method, " ", shownUrl(request.url), ": ", curl_easy_strerror(CURLcode(result)));
        // Here a kept answer of any age will do, and the caller sees it as an ordinary 200.
        auto older = request.cacheFolder.empty() ? std::nullopt : cache.read(transfer.askedUrl);
        long sent = 0;  // bytes
        if (transfer.easy) curl_easy_getinfo(transfer.easy, CURLINFO_REQUEST_SIZE, &sent);
        answer(transfer, older ? HttpAnswer{.ok = true, .status = 200, .body = std::move(*older)}
                               : HttpAnswer{.unsent = sent == 0});
        return;
    }

    long status = 0;
    const char* next = nullptr;
    curl_easy_getinfo(transfer.easy, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(transfer.easy, CURLINFO_REDIRECT_URL, &next);
    // Beyond ten redirects, or when they are not followed, the status itself is the answer: a 302
    // arrives with ok false.
    if (next && request.followsRedirects && transfer.redirects < mostRedirects) {
        redirect(transfer, int(status), next);
        return;
    }
    // Must come before answer(), as it still asks the curl handle for the status.
    if (!transfer.keepFile()) {
        logError("the download could not be written to ", request.file.string());
        answer(transfer, {});
        return;
    }
    if (status == 200 && !request.cacheFolder.empty()) cache.write(transfer.askedUrl, transfer.body);
    const bool ok = (status >= 200 && status < 300) || status == 304;
    answer(transfer, {.ok = ok, .status = int(status), .body = std::move(transfer.body)});
}

void HttpWorker::answer(Transfer& transfer, HttpAnswer answer) {
    // Copied, since the next line destroys the transfer. Its partial file is gone by the time the
    // answer is reported.
    const HttpCall call = transfer.call;
    transfers.erase(call);
    report({.call = call, .done = true, .answer = std::move(answer)});
}

void HttpWorker::redirect(Transfer& transfer, int status, std::string next) {
    HttpRequest& request = transfer.request;
    const UrlParts from = splitUrl(request.url), to = splitUrl(next);
    // Another scheme, host or port is another server, which must not get credentials meant for the
    // first.
    if (from.scheme != to.scheme || from.host != to.host || from.port != to.port) {
        std::erase_if(request.headers, [](const auto& header) {
            return sameName(header.first, "Authorization") || sameName(header.first, "Cookie");
        });
    }
    // A POST answered with 301, 302 or 303 goes on as a GET without a body; after 307 or 308 it is
    // repeated as it was.
    if (status <= 303 && request.method == "POST") {
        request.method = "GET";
        request.body.clear();
        request.form.clear();
    }
    request.url = std::move(next);
    ++transfer.redirects;
    transfer.release();
    transfer.body.clear();
    transfer.received = 0;
    // Checks the new address like the first one, so a redirect to a forbidden address ends as a
    // failure. The end of the time-out and the count of redirects carry over.
    begin(transfer);
}

}  // namespace engine
