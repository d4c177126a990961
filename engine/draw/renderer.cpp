#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include "engine/draw/painter_state.h"

namespace engine {

Renderer::Renderer(Device& device)
    : device_(device), state_(std::make_unique<Painter::State>()), painter_(*state_) {}
Renderer::~Renderer() = default;

bool Renderer::beginFrame(Vec2 virtualSize) {
    if (!device_.open()) return false;
    virtualSize_ = virtualSize;
    device_.drawableSize(width_, height_);
    state_->beginFrame(width_, height_);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, width_, height_);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    return true;
}

void Renderer::beginView(const View& view) {
    Rect part = view.viewport;
    PixelBox box{int(std::lround(part.x * float(width_))), int(std::lround(part.y * float(height_))), 0, 0};
    box.w = int(std::lround(part.right() * float(width_))) - box.x;
    box.h = int(std::lround(part.top() * float(height_))) - box.y;
    if (view.background != View::Background::None) drawBackground(view, box);
    state_->beginSurface(view.toClip(), box, false);
}

void Renderer::drawBackground(const View& view, PixelBox box) {
    Rect part = view.viewport;
    Matrix lens;
    lens.x.x = 2 * part.w, lens.y.y = 2 * part.h;
    lens.origin = {2 * part.x - 1, 2 * part.y - 1, 0, 1};
    state_->beginSurface(lens, box, false);
    state_->useWhite();
    state_->batch.state.mode = Batch::Mode::Opaque;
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

void Renderer::endView() {}

void Renderer::beginCanvas() {
    Matrix lens;
    lens.x.x = 2 / virtualSize_.x, lens.y.y = 2 / virtualSize_.y;
    lens.origin = {-1, -1, 0, 1};
    state_->beginSurface(lens, {0, 0, width_, height_}, false);
}

void Renderer::endCanvas() {}

void Renderer::endFrame() { flush(); }

void Renderer::flush() { state_->batch.flush(); }

int Renderer::drawCalls() const { return state_->batch.drawCalls; }

}  // namespace engine
