/*
 * Runs the screen where a board is played and the overlay that celebrates its end. A chain dragged
 * on the letter board goes to the manager, and the answer is shown by sound, speech, word slots
 * and parrot. Once no letters are left, the board is completed and the overlay slides in; when it
 * has arrived, the next level is set up beneath it and the overlay leaves. The stored solution is
 * renewed whenever the board changes, and steers the lesson, the restart button and the parrot.
 */
#include "games/brain/wg/game_screen.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

void UIScreenGame::awake() {
    // From the bottom: buttons, tray, the parrot's line, slots. A taller screen gives each some more.
    const Rect room = freeRoom();
    // At a height of 1576 the side is 880, the slots 370 and the gap 0. At 1676 they are 920, 400
    // and 7.5. Beyond their caps of 940 and 500, further height goes into the four gaps.
    const float spare = room.h - 1576, side = std::min(940.0f, 880 + spare * 0.4f);
    const float slots = 370 + std::min(spare * 0.3f, 130.0f), gap = (room.h - side - slots - 326) / 4;
    const float trayTop = room.y + 166 + 2 * gap + side;
    addButtons(room.y + 66 + gap);
    letterBoard =
        &object().child("Letters").sized(side, side).at(0, trayTop - side / 2).add<LetterBoard>(manager, shell.palette);
    letterBoard->onSelected = [this](const Chain& tiles) { return TrySelectWord(tiles); };
    object().child("Speech").at(0, trayTop + 78).add<look::Drawing>([this](Painter& p, Rect) { drawSpeech(p); });
    wordGrid = &object().child("Words").add<WordGrid>(Rect{room.x, trayTop + 160 + gap, room.w, slots}, shell.palette);
    parrot = &object().child("Parrot").at(380, trayTop - 22).add<look::Friend>("parrot", 196);
    bursts = &object().child("Bursts").add<look::Bursts>(shell.palette);
    // The hand sits at the letter board's position because the lesson gives tile centres in that
    // board's own coordinates.
    object().child("Hand").at(letterBoard->object().position()).add<look::Hand>([this] { return lesson(); });
}

void UIScreenGame::addButtons(float y) {
    const auto add = [&](float x, float width, const char* icon, std::string text) {
        return &object()
                    .child()
                    .sized(width, 112)
                    .at(x, y)
                    .add<look::Button>(look::ButtonLook{.text = text, .icon = icon});
    };
    add(-362, 260, "ui/left", "返回")->onTapped = [this] {
        if (!acts()) return;
        screens.Show(manager.isDaily() ? "main" : "category_levels",
                     {.fromLeft = true, .data = manager.ActiveCategory});
    };
    hintButton = add(0, 416, "light-bulb", "");
    hintButton->onTapped = [this] { DisplayNextHint(); };
    restartButton = add(362, 260, "ui/replay", "重来");
    restartButton->onTapped = [this] {
        if (!acts()) return;
        manager.RestartBoard();
        sounds().play("slide");
        // Showing the screen anew rebuilds the letters and slots from the cleared state and
        // searches for a solution again.
        OnShowing({});
    };
}

// Ignores the passed data and reads everything from the manager, so a board must be active before
// this is called.
void UIScreenGame::OnShowing(std::string_view) {
    category = GetCategoryInfo(manager.ActiveCategory);
    levelText = manager.isDaily() ? "COMPLETE TO GAIN 1 HINT" : concat("LEVEL ", manager.ActiveLevelIndex + 1);
    letterBoard->Setup();
    wordGrid->Setup(*board());
    solution = board()->solution();
    parrot->cheerUp();
    saidAt.clear();
}

std::optional<look::Readings> UIScreenGame::readings() const {
    // The factor 1.0f avoids integer division, so 3 of 4 words give 0.75. Between boards there is
    // none to count, and the bar stays full.
    const float found = board() ? 1.0f * std::ranges::count(board()->foundWords, true) / board()->words.size() : 1;
    return look::Readings{std::string(category->displayName), levelText, "", found};
}

void UIScreenGame::update() {
    hintButton->look.text = concat("HINT (", manager.hints(), ")");
    // When the remaining words can no longer be joined, the restart button is made to stand out.
    restartButton->look.kind = solution ? look::Kind::Plain : look::Kind::Go;
    if (!shell.playing()) letterBoard->letGo();
    else if (acts() && board()->FoundAllWords()) BoardComplete();
}

bool UIScreenGame::TrySelectWord(const Chain& tiles) {
    // Holds the index of the word, so the checks below ask whether there is one; index 0 is a hit
    // too.
    const auto word = manager.OnWordFound(tiles);
    sounds().play(word ? "correct" : "drop");
    said = word ? board()->words[*word] + "!" : "不是要找的词";
    saidAt.mark();
    if (!word) return false;
    std::vector<Vec2> places;
    // Tile centres are relative to the letter board; adding its position turns them into this
    // screen's coordinates.
    for (int tile : tiles) places.push_back(letterBoard->centre(tile) + letterBoard->object().position().xy());
    wordGrid->FoundWord(*word, places, letterBoard->currentTileSize());
    for (Vec2 place : places) bursts->crumbs(place, shell.palette.field, 5);
    // A word found along another way may cut off the rest, so the search is repeated. After the
    // last word the solution is an empty list, which still counts as one, and the parrot hops.
    solution = board()->solution();
    solution ? parrot->hop() : parrot->droop();
    return true;
}

