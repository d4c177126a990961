/*
 * Shows one message at a time in a pill that slides in from above and out again. `toast` hands the
 * message to `onToast` if that is set, otherwise to `Show`. `ViewFor` makes the pill on a kept
 * screen and starts both slides; `say` sets text, icon and place, and `pill` works out the size
 * that `say` and `draw` share. After the slide out the whole screen is destroyed, and the next
 * message makes a new one.
 */
#include "platform/front/toast.h"

#include "engine/scene/stage.h"
#include "platform/account/notices.h"
#include "platform/front/popup.h"
#include "platform/look/motion.h"
#include "platform/look/type.h"

namespace Tovani {

std::function<void(std::string_view)> onToast;

void toast(std::string_view message) {
    if (onToast) onToast(message);
    else Show::View(message);
}

namespace {

// The way out is part of the time shown: of 2 seconds it takes the last 0.2, from 1.8 on.
constexpr float shownFor = 2, leaving = 0.2f;
constexpr float height = 108, iconSize = 64, inset = 48, gap = 20, widest = 984;

/// What a message is about, by the first of these words in it.
constexpr std::pair<std::string_view, const char*> icons[] = {
    {"宝石", "gem-stone"},    {"水滴", "droplet"}, {"红包", "red-envelope"}, {"金币", "coin"},
    {"成功", "party-popper"}, {"失败", "dizzy"},   {"错误", "dizzy"},        {"网络", "dizzy"},
};
// The order of the table decides, not that of the text: "失败，红包" gets the envelope.
const char* iconFor(std::string_view message) {
    for (auto& [word, icon] : icons)
        if (message.find(word) != message.npos) return icon;
    return "bell";
}

}  // namespace

void Show::View(std::string_view message) { ViewFor(message, shownFor); }

void Show::ViewFor(std::string_view message, float seconds) {
    if (message.empty()) return;
    static engine::Ref<Show> held;
    if (held) {
        // The slides already running aren't touched, so the `seconds` of this later message have
        // no effect.
        held->say(message);
        look::swell(held->object()).realTime();
        return;
    }
    engine::Object* screen = inFront(Layer::toast, "Toast");
    if (!screen) return;
    screen->keep();
    Show& toast = screen->child("Show").anchored({0.5f, 1}).add<Show>();
    held = &toast;
    toast.say(message);
    auto slide = [&toast](float from, float to) {
        return [&toast, from, to](float t) { toast.lift = engine::mix(from, to, t); };
    };
    engine::Tween::start(&toast.object(), 0.22f, slide(1, 0), engine::ease::outBack).realTime();
    // By the clock: a paused game would keep it for ever.
    engine::Tween::start(&toast.object(), leaving, slide(0, 1), engine::ease::inCubic)
        .delay(seconds - leaving)
        .realTime()
        .then([screen] { screen->destroy(); });
}

// The object is just a timer, kept so that a change of scene doesn't lose the message. The text is
// taken by value because it must outlast the call.
void Show::View(std::string message, float delay) {
    engine::Object& waiting = engine::stage().create("LaterToast").keep();
    engine::Tween::start(&waiting, delay, [](float) {}).realTime().then([&waiting, message = std::move(message)] {
        View(message);
        waiting.destroy();
    });
}

void Show::say(std::string_view text) {
    // Some of the servers' and the app's texts come with blanks around them.
    auto from = text.find_first_not_of(" \n"), to = text.find_last_not_of(" \n");
    // A text of nothing but blanks is left as it is.
    message = from == text.npos ? text : text.substr(from, to - from + 1);
    icon = engine::Picture(iconFor(message));
    words = engine::measureText(message, style());
    // `pill` reads `words`, so the text has to be measured first. The upper edge lies 56 below the
    // inset: a pill of 108 has its centre 110 below it.
    object().at(0, -engine::stage().topInset - 56 - pill().h / 2);
}

engine::TextStyle Show::style() const {
    engine::TextStyle s = look::body(look::bodySize, look::white);
    // Leaves 984 - 96 - 64 - 20 = 804 for the text, so the widest text just fills the widest pill.
    s.width = widest - 2 * inset - iconSize - gap;
    s.lines = 6;
    return s;
}

engine::Rect Show::pill() const {
    // The first line fits into the height of 108; what further lines need is added.
    float extra = std::max(0.0f, words.y - 1.2f * look::bodySize);
    return engine::Rect::centred({}, {std::min(words.x + 2 * inset + iconSize + gap, widest), height + extra});
}

void Show::draw(engine::Painter& p) {
    engine::Rect box = pill();
    // At a `lift` of 1, a pill of 108 moves up by 238, more than the 164 from the inset to its
    // lower edge.
    p.push({0, lift * (box.h + 130)});
    p.shadow({box.x, box.y - 12, box.w, box.h}, height / 2, 26, look::ink.alpha(0.22f));
    p.roundBox(box, height / 2, look::ink);
    p.picture(icon, engine::Vec2{box.x + inset + iconSize / 2, 0}, iconSize);
    p.text(message, {box.x + inset + iconSize + gap + words.x / 2, 0}, style());
    p.pop();
}

}  // namespace Tovani
