#pragma once
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <span>
#include <system_error>
#include <thread>
#include <vector>

namespace app {

/// Runs each trial in a process of its own, on all cores or JOBS of them. `run(trial)` writes what it finds into the
/// trial, which must be plain data; `ended(trial, status, seconds)` hears how its process ended, and its processor
/// time.
template <class Trial>
void runSideBySide(std::vector<Trial>& trials, auto run, auto ended) {
    static_assert(std::is_trivially_copyable_v<Trial>);
    const size_t bytes = trials.size() * sizeof(Trial);
    void* memory = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::system_error(errno, std::generic_category(), "mmap");
    const std::span shared(static_cast<Trial*>(memory), trials.size());
    std::ranges::copy(trials, shared.begin());

    std::vector<pid_t> processes;
    const auto awaitOne = [&] {
        int status = 0;
        rusage used{};
        const auto process = std::ranges::find(processes, wait3(&status, 0, &used));
        const auto index = static_cast<size_t>(process - processes.begin());
        *process = 0;
        double seconds = 0;
        for (const timeval& time : {used.ru_utime, used.ru_stime})
            seconds += static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6;
        ended(trials[index] = shared[index], status, seconds);
    };

    const char* asked = std::getenv("JOBS");
    const int jobs = std::max(1, asked ? std::atoi(asked) : static_cast<int>(std::thread::hardware_concurrency()));
    int running = 0;
    for (Trial& trial : shared) {
        if (running == jobs) awaitOne(), --running;
        std::fflush(stdout);
        const pid_t child = fork();
        if (child < 0) throw std::system_error(errno, std::generic_category(), "fork");
        if (child == 0) {
            constexpr rlimit endless{900, 910};
            setrlimit(RLIMIT_CPU, &endless);
            alarm(3600);
            setenv("LP_NUM_THREADS", "0", 1);  // the other cores have trials of their own
            run(trial);
            std::exit(0);
        }
        processes.push_back(child), ++running;
    }
    while (running-- > 0) awaitOne();
    munmap(memory, bytes);
}

}  // namespace app
