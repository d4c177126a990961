#pragma once

#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/data/json.h"

namespace server {

// One JSON line for each request, for tests and for people. Passwords, tokens and codes stay out.
class RequestLog {
public:
    explicit RequestLog(const std::filesystem::path& file);

    void add(const engine::Json& entry);
    // {"next": N, "entries": [...]}: everything since the place N that an earlier call gave; 0 is the beginning.
    engine::Json since(std::int64_t place);

    static engine::Json withoutSecrets(const engine::Json& value);

private:
    std::mutex mutex;
    std::filesystem::path logFile;
    std::ofstream stream;
};

}  // namespace server
