#pragma once
#include <functional>

#include "engine/ui/label.h"

namespace look {

/// A text that follows what it tells of: a balance, a clock.
class LiveLabel : public engine::Label {
public:
    LiveLabel(std::function<std::string()> read, engine::TextStyle style)
        : Label(read(), style), read(std::move(read)) {}
    void update() override { text = read(); }

private:
    std::function<std::string()> read;
};

}  // namespace look
