/*
 * Builds the game's foyer and registers it together with the board. The mode picked here is left
 * in the static `chosenType`, which Field takes when a run starts. The two puppets on the panel
 * have their own animators, advanced in update(), as no GameManager exists here to move them.
 */
#include "engine/core/concat.h"
#include "games/explore/king/field.h"
#include "games/explore/king/puppet.h"
#include "games/explore/king/theatre.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/kit/radio_group.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::Explore::King {

using namespace engine;

/// The foyer: who reigns on the farm, the three modes and the plays that are left today.
class Home : public Entrance {
public:
    void awake() override {
        // The choice is static and outlives this scene, so it is set back to match a freshly built
        // panel.
        chosenType = court;
        KingUser::GetKing([](const KingUser*) {});
    }

    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        look::place(panel.object(), 450, 450, {0, 0}).scaled(0.48f).add<look::Drawing>([this](Painter& p, Rect) {
            drawPuppet(p, {-650, 0}, pretender.pose(), Mood::sly,
                       {.look = PlayerData::normal(), .weapon = 0, .strings = false});
            drawPuppet(p, {660, 0}, king.pose(), Mood::calm,
                       {.look = kingsLook, .role = Costume::ruler, .strings = false});
        });
        TextStyle note = look::body(look::noteSize, look::ink2);
        note.width = 788;
        note.lines = 1;
        panel.space(44).add<look::LiveLabel>([this] { return throne(); }, note);
        // The number from the radio group is used as the type itself, so these labels must stay in
        // the order of the modes, with the clock last, where it can be left out.
        std::vector<std::string> modes{"宫廷", "职场"};
        // The clock gives a score to anyone, and one point wins the last fruit.
        if (shell.user().best_score >= 1) modes.push_back("时钟判定");
        panel.space(100).add<RadioGroup>(shell.palette, modes).onChanged = [](int type) { chosenType = type; };
        panel.space(44, 16).add<look::LiveLabel>([] { return fill("今天还有{0}次挑战机会", playsLeft()); }, note);
    }

    void update() override {
        pretender.advance(Time::delta);
        king.advance(Time::delta);
    }

    void draw(Painter& p) override {
        const Rect screen = object().rect();
        p.push({0, screen.y + floorHeight});
        // Asks for the chosen type in each frame, so picking the office changes the set at once.
        drawSet(p, {screen.x, -floorHeight, screen.w, screen.h}, shell.palette, {}, chosenType == office);
        drawHouse(p, screen.h - floorHeight, shell.palette, 0);
        p.pop();
    }

private:
    std::string throne() const {
        // Missing data is ruled out first, as the last line names the king and his score. With 40
        // points for the king and an own best of 55, it asks for more than 55.
        if (!KingUser::Data()) return "还不知道谁是国王";
        if (KingUser::IsPlayer()) return "你正坐在农场的王位上";
        return fill("超过 {0} 分，就能取代国王 {1}", scoreToPass(shell.user()), KingUser::KingName());
    }

    Animator pretender{"walk"}, king{"kingbreathe"};
    // Read once when the foyer is built; the fixed look stands in when no player data is there.
    PlayerData kingsLook = PlayerData::Player().value_or(PlayerData{1, 2, 0, 1, 1});
};

static const auto game = GamePlay("King", "tiptoe", look::Backdrop::Plain).home<Home>().board<Field>();

}  // namespace Tovani::Game::Explore::King
