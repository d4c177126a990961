#pragma once

#include <string>

namespace engine {

// A record's text that may be absent: JSON null on the wire, an empty text everywhere else.
class Text : public std::string {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* text) : std::string(text), given_(true) {}
    Text(std::string text) : std::string(std::move(text)), given_(true) {}
    explicit Text(std::string_view text) : std::string(text), given_(true) {}

    bool absent() const { return empty() && !given_; }

private:
    bool given_ = false;
};

}  // namespace engine
