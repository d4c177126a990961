#pragma once
#include <string>

#include "engine/ui/control.h"
#include "platform/look/boxes.h"
#include "platform/look/type.h"

namespace look {

/// A pale strip with a picture and a line: a fruit is ripe, a task is open.
class Note : public engine::Behaviour, public engine::ShowsText {
public:
    Note(std::string_view icon, std::string text, bool done) : icon(icon), text(std::move(text)), done(done) {}
    engine::Picture icon;
    std::string text;
    bool done;
    void draw(Painter& p) override;
    std::string shownText() const override { return text; }
    Rect shownBox() const override { return object().rect(); }
};

}  // namespace look
