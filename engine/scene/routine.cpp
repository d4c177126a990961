/*
 * Runs coroutines across frames. Starting one lists its shared state and resumes it up to its
 * first wait; each wait stores its condition in that state, and wake() later resumes those that
 * are due. A routine waiting for a child is not polled but resumed directly when the child ends.
 * Finishing destroys the coroutine frame, while the state lives on for those who still hold it.
 */
#include "engine/scene/routine.h"

#include <exception>

#include "engine/core/time.h"
#include "engine/scene/object.h"
#include "engine/scene/routines.h"
#include "engine/scene/stage_impl.h"

namespace engine {

Routine Routine::promise_type::get_return_object() {
    auto s = std::make_shared<State>();
    s->handle = std::coroutine_handle<promise_type>::from_promise(*this);
    s->self = self;
    // Remembered apart from the reference, so that orphaned() can tell a member whose object has
    // died from a routine that never had one.
    s->isMember = self;
    // The promise holds the state weakly, as the state already refers to the coroutine.
    state = s;
    return Routine(std::move(s));
}
void Routine::promise_type::unhandled_exception() { std::terminate(); }
WaitAwaiter Routine::promise_type::await_transform(const Tween& tween) {
    return {until([tween] { return !tween.running(); })};
}

Routine::~Routine() {
    // Once started, the coroutine belongs to its state and finish() destroys it.
    if (state && !state->started && state->handle) {
        state->handle.destroy();
        state->handle = nullptr;
    }
}

static bool orphaned(const Routine::State& r) { return !r.host || (r.isMember && !r.self); }

bool Running::done() const { return !state || state->finished; }
void Running::stop() {
    if (state) Routines::stop(*state);
}

void WaitAwaiter::await_suspend(std::coroutine_handle<Routine::promise_type> h) {
    auto s = h.promise().state.lock();
    if (wait.kind == Wait::Frames) s->wakeAt = static_cast<double>(Time::frame) + std::max(wait.amount, 1.0);
    if (wait.kind == Wait::Seconds) s->wakeAt = Time::now + wait.amount;
    if (wait.kind == Wait::RealSeconds) s->wakeAt = Time::real + wait.amount;
    // Must come after the lines above, which still read the amount as a duration.
    wait.amount = static_cast<double>(Time::frame);  // the frame in which the wait began
    s->wait = std::move(wait);
}

bool ChildWait::await_suspend(std::coroutine_handle<Routine::promise_type> h) {
    auto parent = h.promise().state.lock();
    auto state = child.state;
    if (!parent->host) return true;
    parent->wait = {Wait::Other, 0, {}};
    parent->child = state;
    Routines::start(std::move(child), *parent->host, parent->owner);
    // The child ran to its end without waiting, so the parent goes straight on. The waiter is set
    // only after this, or the child's end would have resumed the parent too.
    if (state->finished) return false;
    state->waiter = parent;
    return true;
}

void RunningWait::await_suspend(std::coroutine_handle<Routine::promise_type> h) {
    auto s = h.promise().state.lock();
    s->wait = {Wait::Until, static_cast<double>(Time::frame), [other = other] { return other.done(); }};
}

Running Routines::start(Routine routine, Object& host, const void* owner) {
    auto s = routine.state;
    if (!s || !s->handle || s->started || !host.alive() || !host.active()) return {};
    s->started = true;
    s->host = host;
    s->owner = owner;
    // Listed before it first runs, so that a stop during that run can find it.
    stage().impl->routines.list.push_back(s);
    resume(s);
    return Running(s);
}

// Takes the pointer by value, because the routine may start others and move the list's storage.
void Routines::resume(std::shared_ptr<Routine::State> r) {
    r->running = true;
    r->handle.resume();
    r->running = false;
    if (r->stopped || r->handle.done()) {
        bool whole = !r->stopped;
        finish(*r);
        auto waiter = r->waiter.lock();
        // A stopped child does not let its waiter go on; only one that ran to its end does.
        if (!whole || !waiter || waiter->finished || waiter->stopped) return;
        orphaned(*waiter) ? stop(*waiter) : resume(std::move(waiter));
    }
}

void Routines::finish(Routine::State& r) {
    r.finished = true;
    r.child = nullptr;
    // The handle is cleared before the frame goes, so destructors of its locals that lead back
    // here find nothing to destroy twice.
    if (r.handle) std::exchange(r.handle, nullptr).destroy();
}

void Routines::stop(Routine::State& r) {
    if (r.finished || r.stopped) return;
    r.stopped = true;
    if (auto child = r.child) stop(*child);
    // A frame must not be destroyed while it executes; resume() finishes it once it suspends.
    if (!r.running) finish(r);  // one that is running goes on to its next wait
}

bool Routines::due(Routine::State& r, Wait::Kind moment) {
    auto kind = r.wait.kind;
    if (kind == Wait::EndOfFrame) return kind == moment;
    if (moment != Wait::Frames || kind == Wait::Other) return false;
    // No wait ends in the frame it began, so even seconds(0) takes until the next one.
    if (static_cast<double>(Time::frame) <= r.wait.amount) return false;
    constexpr double slack = 1e-6;
    switch (kind) {
        case Wait::Frames: return static_cast<double>(Time::frame) >= r.wakeAt;
        // While time stands still at scale 0, scaled waits do not end, even those already due.
        case Wait::Seconds: return Time::scale > 0 && Time::now >= r.wakeAt - slack;
        case Wait::RealSeconds: return Time::real >= r.wakeAt - slack;
        default: return r.wait.condition();
    }
}

void Routines::wake(Wait::Kind moment) {
    // The count is taken beforehand, so routines started during this pass are not woken until the
    // next.
    for (size_t i = 0, n = list.size(); i < n; ++i) {
        auto& r = *list[i];
        if (r.finished || r.running) continue;
        if (orphaned(r)) stop(r);
        else if (due(r, moment)) resume(list[i]);
    }
    if (moment == Wait::Frames) std::erase_if(list, [](auto& r) { return r->finished; });
}

void Routines::stopAllOf(const Object& host) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i]->host == &host) stop(*list[i]);
}
void Routines::stopAllBy(const void* owner) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i]->owner == owner) stop(*list[i]);
}
void Routines::clear() {
    for (size_t i = 0; i < list.size(); ++i) stop(*list[i]);
    std::erase_if(list, [](auto& r) { return r->finished; });
}

}  // namespace engine
