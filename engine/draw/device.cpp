/*
 * Opens a window or an unseen surface with an OpenGL ES 3 context, hands finished frames on and
 * looks after textures that change. open() has to succeed first; createTexture() and
 * saveNextFrame() call it themselves. `opened` is the device that open() made current last, and
 * context() takes its number from there. A saved picture spans two calls: saveNextFrame() sets up
 * a framebuffer and a scale, drawableSize() and target() report them while the frame is drawn, and
 * present() writes the file and resets both.
 */
#include "engine/draw/device.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <cstdlib>
#include <cstring>

#include "engine/assets/png.h"
#include "engine/core/log.h"
#include "engine/draw/software_heap.h"

namespace engine {
namespace {

constexpr int titleHeight = 40;  // of a window, at most

bool hasDisplay() {
#ifdef __ANDROID__
    return true;
#else
    auto set = [](const char* name) {
        const char* value = std::getenv(name);
        return value && *value;
    };
    return set("DISPLAY") || set("WAYLAND_DISPLAY") || set("SDL_VIDEODRIVER");
#endif
}

/// Where the display that is named doesn't answer, SDL draws for nobody.
bool drawsUnseen() {
    return !std::getenv("SDL_VIDEODRIVER") && std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") == 0;
}

Device* opened = nullptr;

}  // namespace

Device* Device::current() { return opened; }
uint32_t Device::context() { return opened ? opened->number : 0; }

bool Device::open() {
    if (glContext) {
        // Each device has its own context: open() on one that isn't current switches OpenGL over
        // to it.
        if (std::exchange(opened, this) != this) SDL_GL_MakeCurrent(sdlWindow, glContext);
        return true;
    }
    if (failed) return false;
    // Set before the attempt and cleared only at its end, so every early return leaves it set:
    // later calls answer false at once and don't fill the log.
    failed = true;

    isOffscreen = options.offscreen || !hasDisplay();
    if (isOffscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // Phone::keepAwake() forbids it
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        logError(std::string("no display can be opened: ") + SDL_GetError());
        return false;
    }
    if (!isOffscreen && drawsUnseen()) {
        logError("the display that DISPLAY or WAYLAND_DISPLAY names can't be opened");
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    // These are wishes for a window and context still to be made; set afterwards they would change
    // nothing here.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_RED_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_GREEN_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_BLUE_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    int width = options.width, height = options.height, y = SDL_WINDOWPOS_CENTERED;
    // A window too tall for the screen shrinks in its own proportions. With 540 by 960 wanted and
    // 760 usable rows, the height becomes 720 and the width 540 * 720 / 960 = 405.
    if (SDL_Rect room; !isOffscreen && SDL_GetDisplayUsableBounds(0, &room) == 0) {
        height = std::min(height, room.h - titleHeight);
        width = options.width * height / options.height;
        y = room.y + (room.h - titleHeight - height) / 2;
    }
    sdlWindow = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, y, width, height, flags);
    if (!sdlWindow || !SDL_GL_CreateContext(sdlWindow)) {
        logError(std::string("OpenGL ES 3 is missing here: ") + SDL_GetError());
        return false;
    }
    auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    software = renderer && std::strstr(renderer, "llvmpipe");
    if (software) keepMemoryReady();
    begin();
    SDL_AddEventWatch(onEvent, this);
    failed = false;
    opened = this;
    return true;
}

// Runs for the first context and again when SDL reports that it was replaced. All devices share
// the counter, so a new context gets a new number. The framebuffer's name is dropped without
// deleting it, since it meant something only in the old context.
void Device::begin() {
    static uint32_t contexts = 0;
    number = ++contexts;
    glContext = SDL_GL_GetCurrentContext();
    SDL_GL_SetSwapInterval(options.vsync && !isOffscreen ? 1 : 0);
    pictureTarget = 0, pictureScale = 1;
}

int Device::onEvent(void* device, SDL_Event* event) {
    if (event->type == SDL_RENDER_DEVICE_RESET) static_cast<Device*>(device)->begin();
    return 0;
}

// The event watch holds a bare pointer to this object and must go with it. The context is deleted
// before its window. A window exists only where the video subsystem was started, so it decides
// whether that is quit.
Device::~Device() {
    if (opened == this) opened = nullptr;
    SDL_DelEventWatch(onEvent, this);
    if (glContext) SDL_GL_DeleteContext(glContext);
    if (sdlWindow) {
        SDL_DestroyWindow(sdlWindow);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
}

void Device::drawableSize(int& width, int& height) const {
    width = options.width, height = options.height;
    if (sdlWindow) SDL_GL_GetDrawableSize(sdlWindow, &width, &height);
    width *= pictureScale, height *= pictureScale;
}

void Device::saveNextFrame(std::string pngPath, int scale) {
    if (pictureTarget || !open()) return;
    wantedPicture = std::move(pngPath);
    // Has to be set before drawableSize(), which multiplies by it: a window of 540 by 960 at scale
    // 2 gives buffers of 1080 by 1920.
    pictureScale = scale;
    int width = 0, height = 0;
    drawableSize(width, height);
    GLint alphaBits = 0;  // smoothed meshes are copied in the window's format
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glGetIntegerv(GL_ALPHA_BITS, &alphaBits);
    glGenFramebuffers(1, &pictureTarget);
    glGenRenderbuffers(2, pictureBuffers);
    glBindFramebuffer(GL_FRAMEBUFFER, pictureTarget);
    const auto attach = [&](GLuint buffer, GLenum format, GLenum place) {
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorage(GL_RENDERBUFFER, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    };
    attach(pictureBuffers[0], alphaBits ? GL_RGBA8 : GL_RGB8, GL_COLOR_ATTACHMENT0);
    attach(pictureBuffers[1], GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
}

// The window gets the same frame, made smaller.
void Device::savePicture() {
    const Bitmap picture = capture();
    writePng(picture, wantedPicture);
    // capture() has left the picture bound for reading as well as drawing. Only the drawing side
    // moves to the window, so the blit still reads the picture.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, picture.w, picture.h, 0, 0, picture.w / pictureScale, picture.h / pictureScale,
                      GL_COLOR_BUFFER_BIT, GL_LINEAR);
    glDeleteFramebuffers(1, &pictureTarget);
    glDeleteRenderbuffers(2, pictureBuffers);
    pictureTarget = 0, pictureScale = 1;
}

void Device::present() {
    if (pictureTarget) savePicture();
    if (!glContext) return;
    // No display holds the frames back here. Left to queue up, dozens of them would be waited for by the one frame that
    // next changes a texture.
    if (isOffscreen) glFinish();
    else SDL_GL_SwapWindow(sdlWindow);
    if (software) keepMemoryReady();
}

Bitmap Device::capture() const {
    if (!glContext) return {};
    Bitmap result;
    drawableSize(result.w, result.h);
    std::vector<uint8_t> rows(size_t(result.w) * result.h * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, pictureTarget);
    glReadPixels(0, 0, result.w, result.h, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    result.rgba.resize(rows.size());
    size_t stride = size_t(result.w) * 4;
    // OpenGL delivers the bottom row first, a Bitmap starts at the top.
    for (int y = 0; y < result.h; ++y)
        std::memcpy(&result.rgba[y * stride], &rows[(result.h - 1 - y) * stride], stride);
    for (size_t i = 3; i < result.rgba.size(); i += 4) result.rgba[i] = 255;
    return result;
}

uint32_t Device::createTexture(int width, int height, bool blueFirst) {
    if (!open()) return 0;
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // The bytes are uploaded as they come; the texture swaps red and blue when it is read, which
    // spares converting each pixel.
    if (blueFirst) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
    }
    return texture;
}

void Device::updateTexture(uint32_t texture, const uint8_t* pixels, int stride, int x, int y, int width, int height) {
    if (!texture || width <= 0 || height <= 0) return;
    ++updates;
    glBindTexture(GL_TEXTURE_2D, texture);
    // OpenGL counts the row length in pixels, while the stride is in bytes. With a stride of 400,
    // x 10 and y 5, reading starts at byte 5 * 400 + 10 * 4 = 2040.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, stride / 4);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels + size_t(y) * stride + size_t(x) * 4);
    // The setting belongs to the context and would skew later uploads; 0 means rows as long as the
    // uploaded part.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

void Device::destroyTexture(uint32_t texture) {
    if (texture && glContext) glDeleteTextures(1, &texture);
}

}  // namespace engine
