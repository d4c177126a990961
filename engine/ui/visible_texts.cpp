/*
 * Collects the texts on show by walking the stage's roots and then the canvases on the screen,
 * parents before children. The walks append to one list, and a blocker met later takes out texts
 * found earlier, so the order of visits decides the result. Clip and alpha go down by value, so
 * what one branch narrows doesn't touch its siblings.
 */
#include "engine/ui/visible_texts.h"

#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"

namespace engine {

namespace {

/// The box around a turned one.
Rect onScreen(const Object& o, Rect box, const Camera* camera) {
    // The bounds start inside out, so the first corner replaces both. A turned box can have its
    // extremes at any corner, hence all four.
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner : {Vec2{box.x, box.y}, {box.right(), box.y}, {box.x, box.top()}, {box.right(), box.top()}}) {
        Vec3 world = o.world() * Vec3(corner);
        Vec2 p = camera ? camera->toScreen(world) : world.xy();
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

struct Walk {
    std::vector<VisibleText>& found;
    bool inWorld;

    const Camera* cameraOf(const Object& o) const {
        // The shift binds before the mask: layers 4 (binary 100) and layer 2 give 4 >> 2 & 1 = 1,
        // a match.
        if (inWorld)
            for (auto c : Camera::all())
                if (c->layers >> o.layer() & 1) return c;
        return nullptr;
    }

    void visit(Object& o, Rect clip, float alpha) {
        // Fading multiplies down the tree: 0.2 within 0.2 makes 0.04, which is below 0.05 and
        // drops the whole subtree.
        alpha *= o.alpha();
        if (!o.active() || o.hidden() || alpha < 0.05f) return;
        bool leave = false;
        auto camera = cameraOf(o);
        o.each([&](Behaviour& b) {
            if (!b.present()) return;
            if (b.uses & Behaviour::UsesSurface) {
                auto& surface = static_cast<Surface&>(b);
                if (surface.onScreen && inWorld) leave = true;
                if (surface.clips) {
                    Rect own = onScreen(o, o.rect(), camera);
                    float x = std::max(clip.x, own.x), y = std::max(clip.y, own.y);
                    // The overlap of both: a clip from 0 to 100 and a surface from 80 to 150 leave
                    // x = 80 and width 100 - 80 = 20.
                    clip = {x, y, std::min(clip.right(), own.right()) - x, std::min(clip.top(), own.top()) - y};
                }
            }
            if (dynamic_cast<Blocker*>(&b) && o.hasSize()) {
                Rect veil = onScreen(o, o.rect(), camera);
                // Only texts found so far go; the object's own and its children's are added later
                // and stay.
                std::erase_if(found, [&](auto& t) { return veil.contains(t.box.centre()); });
            }
        });
        if (leave) return;
        // A second pass, so that clips count whatever the order of the behaviours.
        o.each([&](Behaviour& b) {
            auto shows = b.present() && (camera || !inWorld) ? dynamic_cast<ShowsText*>(&b) : nullptr;
            if (!shows) return;
            auto text = shows->shownText();
            Rect box = onScreen(o, shows->shownBox(), camera);
            if (!text.empty() && clip.contains(box.centre())) found.push_back({std::move(text), box, o});
        });
        for (int i = 0; i < o.childCount(); ++i) visit(*o.childAt(i), clip, alpha);
    }
};

}  // namespace

std::vector<VisibleText> visibleTexts() {
    std::vector<VisibleText> found;
    Vec2 size = stage().screen();
    Rect screen{0, 0, size.x, size.y};
    for (auto root : stage().roots()) Walk{found, true}.visit(*root, screen, 1);
    for (auto canvas : Canvas::all()) {
        auto& o = canvas->object();
        // The walk enters the tree midway, so it starts with the alpha that the parents have
        // already multiplied up.
        if (canvas->onScreen) Walk{found, false}.visit(o, screen, o.parent() ? o.parent()->worldAlpha() : 1);
    }
    return found;
}

// The result points into the given vector and is valid only as long as that stays unchanged.
const VisibleText* findText(const std::vector<VisibleText>& texts, std::string_view wanted) {
    for (auto& t : texts)
        if (t.text == wanted) return &t;
    for (auto& t : texts)
        if (t.text.find(wanted) != std::string::npos) return &t;
    return nullptr;
}

}  // namespace engine
