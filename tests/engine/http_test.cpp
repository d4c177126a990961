/*
 * Checks the engine's HTTP client over real sockets on this machine. The fixture runs a local
 * server with a few fixed routes, and its ask() sends a request and waits for the client to become
 * idle, so a test can read the answer as if the call were synchronous. It also gathers the log,
 * which tells an address that was refused from one that merely failed. wireText() plays the server
 * by hand instead, to see the exact bytes a request is made of.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/core/log.h"
#include "engine/net/http.h"
#include "engine/net/http_cache.h"
#include "tests/engine/local_site.h"

using namespace engine;

namespace {

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        server.Get("/status/(\\d+)", [](const httplib::Request& request, httplib::Response& response) {
            response.status = std::stoi(request.matches[1]);
        });
        server.Get("/slow", [](const httplib::Request&, httplib::Response&) { usleep(300'000); });
        server.Get("/large", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(3'000'000, 'x'), "application/octet-stream");
        });
        server.Get("/away", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("http://192.0.2.1/");
        });
        server.Get("/moved",
                   [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/status/204"); });
        server.start();
        setLogHook([this](LogLevel, std::string_view line) { log += line; });
    }
    // The hook writes to this fixture's log, so it's taken out before the members are destroyed.
    ~HttpTest() override { setLogHook({}); }

    // Takes a path and puts the local server's address before it. The callback writes to a local
    // variable by reference, so the wait has to come before the return.
    HttpAnswer ask(HttpRequest request) {
        HttpAnswer answer;
        request.url = concat("http://127.0.0.1:", server.port, request.url);
        http().send(std::move(request), [&](const HttpAnswer& given) { answer = given; });
        EXPECT_TRUE(http().waitIdle(60));
        return answer;
    }

    // Lines are joined without separators, so tests search for a phrase or compare with an empty
    // text.
    std::string log;
    LocalSite server;
};

// What a request looks like on the wire. (The server above leaves the bodies of GET requests unread.)
std::string wireText(HttpRequest request) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays zero, so the system picks a free one, and getsockname() below tells which.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), length);
    listen(listener, 1);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &length);

    request.url = concat("http://127.0.0.1:", ntohs(address.sin_port), "/");
    // This has to return before it's answered, since the same thread accepts the connection and
    // answers it further down.
    http().send(std::move(request), {});
    const int peer = accept(listener, nullptr, nullptr);
    std::string text;
    // TCP may deliver a request in pieces. It's whole once the blank line after the headers has
    // come and as many bytes follow as Content-Length tells: for the body "{}" that is the head, 4
    // bytes of line ends and 2 more. Without a length among the headers the body counts as empty.
    const auto isWhole = [&] {
        constexpr std::string_view length = "Content-Length: ";
        const size_t head = text.find("\r\n\r\n"), told = text.find(length);
        const int body = told < head ? std::atoi(text.c_str() + told + length.size()) : 0;
        return head != text.npos && text.size() >= head + 4 + size_t(body);
    };
    char bytes[4096];
    // Also ends when the other side closes or recv() fails; the text is then returned as far as it
    // came.
    for (ssize_t count; !isWhole() && (count = recv(peer, bytes, sizeof bytes, 0)) > 0;)
        text.append(bytes, std::size_t(count));
    const std::string_view answer = "HTTP/1.1 204 Done\r\nConnection: close\r\n\r\n";
    send(peer, answer.data(), answer.size(), 0);
    close(peer);
    close(listener);
    EXPECT_TRUE(http().waitIdle(60));
    return text;
}

}  // namespace

TEST(Http, SendsBodiesFormsAndHeaders) {
    const HttpRequest::Fields headers = {{"Content-Type", "application/json"}, {"Authorization", "token"}};
    for (const std::string method : {"GET", "POST"}) {
        const std::string bare = wireText({.method = method});
        EXPECT_TRUE(bare.starts_with(method + " / HTTP/1.1\r\n")) << bare;
        EXPECT_EQ(bare.find("Content-Type"), std::string::npos) << bare;

        const std::string json = wireText({.method = method, .headers = headers, .body = "{}"});
        EXPECT_TRUE(json.starts_with(method) && json.ends_with("\r\n\r\n{}")) << json;
        EXPECT_NE(json.find("Content-Type: application/json\r\n"), std::string::npos) << json;
        EXPECT_NE(json.find("Authorization: token\r\n"), std::string::npos) << json;

        // A form brings its own content type, which replaces the one in the headers. The key "a"
        // stands twice to show that repeated fields are kept, in their order, and values are
        // escaped byte by byte as UTF-8.
        const std::string form = wireText({.method = method, .headers = headers, .form = {{"a", "1 &"}, {"a", "果"}}});
        EXPECT_TRUE(form.starts_with(method) && form.ends_with("\r\n\r\na=1%20%26&a=%E6%9E%9C")) << form;
        EXPECT_NE(form.find("Content-Type: application/x-www-form-urlencoded\r\n"), std::string::npos) << form;
        EXPECT_EQ(form.find("application/json"), std::string::npos) << form;
    }
}

TEST_F(HttpTest, TellsAnswersFromSilence) {
    // A 304 counts as ok although it lies outside the 200s; a redirect that isn't followed
    // doesn't, but its status is still told.
    for (const auto& [status, ok] : {std::pair(204, true), {304, true}, {302, false}, {404, false}, {500, false}}) {
        const HttpAnswer answer = ask({.url = concat("/status/", status)});
        EXPECT_EQ(answer.status, status);
        EXPECT_EQ(answer.ok, ok) << status;
    }
    EXPECT_EQ(ask({.url = "/moved", .followsRedirects = true}).status, 204);
    EXPECT_FALSE(ask({.url = "/moved"}).ok);
    EXPECT_FALSE(ask({.url = "/large"}).arrived());
    // The route takes 0.3 seconds, so a timeout of 0.1 runs out and one of 2 doesn't.
    EXPECT_FALSE(ask({.url = "/slow", .timeout = 0.1f}).arrived());
    EXPECT_TRUE(ask({.url = "/slow", .timeout = 2}).ok);
    EXPECT_FALSE(ask({.url = "/large", .largestAnswer = 1'000'000}).arrived());
}

TEST_F(HttpTest, OfflineNothingIsAnswered) {
    http().offline = true;
    EXPECT_FALSE(http().connected());
    EXPECT_FALSE(ask({.url = "/status/204"}).arrived());
    // The flag stays on the client beyond this test, so it's put back, and one more request shows
    // that the client works again.
    http().offline = false;
    EXPECT_TRUE(ask({.url = "/status/204"}).ok);
}

TEST_F(HttpTest, PlainRequestsStayOnThisMachine) {
    // Some of these only look local: one host merely begins with the loopback address, and in
    // another "localhost" is the user name before the real host.
    for (const char* url : {"http://192.0.2.1/", "http://127.0.0.1.example.com/", "http://localhost@192.0.2.1/",
                            "ftp://127.0.0.1/", "nonsense", ""}) {
        // Filled in like a success, so that a callback which never runs can't pass for a refusal.
        HttpAnswer answer{.ok = true, .status = 1};
        log.clear();
        http().get(url, [&](const HttpAnswer& given) { answer = given; });
        EXPECT_TRUE(http().waitIdle(60)) << url;
        EXPECT_FALSE(answer.arrived());
        EXPECT_NE(log.find("only https is allowed"), std::string::npos) << url;
    }
    log.clear();
    // The target of a redirect is held to the same rule: the local server is asked, but the place
    // it points to is refused.
    EXPECT_FALSE(ask({.url = "/away", .followsRedirects = true}).arrived());
    EXPECT_NE(log.find("only https is allowed"), std::string::npos);
}

TEST_F(HttpTest, ARedirectCarriesTheTokenToNoOtherHost) {
    server.Get("/token", [](const httplib::Request& request, httplib::Response& response) {
        response.body = request.get_header_value("Authorization") + request.get_header_value("Cookie");
    });
    server.Get("/to/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
        response.set_redirect(concat("http://", request.matches[1].str(), ":", server.port, "/token"));
    });
    // Both names reach the same server, but the request starts at the numeric one. A redirect to
    // that name keeps both headers and the body reads "token;secret"; "localhost" counts as
    // another host, gets neither and leaves the body empty. The lower-case header name shows that
    // case makes no difference.
    for (const auto& [host, carried] : {std::pair("127.0.0.1", "token;secret"), {"localhost", ""}}) {
        const HttpAnswer answer = ask({.url = concat("/to/", host),
                                       .headers = {{"authorization", "token;"}, {"Cookie", "secret"}},
                                       .followsRedirects = true});
        EXPECT_TRUE(answer.ok) << host;
        EXPECT_EQ(answer.body, carried) << host;
    }
}

TEST_F(HttpTest, ToolsAndTestsLookUpNoOtherMachine) {
    HttpAnswer answer{.ok = true, .status = 1};
    log.clear();
    http().get("https://pictures.invalid/", [&](const HttpAnswer& given) { answer = given; });
    EXPECT_TRUE(http().waitIdle(60));
    EXPECT_FALSE(answer.arrived());
    // An https address passes the rule about plain requests, so the empty log means it was turned
    // down quietly, before any attempt that could fail.
    EXPECT_EQ(log, "") << "it was tried";
}

TEST_F(HttpTest, DownloadsAreCompleteOrMissing) {
    // mkdtemp() writes the folder's final name over the X's, so this has to be an array that can
    // be changed.
    char name[] = "/tmp/download-XXXXXX";
    const std::filesystem::path folder = mkdtemp(name);
    const auto file = folder / "large.bin";
    float progress = 0;
    EXPECT_TRUE(ask({.url = "/large", .file = file, .onProgress = [&](float reached) { progress = reached; }}).ok);
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(std::filesystem::file_size(file), 3'000'000u);

    EXPECT_FALSE(ask({.url = "/status/404", .file = folder / "none"}).ok);
    EXPECT_FALSE(ask({.url = "/large", .largestAnswer = 1'000'000, .file = folder / "none"}).ok);
    // Neither the error status nor the answer above its limit may leave a file, not even part of
    // one, so large.bin is alone in the folder.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    std::filesystem::remove_all(folder);
}

TEST_F(HttpTest, PicturesComeFromTheCache) {
    char name[] = "/tmp/pictures-XXXXXX";
    const std::filesystem::path folder = mkdtemp(name);
    int asked = 0;
    // The body counts how often the server was asked, so a second "1" can only be a kept copy.
    server.Get("/picture",
               [&](const httplib::Request&, httplib::Response& response) { response.body = std::to_string(++asked); });
    server.Get("/old-picture",
               [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/picture"); });
    const HttpRequest request{.url = "/old-picture", .followsRedirects = true, .cacheFolder = folder};
    EXPECT_EQ(ask(request).body, "1");
    EXPECT_EQ(ask(request).body, "1");
    // Sets the file's time back instead of waiting. It takes the first entry of the folder, which
    // must therefore hold just the one picture.
    const auto age = [&](int hours) {
        const auto file = *std::filesystem::directory_iterator(folder);
        std::filesystem::last_write_time(file, file.last_write_time() - std::chrono::hours(hours));
    };
    age(2);
    EXPECT_EQ(ask(request).body, "2");
    // The copy was written anew with "2" and is made old once more. With the server stopped, an
    // old copy is better than no answer.
    age(2);
    server.stop();
    EXPECT_EQ(ask(request).body, "2");
    std::filesystem::remove_all(folder);
}

TEST(HttpCache, KeepsTheNewestUpToItsLimit) {
    char name[] = "/tmp/pictures-XXXXXX";
    const std::filesystem::path folder = mkdtemp(name);
    HttpCache cache;
    cache.open(folder);
    // A tenth of the limit each, so 25 pictures come to two and a half times what may stay and the
    // oldest have to go. The lower bound below shows that the cache doesn't drop nearly everything
    // to make room.
    const std::string picture(HttpCache::most / 10, 'x');
    for (int i = 0; i < 25; ++i) cache.write(std::to_string(i), picture);
    EXPECT_TRUE(cache.read("24"));
    EXPECT_FALSE(cache.read("0"));
    std::uintmax_t size = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder)) size += file.file_size();
    EXPECT_LE(size, HttpCache::most);
    EXPECT_GE(size, HttpCache::most / 2);
    std::filesystem::remove_all(folder);
}

TEST_F(HttpTest, ACancelledCallIsNeverAnswered) {
    bool called = false;
    const HttpCall call =
        http().get(concat("http://127.0.0.1:", server.port, "/slow"), [&](const HttpAnswer&) { called = true; });
    http().cancel(call);
    EXPECT_EQ(http().underWay(), 0u);
    // Takes as long as the cancelled call would have, so a late answer to that one would have
    // shown by now.
    EXPECT_TRUE(ask({.url = "/slow"}).ok);
    EXPECT_FALSE(called);
}
