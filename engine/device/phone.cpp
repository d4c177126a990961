/*
 * Holds the app's one Phone and does through SDL what needs no platform code; without SDL's video
 * part those calls do nothing.
 */
#include "engine/device/phone.h"

#include <SDL.h>

namespace engine {

static std::unique_ptr<Phone>& held() {
    static std::unique_ptr<Phone> phone;
    return phone;
}

// setPhone() must have come first, since the holder starts out empty.
Phone& phone() { return *held(); }
void setPhone(std::unique_ptr<Phone> phone) { held() = std::move(phone); }

void Phone::copyText(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Phone::copiedText() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return {};
    // SDL hands over a copy that the caller must release with SDL_free.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Phone::openInBrowser(const std::string& address) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    // The driver's name is null before video starts, so the check above has to come first.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver != "offscreen" && driver != "dummy") SDL_OpenURL(address.c_str());
}

void Phone::keepAwake(bool on) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (on) SDL_DisableScreenSaver();
    else SDL_EnableScreenSaver();
}

}  // namespace engine
