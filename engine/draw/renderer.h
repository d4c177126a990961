#pragma once
#include <memory>

#include "engine/draw/device.h"
#include "engine/draw/painter.h"
#include "engine/draw/view.h"

namespace engine {

struct PixelBox;

/// Draws a frame: views of the world first, interface canvases over them, all in the order of the calls.
class Renderer {
public:
    explicit Renderer(Device& device);
    ~Renderer();

    /// Lays `virtualSize` units over the drawable. False when this machine can't draw.
    bool beginFrame(Vec2 virtualSize);
    void beginView(const View& view);
    void endView();
    /// In virtual units, (0,0) lower left.
    void beginCanvas();
    void endCanvas();
    void endFrame();

    Painter& painter() { return painter_; }
    int drawCalls() const;  ///< of the last frame

private:
    void drawBackground(const View& view, PixelBox box);
    void flush();

    Device& device_;
    std::unique_ptr<Painter::State> state_;
    Painter painter_;
    Vec2 virtualSize_{1080, 1920};
    int width_ = 0, height_ = 0;
};

}  // namespace engine
