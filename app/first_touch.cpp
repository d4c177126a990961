#include "app/first_touch.h"

#include <SDL.h>

#include "engine/scene/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/visible_texts.h"

namespace app {

using namespace engine;

namespace {

constexpr int patience = 600;  // frames

std::string sight(const std::vector<VisibleText>& texts) {
    std::string all;
    for (auto& t : texts) all += t.text + '\n';
    return all;
}

void push(uint32_t type, Vec2 at) {
    SDL_Event e{};
    e.type = type;
    e.button.button = SDL_BUTTON_LEFT;
    e.button.x = static_cast<int>(at.x);
    e.button.y = static_cast<int>(at.y);
    SDL_PushEvent(&e);
}

}  // namespace

FirstTouch::Result FirstTouch::step(Vec2 window) {
    if (++frames > patience) return Silent;
    auto texts = visibleTexts();
    if (touchedAt) return frames > touchedAt + 5 && sight(texts) != before ? Answered : Waiting;
    if (frames < 60) return Waiting;  // until the first motions are over
    auto button = std::find_if(texts.rbegin(), texts.rend(),
                               [](const VisibleText& t) { return t.object && t.object->findAbove<Button>(); });
    if (button == texts.rend()) return Waiting;
    Vec2 at = (button->box.centre() - stage().screen() / 2) * (window.y / stage().screen().y);
    at = {window.x / 2 + at.x, window.y / 2 - at.y};
    push(SDL_MOUSEBUTTONDOWN, at);
    push(SDL_MOUSEBUTTONUP, at);
    before = sight(texts);
    touchedAt = frames;
    return Waiting;
}

}  // namespace app
