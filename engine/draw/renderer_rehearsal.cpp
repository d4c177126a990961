#include "engine/draw/painter_state.h"
#include "engine/draw/picture_store.h"
#include "engine/draw/renderer.h"

// A driver compiles each way of drawing when it first meets it, which can take many frames' time. So the usual ways are
// gone through before they are needed, and not when a ring first fades in the middle of a run.
namespace engine {

namespace {

constexpr int meshWays = 6, deepWays = meshWays + 4;  // the last four: flat things among meshes

// Covers no pixel.
void addNothing(Batch& batch, Batch::Mode mode, bool plain, uint8_t clipDepth = 0) {
    Batch::State state = batch.state;
    state.mode = mode, state.plain = plain, state.clipDepth = clipDepth;
    std::swap(batch.state, state);
    std::fill_n(batch.addQuad(), 4, FlatVertex{{0, 0, 0, 1}});
    batch.state = state;
}

void flushUncounted(Batch& batch) {
    const int counted = batch.drawCalls;
    batch.flush();
    batch.drawCalls = counted;
}

}  // namespace

void Renderer::rehearseFlat() {
    if (std::exchange(flatRehearsed, true)) return;
    using enum Batch::Mode;
    beginCanvas();
    state->useWhite();
    for (bool plain : {false, true})
        for (uint8_t clipDepth : {0, 1}) addNothing(state->batch, Blend, plain, clipDepth);
    for (Batch::Mode mode : {MarkClip, UnmarkClip}) addNothing(state->batch, mode, false);
    addNothing(state->batch, Opaque, true);
    flushUncounted(state->batch);
}

void Renderer::rehearseDeep(int way) {
    state->useWhite();
    if (way >= meshWays) {
        using enum Batch::Mode;
        constexpr Batch::Mode modes[]{Blend, MarkNear, DarkenNear, Blend};
        addNothing(state->batch, modes[way - meshWays], way == deepWays - 1);
        return flushUncounted(state->batch);
    }
    Mesh nothing;
    nothing.indices.assign(3, nothing.add({}));
    Material material{.color = white.alpha(way % 2 ? 0.5f : 1), .unlit = way >= 2};
    static const uint32_t blank = PictureStore::shared().add({4, 4, std::vector<uint8_t>(4 * 4 * 4)});
    if (way >= 4) material.picture.id = blank;
    const Affine& eye = meshes.view().pose;
    const Instance once[1]{{.place = {.origin = eye.origin + eye.z}}};  // in sight: else the mesh is left out
    const int counted = meshes.drawCalls;
    meshes.draw(nothing, once, material);
    meshes.drawCalls = counted;
}

void Renderer::rehearseMeshes() {
    if (std::exchange(meshesRehearsed[meshes.view().fogEnd > meshes.view().fogStart], true)) return;
    prepareMeshes();
    for (int way = 0; way < deepWays; ++way) rehearseDeep(way);
}

void Renderer::rehearseAhead() {
    if (rehearsedAhead == deepWays + meshWays || looking) return;
    wake();
    const int step = rehearsedAhead++;
    View view;
    if (step >= deepWays) view.fogEnd = 1;  // the meshes once more, with fog
    startTarget();
    flush();
    const PixelBox box{0, 0, pixelsWide, pixelsHigh};
    state->beginSurface(view.toClip(), box, true);
    meshes.begin(view, box);
    rehearseDeep(step % deepWays);
}

}  // namespace engine