void UIScreenGame::DisplayNextHint() {
    if (!board() || screens.busy()) return;
    if (manager.hints() < 1) return HintShop::open(shell);
    // A board and a hint are certain by now, so a refusal can only mean that no letter is left to
    // show.
    if (!manager.DisplayNextHint()) return toast("字母都已经显示了");
    // The manager has just appended this pair, so the last entry is the new letter.
    const auto [word, letter] = board()->hintLettersShown.back();
    bursts->spark(wordGrid->DisplayLetter(word, letter), 60);
    sounds().play("star");
}

void UIScreenGame::BoardComplete() {
    letterBoard->letGo();
    // The arguments are evaluated before the call, so the level is already recorded when the
    // overlay reads the totals. The active board is gone from then on.
    screens.Show("complete", {.overlay = true,
                              .data = manager.BoardComplete() ? "hint" : "",
                              .onTweenFinished = [this] { OnCompleteScreenShown(); }});
}

void UIScreenGame::OnCompleteScreenShown() {
    // Must be read before StartNextLevel, which clears the active category when there is no next
    // level.
    const Name after = manager.isDaily() ? "main" : "categories";
    // This screen is still the current one beneath the overlay, so it is refreshed directly
    // instead of being shown again.
    if (manager.StartNextLevel()) OnShowing({});
    else screens.Show(after, {.animate = false});
    screens.overlay->after(1, [this] { screens.HideOverlay(); });
}

look::Gesture UIScreenGame::lesson() const {
    // The hand appears only to players who have not completed a level, and hides while a finger is
    // down.
    if (!acts() || Input::held() || !solution || solution->empty() || !manager.CompletedLevels.empty()) return {};
    // The solution has one chain for each missing word, so fewer chains than words means that one
    // was found.
    if (solution->size() < board()->words.size()) return {};  // one word teaches the drag
    std::vector<Vec2> way;
    for (int tile : solution->front()) way.push_back(letterBoard->centre(tile));
    return look::Gesture::drag(way, 0.5f);
}

// The parrot spells along with the finger.
void UIScreenGame::drawSpeech(Painter& p) const {
    const std::string selectedWordText = letterBoard->selectedWord();
    const bool spelling = !selectedWordText.empty();
    // Spelling comes first, then the notice that the board is stuck, then the last remark for 1.2
    // seconds.
    const std::string text = spelling                ? selectedWordText
                             : !solution             ? "剩下的连不上了，点重来"
                             : saidAt.since() < 1.2f ? said
                                                     : "";
    p.circle({-410, -4}, 66, look::sand);
    p.circle({-410, 4}, 66, white);
    p.picture(Picture(category->icon), Vec2{-410, 4}, 96);
    if (text.empty()) return;
    // In UTF-8 a first byte with the high bit set begins a non-ASCII character, so Chinese text
    // gets the smaller size. The text is not empty here, so the byte exists.
    TextStyle style = look::round(text[0] & 0x80 ? 48 : 76, white);
    style.width = 540, style.lines = 1;
    const float width = std::min(540.0f, measureText(text, style).x) + 72;
    // The right edge stays at 250 and the bubble grows to the left: text 200 wide makes it 272
    // wide, starting at -22.
    const Rect bubble{250 - width, -54, width, 108};
    const Color color = spelling || !solution ? look::berry : shell.palette.pop;
    look::drawSpeechBubble(p, bubble, 48, {284, 24}, color);
    p.text(text, bubble.centre(), style);
}

void UIScreenCompleteOverlay::OnShowing(std::string_view plusOneHint) {
    // The drawing below keeps this reference. It leads into the constant category table, so it
    // stays valid when the next level changes the active category under the overlay.
    const CategoryInfo& category = *GetCategoryInfo(manager.ActiveCategory);
    // The page is built anew for each board, and the former one is removed first.
    if (page) page->destroy();
    page = object().child("Page");
    page->add<look::Drawing>([&category](Painter& p, Rect) {
        drawBiscuitWord(p, {0, 560}, 170, "GREAT");
        p.circle({0, 126}, 250, look::sand);
        p.circle({0, 140}, 250, white);
        p.picture(Picture(category.icon), Vec2{0, 140}, 320);
    });
    page->child().at(0, -240).add<Label>(std::string(category.displayName), look::round(112, white));
    if (!manager.isDaily())
        page->child().at(0, -380).add<Label>(concat("Level ", manager.ActiveLevelIndex + 1),
                                             look::round(84, look::sunLight));
    if (!plusOneHint.empty()) page->child().at(0, -540).add<Label>("提示 +1", look::shout(shell.palette));
    auto& parrot = page->child().at(340, -110).add<look::Friend>("parrot", 300);
    parrot.every(0.2f, 0.6f, [&parrot] { parrot.hop(); });
    page->child().add<look::Bursts>(shell.palette).confetti();
    sounds().play("pass");
    ShowGameoverUI();
}

// The boards of another phone are not in this one's file, and still count.
void UIScreenCompleteOverlay::ShowGameoverUI() {
    // With 12 levels done here and a best level of 30 on the account, 30 is reported.
    shell.user().total_completed = std::max(manager.totalCompleted(), shell.user().best_level);
    shell.user().total = GameManager::totalLevels;
    ++shell.user().play;
    shell.tellProgress();
    // Raised after the report, so tellProgress still runs with the number of the board just
    // finished.
    ++shell.user().level;
}

void UIScreenCompleteOverlay::draw(Painter& p) {
    p.rect(object().rect(),
           Paint::radial({0, 140}, 1100, look::lit(shell.palette.pop), look::shaded(shell.palette.pop)));
}

}  // namespace Tovani::Game::Brain::WG
