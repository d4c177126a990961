/*
 * Builds a sheet below the screen and moves it by state. Each change goes through slide, which
 * picks how much shows: nothing, the row of buttons, or the buttons with the list of levels. The
 * owner must set LoadLevel and BtnRewardedAd before they can be tapped, as calling an empty
 * std::function throws.
 */
#include "games/brain/rf/menu_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/ui/scroll_view.h"
#include "games/brain/rf/progress.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::RF {

using namespace engine;

namespace {

constexpr float timeMenuShowAndHide = 0.5f, distanceBtwRows = 156;
constexpr float buttonsHeight = 270, listHeight = 700, sheetHeight = 1300, outOfSight = -40;

}  // namespace

void MenuManager::awake() {
    // The pivot is the sheet's top edge and the anchor the bottom of its parent, so y is simply
    // the height in view; -40 leaves it 40 below the edge.
    object().sized(1080, sheetHeight).anchored({0.5f, 0}).pivoted({0.5f, 1}).at(0, outOfSight);
    object().with<look::Card>(72.0f, look::paper).with<Blocker>();
    const auto add = [this](float x, const char* icon, const char* caption, std::function<void()> tapped) {
        return &look::iconButton(object(), {x, 104}, icon, std::move(tapped), 112, caption);
    };
    imgSound = add(180, isSoundOn() ? "ui/volume" : "ui/volume-off", "琴音", [this] { BtnSound(); });
    add(420, "ui/grid", "选关", [this] { BtnLevels(); });
    add(660, "ui/gift", "看提示", [this] { BtnRewardedAd(); });
    add(900, "ui/down", "收起", [this] { MenuHide(); });
}

void MenuManager::update() {
    if (Input::pressed(Key::Code('a'))) MenuHide();
}

void MenuManager::slide(PanelMenu to) {
    // Asking for the current state does nothing, so a repeated MenuHide starts no tween.
    if (std::exchange(menuStatus, to) == to) return;
    const float shown = stage().bottomInset + buttonsHeight + (to == PanelMenu::ShowLevels ? listHeight : 0);
    object().stopTweens();
    object().moveTo({0, to == PanelMenu::Hided ? outOfSight : shown}, timeMenuShowAndHide, ease::outCubic);
}

void MenuManager::BtnLevels() {
    if (menuStatus != PanelMenu::ShowButtons) return MenuHide();
    // Built anew before it slides in, so the tiles show the progress and current level of this
    // moment.
    CtrlLevelNumbers();
    slide(PanelMenu::ShowLevels);
}

void MenuManager::BtnSound() {
    settings().setInt(Constants::PrefsIsSoundOn, !isSoundOn());
    settings().save();
    imgSound->icon = isSoundOn() ? "ui/volume" : "ui/volume-off";
}

void MenuManager::CtrlLevelNumbers() {
    if (list) list->destroy();
    list = look::place(object(), 540, buttonsHeight + listHeight / 2, {984, listHeight});
    auto& view = list->add<ScrollView>();
    Object& rows = view.content().sized(984, distanceBtwRows * levelCount / 5);
    const int current = shell.user().level;
    for (int i = 0; i < levelCount; ++i) {
        // The first level not yet passed is open too: with 3 passed, indexes 0 to 3. A stored key
        // can open one out of turn.
        const bool open = i <= levelsPassed(shell.user()) || settings().getInt(availableKey(i)) == 1;
        const Color ink = i == current ? white : open ? look::ink : look::ink2.alpha(0.45f);
        auto& tile = look::place(rows, 100 + 196.0f * (i % 5), 70 + distanceBtwRows * (i / 5), {172, 124})
                         .add<look::TileButton>(concat(i + 1), [=](Painter& p, Rect face) {
                             p.text(concat(i + 1), face.centre(), look::round(look::sectionSize, ink));
                         });
        if (i == current) tile.color = shell.palette.pop, tile.lip = look::shaded(shell.palette.pop);
        else if (!open) tile.color = tile.lip = look::line;
        tile.setUsable(open);
        tile.onTapped = [this, i] { LoadLevel(i), MenuHide(); };
    }
    // Leaves one row above the current one in view: index 37 is in row 7, so it scrolls to 6 * 156
    // = 936.
    view.scrollTo({0, distanceBtwRows * std::max(0, current / 5 - 1)}, false);
}

}  // namespace Tovani::Game::Brain::RF
