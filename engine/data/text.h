#pragma once

#include <string>

namespace engine {

// A record's text that may be absent: JSON null on the wire, an empty text everywhere else.
class Text : public std::string {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* text) : std::string(text), given(true) {}
    Text(std::string text) : std::string(std::move(text)), given(true) {}
    explicit Text(std::string_view text) : std::string(text), given(true) {}

    bool absent() const { return empty() && !given; }

private:
    bool given = false;
};

}  // namespace engine
