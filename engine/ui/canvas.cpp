/*
 * Makes the surfaces that interface elements stand on and keeps a list of the enabled ones. Screen
 * canvases follow the size of the screen each frame; all() returns a sorted copy of the list, for
 * drawing and for finding touches.
 */
#include "engine/ui/canvas.h"

#include "engine/scene/stage.h"

namespace engine {

namespace {
// Never freed, so a canvas disabled while the program ends still finds the list.
std::vector<Canvas*>& inUse() {
    static auto& list = *new std::vector<Canvas*>;
    return list;
}
const Object& rootOf(const Object& o) { return o.parent() ? rootOf(*o.parent()) : o; }
}  // namespace

Object& Canvas::onto(int order, std::string_view name) {
    Object& o = stage().create(name);
    auto& c = o.add<Canvas>();
    c.onScreen = true;
    c.layerOrder = order;
    c.fitScreen();
    return o;
}

Object& Canvas::inWorld(Object& parent, Vec2 size, std::string_view name) {
    return parent.child(name).sized(size).scaled(0.01f).with<Canvas>();
}

void Canvas::fitScreen() {
    Vec2 screen = stage().screen();
    if (onScreen && (object().size() != screen || !object().hasSize())) object().sized(screen).at(screen / 2);
}

void Canvas::awake() { fitScreen(); }
void Canvas::update() { fitScreen(); }
void Canvas::onEnable() { inUse().push_back(this); }
void Canvas::onDisable() { std::erase(inUse(), this); }

std::vector<Canvas*> Canvas::all() {
    auto list = inUse();
    // False sorts before true, so canvases in the world come first; then the order decides, then
    // the place of the topmost ancestor among its siblings.
    auto place = [](Canvas* c) {
        int order = c->onScreen ? c->layerOrder : c->object().order();
        return std::tuple(c->onScreen, order, rootOf(c->object()).siblingIndex());
    };
    std::stable_sort(list.begin(), list.end(), [&](auto a, auto b) { return place(a) < place(b); });
    return list;
}

}  // namespace engine
