#pragma once
#include <functional>
#include <string>

#include "engine/ui/page_view.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// What a game's level list shows. Levels are asked for by index.
struct LevelListing {
    std::string title, chapter;
    int count = 0;
    int next = 0;  ///< to be played next; the game's friend sits on it
    std::function<bool(int)> open;
    std::function<int(int)> stars;  ///< 0 to 3 of a passed level
    std::function<void(int)> play;
};

/// Pages of levels: passed ones with their stars, the next one large and yellow, the others locked.
class LevelList : public engine::Behaviour {
public:
    static LevelList& onto(Shell& shell, LevelListing listing);

    LevelList(Shell& shell, LevelListing listing) : shell(shell), palette(shell.palette), listing(std::move(listing)) {}

    void awake() override;
    bool onBack() override;

private:
    static constexpr int columns = 4;
    int perPage = 0;  ///< taller screens have more rows

    void addHeader();
    void addPages();
    void addTile(engine::Object& page, int index);
    void turn(int by);

    Shell& shell;
    const look::Palette& palette;
    LevelListing listing;
    engine::Ref<engine::PageView> pages;
};

}  // namespace Tovani::Game
