/*
 * Runs a frame from beginFrame() to endFrame(), with two queues between: meshes, and a batch of
 * flat quads. flush() draws the meshes before the batch, and a mesh that follows flat things
 * flushes first, which keeps the order of the calls. With `onlyChanges`, what is queued also goes
 * into a fingerprint of the frame. After enough equal frames the next ones are only compared,
 * without drawing, until endFrame() reports a difference and the caller repeats the same calls.
 */
#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

#include "engine/core/time.h"
#include "engine/draw/font.h"
#include "engine/draw/painter_state.h"

namespace engine {

constexpr int enoughAlike = 3;

Renderer::Renderer(Device& device) : device(device), state(std::make_unique<Painter::State>()), ownPainter(*state) {
    // Waiting quads already hold their places in the atlas, so the callback draws them.
    state->atlas.onReuse = [this] { flush(); };
}
Renderer::~Renderer() = default;

bool Renderer::beginFrame(Vec2 virtualSize) {
    if (!device.open()) return false;
    // A new context knows none of the old one's objects. This comes before `looking` is decided,
    // because startAfresh() resets `alike` and so makes this frame a drawn one.
    if (std::exchange(context, Device::context()) != Device::context()) startAfresh();
    virtualScreen = virtualSize;
    device.drawableSize(windowWidth, pixelsHigh);
    // The height is always filled, and the width follows the proportion: 1080 x 1920 units in a
    // window of 1600 x 900 pixels become 506 pixels wide, starting at 547. A narrower window
    // limits the width instead.
    pixelsWide = std::min(windowWidth, int(std::lround(float(pixelsHigh) * virtualSize.x / virtualSize.y)));
    state->batch.left = meshes.left = (windowWidth - pixelsWide) / 2;
    state->beginFrame(pixelsWide, pixelsHigh);
    meshes.drawCalls = 0;
    if (state->drawnTexts) state->drawnTexts->begin(virtualSize);
    started = depthUsed = smoothed = drawn = false;
    looking = onlyChanges && alike >= enoughAlike;
    frame = {};
    // The window's size and the count of texture updates belong to the fingerprint: a change in
    // either makes the frame differ though the calls are the same.
    frame.add(windowWidth, pixelsHigh, device.textureUpdates());
    unseen = 0;
    return true;
}

void Renderer::startAfresh() {
    state->atlas.forget();
    state->batch = {};
    meshes = {};
    // Nothing is deleted here, as these numbers belonged to the old context. Zero has
    // prepareMeshes() make new ones.
    smoothTarget = 0, smoothWidth = 0;
    flatRehearsed = meshesRehearsed[0] = meshesRehearsed[1] = false;
    rehearsedAhead = 0;
    wake();
}

bool Renderer::isDue(bool moving, bool rest) {
    constexpr int lookEvery = 3;
    constexpr float allowedASecond = 10;
    drawn = false;
    // At rest each call earns a part of a picture and endFrame() takes one for each drawn. With a
    // frameRate of 60 a call earns 1/6, so a full store of 30 lasts for about 36 drawn frames, and
    // then every sixth call is due.
    allowed =
        rest ? std::min(allowed + allowedASecond / static_cast<float>(Time::frameRate), mostAllowed) : mostAllowed;
    if (onlyChanges && allowed < 1) return false;
    // `unseen` is counted up only when nothing moves and the last frames were alike; the third
    // such call is due for a look.
    return !onlyChanges || moving || alike < enoughAlike || ++unseen >= lookEvery;
}

void Renderer::startTarget() {
    if (started) return;
    // Set even when only looking, so that the rest of the frame takes the same path without
    // touching the target.
    started = true;
    if (looking) return;
    // With `smoothed`, prepareMeshes() has bound its own target already.
    if (!smoothed) glBindFramebuffer(GL_FRAMEBUFFER, device.target());
    glViewport(meshes.left, 0, pixelsWide, pixelsHigh);
    glClearColor(0, 0, 0, 1);
    glDepthMask(GL_TRUE);  // what was drawn last may have left the depths read-only, and then they aren't cleared
    // Clearing isn't limited by the viewport, so the sides beside the virtual screen turn black as
    // well.
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Renderer::flush() {
    // Has to come before the queues are dropped or drawn, for then their contents are gone.
    if (onlyChanges) {
        meshes.addTo(frame);
        state->batch.addTo(frame);
    }
    if (looking) {
        meshes.drop();
        return state->batch.drop();
    }
    if (!meshes.empty()) {
        startTarget();
        meshes.flush();
    }
    if (!state->batch.empty()) startTarget();
    if (state->drawnTexts) state->drawnTexts->cover(state->batch);
    state->batch.flush();
}

// --- views ---

void Renderer::beginView(const View& view) {
    Rect part = view.viewport;
    // The edges are rounded, not the size, so that neighbouring views meet without a gap or an
    // overlap: halves of 1081 pixels reach from 0 to 541 and from 541 to 1081.
    PixelBox box{int(std::lround(part.x * float(pixelsWide))), int(std::lround(part.y * float(pixelsHigh))), 0, 0};
    box.w = int(std::lround(part.right() * float(pixelsWide))) - box.x;
    box.h = int(std::lround(part.top() * float(pixelsHigh))) - box.y;
    if (view.background != View::Background::None) drawBackground(view, box);
    state->beginSurface(view.toClip(), box, false);
    meshes.begin(view, box);
    // An earlier view has left its depths in the target, and they would hide this view's meshes.
    // Resetting `depthUsed` makes the next mesh go through prepareMeshes() again.
    if (depthUsed) {
        flush();
        if (!looking) {
            glDepthMask(GL_TRUE);
            glClear(GL_DEPTH_BUFFER_BIT);
        }
        depthUsed = false;
    }
    if ((view.perspective || view.deep) && !looking) rehearseMeshes();
}

void Renderer::drawBackground(const View& view, PixelBox box) {
    Rect part = view.viewport;
    Matrix lens;
    // Maps 0 to 1 across the view onto its share of clip space: a view on the right half, with x
    // and w of 0.5, reaches from 0 to 1 there.
    lens.x.x = 2 * part.w, lens.y.y = 2 * part.h;
    lens.origin = {2 * part.x - 1, 2 * part.y - 1, 0, 1};
    state->beginSurface(lens, box, false);
    state->useWhite();
    state->batch.state.mode = Batch::Mode::Opaque;
    state->batch.state.plain = true;
    auto band = [&](float from, float to, Color low, Color high) {
        FlatVertex* v = state->batch.addQuad();
        v[0] = state->vertex({0, from}, state->packed(low));
        v[1] = state->vertex({1, from}, state->packed(low));
        v[2] = state->vertex({1, to}, state->packed(high));
        v[3] = state->vertex({0, to}, state->packed(high));
    };
    if (view.background == View::Background::Colour) {
        band(0, 1, view.top, view.top);
    } else {
        // Both bands have the middle colour where they meet, so no seam shows.
        band(0, view.middleAt, view.bottom, view.middle);
        band(view.middleAt, 1, view.middle, view.top);
    }
}

void Renderer::endView() {
    // finishTarget() flushes too, and what follows then goes straight to the device's target.
    if (smoothed) finishTarget();
    else if (depthUsed) flush();  // while the meshes still have this view
}

// --- meshes ---

/// The first meshes of a frame are drawn with several samples a pixel, for smooth edges, and copied when the view ends.
void Renderer::prepareMeshes() {
    // Only while nothing has reached the drawable, because finishTarget() copies the whole window
    // and would cover it. A background still waiting in the batch doesn't count: the flush() below
    // draws it into the smooth target.
    if (!started && device.smooth() && !looking) {
        // The storage is made anew when the window's size changes; the framebuffer and its buffers
        // keep their numbers.
        if (smoothWidth != windowWidth || smoothHeight != pixelsHigh) {
            if (!smoothTarget) {
                glGenFramebuffers(1, &smoothTarget);
                glGenRenderbuffers(1, &smoothColor);
                glGenRenderbuffers(1, &smoothDepth);
            }
            GLint most = 0;
            glGetIntegerv(GL_MAX_SAMPLES, &most);
            GLsizei samples = std::min(most, 4);
            // Copying needs the very format of the drawable.
            GLint alphaBits = 0;
            glBindFramebuffer(GL_FRAMEBUFFER, 0);
            glGetFramebufferAttachmentParameteriv(GL_FRAMEBUFFER, GL_BACK, GL_FRAMEBUFFER_ATTACHMENT_ALPHA_SIZE,
                                                  &alphaBits);
            glBindRenderbuffer(GL_RENDERBUFFER, smoothColor);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, alphaBits ? GL_RGBA8 : GL_RGB8, windowWidth,
                                             pixelsHigh);
            glBindRenderbuffer(GL_RENDERBUFFER, smoothDepth);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH24_STENCIL8, windowWidth, pixelsHigh);
            glBindFramebuffer(GL_FRAMEBUFFER, smoothTarget);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColor);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, smoothDepth);
            smoothWidth = windowWidth, smoothHeight = pixelsHigh;
        }
        glBindFramebuffer(GL_FRAMEBUFFER, smoothTarget);
        // Must be set before startTarget(), which would otherwise bind the device's target.
        smoothed = true;
    }
    startTarget();
    flush();
    depthUsed = true;
    // After the flush, so the flat things below the meshes were drawn without the test, while
    // those that follow can be hidden by meshes.
    state->batch.state.depthTest = true;
    // rehearseMeshes() calls this method in turn, but it sets its flag first, so the inner call
    // returns at once.
    if (!looking) rehearseMeshes();
}

