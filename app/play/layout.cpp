/*
 * Inspects the current picture for texts and controls that are cut off, covered, too small or
 * unpainted, and returns a line for each fault. The constructor notes the texts before and after a
 * short wait, and run checks those that stayed in place. No step of run may draw, since `seen`
 * points into the display's own list of texts.
 */
#include "app/play/layout.h"

#include "engine/core/concat.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/ui/scroll_view.h"

namespace app {

using namespace engine;

namespace {

constexpr float leastLetters = 24, titles = 50, leastButton = 88, slack = 2;

// The differences are added up: 0.9 in both x and y still passes with 1.8, while 1.2 in both makes
// 2.4 and fails. Height isn't compared.
bool isSame(const Rect& a, const Rect& b) {
    return std::fabs(a.x - b.x) + std::fabs(a.y - b.y) + std::fabs(a.w - b.w) < slack;
}

class Inspection {
public:
    Inspection(Display& display, VirtualPlayer& player) : display(display) {
        drawnBefore = display.texts();  // the first call only asks for them
        display.draw();
        drawnBefore = display.texts();
        shownBefore = visibleTexts();
        // Gives moving texts time to shift between the two draws; without it they would seem at
        // rest.
        player.wait(0.1);
        display.draw();
    }

    std::vector<std::string> run() {
        for (const DrawnText& text : display.texts())
            if (rests(text)) lookAt(text);
        lookForUnpainted();
        for (const Control* control : stage().all<Control>())
            if (control->active()) lookAt(*control);
        // Moves the list out, so an Inspection is good for one run.
        return std::move(faults);
    }

private:
    Display& display;
    std::vector<DrawnText> drawnBefore;
    std::vector<VisibleText> shownBefore;
    std::vector<const DrawnText*> seen;
    std::vector<std::string> faults;
    const Vec2 screen = stage().screen();

    void say(std::string_view what, std::string_view fault, const Rect& at) {
        faults.push_back(concat(what, " ", fault, " at ", static_cast<int>(at.x), ",",
                                static_cast<int>(screen.y - at.top()), ", ", static_cast<int>(at.w), "x",
                                static_cast<int>(at.h)));
    }

    // Names one fault at most, the bars before the sides.
    const char* edgeOver(const Rect& box) const {
        if (box.y < stage().bottomInset - slack) return "lies under the phone's lower bar";
        if (box.top() > screen.y - stage().topInset + slack) return "lies under the phone's upper bar";
        return box.x < -slack || box.right() > screen.x + slack ? "leaves the screen" : nullptr;
    }

    /// Neither moving nor faded, nor behind a panel.
    bool rests(const DrawnText& text) const {
        // A wholly covered text is passed over here; one that is partly open goes on and is
        // reported as covered.
        return text.alpha > 0.3f && text.open() > 0 && text.clip.overlaps(text.box) &&
               std::ranges::any_of(drawnBefore, [&](const DrawnText& before) {
                   return before.text == text.text && isSame(before.box, text.box);
               });
    }

    void lookAt(const DrawnText& text) {
        const std::string name = concat("\"", text.text, "\"");
        // A clip smaller than the screen is taken for a scrolling area, where a text may well run
        // over the edge.
        const bool scrolls = text.clip.w < screen.x - slack || text.clip.h < screen.y - slack;
        if (const char* fault = scrolls ? nullptr : edgeOver(text.box)) say(name, fault, text.box);
        if (text.open() < 1) say(name, "is partly covered", text.box);
        if (text.size < leastLetters) say(name, "has tiny letters", text.box);
        if (text.broken && text.size >= titles) say(name, "breaks into lines", text.box);
        // `seen` holds the earlier texts only, so each pair is compared once. Boxes may overlap a
        // little: 10 wide but 5 high is let through, and so is the same text drawn twice.
        for (const DrawnText* other : seen) {
            const float wide = std::min(other->box.right(), text.box.right()) - std::max(other->box.x, text.box.x),
                        high = std::min(other->box.top(), text.box.top()) - std::max(other->box.y, text.box.y);
            if (wide > 6 && high > 8 && other->text != text.text)
                say(name, "lies over \"" + other->text + "\"", text.box);
        }
        seen.push_back(&text);
    }

    /// What claims to show a text, and has neither letters nor a drawing in its place.
    void lookForUnpainted() {
        const Bitmap picture = display.capture();
        for (const VisibleText& shown : visibleTexts()) {
            const bool stayed = std::ranges::any_of(shownBefore, [&](const VisibleText& before) {
                return before.text == shown.text && isSame(before.box, shown.box);
            });
            const bool written = std::ranges::any_of(display.texts(), [&](const DrawnText& text) {
                return text.box.overlaps(shown.box.grown(60));  // captions stand below their buttons
            });
            // The pixels are read last, when the cheaper tests have left a suspect.
            if (stayed && !written && isPlain(picture, shown.box))
                say(concat("\"", shown.text, "\""), "was never painted", shown.box);
        }
    }

    bool isPlain(const Bitmap& picture, const Rect& box) const {
        const float scale = static_cast<float>(picture.w) / screen.x;
        // The results serve as exclusive ends too, so clamping to the full width or height keeps
        // the loops inside the picture.
        const auto pixel = [scale](float units, int most) {
            return std::clamp(static_cast<int>(units * scale), 0, most);
        };
        int least = 255, most = 0;
        // Rows count from the top, so the box's upper edge gives the first one. A box outside the
        // picture reads no pixel and leaves 0 - 255, which counts as plain.
        for (int y = pixel(screen.y - box.top(), picture.h); y < pixel(screen.y - box.y, picture.h); ++y)
            for (int x = pixel(box.x, picture.w); x < pixel(box.right(), picture.w); ++x) {
                // Green, the second of four bytes, stands in for brightness, to which it adds
                // most. Values from 200 to 240 are plain, from 40 to 240 not.
                const int green = picture.rgba[static_cast<size_t>(4 * (y * picture.w + x) + 1)];
                least = std::min(least, green), most = std::max(most, green);
            }
        return most - least < 64;
    }

    void lookAt(const Control& control) {
        const Object& o = control.object();
        // Inside a scroll view a control may rightly be cut off at the edge.
        if (!o.hasSize() || o.findAbove<ScrollView>()) return;
        const Rect own = o.rect();
        // Two opposite corners are enough only for a control that isn't turned.
        const Vec2 low = (o.world() * Vec3(own.x, own.y, 0)).xy(),
                   high = (o.world() * Vec3(own.right(), own.top(), 0)).xy();
        const Rect box{low.x, low.y, high.x - low.x, high.y - low.y};
        // If something else would take a touch at its centre, the control is covered, say by a
        // panel, and isn't judged.
        if (!Rect{0, 0, screen.x, screen.y}.overlaps(box) || controlAt(box.centre(), takesTouch) != &o) return;
        const std::string name = concat("the control ", o.name());
        if (const char* fault = edgeOver(box)) say(name, fault, box);
        // The shorter side counts, with 1 unit of grace: 200x86 is small, 200x87 is not.
        if (dynamic_cast<const Button*>(&control) && std::min(box.w, box.h) < leastButton - slack / 2)
            say(name, "is small", box);
    }
};

}  // namespace

// Lets the game run on for a moment and draws twice, so a run under way doesn't stand still
// meanwhile.
std::vector<std::string> layoutFaults(Display& display, VirtualPlayer& player) {
    return Inspection(display, player).run();
}

}  // namespace app
