/*
 * Declares the main menu and the lists of categories and levels. Both lists share ListScreen,
 * which keeps the page, the way back and the row height, while the derived screens fill in rows
 * when shown.
 */
#pragma once
#include "games/brain/wg/screen_controller.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::WG {

class UIScreenMain : public UIScreen {
public:
    using UIScreen::UIScreen;
    void OnShowing(std::string_view) override;
    std::optional<look::Readings> readings() const override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    look::TileButton *continueButton = nullptr, *dailyPuzzleButton = nullptr;
    // Starts at the first category and not at null, because the button's face reads it without a
    // test.
    const CategoryInfo* continueBtnCategory = categoryInfos;
    int continueBtnLevelIndex = 0;
    std::string continueBtnBottomText, timeText;
    float progress = 0;
};

/// A header with the way back, over rows that scroll.
class ListScreen : public UIScreen {
public:
    using UIScreen::UIScreen;
    bool onBack() override;

protected:
    // Comes before any addRow(), which relies on the content and the height set here. Calling it
    // again replaces the whole page.
    void beginList(std::string_view title, Name backTo, int rows, float rowHeight, int rowInSight);
    look::TileButton& addRow(std::string text, look::TileButton::Face face);

private:
    engine::Ref<engine::Object> page, content;
    Name back;
    float height = 0;
};

class UIScreenCategories : public ListScreen {
public:
    using ListScreen::ListScreen;
    void OnShowing(std::string_view) override;
};

class UIScreenCategoryLevels : public ListScreen {
public:
    using ListScreen::ListScreen;
    void OnShowing(std::string_view categoryName) override;
};

}  // namespace Tovani::Game::Brain::WG