void Renderer::finishTarget() {
    flush();
    smoothed = false;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothTarget);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, device.target());
    // Resolving several samples into one needs equal rectangles on both sides, hence the whole
    // window.
    glBlitFramebuffer(0, 0, windowWidth, pixelsHigh, 0, 0, windowWidth, pixelsHigh, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, device.target());
    glDepthMask(GL_TRUE);
    // Only colour was copied. The device's own depths and stencil haven't been cleared in this
    // frame yet.
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    depthUsed = false;
}

void Renderer::mesh(const Mesh& mesh, const Affine& place, const Material& material) {
    // A batch that isn't empty holds flat things called for before this mesh; they have to be
    // drawn first.
    if (!depthUsed || !state->batch.empty()) prepareMeshes();
    meshes.add(mesh, place, material);
}

void Renderer::instances(const Mesh& mesh, std::span<const Instance> instances, const Material& material) {
    if (!depthUsed || !state->batch.empty()) prepareMeshes();
    // Instances don't pass through the queue that flush() adds to the fingerprint, so they are
    // added here.
    if (onlyChanges) meshes.addTo(frame, mesh, instances, material);
    if (!looking) meshes.draw(mesh, instances, material);
}

void Renderer::contactShadow(Vec3 ground, float radius, float height) {
    // What full shade takes away from each colour, over 42 % of the light being left in the middle.
    constexpr Color taken{0.26f, 0.35f, 0.16f};
    // The higher the thing, the wider and weaker its shadow: radius 1 at height 4 gives a width of
    // 2.05 and a strength of 0.5. The radius must be above zero.
    float wide = radius * 1.05f + height * 0.25f, strength = 1 / (1 + height / (radius * 4));
    // Only what lies near the ground is darkened: a disc a little before it marks, one a little behind it paints.
    // Both are moved along the line of sight, so they cover the same pixels.
    const View& view = meshes.view();
    for (bool marks : {true, false}) {
        float shift = marks ? -0.1f * radius : 0.7f * radius;
        // The disc is drawn in x and y; its y is laid along the world's z, so that it lies flat on
        // the ground.
        Affine flat{{1, 0, 0}, {0, 0, 1}, {0, 1, 0}, ground};
        if (view.perspective) {
            // Scaling place and size alike about the eye leaves the outline on the screen
            // unchanged: at distance 10 with radius 1, k is 0.99 for marking and 1.07 for
            // painting. Very near the eye, the radius stands in for the distance and keeps k from
            // falling below 0.9.
            float k = 1 + shift / std::max(distance(ground, view.pose.origin), radius);
            flat.x = flat.x * k, flat.y = flat.y * k;
            flat.origin = view.pose.origin + (ground - view.pose.origin) * k;
        } else {
            flat.origin += view.pose.z * shift;
        }
        state->place(flat);
        state->batch.state.mode = marks ? Batch::Mode::MarkNear : Batch::Mode::DarkenNear;
        ownPainter.glow({}, {wide, wide}, {taken.r * strength, taken.g * strength, taken.b * strength, 1});
    }
    // Puts back the current transform and the usual mode, which later calls to the painter rely
    // on.
    state->place(state->stack.back());
    state->batch.state.mode = Batch::Mode::Blend;
}

