#include "engine/ui/slider.h"

#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/hit.h"

namespace engine {

namespace {
void drawBar(Painter& p, Rect box, const BarStyle& style, float share) {
    float high = style.thickness > 0 ? style.thickness : box.h;
    Rect bar{box.x, box.centre().y - high / 2, box.w, high};
    p.roundBox(bar, high / 2, style.back);
    // Never narrower than its round ends.
    if (share > 0) p.roundBox({bar.x, bar.y, std::max(high, bar.w * share), high}, high / 2, style.front);
}
}  // namespace

void Slider::setValue(float value) {
    value = std::clamp(value, std::min(from, to), std::max(from, to));
    number = whole ? std::round(value) : value;
}

void Slider::choose(float value) {
    float old = number;
    setValue(value);
    if (number != old)
        if (auto changed = onChanged) changed(number);
}

// The knob's middle runs from half a height after the left end to half a height before the right one.
void Slider::onDrag(const Touch& touch) {
    Rect box = object().rect();
    float way = std::max(1.0f, box.w - box.h);
    choose(mix(from, to, clamp01((toLocal(object(), touch.position).x - box.x - box.h / 2) / way)));
}
void Slider::onPress(const Touch& touch) {
    before = number;
    onDrag(touch);
}
void Slider::onCancel(const Touch&) { choose(before); }

void Slider::draw(Painter& p) {
    Rect box = object().rect();
    float knob = box.x + box.h / 2 + (box.w - box.h) * share();
    drawBar(p, box, style, (knob - box.x) / box.w);
    p.circle({knob, box.centre().y}, box.h / 2, style.knob);
}

}  // namespace engine
