#pragma once
#include <httplib.h>

#include <thread>

/// A web server of a test's own, which ends with its scope however the test ends. What its answers use is declared
/// before it.
struct LocalSite : httplib::Server {
    ~LocalSite() override {
        stop();
        thread.join();
    }
    /// Once it's told what to answer.
    void start() {
        set_keep_alive_max_count(1);
        port = bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();
    }

    int port = 0;

private:
    std::thread thread;
};
