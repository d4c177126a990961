/*
 * Builds the main menu and the two lists that lead from categories to levels. The main screen
 * creates its buttons once in awake(); their faces read the screen's fields whenever they are
 * drawn, so OnShowing() and update() only need to change those fields. The lists are rebuilt at
 * each showing, with beginList() first and then one addRow() for each entry, so that progress made
 * in between shows up. A category's name is passed along as the data of the next screen.
 */
#include "games/brain/wg/menu_screens.h"

#include "engine/scene/stage.h"
#include "engine/ui/scroll_view.h"
#include "games/brain/wg/breakfast.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

namespace {

/// A picture at the left, a text, and a smaller one below it.
void drawEntry(Painter& p, Rect face, Name icon, std::string_view text, std::string_view note,
               Color color = look::ink) {
    const float y = face.centre().y, x = face.x + face.h + 24;
    // The text colour doubles as the state: anything but look::ink also fades the icon.
    p.picture(Picture(icon), Vec2{face.x + face.h * 0.58f, y}, face.h * 0.66f,
              white.alpha(color == look::ink ? 1 : 0.45f));
    // Without a note the text sits alone on the middle line. With one, the text moves up and the
    // note goes beneath, as y grows upwards here.
    if (note.empty()) return p.text(text, {x, y}, look::round(look::rowTitleSize, color, Align::Left));
    p.text(text, {x, y + 30}, look::round(64, color, Align::Left));
    p.text(note, {x, y - 42}, look::body(40, color.alpha(0.75f), Align::Left));
}

void drawMark(Painter& p, Rect face, const char* icon, Color color) {
    p.picture(icon, Vec2{face.right() - 80, face.centre().y}, 72, color);
}

void makeYellow(look::TileButton& button) { button.color = look::sun, button.lip = look::sunLip; }

}  // namespace

void UIScreenMain::awake() {
    const auto add = [this](float y, std::string text, look::TileButton::Face face) {
        return &object().child().sized(888, 184).at(0, y).add<look::TileButton>(std::move(text), std::move(face));
    };
    // The face uses continueButton itself, which is only assigned once add() returns. That works
    // because the face is merely stored here and drawn later.
    continueButton = add(-300, "", [this](Painter& p, Rect face) {
        drawEntry(p, face, continueBtnCategory->icon, continueButton->text, continueBtnBottomText);
        drawMark(p, face, "ui/play", look::ink);
    });
    makeYellow(*continueButton);
    continueButton->onTapped = [this] {
        play([this] { return manager.StartLevel(continueBtnCategory->name, continueBtnLevelIndex); });
    };
    dailyPuzzleButton = add(-520, "每日一题", [this](Painter& p, Rect face) {
        // An empty timeText means that the puzzle is open; update() keeps it current.
        const bool open = timeText.empty();
        drawEntry(p, face, DailyPuzzleInfo.icon, DailyPuzzleInfo.displayName, open ? "完成就送 1 个提示" : timeText,
                  open ? look::ink : look::ink2);
        drawMark(p, face, open ? "ui/right" : "ui/time", look::ink2);
    });
    dailyPuzzleButton->onTapped = [this] { play([this] { return manager.StartDailyPuzzle(); }); };
    dailyPuzzleButton->onRefused = [] { toast("今天的做完了，明天再来"); };
    const auto small = [this](float x, const char* icon, std::string text) -> look::Button& {
        return object().child().sized(432, 120).at(x, -710).add<look::Button>(
            look::ButtonLook{.text = text, .icon = icon});
    };
    small(-228, "ui/grid", "分类").onTapped = [this] { screens.Show("categories", {}); };
    small(228, "ui/cart", "商店").onTapped = [this] { HintShop::open(shell); };
    object().child("Parrot").at(380, 170).add<look::Friend>("parrot", 290);
}

void UIScreenMain::OnShowing(std::string_view) {
    progress = static_cast<float>(manager.totalCompleted()) / GameManager::totalLevels;
    // A daily puzzle is not resumed from this button, as it has a button of its own.
    const bool resumes = !manager.ActiveCategory.empty() && !manager.isDaily();
    continueButton->text = resumes ? "CONTINUE" : "PLAY";
    continueBtnCategory = resumes ? GetCategoryInfo(manager.ActiveCategory) : categoryInfos;
    continueBtnLevelIndex = resumes ? manager.ActiveLevelIndex : 0;
    for (const CategoryInfo& category : categoryInfos) {
        // While resuming, every category is skipped and the choice above stands. Otherwise the
        // first category with an unfinished level wins: if the first is complete and the second
        // has 3 levels done, the button offers index 3, shown as level 4. When all are complete it
        // stays at the first level of the first category.
        if (resumes || manager.firstOpenLevel(category) == category.levelCount) continue;
        continueBtnCategory = &category, continueBtnLevelIndex = manager.firstOpenLevel(category);
        break;
    }
    continueBtnBottomText = concat(continueBtnCategory->displayName, " LEVEL ", continueBtnLevelIndex + 1);
}

std::optional<look::Readings> UIScreenMain::readings() const {
    return look::Readings{.score = std::string(shell.spec.title),
                          .best = concat("本次 ", shell.user().level, " 关 · 最佳 ", shell.user().best_level, " 关"),
                          .progress = progress};
}

void UIScreenMain::update() {
    const TimeSpan left = manager.NextDailyPuzzleAt - DateTime::now();
    // The time left is formatted as if it were a time of day, so 90 minutes read 01:30:00. Whole
    // days would not show.
    timeText = left.ticks() > 0 ? DateTime(left.ticks()).format("HH:mm:ss") : "";
    dailyPuzzleButton->setUsable(timeText.empty());
}

