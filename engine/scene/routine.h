#pragma once
#include <concepts>
#include <coroutine>
#include <functional>
#include <memory>

#include "engine/core/ref.h"

namespace engine {

class Object;
class Tween;

/// A coroutine that plays over many frames: `Routine open() { co_await seconds(1); ... }`, started with run(open()).
/// What stands before the first wait runs inside the call to run(). It ends when its object is deactivated or
/// destroyed, and with the behaviour whose member it is. Parameters are taken by value: references would dangle after
/// the first wait.
class Routine {
public:
    struct State;
    struct promise_type;
    Routine() = default;
    Routine(Routine&&) noexcept = default;
    Routine& operator=(Routine&&) noexcept = default;
    ~Routine();  ///< one that was never started is thrown away

private:
    friend class Running;
    friend struct ChildWait;
    friend class Routines;
    explicit Routine(std::shared_ptr<State> s) : state(std::move(s)) {}
    std::shared_ptr<State> state;
};

/// A started routine: may be stopped, asked, or waited for.
class Running {
public:
    Running() = default;
    void stop();
    bool done() const;
    explicit operator bool() const { return !done(); }

private:
    friend class Routines;
    friend struct RunningWait;
    explicit Running(std::shared_ptr<Routine::State> s) : state(std::move(s)) {}
    std::shared_ptr<Routine::State> state;
};

struct Wait {
    enum Kind : uint8_t { Frames, Seconds, RealSeconds, EndOfFrame, Until, Other } kind = Frames;
    double amount = 1;
    std::function<bool()> condition;
};
inline Wait frame() { return {Wait::Frames, 1, {}}; }
inline Wait frames(int n) { return {Wait::Frames, static_cast<double>(n), {}}; }
inline Wait seconds(float s) { return {Wait::Seconds, s, {}}; }  ///< scaled; never less than a frame
inline Wait realSeconds(float s) { return {Wait::RealSeconds, s, {}}; }
inline Wait endOfFrame() { return {Wait::EndOfFrame, 0, {}}; }  ///< after drawing
inline Wait until(std::function<bool()> met) { return {Wait::Until, 0, std::move(met)}; }

struct Routine::State {
    std::coroutine_handle<promise_type> handle;
    Ref<Object> host;
    Wait wait;
    double wakeAt = 0;
    std::weak_ptr<State> waiter;   ///< another routine that goes on when this one ends
    std::shared_ptr<State> child;  ///< the routine this one waits inside
    const void* owner = nullptr;   ///< the behaviour that started it
    Ref<Living> self;              ///< the one whose member it is, when there is one
    bool isMember = false;
    bool started = false, running = false, finished = false, stopped = false;
};

struct WaitAwaiter {
    Wait wait;
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> h);
    void await_resume() const {}
};
struct ChildWait {
    Routine child;
    bool await_ready() const { return false; }
    bool await_suspend(std::coroutine_handle<Routine::promise_type> h);
    void await_resume() const {}
};
struct RunningWait {
    Running other;
    bool await_ready() const { return other.done(); }
    void await_suspend(std::coroutine_handle<Routine::promise_type> h);
    void await_resume() const {}
};

struct Routine::promise_type {
    promise_type() = default;
    template <class First, class... Rest>
    explicit promise_type(First& first, Rest&...) {
        // GCC takes the object of a member function for a reference type.
        if constexpr (std::derived_from<std::remove_reference_t<First>, Living>) self = &first;
    }
    Living* self = nullptr;
    std::weak_ptr<State> state;
    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    WaitAwaiter await_transform(Wait w) { return {std::move(w)}; }
    ChildWait await_transform(Routine&& child) { return {std::move(child)}; }
    RunningWait await_transform(Running other) { return {std::move(other)}; }
    WaitAwaiter await_transform(const Tween& tween);
};

}  // namespace engine
