#include "engine/ui/image.h"

#include "engine/scene/object.h"

namespace engine {

namespace {
Rect part(Rect whole, Rect share) {
    return {whole.x + whole.w * share.x, whole.y + whole.h * share.y, whole.w * share.w, whole.h * share.h};
}
}  // namespace

void Image::draw(Painter& p) {
    if (!picture || amount <= 0) return;
    Rect box = object().hasSize() ? object().rect() : Rect::centred({}, picture.size());
    if (slice.w > 0) return drawSliced(p, box);
    if (!stretch) {
        float aspect = picture.aspect();
        Vec2 fits = box.w > box.h * aspect ? Vec2{box.h * aspect, box.h} : Vec2{box.w, box.w / aspect};
        box = Rect::centred(box.centre(), fits);
    }
    float a = clamp01(amount);
    if (fill == Fill::Clockwise && a < 1) return drawClockwise(p, box);
    Rect share{0, 0, 1, 1};
    if (fill == Fill::Right) share.w = a;
    if (fill == Fill::Left) share = {1 - a, 0, a, 1};
    if (fill == Fill::Up) share.h = a;
    if (fill == Fill::Down) share = {0, 1 - a, 1, a};
    p.pictureRegion(picture, share, part(box, share), tint);
}

void Image::drawSliced(Painter& p, Rect box) const {
    float ex = std::min(edge, box.w / 2), ey = std::min(edge, box.h / 2);
    float u[]{0, slice.x, slice.right(), 1}, v[]{0, slice.y, slice.top(), 1};
    float x[]{box.x, box.x + ex, box.right() - ex, box.right()}, y[]{box.y, box.y + ey, box.top() - ey, box.top()};
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j)
            p.pictureRegion(picture, {u[i], v[j], u[i + 1] - u[i], v[j + 1] - v[j]},
                            {x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]}, tint);
}

// From twelve o'clock, in rows: in each, the stretch of either half that lies within the angle.
void Image::drawClockwise(Painter& p, Rect box) const {
    constexpr int rows = 96;
    float angle = amount * 360, half = box.w / 2;
    auto row = [&](int i, float from, float to) {
        if (to <= from) return;
        Rect share{(from + half) / box.w, static_cast<float>(i) / rows, (to - from) / box.w, 1.0f / rows};
        p.pictureRegion(picture, share, part(box, share), tint);
    };
    for (int i = 0; i < rows; ++i) {
        float y = ((static_cast<float>(i) + 0.5f) / rows - 0.5f) * box.h;
        // Distance from the middle at which a ray of `degrees` (0 to 180 from the top) crosses this row.
        auto crossing = [&](float degrees) { return std::min(half, std::fabs(y * std::tan(toRadians(degrees)))); };
        bool top = y > 0;
        if (angle >= 180) row(i, 0, half);
        else if (top) row(i, 0, angle >= 90 ? half : crossing(angle));
        else if (angle > 90) row(i, crossing(angle), half);
        if (angle <= 180) continue;
        float rest = 360 - angle;  // the left half still missing, from the top
        if (top) row(i, -half, rest >= 90 ? -half : -crossing(rest));
        else row(i, rest > 90 ? -crossing(rest) : -half, 0);
    }
}

}  // namespace engine
