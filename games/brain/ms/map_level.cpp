/*
 * Builds the level map as a row of pages and fills each with a trail and ten tiles. A tap on an
 * open tile loads that level, while the browse button lays a MoveCamera over the canvas. Tiles and
 * stars are set up once in awake(); update() only shows or hides the two arrows to suit the
 * current page.
 */
#include "games/brain/ms/map_level.h"

#include "engine/scene/stage.h"
#include "games/brain/ms/canyon.h"
#include "games/brain/ms/move_camera.h"
#include "games/brain/ms/progress.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::MS {

using namespace engine;

namespace {

// levelCount must be a multiple of perPage. With 251 levels awake() would add a 26th page with
// tiles up to 260, while maxPage stayed at 25.
constexpr int perPage = 10, maxPage = levelCount / perPage;

Vec2 stopAt(int slot) {
    constexpr Vec2 stops[perPage] = {{-330, -480}, {0, -440},   {330, -380}, {270, -110}, {-40, -130},
                                     {-340, -40},  {-290, 230}, {20, 190},   {330, 260},  {110, 500}};
    return stops[slot];
}

}  // namespace

void MapLevel::awake() {
    shell.field();  // the canyon
    pages = &object().child("Pages").stretched().add<PageView>();
    for (int first = 1; first <= levelCount; first += perPage) {
        Object& page = pages->addPage();
        page.child("Trail").add<look::Drawing>([this, &page](Painter& p, Rect) {
            // Skips the trail of pages whose centre is more than 1080 from x 540, so distant pages
            // cost no line drawing.
            if (std::fabs((page.world() * page.rect().centre()).x - 540) > 1080) return;
            for (int slot = 1; slot < perPage; ++slot)
                p.line(stopAt(slot - 1), stopAt(slot), 26, shell.palette.shaded());
        });
        for (int level = first; level < first + perPage; ++level) addLevel(page, level);
    }
    const auto arrow = [this](float side, const char* icon) {
        const auto turn = [this, side] {
            // `side` is both the page step and the side of the screen; the clamp keeps the page
            // within 0 to 24.
            pages->goTo(std::clamp(pages->page() + static_cast<int>(side), 0, maxPage - 1));
        };
        return &look::iconButton(object(), {}, icon, turn)
                    .object()
                    .anchored({0.5f, 0})
                    .at(436 * side, stage().bottomInset + 120);
    };
    left = arrow(-1, "ui/left");
    right = arrow(1, "ui/right");
    object()
        .child("Browse")
        .sized(400, 106)
        .anchored({0.5f, 0})
        .at(0, stage().bottomInset + 120)
        .add<look::Button>(look::ButtonLook{.text = "逐关浏览", .icon = "ui/eye"})
        .onTapped = [this] {
        // Starts at the page's first level, but no further than the newest open one: the third
        // page gives 21, or 17 if only 17 are open. MoveCamera relies on an open level.
        const int first = std::min(pages->page() * perPage + 1, LevelUnlock(shell.user()));
        shell.canvas().child("Browser").stretched().add<MoveCamera>(shell, first);
    };
}

void MapLevel::addLevel(Object& page, int level) {
    const look::Palette& palette = shell.palette;
    const int newest = LevelUnlock(shell.user()), stars = latestStars(level);
    Object& stop = page.child("Level").sized(190, 180).at(stopAt((level - 1) % perPage));
    // The level, stars and newest level are captured by value, so progress made later does not
    // show on a tile already built.
    auto& tile = stop.add<look::TileButton>(concat(level), [=, &palette](Painter& p, Rect face) {
        const Vec2 at = face.centre();
        p.text(concat(level), at + Vec2{0, 28}, look::round(72, level > newest ? look::ink2 : look::ink));
        if (level > newest) p.picture("ui/lock", at - Vec2{0, 44}, 52, palette.lit());
        else drawStars(p, at - Vec2{0, 44}, 46, stars, level == newest ? look::sunLip.alpha(0.4f) : look::sand);
        if (level == newest) p.picture("kangaroo", at + Vec2{96, 80}, 130);
    });
    // LevelUnlock() stops at levelCount, so once all levels are done the last one keeps the
    // highlight.
    if (level == newest) tile.color = look::sunLight, tile.lip = look::sunLip;
    if (level > newest) tile.color = look::line;
    tile.setUsable(level <= newest);
    tile.onTapped = [this, level] { LoadLevel(shell, level); };
}

void MapLevel::update() {
    left->setActive(pages->page() > 0);
    right->setActive(pages->page() + 1 < maxPage);
}

}  // namespace Tovani::Game::Brain::MS
