#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/draw/text_style.h"
#include "engine/input/input.h"
#include "engine/ui/control.h"

namespace engine {

/// A text that the player types. It takes the keyboard when tapped, and the phone's own one comes up by
/// itself; a double tap selects all.
class TextInput : public TypingTarget, public ShowsText {
public:
    enum class Kind : uint8_t { Text, Number, Phone, Password };

    explicit TextInput(std::string hint = {}, Kind kind = Kind::Text, int limit = 0)
        : hint(std::move(hint)), kind(kind), limit(limit) {}
    std::string hint;  ///< shown while it is empty
    Kind kind;
    int limit;  ///< most characters; 0: any number
    TextStyle style{.align = Align::Left};
    Color hintColor = rgb(0x7B6A87), selection = rgb(0xFFC42E, 0.4f);
    float inset = 32;    ///< between the box and the text
    bool wraps = false;  ///< fills the box line by line from the top; else it is one line

    std::function<void()> onChanged;    ///< by the player
    std::function<void()> onDone;       ///< the keyboard's "done"
    std::function<void()> onDismissed;  ///< the keyboard was put away, or the player tapped elsewhere

    const std::string& text() const { return content; }
    void setText(std::string_view text);
    bool focused() const { return Input::typing() == this; }
    void focus();
    void leave();  ///< gives the keyboard back without an event
    void selectAll();

    void update() override;
    void draw(Painter& p) override;
    void onDisable() override;
    void onPress(const Touch&) override {}
    void onClick(const Touch&) override;
    void onTyped(std::string_view typed) override;
    bool onTypingKey(Key::Code key) override;
    std::string shownText() const override;
    Rect shownBox() const override;

private:
    std::string masked() const;
    float widthBefore(size_t byte) const;
    float widthOf(size_t from, size_t to) const;
    std::vector<size_t> lineStarts() const;  ///< and the end of the text
    void drawLines(Painter& p);
    void insert(std::string_view typed);
    void erase(size_t from, size_t to);
    void changed();
    void focusNeighbour(bool before);
    void end(const std::function<void()>& event);

    std::string content;
    size_t caret = 0;  ///< in bytes, always between two characters
    bool allSelected = false;
    bool keyboardSeen = false;
    float scrolled = 0;
    double blinkFrom = 0, tappedAt = -1;
};

}  // namespace engine
