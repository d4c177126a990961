#pragma once
#include <cstdint>

namespace engine {

/// Which object layers touch each other: all do, until a scene says otherwise. Belongs to the process, like gravity.
struct Layers {
    static void meet(int a, int b, bool touching);
    static bool meets(int a, int b) { return table[a] >> b & 1; }
    static void reset();

private:
    friend class PhysicsWorld;
    static uint32_t table[32];
    static uint32_t version;
};

}  // namespace engine
