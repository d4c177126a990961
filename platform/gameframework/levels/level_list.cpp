/*
 * Builds the paged list on which a player picks a level. The call awake() leads to show(), which
 * asks listingOf for the current world's listing and builds a fresh sheet: pages first, since the
 * arrows, the dots and the tiles' layout read them. The two arrows stand outside the sheet and
 * survive a change of world. Tiles keep references to the list's own listing and palette, so they
 * must not outlive it. A tap on an open tile ends in listing.play with the level's index.
 */
#include "platform/gameframework/levels/level_list.h"

#include "engine/data/settings.h"
#include "engine/draw/painter.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/look/hud.h"
#include "platform/look/pieces.h"
#include "platform/look/stamp.h"

namespace Tovani::Game {

using namespace engine;

namespace {

constexpr int mostStars = 3;  // whatever the settings say
constexpr float rowHeight = 252, leastHeight = 238;
// Must stay a multiple of the 4 columns, because addTile() takes a tile's column from its index
// over all pages.
constexpr int rememberedPage = 20;  // levels: a stored page is the same on taller screens

/// One level of the list.
class LevelTile : public engine::Button, public ShowsText {
public:
    enum Kind : uint8_t { Passed, Next, Locked };
    // Stars are read once, here, and -1 stands for a game without them; a picture is asked for
    // again at each draw.
    LevelTile(const look::Palette& palette, const LevelListing& listing, Kind kind, int index, Name friendIcon)
        : palette(palette),
          listing(listing),
          kind(kind),
          index(index),
          number(std::to_string(index + 1)),
          stars(listing.stars ? std::min(listing.stars(index), mostStars) : -1),
          rider(friendIcon) {
        onRefused = [this] {
            sounds().play("drop");
            object().shake(12, 0.3f);
        };
    }

    void draw(Painter& p) override {
        const Rect box = object().rect();
        // Measured from the middle of the screen: a tile 204 wide is skipped beyond 540 + 204 =
        // 744, so pages out of sight cost no picture calls.
        if (std::fabs(object().worldPosition().x - stage().screen().x / 2) > 540 + box.w) return;
        if (kind == Locked) {
            p.roundBox(box, 56, look::white.alpha(palette.dark ? 0.12f : 0.42f));
            if (listing.previewsAll) return drawLockedPreview(p, box);
            p.picture("ui/lock", box.centre(), 76, mix(palette.main, look::white, 0.25f).alpha(0.8f));
            return;
        }
        const float lip = kind == Next ? 18 : 12;
        if (kind == Next) {
            p.glow(box.centre(), {box.w * 0.95f, box.h * 0.9f}, look::sunLight.alpha(0.5f));
            look::pressable(p, box, 62, look::sunLight, look::sun, look::sunLip, lip, depth());
        } else {
            look::pressable(p, box, 56, palette.lit(), palette.main, palette.shaded(), lip, depth());
        }
        // The content sinks with the pressed key: at a depth of 1 by 16 on the next level's tile
        // and by 10 on a passed one.
        p.push({0, -(lip - 2) * depth()});
        // A listing with previewsAll must also have a picture: drawWindow() calls it untested, and
        // an empty std::function throws.
        if (kind == Next && listing.previewsAll) {
            drawWindow(p, {0, 32}, 140);
            p.picture(rider, {-46, box.y + 48}, 76);
            p.text(number, {40, box.y + 46}, look::round(54, look::ink));
        } else if (kind == Next) {
            p.picture(rider, {box.centre().x, box.top() - 72}, 150);
            p.text(number, {box.centre().x, box.y + 58}, look::round(72, look::ink));
        } else if (listing.picture) {
            drawPreview(p, box);
        } else if (stars < 0) {
            p.text(number, box.centre(), look::round(80, palette.onMain));
        } else {
            p.text(number, {box.centre().x, box.centre().y + 28}, look::round(80, palette.onMain));
            drawStars(p, {box.centre().x, box.y + 50}, 44, stars, palette.shaded());
        }
        p.pop();
    }
    void onPress(const Touch& touch) override {
        if (usable()) sounds().play("tap");
        engine::Button::onPress(touch);
    }
    std::string shownText() const override { return kind == Locked ? "" : number; }
    Rect shownBox() const override { return object().rect(); }

private:
    void drawWindow(Painter& p, Vec2 at, float side) const {
        p.roundBox(Rect::centred(at, {side, side}), 24, look::paper);
        // Pictures reach 100 from their origin, so 200 units shrink to about 110 in a window of
        // 126 and leave a margin of 8 on each side.
        p.push(at, 0, Vec2{side, side} / 229);
        listing.picture(p, index);
        p.pop();
    }
    void drawLockedPreview(Painter& p, Rect box) const {
        const Color faint = mix(palette.main, look::white, 0.1f);
        drawWindow(p, {0, 25}, 126);
        p.roundBox(Rect::centred({0, 25}, {126, 126}), 24, look::paper.alpha(0.55f));
        p.picture("ui/lock", {-34, box.y + 34}, 44, faint);
        p.text(number, {22, box.y + 33}, look::round(40, faint));
    }
    void drawPreview(Painter& p, Rect box) const {
        drawWindow(p, {0, 25}, 126);
        const float y = box.y + 36;
        // Without stars the number stands alone in the middle; with them it gets smaller and moves
        // left to make room.
        p.text(number, {stars < 0 ? 0.0f : -48.0f, y}, look::round(stars < 0 ? 48 : 36, palette.onMain));
        if (stars >= 0) drawStars(p, {32, y}, 28, stars, palette.shaded());
    }

