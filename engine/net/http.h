#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct HttpRequest {
    using Fields = std::vector<std::pair<std::string, std::string>>;

    std::string url;             // plain http:// reaches only this machine
    std::string method = "GET";  // or "POST"; both may carry a body
    Fields headers;
    std::string body;
    Fields form;                    // sent as the body, in this order; a name may stand twice
    float timeout = 0;              // seconds for the whole exchange; 0: as long as data flows
    std::size_t largestAnswer = 0;  // in bytes; 0: 1 MB, into a file 256 MB
    bool followsRedirects = false;  // for pictures and downloads; to any other request a redirect is a failure
    bool once = false;              // never sent again by itself, as happens when a kept connection turns out closed

    // For pictures: a folder that keeps answers. One younger than an hour is taken from there, an
    // older one when no answer comes.
    std::filesystem::path cacheFolder;

    std::filesystem::path file;             // when given, the answer's body goes there once it is complete
    std::function<void(float)> onProgress;  // 0 to 1, when the size is known
};

struct HttpAnswer {
    bool ok = false;  // a status from 200 to 299, or 304
    int status = 0;   // 0: no answer came (no connection, time-out, refused, cancelled by the other side)
    std::string body;
    bool unsent = false;  // no server can have got the request

    bool arrived() const { return status != 0; }
};

using HttpCall = std::uint64_t;

// Requests run in one background thread, which starts with the first of them; everything here is
// called on the main thread, and answers come there too, each once.
class Http {
public:
    using OnAnswer = std::function<void(const HttpAnswer&)>;

    HttpCall send(HttpRequest request, OnAnswer onAnswer);
    HttpCall get(std::string url, OnAnswer onAnswer) { return send({.url = std::move(url)}, std::move(onAnswer)); }
    void cancel(HttpCall call);  // its callback is never called

    void deliver();                // hands over what has arrived; once a frame
    bool waitIdle(float seconds);  // delivers until nothing is under way; false when time ran out
    std::size_t underWay() const { return calls.size(); }

    // Whether the device is on any network; only an answer tells whether that leads anywhere.
    bool connected() const;
    bool offline = false;      // as if it were on none, not even its own: nothing is sent and no answer comes
    bool holdAnswers = false;  // as on a slow one: nothing is handed over meanwhile

private:
    struct Call {
        OnAnswer onAnswer;
        std::function<void(float)> onProgress;
    };
    std::map<HttpCall, Call> calls;
    HttpCall last = 0;
};

Http& http();

}  // namespace engine
