#pragma once
#include <string>

#include "engine/assets/picture_pack.h"
#include "engine/core/math.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

struct DeviceOptions {
    std::string title;
    int width = 540, height = 960;
    bool offscreen = false;  ///< also chosen by itself where there is no display
    bool vsync = true;
    bool smooth = false;  ///< smooth edges of meshes also where software draws, which triples its work: for pictures
};

/// The window, or a drawing surface without one. Nothing is opened before open() or the first frame.
class Device {
public:
    explicit Device(DeviceOptions options = {}) : options(std::move(options)) {}
    ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

    /// False, with a message in the log, when this machine can't draw.
    bool open();
    static Device* current();  ///< the one that is open, or none
    /// Tells apart the graphics contexts that this process has had; 0: none. A phone may take it from an app in the
    /// background and give it a new one. What was made in the old one is gone then, and its names mean other things.
    static uint32_t context();
    bool smooth() const { return options.smooth || !software; }
    SDL_Window* window() const { return sdlWindow; }
    void drawableSize(int& width, int& height) const;
    /// Shows the finished frame and waits for the display.
    void present();
    /// The finished frame, rows from the top; valid until present(), without a window also after it.
    Bitmap capture() const;
    /// That frame is drawn at `scale` times the window's size, into `target()`.
    void saveNextFrame(std::string pngPath, int scale);
    uint32_t target() const { return pictureTarget; }  ///< the framebuffer that frames are drawn into

    /// A picture that changes while it is shown: web page, camera, photo. Rows from the top.
    uint32_t createTexture(int width, int height, bool blueFirst = false);
    /// `pixels` holds the whole picture; only the given part is taken over.
    void updateTexture(uint32_t texture, const uint8_t* pixels, int stride, int x, int y, int width, int height);
    void destroyTexture(uint32_t texture);
    int textureUpdates() const { return updates; }  ///< so far

private:
    void begin();
    static int onEvent(void* device, SDL_Event* event);
    void savePicture();

    DeviceOptions options;
    std::string wantedPicture;
    uint32_t pictureTarget = 0, pictureBuffers[2] = {};
    int pictureScale = 1;
    int updates = 0;
    SDL_Window* sdlWindow = nullptr;
    void* glContext = nullptr;
    uint32_t number = 0;  // of the context
    bool isOffscreen = false;
    bool software = false;
    bool failed = false;
};

}  // namespace engine