// The ring of progress is jam on the rim of a plate.
void UIScreenMain::draw(Painter& p) {
    const Vec2 plate{0, 130};
    drawBiscuitWord(p, {0, 520}, 140, "WORDS");
    p.glow(plate - Vec2{0, 30}, {310, 310}, shell.palette.deep.alpha(0.35f));
    p.circle(plate - Vec2{0, 14}, 260, look::sand);
    p.circle(plate, 260, white);
    p.ring(plate, 208, 44, mix(white, shell.palette.pop, 0.24f));
    // One end stays at 90 degrees while the other moves back: progress 0.25 spans 0 to 90, a
    // quarter of the ring.
    if (progress > 0) p.arc(plate, 208, 44, 90 - 360 * progress, 90, jam);
    p.text(concat(std::lround(progress * 100), "%"), plate, look::round(124, shell.palette.deep));
    p.picture("hot-beverage", Vec2{-385, 220}, 210);
    p.picture("croissant", Vec2{370, -50}, 190, white, -12);
    p.picture("strawberry", Vec2{-400, -70}, 120, white, 10);
}

bool ListScreen::onBack() {
    if (!shell.playing()) return false;
    // While screens are changing the press does nothing, yet it still counts as handled. Only when
    // the shell isn't playing is it passed on.
    if (!screens.busy()) screens.Show(back, {.fromLeft = true});
    return true;
}

void ListScreen::beginList(std::string_view title, Name backTo, int rows, float rowHeight, int rowInSight) {
    back = backTo, height = rowHeight;
    // The same screen can be shown again, so the old page goes first, or its rows would lie under
    // the new ones.
    if (page) page->destroy();
    page = object().child("Page").stretched();
    // The list fills what is left below the header. With a screen 2000 high and a header at 200,
    // window is 1700 and its centre lies at 1150, reaching from 300 to the bottom edge.
    const float header = look::Hud::topInset() + 80, window = stage().screen().y - header - 100;
    look::iconButton(*page, {104, header}, "ui/left", [this] { onBack(); });
    look::label(*page, {540, header - 4}, std::string(title), look::round(84, shell.palette.text()), 640);
    auto& list = look::place(*page, 540, header + 100 + window / 2, {1080, window}).add<ScrollView>();
    // Must match the row spacing in addRow(): each row takes its height plus a gap of 32.
    content = list.content().sized(1080, (height + 32) * rows + 72 + stage().bottomInset);
    // Leaves room for three rows above the wanted one. Row 10 with a height of 136 scrolls to 168
    // * 7 = 1176; for rows 0 to 2 the offset passed is negative.
    list.scrollTo({0, (height + 32) * (rowInSight - 3)}, false);
}

look::TileButton& ListScreen::addRow(std::string text, look::TileButton::Face face) {
    // The place follows from the number of children, so content may hold nothing but rows. The
    // third row at height 136 is centred at 168 * 2.5 = 420.
    const float y = (height + 32) * (content->childCount() + 0.5f);
    return look::place(*content, 540, y, {984, height}).add<look::TileButton>(std::move(text), std::move(face));
}

void UIScreenCategories::OnShowing(std::string_view) {
    beginList("分类", "main", std::ssize(categoryInfos), 172, 0);
    for (const CategoryInfo& category : categoryInfos) {
        const int completed = manager.GetCompletedLevelCount(category);
        const bool done = completed == category.levelCount;
        const auto infoText =
            concat("SIZE: ", category.description, " - LEVELS: ", completed, "/", category.levelCount);
        // The face outlives this loop, so infoText and done are copied. The category may be held
        // by reference because it is an element of categoryInfos.
        addRow(std::string(category.displayName), [&category, infoText, done](Painter& p, Rect face) {
            drawEntry(p, face, category.icon, category.displayName, infoText);
            drawMark(p, face, done ? "ui/check-circle" : "ui/right", done ? look::leaf : look::ink2);
        }).onTapped = [this, &category] { screens.Show("category_levels", {.data = std::string(category.name)}); };
    }
}

void UIScreenCategoryLevels::OnShowing(std::string_view categoryName) {
    // The name must belong to a known category, since the result is used without a test.
    const CategoryInfo& category = *GetCategoryInfo(categoryName);
    // Levels below open are done and those above it are locked. In a completed category open
    // equals levelCount, so every row gets a check mark and none turns yellow.
    const int open = manager.firstOpenLevel(category);
    beginList(category.displayName, "categories", category.levelCount, 136, open);
    for (int level = 0; level < category.levelCount; ++level) {
        const std::string levelText = concat(category.displayName, " - LEVEL ", level + 1);
        auto& row = addRow(levelText, [=, &category](Painter& p, Rect face) {
            drawEntry(p, face, category.icon, levelText, "", level > open ? look::ink2 : look::ink);
            if (level < open) drawMark(p, face, "ui/check-circle", look::leaf);
            else
                drawMark(p, face, level == open ? "ui/play" : "ui/lock",
                         level == open ? look::ink : look::ink2.alpha(0.6f));
        });
        if (level == open) makeYellow(row);
        if (level > open) row.color = look::paper, row.lip = clear;
        // Finished levels stay usable and can be played again.
        row.setUsable(level <= open);
        row.onTapped = [this, &category, level] { play([&] { return manager.StartLevel(category.name, level); }); };
    }
}

}  // namespace Tovani::Game::Brain::WG
