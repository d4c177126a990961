#pragma once
#include <memory>
#include <vector>

#include "engine/scene/routine.h"

namespace engine {

class Behaviour;

/// All running routines, in the order they were started.
class Routines {
public:
    static Running start(Routine routine, Object& host, const void* owner);
    void wake(Wait::Kind moment);  ///< Frames: the frame's own turn; also EndOfFrame
    void stopAllOf(const Object& host);
    void stopAllBy(const void* owner);
    void clear();

    static void resume(std::shared_ptr<Routine::State> routine);
    static void stop(Routine::State& routine);

private:
    static bool due(Routine::State& r, Wait::Kind moment);
    static void finish(Routine::State& r);
    std::vector<std::shared_ptr<Routine::State>> list;
};

}  // namespace engine
