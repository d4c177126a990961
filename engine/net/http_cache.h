#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>

namespace engine {

// Bodies of earlier answers, one file for each address, named by its hash.
class HttpCache {
public:
    static constexpr std::uintmax_t most = 50 << 20;  // bytes

    void open(const std::filesystem::path& folder);  // forgets what has not been renewed for a month

    bool isFresh(const std::string& url) const;  // younger than an hour
    std::optional<std::string> read(const std::string& url) const;
    void write(const std::string& url, const std::string& body);

private:
    void tidy();

    std::filesystem::path fileOf(const std::string& url) const;

    std::filesystem::path opened;
    std::uintmax_t size = 0;
};

}  // namespace engine
