#pragma once
#include <functional>
#include <string>

#include "engine/scene/object.h"
#include "engine/ui/page_view.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

/// What a game's level list shows. Levels are asked for by index.
struct LevelListing {
    std::string title, chapter;
    const char* friendIcon = "";  ///< sits on the level to be played next
    int count = 0;
    int next = 0;
    std::function<bool(int)> open;
    std::function<int(int)> stars;  ///< 0 to 3 of a passed level
    std::function<void(int)> play;
    std::function<void()> back;
};

/// Pages of levels: passed ones with their stars, the next one large and yellow, the others locked.
class LevelList : public engine::Behaviour {
public:
    static LevelList& onto(engine::Object& canvas, const look::Palette& palette, LevelListing listing);

    explicit LevelList(const look::Palette& palette, LevelListing listing)
        : palette(palette), listing(std::move(listing)) {}

    void awake() override;
    bool onBack() override;

private:
    static constexpr int columns = 4, rows = 5, perPage = columns * rows;

    void addHeader();
    void addPages();
    void addTile(engine::Object& page, int index);
    void turn(int by);

    const look::Palette& palette;
    LevelListing listing;
    engine::Ref<engine::PageView> pages;
};

}  // namespace Tovani::Game