    const look::Palette& palette;
    const LevelListing& listing;
    Kind kind;
    int index;
    std::string number;
    int stars;
    Picture rider;
};

/// A tap on a dot turns to its page.
class DotRow : public PageDots {
public:
    explicit DotRow(PageView& pages) : PageDots(pages), pages(pages) {}
    void fit() { object().sized(pitch() * static_cast<float>(pages.pages()), 64); }
    void onTap(const Touch& touch) override {
        // The row is exactly one pitch wide for each page, so the whole pitches left of the tap
        // are the page: 2.5 pitches in gives page 2.
        pages.goTo(static_cast<int>((toLocal(object(), touch.position).x - object().rect().x) / pitch()));
    }

private:
    float pitch() const { return 2 * radius + gap; }
    PageView& pages;
};

}  // namespace

LevelList& LevelList::onto(Shell& shell, LevelListing listing) {
    // A single world whose function ignores its argument, so turn() has no other world to lead to.
    return ofWorlds(shell, 1, 0, [listing = std::move(listing)](int) { return listing; });
}

LevelList& LevelList::ofWorlds(Shell& shell, int worlds, int first, std::function<LevelListing(int)> listingOf) {
    return shell.canvas().child("Levels").stretched().add<LevelList>(shell, worlds, first, std::move(listingOf));
}

void LevelList::awake() { show(); }

void LevelList::show() {
    if (sheet) sheet->destroy();
    sheet = object().child("Sheet").stretched();
    // The arrows are siblings that outlive the sheet; index 0 puts each new sheet before them
    // again.
    sheet->setSiblingIndex(0);
    listing = listingOf(world);
    addPages();
    addHeader();
    addArrows();
    if (!listing.locked.empty()) addLock();
    // Sets the arrows for the new pages at once instead of at the next frame.
    update();
}

void LevelList::update() {
    // An arrow goes only at the very ends: on page 0 of world 1 the left one stays, as it leads
    // back to world 0.
    before->setActive(pages->page() > 0 || world > 0);
    behind->setActive(pages->page() < pages->pages() - 1 || world < worlds - 1);
}

bool LevelList::onBack() {
    listing.back ? listing.back() : shell.goHome();
    return true;
}

void LevelList::addHeader() {
    const float top = look::Hud::topInset() + 80;
    look::iconButton(*sheet, {104, top}, "ui/left", [this] { onBack(); });
    const TextStyle style = look::round(84, palette.text());
    // The pill's left edge is at 922 - 110 = 812. A label 592 wide around 488 ends at 784, while
    // around 540 it would end at 836.
    const float middle =
        measureText(listing.title, style).x > 520 ? 488 : 540;  // a long title keeps clear of the stars
    look::label(*sheet, {middle, top - 4}, listing.title, style, 592);
    if (!listing.chapter.empty())
        look::label(*sheet, {middle, top + 68}, listing.chapter, look::body(40, palette.text()), 560);
    // Without stars the pill counts the levels passed.
    int collected = listing.stars ? 0 : std::clamp(listing.next, 0, listing.count);
    // The clamp keeps a negative answer for a level from lowering the sum; without a stars
    // function the loop doesn't run.
    for (int i = 0; listing.stars && i < listing.count; ++i) collected += std::clamp(listing.stars(i), 0, mostStars);
    Object& pill = look::place(*sheet, 922, top, {220, 112});
    pill.add<look::Card>(56.0f);
    look::sprite(pill, {48, 56}, listing.stars ? "star" : "trophy", 60);
    look::label(pill, {146, 56}, std::to_string(collected), look::round(54, look::ink), 112);
}

// An inset above 16 lifts the line: none gives 120, 34 gives 138.
float LevelList::buttonLine() { return std::max(120.0f, stage().bottomInset + 104); }

void LevelList::addPages() {
    const float top = look::Hud::topInset() + 260, height = stage().screen().y - top - buttonLine() - 116;
    // Whole rows only: a height of 1300 holds 5 rows of at least 238, thus 20 levels. One row must
    // fit, since perPage is the step of the loop below and a divisor.
    perPage = columns * static_cast<int>(height / leastHeight);
    if (!listing.pageKey.empty()) perPage = std::min(perPage, rememberedPage);
    Object& window = look::place(*sheet, 540, top + height / 2, {1080, height}, "Pages");
    pages = window.add<PageView>();
    for (int from = 0; from < listing.count; from += perPage) {
        Object& page = pages->addPage();
        for (int i = from; i < std::min(from + perPage, listing.count); ++i) addTile(page, i);
    }
    const std::string& key = listing.pageKey;
    // A stored page goes before the page of the next level, which for level index 45 at 20 a page
    // is page 2.
    pages->goTo(key.empty() ? listing.next / perPage : settings().getInt(key, listing.next / perPage), false);
    // The key is captured as a copy, because show() replaces the listing it comes from.
    pages->onPageChanged = [key, shown = look::Stamp::now()](int page) {
        if (shown.since() > 0.1f) sounds().play("whoosh", {.volume = 0.5f});  // not for the page that it opens on
        if (!key.empty()) settings().setInt(key, page);
    };
}

void LevelList::addArrows() {
    const float y = buttonLine();
    if (!before) {  // they stay when another world's pages come: who leafs through them taps quickly
        before = look::iconButton(object(), {}, "ui/left", [this] { turn(-1); }).object().anchored({0, 0}).at(104, y);
        behind = look::iconButton(object(), {}, "ui/right", [this] { turn(1); }).object().anchored({1, 0}).at(-104, y);
    }
    if (!listing.goOn.empty()) {
        Object& place = sheet->child("Confirm").sized(560, 106).anchored({0.5f, 0}).at(0, y);
        // When all levels are passed, next may equal count; the button then plays the last level,
        // index 39 of 40.
        place.add<look::Button>(look::ButtonLook{.kind = look::Kind::Go, .text = listing.goOn, .icon = "ui/play"})
            .onTapped = [this] { listing.play(std::min(listing.next, listing.count - 1)); };
    }
    if (pages->pages() < 2) return;
    // The dots take the arrows' line, or stand 88 above it when the button already fills that
    // line.
    auto& dots = sheet->child("Dots").anchored({0.5f, 0}).at(0, listing.goOn.empty() ? y : y + 88).add<DotRow>(*pages);
    dots.dot = look::white.alpha(0.5f);
    dots.marked = look::white;
    if (pages->pages() > 10) dots.gap = 20;
    // Comes after the gap is set, since the row's width and its tap positions follow from the
    // pitch.
    dots.fit();
}

// The tiles behind this card are all locked too, as addTile() opens none while the listing has a
// locked text.
void LevelList::addLock() {
    Object& card = sheet->child("Locked").sized(760, 340).with<look::Card>(72).with<Blocker>();
    look::sprite(card, {380, 120}, "locked", 140);
    look::label(card, {380, 252}, listing.locked, look::round(look::sectionSize), 680);
}

void LevelList::addTile(Object& page, int index) {
    // A level that isn't open never counts as next, so the friend can't sit on a locked tile.
    const bool open = listing.locked.empty() && listing.open(index), next = open && index == listing.next;
    // For 5 rows, a height of 1200 lacks 60 and the pitch drops to 240, never below leastHeight.
    // With 1700 the spare 440 is split into 7 shares of about 63: one above the first row, four
    // between the rows, two below. A spare under 252 stays at the bottom.
    const float rows = static_cast<float>(perPage / columns), spare = pages->object().size().y - rows * rowHeight;
    // What is left over or missing is shared out.
    const float pitch = rowHeight + (spare < 0 ? spare / rows : spare < rowHeight ? 0 : spare / (rows + 2));
    // At 20 a page, index 27 falls in column 3 and, as the 7th after its page's first, in row 1.
    const float x = 186 + 236 * static_cast<float>(index % columns),
                y = 144 + (pitch - rowHeight) + pitch * static_cast<float>(index % perPage / columns);
    const auto kind = next ? LevelTile::Next : open ? LevelTile::Passed : LevelTile::Locked;
    Object& tile = look::place(page, x, y, next ? Vec2{228, 232} : Vec2{204, 204}, "Level");
    auto& button = tile.add<LevelTile>(palette, listing, kind, index, shell.spec.friendIcon);
    button.setUsable(open);
    button.onTapped = [this, index] { listing.play(index); };
    if (next) tile.ordered(1);
}

void LevelList::turn(int by) {
    const int page = pages->page() + by;
    if (page >= 0 && page < pages->pages()) return pages->goTo(page);
    // Played by hand, because the new pages keep silent for their first 0.1 seconds. The new world
    // opens on its stored page or that of its next level, whichever way the player came.
    sounds().play("whoosh", {.volume = 0.5f});
    world = std::clamp(world + by, 0, worlds - 1);
    show();
}

}  // namespace Tovani::Game
