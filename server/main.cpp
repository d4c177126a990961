/*
 * Reads the command line, starts the server and sleeps until SIGINT or SIGTERM. The signals are
 * blocked before the server is made, because its threads inherit the mask. Returning from run
 * destroys the server, which stops HTTP in an orderly way. The exit code is 0 after a signal, 2
 * for a bad argument and 1 for an exception.
 */
#include <csignal>
#include <cstdlib>
#include <iostream>

#include "engine/data/parse_number.h"
#include "server/local_server.h"

namespace {

constexpr int usualPort = 8787;

std::filesystem::path usualState() {
    auto home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/orchard-server";
}

int run(const std::vector<std::string>& arguments) {
    // Without --seed, each start draws a fresh one; give a seed to repeat a run's random choices.
    server::Options options{.port = usualPort, .state = usualState(), .seed = std::random_device()()};
    // Kept until the server exists, since the clock belongs to it.
    std::optional<engine::DateTime> time;
    for (size_t i = 0; i < arguments.size(); i++) {
        auto& name = arguments[i];
        if (name == "--strict") {
            options.strict = true;
            continue;
        }
        // Every option but --strict consumes the next argument. As the last argument it gets empty
        // text, which ends in the message below.
        auto value = i + 1 < arguments.size() ? arguments[++i] : "";
        // Both readings are tried for any value, and only the branch for the matching name uses
        // its own.
        const auto port = engine::parseNumber<std::uint16_t>(value);
        const auto seed = engine::parseNumber<std::uint64_t>(value);
        if (name == "--port" && port) options.port = *port;
        else if (name == "--state" && !value.empty()) options.state = value;
        else if (name == "--seed" && seed) options.seed = *seed;
        else if (name == "--clock" && (time = engine::DateTime::parse(value))) continue;
        else {
            std::cerr << "orchard-server: " << name << " " << value
                      << ": no such option, or no such value of it. See ./run --help\n";
            return 2;
        }
    }

    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // in all threads, so that only sigwait sees them

    server::LocalServer server(options);
    if (time) server.clock().set(*time);
    std::cout << "address: " << server.address() << "\nstate:   " << options.state.string()
              << "\nlog:     " << server.logFile().string() << std::endl;
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
}

}  // namespace

int main(int count, char** values) {
    try {
        return run({values + 1, values + count});
    } catch (const std::exception& error) {
        std::cerr << "orchard-server: " << error.what() << '\n';
        return 1;
    }
}
