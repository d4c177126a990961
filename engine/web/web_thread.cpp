#include "engine/web/web_thread.h"

#include <dlfcn.h>

#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <thread>

#include "engine/core/log.h"

namespace engine::web {

namespace {

using Task = std::function<void(Engine*)>;

struct WebThread {
    std::mutex mutex;
    std::vector<Task> waiting;  // until the engine is there
    Engine* engine = nullptr;
    bool missing = false;
    bool ending = false;  // the program is
    std::thread thread;
};

WebThread& webThread() {
    static auto* only = new WebThread;  // outlives every static object that may still post
    return *only;
}

// Of the handlers at exit the newest runs first. What the module registers, while it is loaded and while its engine is
// made, must outlive the thread: this one is registered again after each.
void stopThread() {
    auto& t = webThread();
    if (!t.thread.joinable()) return;
    {
        std::lock_guard lock(t.mutex);
        t.ending = true;
        if (t.engine) t.engine->post([] { webThread().engine->stop(); });
    }
    t.thread.join();
}

/// The module lies beside the program.
Engine* loadEngine() {
    std::error_code error;
    auto file = std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / "orchard-web.so";
    auto module = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (module) std::atexit(stopThread);
    auto make = module ? reinterpret_cast<MakeEngine*>(dlsym(module, makeEngineName)) : nullptr;
    if (make) return make();
    logError("web pages can't be shown here: ", dlerror());
    return nullptr;
}

void run() {
    auto& t = webThread();
    auto engine = loadEngine();
    std::vector<Task> waiting;
    {
        std::lock_guard lock(t.mutex);
        t.engine = engine;
        if (t.ending) return;
        t.missing = !engine;
        waiting.swap(t.waiting);
        if (engine) std::atexit(stopThread);
        for (auto& task : waiting)
            if (engine) engine->post([engine, task] { task(engine); });
    }
    if (!engine) {
        for (auto& task : waiting) task(nullptr);
        return;
    }
    engine->run();
}

}  // namespace

void onWebThread(Task task) {
    auto& t = webThread();
    std::unique_lock lock(t.mutex);
    if (auto engine = t.engine) {
        engine->post([engine, task = std::move(task)] { task(engine); });
    } else if (t.missing) {
        lock.unlock();
        task(nullptr);
    } else {
        t.waiting.push_back(std::move(task));
        if (t.thread.joinable() || t.ending) return;
        std::atexit(stopThread);
        t.thread = std::thread(run);
    }
}

}  // namespace engine::web