// --- canvases ---

void Renderer::beginCanvas() {
    Matrix lens;
    // Virtual units to clip space: with a width of 1080, x = 540 lands on 0, the middle.
    lens.x.x = 2 / virtualScreen.x, lens.y.y = 2 / virtualScreen.y;
    lens.origin = {-1, -1, 0, 1};
    state->beginSurface(lens, {0, 0, pixelsWide, pixelsHigh}, false);
}

bool Renderer::endFrame() {
    // Clears the target even if the frame drew nothing.
    startTarget();
    flush();
    alike = frame == lastFrame ? alike + 1 : 0;
    lastFrame = frame;
    // A difference has just set `alike` to 0, so the next beginFrame() won't merely look, and the
    // repeated calls are drawn.
    if (std::exchange(looking, false)) return alike > 0;
    drawn = true;
    --allowed;
    // Comes after the comparison, and flushes the batch directly, so the rehearsal doesn't count
    // as a change.
    rehearseFlat();
    return true;
}

void Renderer::prepareForPlay() {
    for (Face face : {Face::Body, Face::Round, Face::Black}) font::capHeight(face);  // opens it
    state->atlas.keepSpare();
}

const std::vector<DrawnText>& Renderer::texts() {
    // The record starts with the first call; beginFrame() and flush() fill it from then on.
    if (!state->drawnTexts) state->drawnTexts = std::make_unique<DrawnTexts>();
    return state->drawnTexts->all;
}

int Renderer::drawCalls() const { return state->batch.drawCalls + meshes.drawCalls; }

}  // namespace engine
