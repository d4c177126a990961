#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

/// What the app and the web engine say to each other. The engine is a module of its own, loaded when the first page is
/// opened, and lives on a thread of its own.
namespace engine::web {

/// A finished picture of a page, blue first, rows from the top.
struct Pixels {
    const uint8_t* data;
    int width, height, stride;
};

struct Cookie {
    std::string address, name, value;  ///< sent to everything below the address
};

/// Hears of a page, on the engine's thread.
class Listener {
public:
    virtual ~Listener() = default;
    virtual bool mayVisit(const std::string& address) = 0;
    virtual void painted(const Pixels& picture) = 0;                       ///< the next comes after Page::next()
    virtual void arrived(const std::string& address, bool canGoBack) = 0;  ///< another page stands there now
    virtual void titled(const std::string& title) = 0;
    virtual void finished() = 0;
    /// That page didn't come; another may still stand there.
    virtual void failed(const std::string& why, const std::string& address, bool another = true) = 0;
    virtual void noWayBack() = 0;  ///< for a step that was asked for
    virtual void message(const std::string& text, const std::string& page) = 0;
    virtual void alert(const std::string& text) = 0;
    virtual void typing(bool on) = 0;  ///< a text field has the focus
};

/// Only to be used on the engine's thread.
class Page {
public:
    virtual ~Page() = default;
    virtual void resize(int width, int height, float pixelSize) = 0;
    virtual void show(bool visible) = 0;
    virtual void next() = 0;
    virtual void keep(const std::vector<Cookie>& cookies) = 0;
    virtual void keepOnly(
        const std::vector<Cookie>& cookies) = 0;  ///< ends all other pages, which may bring theirs again
    virtual void restore(const std::vector<Cookie>& cookies) = 0;  ///< only those that are gone: a page may renew them
    /// With all cookies kept before. Nothing leads back from the first page.
    virtual void load(const std::string& address, bool first) = 0;
    virtual void back() = 0;
    using Answer = std::function<void(const std::string& json)>;
    virtual void run(const std::string& script, Answer answer) = 0;  ///< with the last value, or an empty text
    enum class Finger : uint8_t { Down, Move, Up };
    virtual void touch(Finger what, int x, int y) = 0;
    virtual void wheel(float notches, int x, int y) = 0;
    virtual void type(const std::string& text) = 0;
    virtual void key(uint32_t symbol) = 0;
};

class Engine {
public:
    virtual ~Engine() = default;
    virtual void run() = 0;  ///< until stop()
    virtual void stop() = 0;
    virtual void post(std::function<void()> task) = 0;  ///< from any thread
    virtual std::unique_ptr<Page> open(Listener& listener, const std::string& messageScheme, int width, int height) = 0;
};

using MakeEngine = Engine*();
inline constexpr const char* makeEngineName = "makeWebEngine";

}  // namespace engine::web
