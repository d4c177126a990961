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
    int next = 0;  ///< to be played next; the game's friend sits on it, if it is open
    std::function<bool(int)> open;
    std::function<int(int)> stars = {};  ///< 0 to 3 of a passed level; none: the game gives no stars
    std::function<void(int)> play;
    /// A preview on an open level's tile, within 100 of (0, 0). Only tiles in sight are asked, but in every frame.
    std::function<void(engine::Painter&, int)> picture = {};
    bool previewsAll = false;         ///< the next level and the locked ones show theirs too
    std::string locked = {};          ///< when the whole list is still shut: what would open it
    std::string goOn = {};            ///< the text of a button that plays the next level, whichever page is shown
    std::string pageKey = {};         ///< a settings key: the list opens on the page that it was last turned to
    std::function<void()> back = {};  ///< in place of the way to the home scene
};

/// In a side scene without a title: `LevelList::onto(shell, {.title = …, .count = 40, .next = passed, …})`.
/// Pages of levels: passed ones with their stars, the next one large and yellow, the others locked.
class LevelList : public engine::Behaviour {
public:
    static LevelList& onto(Shell& shell, LevelListing listing);

    /// One list for each world, counted from 0: the arrows lead from a world's last page to the next world.
    static LevelList& ofWorlds(Shell& shell, int worlds, int first, std::function<LevelListing(int world)> listingOf);

    LevelList(Shell& shell, int worlds, int world, std::function<LevelListing(int)> listingOf)
        : shell(shell), palette(shell.palette), worlds(worlds), world(world), listingOf(std::move(listingOf)) {}

    /// The middle of the arrows, counted from the screen's lower edge: a game's own buttons may stand between them.
    static float buttonLine();

    void awake() override;
    void update() override;
    bool onBack() override;

private:
    static constexpr int columns = 4;
    int perPage = 0;  ///< taller screens have more rows

    void show();
    void addHeader();
    void addArrows();
    void addLock();
    void addPages();
    void addTile(engine::Object& page, int index);
    void turn(int by);

    Shell& shell;
    const look::Palette& palette;
    int worlds, world;
    std::function<LevelListing(int)> listingOf;
    LevelListing listing;
    engine::Ref<engine::Object> sheet, before, behind;
    engine::Ref<engine::PageView> pages;
};

}  // namespace Tovani::Game
