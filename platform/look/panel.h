#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/look/friend.h"
#include "platform/look/motion.h"
#include "platform/look/note.h"

namespace look {

/// A dialog built from the top down: each call adds a group below the last, open() measures and shows it.
///
///     Panel& p = Panel::onto(canvas, palette);
///     p.title("暂停").row("music", "音乐", musicSwitch).go("play", "继续", resume).pair(…).open();
class Panel : public engine::Behaviour {
public:
    explicit Panel(const Palette& palette) : palette(palette) {}
    const Palette& palette;

    /// With its veil; `veil` is how dark the screen behind it gets (93 % behind rewards).
    static Panel& onto(Object& canvas, const Palette& palette, float veil = 0.66f);

    /// The picture at the top: the palette's landscape, and a sprite standing out of it.
    Panel& scene(float height, std::string_view hero, float heroHeight, bool treesRight = false);
    Friend& hero() const { return *object().findBelow<Friend>(); }  ///< of that picture
    Panel& medal(std::string_view sprite, float height = 210);      ///< stands out over the upper edge
    Panel& title(std::string text, float size = panelTitleSize, Color color = ink);
    Panel& text(std::string text, TextStyle style = body());
    engine::Label& number(float size = resultSize);  ///< a large figure, to be set or counted up
    struct Fact {
        std::string icon, caption, value;
        std::function<void()> tapped = {};  ///< tells more about it
    };
    Panel& chips(const std::vector<Fact>& facts);  ///< side by side; more than three in pairs
    Panel& row(const char* icon, std::string text, bool on, std::function<void(bool)> changed);  ///< with a switch
    /// A row of a shop: sprite, two texts, a price in gems on the button.
    Button& offer(std::string_view sprite, std::string title, std::string note, std::string price,
                  std::function<void()> buy);
    Panel& note(std::string_view icon, std::string text, bool done, engine::Ref<Note>* kept = nullptr);
    Panel& button(ButtonLook look, std::function<void()> tapped);
    Panel& go(const char* icon, std::string text, std::function<void()> tapped) {
        return button({.kind = Kind::Go, .size = Size::Large, .text = std::move(text), .icon = icon},
                      std::move(tapped));
    }
    struct Choice {
        const char* icon;
        std::string text;
        std::function<void()> tapped;
    };
    Panel& pair(Choice left, Choice right);
    Panel& small(std::vector<Choice> choices);    ///< square buttons with captions below the panel
    Object& space(float height, float gap = 24);  ///< free room for the caller's own things
    /// It stands in the middle of what the phone leaves free, and gets smaller where that is too little. These place it
    /// otherwise; heights count from the top of the screen.
    Panel& fromTop(float y) { return top = y, *this; }  ///< its upper edge
    Panel& between(float upper, float lower) { return highest = upper, lowest = lower, *this; }
    float upperEdge() const { return top; }  ///< once it is open
    float lowerEdge() const { return top + object().size().y * object().scale().y; }
    Panel& onBackKey(std::function<void()> action) { return back = std::move(action), *this; }
    /// What made room for the panel comes back here, whoever closes it.
    Panel& onClosed(std::function<void()> action) { return closed = std::move(action), *this; }
    Panel& open();
    /// After open(): the screen takes no presses until the finger that is still tapping at the game has rested.
    /// That may take long where a tap can cost gems.
    Panel& guard(bool costly = false);
    static constexpr float guardSeconds = 0.6f;
    float guardLeft() const;  ///< seconds; 0 once presses count
    void close();             ///< leaves the way it came, then goes
    void update() override;
    void draw(Painter& p) override;
    bool onBack() override;

    Object& veil() const { return *object().parent(); }
    bool isClosing() const { return closing; }

private:
    static constexpr float width = 900, inset = 56, corner = 72, lip = 16;
    Object& add(float height, float gap, float width = 788);
    void fit();
    void giveWay(float by);
    float top = -1, highest = -1, lowest = -1;  // of its upper edge, and of the room that it has
    float used = 0;                             // from the panel's upper edge down
    float outstanding = 0;                      // over that edge
    bool closing = false;
    engine::Ref<Object> picture, figure;
    std::vector<Choice> below;
    engine::Ref<Object> buttonsBelow;
    std::vector<engine::Ref<Object>> items;
    std::function<void()> back, closed;
    engine::Ref<Object> shield;
};

}  // namespace look
