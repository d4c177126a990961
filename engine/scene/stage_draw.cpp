/*
 * Flattens the object tree into lists and draws from them. collect() fills one list for the world,
 * one of meshes and one for each surface in front of the cameras; they are kept until redraw is
 * set. drawInto() gives each camera the meshes and world items on its layers, then draws the
 * screen layers over them. Places and transparency are read while drawing, so they are not part of
 * the lists.
 */
#include <algorithm>

#include "engine/core/time.h"
#include "engine/draw/renderer.h"
#include "engine/scene/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage_impl.h"

namespace engine {

// Depth first. Below a surface everything keeps the surface's place among the others; there siblings go by their
// orders.
void Stage::Impl::collect(Object& o, std::vector<Item>& into, int order, bool inGroup) {
    if (!o.live || o.parked) return;
    // A clipped box of order 5 passes the 5 on to its child of order 1, so the later sort can't
    // move the child out from between the box's clip start and end.
    if (!inGroup) order = o.drawOrder;
    Surface* surface = nullptr;
    auto items = &into;
    for (size_t i = 0; i < o.behaviours.size(); ++i) {
        auto b = o.behaviours[i].get();
        if (!b->on || !b->alive()) continue;
        if (b->uses & Behaviour::UsesSurface) {
            surface = static_cast<Surface*>(b);
            if (surface->onScreen) {
                screen.push_back({surface, {}});
                items = &screen.back().items;
            }
            if (surface->clips) items->push_back({surface, &o, order, true});
        }
        if (b->uses & Behaviour::UsesDraw) items->push_back({b, &o, order, false});
        if (b->uses & Behaviour::UsesMeshes) meshes.push_back(b);
    }
    // A screen layer may grow the list of layers, so its items are built apart.
    std::vector<Item> own;
    auto& target = surface && surface->onScreen ? own : *items;
    // A copy, so that the sort leaves the children's order in the tree alone.
    auto kids = o.kids;
    if (inGroup || surface) std::ranges::stable_sort(kids, {}, &Object::drawOrder);
    for (auto kid : kids) collect(*kid, target, order, inGroup || surface);
    if (surface && surface->onScreen) {
        // Looked up again by its surface: the children may have added layers and moved the list,
        // which would leave the earlier pointer into it dangling.
        auto layer = std::find_if(screen.begin(), screen.end(), [&](auto& l) { return l.surface == surface; });
        layer->items.insert(layer->items.end(), own.begin(), own.end());
        items = &layer->items;
    }
    if (surface && surface->clips) items->push_back({nullptr, &o, order, false});
}

void Stage::Impl::rebuildDrawing() {
    redraw = false;
    world.clear();
    meshes.clear();
    screen.clear();
    for (size_t i = 0; i < roots.size(); ++i) collect(*roots[i], world, 0, false);
    // Stable, so that equal orders keep the order of the tree, on which the pairs of clip start
    // and end rely.
    std::stable_sort(world.begin(), world.end(), [](auto& a, auto& b) { return a.order < b.order; });
    std::stable_sort(screen.begin(), screen.end(),
                     [](auto& a, auto& b) { return a.surface->layerOrder < b.surface->layerOrder; });
}

namespace {

template <class Sees>
void drawItems(Painter& painter, const std::vector<Stage::Impl::Item>& items, const Sees& sees) {
    for (auto& item : items) {
        auto& o = *item.object;
        // Clip starts and ends go through for every camera, without asking sees, so that each
        // pushClip() meets its popClip().
        if (!item.drawn) {
            painter.popClip();
        } else if (item.clipStart) {
            painter.setWorld(o.world());
            painter.pushClip(o.rect(), static_cast<Surface*>(item.drawn)->corners);
        } else if (item.drawn->present() && sees(o)) {
            float alpha = o.worldAlpha();
            if (alpha <= 0) continue;
            painter.setWorld(o.world());
            if (alpha < 1) painter.pushAlpha(alpha);
            item.drawn->draw(painter);
            if (alpha < 1) painter.popAlpha();
        }
    }
}

}  // namespace

void Stage::draw(Renderer& renderer) {
    if (impl->redraw) impl->rebuildDrawing();
    while (renderer.beginFrame(screenSize) && !impl->drawInto(renderer)) {
    }
}

bool Stage::Impl::drawInto(Renderer& renderer) {
    for (auto camera : Camera::all()) {
        // One bit for each layer: with layers at 9, binary 1001, layer 3 gives 1 and is seen,
        // while layer 1 gives 4, whose lowest bit is 0.
        auto sees = [&](const Object& o) { return (camera->layers >> o.layer()) & 1; };
        renderer.beginView(camera->shaken());
        for (auto b : meshes)
            if (b->present() && sees(b->object())) b->drawMeshes(renderer);
        drawItems(renderer.painter(), world, sees);
        renderer.endView();
    }
    renderer.beginCanvas();
    for (auto& layer : screen) drawItems(renderer.painter(), layer.items, [](auto&) { return true; });
    // A game's first picture has it all; the app's own screens come at once, and prepare while they are looked at.
    const bool ofGame = !scenes::current().game.empty();
    if (ofGame || Time::sinceSceneLoad > 0.5) {
        // enter() clears prepared, so prepareForPlay() runs at most once for each scene entered;
        // on a platform scene, later drawings call rehearseAhead() instead.
        if (!std::exchange(prepared, true)) renderer.prepareForPlay();
        else if (!ofGame) renderer.rehearseAhead();
    }
    return renderer.endFrame();
}

}  // namespace engine
