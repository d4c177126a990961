#pragma once
#include <optional>

#include "platform/look/panel.h"

namespace Tovani::Game {

/// Something to reach, the best or the fruit's goal, and how far the player got.
struct Mark {
    std::string icon, text;
    std::string gap = {};             ///< "还差 12"
    std::optional<float> share = {};  ///< of its bar; none: no bar
    bool reached = false;
};

/// A row of a panel that shows a mark. It is read every frame, since the server's answers change it.
class MarkRow : public engine::Behaviour, public engine::ShowsText {
public:
    static engine::Object& onto(look::Panel& panel, std::function<Mark()> read, float gap = 20);

    explicit MarkRow(std::function<Mark()> read) : read(std::move(read)), mark(this->read()) {}
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return mark.gap.empty() ? mark.text : mark.text + " " + mark.gap; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    std::function<Mark()> read;
    Mark mark;
    float age = 0;
};

}  // namespace Tovani::Game
