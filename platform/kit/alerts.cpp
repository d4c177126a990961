/*
 * Queues messages and shows them one by one; update does the work and has to run regularly.
 */
#include "platform/kit/alerts.h"

#include "engine/core/time.h"
#include "platform/front/toast.h"

namespace Tovani::Game {

void Toast::ShowMessage(std::string msg, float seconds) {
    queue.push_back({std::move(msg), seconds, engine::Time::real});
}

void Toast::update() {
    constexpr float pause = 0.75f;
    const double now = engine::Time::real;
    // Comes before the freeAt check, so waiting messages also expire while another is on show.
    std::erase_if(queue, [&](const AToast& toast) { return now - toast.requestTime > patience; });
    if (queue.empty() || now < freeAt) return;
    Show::ViewFor(queue.front().msg, queue.front().seconds);
    // A message of 1.5 seconds holds the next one back for 2.25.
    freeAt = now + queue.front().seconds + pause;
    queue.pop_front();
}

}  // namespace Tovani::Game
