#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/painter_state.h"

namespace engine {

Renderer::Renderer(Device& device) : device_(device), state_(std::make_unique<Painter::State>()), painter_(*state_) {
    state_->atlas.onReuse = [this] { flush(); };
}
Renderer::~Renderer() = default;

bool Renderer::beginFrame(Vec2 virtualSize) {
    if (!device_.open()) return false;
    virtualSize_ = virtualSize;
    device_.drawableSize(windowWidth_, height_);
    width_ = std::min(windowWidth_, int(std::lround(float(height_) * virtualSize.x / virtualSize.y)));
    state_->batch.left = meshes_.left = (windowWidth_ - width_) / 2;
    state_->beginFrame(width_, height_);
    meshes_.drawCalls = 0;
    started_ = depthUsed_ = smoothed_ = false;
    return true;
}

void Renderer::startTarget() {
    if (started_) return;
    started_ = true;
    if (!smoothed_) glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(meshes_.left, 0, width_, height_);
    glClearColor(0, 0, 0, 1);
    glDepthMask(GL_TRUE);  // what was drawn last may have left the depths read-only, and then they aren't cleared
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Renderer::flush() {
    if (!meshes_.empty()) {
        startTarget();
        meshes_.flush();
    }
    if (!state_->batch.empty()) startTarget();
    state_->batch.flush();
}

// --- views ---

void Renderer::beginView(const View& view) {
    Rect part = view.viewport;
    PixelBox box{int(std::lround(part.x * float(width_))), int(std::lround(part.y * float(height_))), 0, 0};
    box.w = int(std::lround(part.right() * float(width_))) - box.x;
    box.h = int(std::lround(part.top() * float(height_))) - box.y;
    if (view.background != View::Background::None) drawBackground(view, box);
    state_->beginSurface(view.toClip(), box, false);
    meshes_.begin(view, box);
    if (depthUsed_) {
        flush();
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT);
        depthUsed_ = false;
    }
}

void Renderer::drawBackground(const View& view, PixelBox box) {
    Rect part = view.viewport;
    Matrix lens;
    lens.x.x = 2 * part.w, lens.y.y = 2 * part.h;
    lens.origin = {2 * part.x - 1, 2 * part.y - 1, 0, 1};
    state_->beginSurface(lens, box, false);
    state_->useWhite();
    state_->batch.state.mode = Batch::Mode::Opaque;
    state_->batch.state.plain = true;
    auto band = [&](float from, float to, Color low, Color high) {
        FlatVertex* v = state_->batch.addQuad();
        v[0] = state_->vertex({0, from}, state_->packed(low));
        v[1] = state_->vertex({1, from}, state_->packed(low));
        v[2] = state_->vertex({1, to}, state_->packed(high));
        v[3] = state_->vertex({0, to}, state_->packed(high));
    };
    if (view.background == View::Background::Colour) {
        band(0, 1, view.top, view.top);
    } else {
        band(0, view.middleAt, view.bottom, view.middle);
        band(view.middleAt, 1, view.middle, view.top);
    }
}

void Renderer::endView() {
    if (smoothed_) finishTarget();
}

// --- meshes ---

/// The first meshes of a frame are drawn with several samples a pixel, for smooth edges, and copied when the view ends.
void Renderer::prepareMeshes() {
    if (!started_ && device_.smooth()) {
        if (smoothWidth_ != windowWidth_ || smoothHeight_ != height_) {
            if (!smoothTarget_) {
                glGenFramebuffers(1, &smoothTarget_);
                glGenRenderbuffers(1, &smoothColor_);
                glGenRenderbuffers(1, &smoothDepth_);
            }
            GLint most = 0;
            glGetIntegerv(GL_MAX_SAMPLES, &most);
            GLsizei samples = std::min(most, 4);
            // Copying needs the very format of the drawable.
            GLint alphaBits = 0;
            glBindFramebuffer(GL_FRAMEBUFFER, 0);
            glGetFramebufferAttachmentParameteriv(GL_FRAMEBUFFER, GL_BACK, GL_FRAMEBUFFER_ATTACHMENT_ALPHA_SIZE,
                                                  &alphaBits);
            glBindRenderbuffer(GL_RENDERBUFFER, smoothColor_);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, alphaBits ? GL_RGBA8 : GL_RGB8, windowWidth_,
                                             height_);
            glBindRenderbuffer(GL_RENDERBUFFER, smoothDepth_);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH24_STENCIL8, windowWidth_, height_);
            glBindFramebuffer(GL_FRAMEBUFFER, smoothTarget_);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColor_);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, smoothDepth_);
            smoothWidth_ = windowWidth_, smoothHeight_ = height_;
        }
        glBindFramebuffer(GL_FRAMEBUFFER, smoothTarget_);
        smoothed_ = true;
    }
    startTarget();
    flush();
    depthUsed_ = true;
    state_->batch.state.depthTest = true;
}

void Renderer::finishTarget() {
    flush();
    smoothed_ = false;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothTarget_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, windowWidth_, height_, 0, 0, windowWidth_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    depthUsed_ = false;
}

void Renderer::mesh(const Mesh& mesh, const Affine& place, const Material& material) {
    if (!depthUsed_ || !state_->batch.empty()) prepareMeshes();
    meshes_.add(mesh, place, material);
}

void Renderer::instances(const Mesh& mesh, std::span<const Instance> instances, const Material& material) {
    if (!depthUsed_ || !state_->batch.empty()) prepareMeshes();
    meshes_.draw(mesh, instances, material);
}

void Renderer::contactShadow(Vec3 ground, float radius, float height) {
    // What full shade takes away from each colour, over 42 % of the light being left in the middle.
    constexpr Color taken{0.26f, 0.35f, 0.16f};
    float wide = radius * 1.05f + height * 0.25f, strength = 1 / (1 + height / (radius * 4));
    // Only what lies near the ground is darkened: a disc a little before it marks, one a little behind it paints.
    // Both are moved along the line of sight, so they cover the same pixels.
    const View& view = meshes_.view();
    for (bool marks : {true, false}) {
        float shift = marks ? -0.1f * radius : 0.7f * radius;
        Affine flat{{1, 0, 0}, {0, 0, 1}, {0, 1, 0}, ground};
        if (view.perspective) {
            float k = 1 + shift / std::max(distance(ground, view.pose.origin), radius);
            flat.x = flat.x * k, flat.y = flat.y * k;
            flat.origin = view.pose.origin + (ground - view.pose.origin) * k;
        } else {
            flat.origin += view.pose.z * shift;
        }
        state_->place(flat);
        state_->batch.state.mode = marks ? Batch::Mode::MarkNear : Batch::Mode::DarkenNear;
        painter_.glow({}, {wide, wide}, {taken.r * strength, taken.g * strength, taken.b * strength, 1});
    }
    state_->place(state_->stack.back());
    state_->batch.state.mode = Batch::Mode::Blend;
}

// --- canvases ---

void Renderer::beginCanvas() {
    Matrix lens;
    lens.x.x = 2 / virtualSize_.x, lens.y.y = 2 / virtualSize_.y;
    lens.origin = {-1, -1, 0, 1};
    state_->beginSurface(lens, {0, 0, width_, height_}, false);
}

void Renderer::endCanvas() {}

void Renderer::endFrame() {
    startTarget();
    flush();
}

int Renderer::drawCalls() const { return state_->batch.drawCalls + meshes_.drawCalls; }

}  // namespace engine
