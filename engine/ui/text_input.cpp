/*
 * Edits one text in place: keys, typed or pasted characters and taps change the content and the
 * caret, and drawing turns both into lines, selection and cursor. One field at a time has the
 * keyboard; Input remembers which, focus() sets it and leave() clears it. New characters pass
 * through insert(), which filters them, and the player's edits are reported by changed(). The
 * caret counts bytes, so it has to move by whole characters.
 */
#include "engine/ui/text_input.h"

#include <SDL.h>

#include "engine/core/time.h"
#include "engine/data/unicode.h"
#include "engine/device/phone.h"
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/hit.h"

namespace engine {

namespace {

// In UTF-8 the second and later bytes of a character have the form 10xxxxxx; characters() skips
// them, so "é" counts as one.
bool continues(char c) { return (c & 0xC0) == 0x80; }
/// Where the letter ends that begins there.
size_t next(std::string_view s, size_t at) {
    std::string_view rest = s.substr(at);
    if (!rest.empty()) takeLetter(rest);
    return s.size() - rest.size();
}
// Walks from the start with next(), so both agree on where characters begin. At 0 it gives 0, and
// Backspace there erases nothing.
size_t previous(std::string_view s, size_t at) {
    size_t before = 0;
    for (size_t i = 0; i < at; i = next(s, i)) before = i;
    return before;
}
int characters(std::string_view s) {
    return static_cast<int>(std::count_if(s.begin(), s.end(), [](char c) { return !continues(c); }));
}

// Control characters are refused for every kind, so line breaks vanish from pasted text. A sign is
// taken just at the very front.
bool fits(TextInput::Kind kind, std::string_view character, bool first) {
    char c = character[0];
    if (static_cast<unsigned char>(c) < ' ' || c == 127) return false;
    bool digit = c >= '0' && c <= '9' && character.size() == 1;
    if (kind == TextInput::Kind::Number) return digit || (first && c == '-');
    if (kind == TextInput::Kind::Phone) return digit || (first && c == '+');
    return true;
}

// Without SDL's video part the keyboard calls are skipped, and the field still edits its text.
bool display() { return SDL_WasInit(SDL_INIT_VIDEO); }
bool keyboardUp() {
    auto window = display() ? SDL_GetKeyboardFocus() : nullptr;
    return window && SDL_IsScreenKeyboardShown(window);
}

}  // namespace

// Goes through insert(), so kind and limit bind text set by code as well; onChanged stays silent.
void TextInput::setText(std::string_view text) {
    content.clear();
    caret = 0;
    insert(text);
}

void TextInput::focus() {
    if (focused()) return;
    // Ended before the target changes, because leave() stops early for a field that no longer has
    // the keyboard.
    if (auto other = dynamic_cast<TextInput*>(Input::typing())) other->end(other->onDismissed);
    Input::setTyping(this);
    caret = content.size();
    blinkFrom = Time::real;
    keyboardSeen = false;
    if (display()) SDL_StartTextInput();
}

void TextInput::leave() {
    allSelected = false;
    if (!focused()) return;
    Input::setTyping(nullptr);
    if (display()) SDL_StopTextInput();
}

void TextInput::end(const std::function<void()>& event) {
    // The copy stays valid even if the handler replaces the callback or removes this field.
    auto tell = event;
    leave();
    if (tell) tell();
}

void TextInput::selectAll() { allSelected = !content.empty(); }

void TextInput::update() {
    if (!focused()) return;
    bool up = keyboardUp();
    // A screen keyboard must have been seen in an earlier frame before its absence counts, so one
    // that is still coming up does not end the typing.
    if (keyboardSeen && !up) return end(onDismissed);
    keyboardSeen = up;
    if (!Input::pressed()) return;
    Vec2 p = toLocal(object(), Input::position());
    if (!object().rect().contains(p)) end(onDismissed);
}

void TextInput::onDisable() { leave(); }

void TextInput::onClick(const Touch& touch) {
    focus();
    bool twice = Time::real - std::exchange(tappedAt, Time::real) < 0.35;
    if (twice) return selectAll();
    allSelected = false;
    blinkFrom = Time::real;
    const Vec2 finger = toLocal(object(), touch.position);
    float x = finger.x - object().rect().x - inset;
    size_t best = 0, last = content.size();
    if (wraps) {
        const auto starts = lineStarts();
        // Counts lines from the top: at a line height of 50, a finger 120 below the start of the
        // text gives 2.4, thus index 2. The last entry of starts is the text's end, hence size() -
        // 2.
        const float line = (object().rect().top() - inset + scrolled - finger.y) / (style.size * style.lineHeight);
        const auto index = std::min(static_cast<size_t>(std::max(line, 0.0f)), starts.size() - 2);
        best = starts[index], last = starts[index + 1];
        // widthBefore() measures from the start of the whole text, so x needs the width of the
        // earlier lines added.
        x += widthBefore(best);
    } else {
        x += scrolled;
    }
    // The end is tested too, as the caret may stand behind the last character. Without the break
    // there the loop would not finish, since next() stays at the end.
    for (size_t at = best;; at = next(content, at)) {
        if (std::fabs(widthBefore(at) - x) < std::fabs(widthBefore(best) - x)) best = at;
        if (at == last) break;
    }
    caret = best;
}

// Drops single characters that do not fit and keeps the others: "1a2" becomes "12" in a number
// field.
void TextInput::insert(std::string_view typed) {
    for (size_t at = 0; at < typed.size();) {
        size_t end = next(typed, at);
        auto character = typed.substr(at, end - at);
        at = end;
        if (!fits(kind, character, caret == 0) || (limit > 0 && characters(content) + characters(character) > limit))
            continue;
        content.insert(caret, character);
        caret += character.size();
    }
}

void TextInput::erase(size_t from, size_t to) {
    // A selection overrides the range asked for, so Backspace or Delete clears everything.
    if (allSelected) from = 0, to = content.size();
    allSelected = false;
    content.erase(from, to - from);
    caret = from;
}

void TextInput::changed() {
    blinkFrom = Time::real;
    if (auto tell = onChanged) tell();
}

void TextInput::onTyped(std::string_view typed) {
    auto before = content;
    if (allSelected) erase(0, content.size());
    insert(typed);
    if (content.empty() && !before.empty()) {  // nothing of it was allowed here: keep what was selected
        setText(before);
        selectAll();
    }
    // Compares the text itself, so a refused character or a selection replaced by the same text
    // reports nothing.
    if (content != before) changed();
}

/// Among the fields that a finger could reach, from the top down and round again.
void TextInput::focusNeighbour(bool before) {
    auto middle = [](TextInput* field) { return field->object().world() * field->object().rect().centre(); };
    auto fields = stage().all<TextInput>();
    std::erase_if(fields, [&](TextInput* field) {
        // A field whose middle is covered by something else is left out. This one always stays, or
        // the search below would not find it.
        return field != this && controlAt(middle(field), takesTouch) != &field->object();
    });
    std::ranges::stable_sort(fields, {}, [&](TextInput* field) { return -middle(field).y; });
    if (before) std::ranges::reverse(fields);
    // Past the last field it goes on with the first. If this is the sole field, focus() finds it
    // focused and does nothing.
    auto following = std::ranges::find(fields, this) + 1;
    (following == fields.end() ? fields.front() : *following)->focus();
}

bool TextInput::onTypingKey(Key::Code key) {
    auto before = content;
    blinkFrom = Time::real;
    switch (key) {
        case Key::Enter: end(onDone); return true;
        case Key::Escape: end(onDismissed); return true;
        case Key::Backspace: erase(previous(content, caret), caret); break;
        case Key::Delete: erase(caret, next(content, caret)); break;
        // With all selected, Left and Right jump to the start or end; the flag is read before it
        // is cleared.
        case Key::Left: caret = allSelected ? 0 : previous(content, caret), allSelected = false; break;
        case Key::Right: caret = allSelected ? content.size() : next(content, caret), allSelected = false; break;
        case Key::Home: caret = 0, allSelected = false; break;
        case Key::End: caret = content.size(), allSelected = false; break;
        case Key::Tab: focusNeighbour(Input::held(Key::Shift)); return true;
        case Key::Shift:
        case Key::Control: return false;
        default:
            // A plain letter key changes nothing here; characters are inserted by onTyped().
            if (!Input::held(Key::Control)) break;
            if (key == 'a') selectAll();
            if (key == 'c' && allSelected && kind != Kind::Password) phone().copyText(content);
            // Returns at once because onTyped() reports the change itself; going on would report
            // it twice.
            if (key == 'v') return onTyped(phone().copiedText()), true;
            break;
    }
    if (content != before) changed();
    return true;
}

std::string TextInput::masked() const {
    if (kind != Kind::Password) return content;
    std::string dots;
    for (int i = characters(content); i > 0; --i) dots += "●";
    return dots;
}

float TextInput::widthBefore(size_t byte) const {
    auto shown = masked();
    // The dot takes three bytes in UTF-8, so a caret behind 4 characters lies at byte 12 of the
    // masked text, whatever the real ones take.
    if (kind == Kind::Password) byte = static_cast<size_t>(characters({content.data(), byte})) * 3;
    return byte == 0 ? 0 : measureText(std::string_view(shown).substr(0, byte), style).x;
}

float TextInput::widthOf(size_t from, size_t to) const {
    return measureText(std::string_view(content).substr(from, to - from), style).x;
}

std::vector<size_t> TextInput::lineStarts() const {
    std::vector<size_t> starts{0};
    // Breaks between any two characters, not just at spaces. The first condition gives every line
    // at least one character, even in a box too narrow for it. An empty text yields 0, 0: one
    // empty line.
    for (size_t at = 0; at < content.size(); at = next(content, at))
        if (at > starts.back() && widthOf(starts.back(), next(content, at)) > object().size().x - 2 * inset)
            starts.push_back(at);
    starts.push_back(content.size());
    return starts;
}

void TextInput::drawLines(Painter& p) {
    const Rect inside = object().rect().grown(-inset);
    const float high = style.size * style.lineHeight;
    const auto starts = lineStarts();
    const auto caretLine =
        static_cast<size_t>(std::upper_bound(starts.begin(), starts.end() - 1, caret) - starts.begin()) - 1;
    const float caretTop = static_cast<float>(caretLine) * high;
    // Scrolls no further than needed: with lines of 50 and a box of 120, a caret line at 150 moves
    // scrolled from 0 to 80.
    scrolled = focused() ? std::max(std::min(scrolled, caretTop), caretTop + high - inside.h) : 0;
    TextStyle pale = style;
    pale.color = hintColor;
    if (content.empty()) p.text(hint, {inside.x, inside.top() - high / 2}, pale);
    // The margin leaves room for the caret, which reaches 2 past the text's edge.
    p.pushClip(inside.grown(4));
    for (size_t i = 0; i + 1 < starts.size(); ++i) {
        const float foot = inside.top() + scrolled - static_cast<float>(i + 1) * high;
        if (allSelected) p.rect({inside.x, foot, widthOf(starts[i], starts[i + 1]), high}, selection);
        p.text(std::string_view(content).substr(starts[i], starts[i + 1] - starts[i]), {inside.x, foot + high / 2},
               style);
        // Visible in the first half of each second since blinkFrom, which each key resets, so the
        // caret shows while typing.
        if (i == caretLine && focused() && !allSelected && std::fmod(Time::real - blinkFrom, 1.0) < 0.5)
            p.roundBox({inside.x + widthOf(starts[i], caret) - 2, foot, 4, high}, 2, style.color);
    }
    p.popClip();
}

void TextInput::draw(Painter& p) {
    if (wraps) return drawLines(p);
    Rect box = object().rect();
    Rect inside{box.x + inset, box.y, box.w - 2 * inset, box.h};
    float middle = box.centre().y, at = widthBefore(caret), high = style.size * 1.2f;
    // Keeps the caret inside the box: 300 into the text with a width of 200, scrolled stays
    // between 100 and 300.
    scrolled = focused() ? std::clamp(scrolled, at - inside.w, at) : 0;
    if (content.empty()) {
        TextStyle pale = style;
        pale.color = hintColor;
        p.text(hint, {inside.x, middle}, pale);
    }
    p.pushClip(inside.grown(4));
    float left = inside.x - scrolled;
    if (allSelected) p.rect({left, middle - high / 2, widthBefore(content.size()), high}, selection);
    if (!content.empty()) p.text(masked(), {left, middle}, style);
    if (focused() && !allSelected && std::fmod(Time::real - blinkFrom, 1.0) < 0.5)
        p.roundBox({left + at - 2, middle - high / 2, 4, high}, 2, style.color);
    p.popClip();
}

// A password is given out as dots here too.
std::string TextInput::shownText() const { return content.empty() ? hint : masked(); }
Rect TextInput::shownBox() const { return object().rect(); }

}  // namespace engine
