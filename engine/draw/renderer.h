#pragma once
#include <memory>

#include "engine/draw/device.h"
#include "engine/draw/drawn_texts.h"
#include "engine/draw/mesh_pass.h"
#include "engine/draw/painter.h"
#include "engine/draw/view.h"

namespace engine {

/// Draws a frame: views of the world first, interface canvases over them, all in the order of the calls.
class Renderer {
public:
    explicit Renderer(Device& device);
    ~Renderer();

    /// Lays `virtualSize` units over the drawable. False when this machine can't draw.
    bool beginFrame(Vec2 virtualSize);
    void beginView(const View& view);
    /// Mesh and material are read when the view ends: they must live that long.
    void mesh(const Mesh& mesh, const Affine& place, const Material& material);
    void mesh(const Mesh&, const Affine&, const Material&&) = delete;
    /// Thousands of equal meshes in one draw call.
    void instances(const Mesh& mesh, std::span<const Instance> instances, const Material& material);
    /// The soft shadow on the ground below a thing of this radius, so high above it. After the ground's meshes.
    void contactShadow(Vec3 ground, float radius, float height = 0);
    void endView();
    /// In virtual units, (0,0) lower left.
    void beginCanvas();
    /// Has the driver compile one more of the ways to draw meshes, until none is left: for calm frames, before
    /// endFrame(),
    /// so that the first deep world starts as quickly as any.
    void rehearseAhead();
    /// Once a scene: opens and makes what a frame in the middle of play has no time for.
    void prepareForPlay();
    /// False when the renderer has only looked and found a change: the same calls again will draw it.
    bool endFrame();

    /// Leaves out frames that would look like the last one, for a display that keeps its picture.
    bool onlyChanges = false;
    /// Whether the next frame should be shown to the renderer at all. When nothing has changed for a while, it looks
    /// only now and then, unless something is `moving`. At `rest` it draws ten pictures a second; those that weren't
    /// needed are kept for half a second's smooth motion.
    bool isDue(bool moving, bool rest = false);
    bool hasDrawn() const { return drawn; }            ///< the last frame isn't the picture from before
    void wake() { alike = 0, allowed = mostAllowed; }  ///< the next frame is drawn in any case

    Painter& painter() { return ownPainter; }
    int drawCalls() const;  ///< of the last frame
    /// From the first call on, the texts of each frame and what was drawn over them are kept.
    const std::vector<DrawnText>& texts();

private:
    void startAfresh();  ///< in a graphics context that has nothing yet
    void drawBackground(const View& view, PixelBox box);
    void flush();
    void prepareMeshes();
    void rehearseFlat();
    void rehearseMeshes();
    void rehearseDeep(int way);
    void startTarget();
    void finishTarget();

    Device& device;
    uint32_t context = 0;  // the one drawn in
    std::unique_ptr<Painter::State> state;
    Painter ownPainter;
    Vec2 virtualScreen{1080, 1920};
    int pixelsWide = 0, pixelsHigh = 0;  // of the virtual screen, in pixels; a window that is wider keeps dark sides
    int windowWidth = 0;
    MeshPass meshes;
    bool started = false;  // something of this frame has reached the drawable
    bool depthUsed = false;
    bool smoothed = false;                             // drawing goes to the target with several samples a pixel
    bool flatRehearsed = false, meshesRehearsed[2]{};  // the meshes without and with fog
    int rehearsedAhead = 0;
    Fingerprint frame, lastFrame;
    static constexpr float mostAllowed = 30;
    float allowed = mostAllowed;  // pictures, while at rest
    int alike = 0;                // frames in a row
    int unseen = 0;               // frames since the last look
    bool looking = false;         // this frame is only compared
    bool drawn = false;
    uint32_t smoothTarget = 0, smoothColor = 0, smoothDepth = 0;
    int smoothWidth = 0, smoothHeight = 0;
};

}  // namespace engine
