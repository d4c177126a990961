/*
 * Sets up WPE and one web context that the opened pages share, and runs them on a GLib main loop.
 * The constructor does the setup that must precede the first page; after that, run blocks until
 * stop quits the loop. Work from elsewhere enters through post.
 */
#include <wpe/wpe.h>

#include "engine/web/module/webkit.h"
#include "engine/web/module/wpe_page.h"

namespace engine::web {

namespace {

/// WebKit ends the app where it is asked for a sandbox that the system doesn't allow, as in many containers.
bool sandboxAllowed() {
    const char* trial[]{"bwrap", "--unshare-all", "--ro-bind", "/",    "/",    "--proc",
                        "/proc", "--dev",         "/dev",      "true", nullptr};
    auto flags = GSpawnFlags(G_SPAWN_SEARCH_PATH | G_SPAWN_STDOUT_TO_DEV_NULL | G_SPAWN_STDERR_TO_DEV_NULL);
    // Without bwrap the spawn itself fails, and where the system forbids the namespaces bwrap
    // exits with another status than 0. Both mean no sandbox.
    int status = 1;
    return g_spawn_sync(nullptr, const_cast<char**>(trial), nullptr, flags, nullptr, nullptr, nullptr, nullptr, &status,
                        nullptr) &&
           status == 0;
}

class WpeEngine : public Engine {
public:
    WpeEngine() {
        wpe_loader_init("libWPEBackend-fdo-1.0.so");
        wpe_fdo_initialize_shm();
        // The limit applies to processes started later, so it is set before the context is made.
        WebKitMemoryPressureSettings* limit = webkit::storageLimit();
        webkit::limitStorage(limit);
        webkit_memory_pressure_settings_free(limit);
        context = webkit::newContext(sandboxAllowed());
        // Files would be saved unasked, and without a limit.
        const auto refuse = +[](gpointer, WebKitDownload* download) { webkit_download_cancel(download); };
        g_signal_connect(webkit::downloader(context), "download-started", G_CALLBACK(refuse), nullptr);
    }
    ~WpeEngine() override {
        g_object_unref(context);
        g_main_loop_unref(loop);
    }

    void run() override { g_main_loop_run(loop); }
    void stop() override {
        WpePage::endProcesses();
        g_main_loop_quit(loop);
    }
    // GLib lets other threads add a source, and the task then runs on the loop's thread, once. The
    // last callback frees the copy, also when the source is removed before it has run.
    void post(std::function<void()> task) override {
        g_idle_add_full(
            G_PRIORITY_DEFAULT,
            [](gpointer data) -> gboolean {
                (*static_cast<std::function<void()>*>(data))();
                return G_SOURCE_REMOVE;
            },
            new std::function<void()>(std::move(task)),
            [](gpointer data) { delete static_cast<std::function<void()>*>(data); });
    }
    std::unique_ptr<Page> open(Listener& listener, const std::string& scheme, int width, int height) override {
        return std::make_unique<WpePage>(context, listener, scheme, width, height);
    }

private:
    // Null stands for the default main context, the one that g_idle_add_full adds to.
    GMainLoop* loop = g_main_loop_new(nullptr, false);
    WebKitWebContext* context = nullptr;
};

}  // namespace

}  // namespace engine::web

// The caller owns the engine. C linkage keeps the symbol's name plain.
extern "C" engine::web::Engine* makeWebEngine() { return new engine::web::WpeEngine; }
