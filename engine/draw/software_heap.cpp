/*
 * Grows the heap ahead of demand with a large allocation that is freed at once, then has a
 * background task populate the added pages. A static mark keeps how far that has gone, so a call
 * handles just the new growth.
 */
#include "engine/draw/software_heap.h"

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

#include <cstdint>
#include <cstdlib>
#include <future>
#include <utility>

namespace engine {

void keepMemoryReady() {
#if defined(__GLIBC__) && defined(MADV_POPULATE_WRITE)
    static const bool kept = mallopt(M_MMAP_THRESHOLD, 32 << 20) == 1 && mallopt(M_TRIM_THRESHOLD, 256 << 20) == 1 &&
                             mallopt(M_TOP_PAD, 4 << 20) == 1;
    if (!kept) return;
    constexpr uintptr_t ahead = 10 << 20, piece = 256 << 10;
    const auto heapEnd = [] { return reinterpret_cast<uintptr_t>(sbrk(0)) / piece * piece; };
    static uintptr_t readyTo = heapEnd();
    static std::future<void> touching;
    void* volatile room = std::malloc(ahead);
    std::free(room);
    const uintptr_t end = heapEnd();
    if (end <= readyTo) return;
    // While a task still runs the mark stays put, so a later call covers the whole stretch.
    if (touching.valid() && touching.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    touching = std::async(std::launch::async, [from = std::exchange(readyTo, end), end] {
        for (uintptr_t at = from; at < end; at += piece)
            madvise(reinterpret_cast<void*>(at), piece, MADV_POPULATE_WRITE);  // leaves the contents as they are
    });
#endif
}

}  // namespace engine
