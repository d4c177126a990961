#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/camera.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/backdrop.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// What stands around the play of every game: start panel, HUD, pause, game over, the record and its reports, the
/// farm's task and the challenge. One in each scene of a game. How it behaves is the game's row in the catalogue;
/// a game sets the functions it needs and calls user(), startRun(), endRun() and save().
class Shell : public engine::Behaviour {
public:
    const GameSpec& spec;
    const look::Palette& palette;

    // --- what a game calls ---
    GameUser& user() { return record().user(); }  ///< read it afresh: an answer may have changed it
    GameRecord& record() { return GameRecord::of(spec); }
    void save() { record().save(); }
    void startRun(bool replay = false);
    void endRun();     ///< once a run; the record holds the result by then
    void resumeRun();  ///< the player bought a revive on the game-over panel
    void dropRun();    ///< it ends and counts for nothing; the game shows its own panel
    void pause();
    void resume();
    void replay();
    void goHome();
    bool playing() const { return state == Playing; }  ///< a run is under way and not paused
    bool clockRuns() const;  ///< the same, and behind the pause panel of games whose time goes on

    // --- where a game puts its things ---
    engine::Object& field();  ///< a board on the interface: between backdrop and HUD
    /// The game's own world behind the field; the box is the whole screen.
    void paintWorld(void (*painted)(engine::Painter&, engine::Rect, const look::Palette&));
    engine::Object& canvas() { return *front; }  ///< HUD and panels
    look::Hud& hud() { return *top; }
    /// A flat world this many units wide, with the backdrop behind it, which follows the camera's way from afar.
    engine::Camera& flatWorld(float width);
    /// A world of meshes under the palette's sky, seen from `eye` with the guide's field of view.
    engine::Camera& deepWorld(engine::Vec3 eye, float degreesDown = 23);
    engine::Object& sky();   ///< behind the meshes, in screen units from the middle: moon, clouds
    engine::Object& over();  ///< over the world and below the HUD, the same: bursts, words
    engine::Vec3 seenAt(engine::Vec3 world) const;  ///< a place of the world, as a place on over()

    /// Bursts above the play: at places of a flat world, and of a deep one at seenAt(place).
    look::Bursts& bursts();
    /// A word that pops up at a place in the world and fades: "+128", "完美".
    void shout(engine::Vec3 at, std::string text, float size = 96);

    // --- what a game may set; all optional ---
    std::function<void()> onRun;                   ///< a run begins: lay everything out afresh
    std::function<void(bool)> onPause;             ///< for games whose time goes on behind the panel
    std::function<std::string(double)> valueText;  ///< how the score and its best read, when they aren't plain numbers
    std::string homeScene;                         ///< where the home buttons lead; the game's entry
    std::string fruit, fruitValue;                 ///< what a run may open on the farm tree, and the field that decides
    std::function<float()> progress;               ///< of the round meter, 0 to 1, when it isn't the farm's target
    std::function<std::string()> resultText;       ///< the large figure of the game-over panel, when it isn't the score
    std::function<void(look::Panel&)>
        fillStart;  ///< picture, title and facts of the start panel, in place of the usual
    std::function<void(look::Panel&)> addToStart;  ///< more rows on the start panel
    std::vector<look::Panel::Choice> ways;         ///< more small buttons on the start and pause panels: levels, a shop
    std::function<void()> showEnd;                 ///< in place of the game-over panel: a passed level's
    float panelDelay;                              ///< seconds from the end of a run to that panel
    std::function<void(look::Panel&)> addToEnd;    ///< more on the game-over panel: a revive, a next level
    std::function<void()> beforePanel, afterReport;  ///< round the report and its panel

    Shell(const GameSpec& spec, const struct GamePlay& play);
    void start() override;
    void update() override;
    void lateUpdate() override;
    bool onBack() override;
    void onAppPause(bool paused) override;

private:
    enum State : uint8_t {
        Waiting,
        Playing,
        Paused,
        Ending,  // the run is over, its result not yet shown
        Over,
    } state = Waiting;
    const GamePlay& play;
    engine::Ref<engine::Object> front, back, board, behind, above;
    engine::Ref<engine::Camera> lens;
    engine::Ref<look::Hud> top;
    engine::Ref<look::Panel> panel;
    engine::Ref<look::Note> task;
    int target = 0;  // of the game's fruit; 0: none known
    engine::Ref<look::Bursts> worldBursts;
    std::optional<engine::View> deepView;  // of the last frame
    float playDistance = 0;                // from the eye into the deep world

    // The scene: shell/scene.cpp
    bool isHome() const;
    bool isPlay() const;
    bool startsWithRun(bool again);
    void checkRegistration();
    void offerTask(std::function<void()> begin);
    void leave(const char* scene);

    // Its start panel: shell/start_panel.cpp
    void openStart();
    void openWallet();
    void flipSoundButton();
    int farmTarget() const;

    // A run's end: shell/run.cpp
    void endChallenge();
    void report();
    void showResult();
    void openRewards();
    void askFarm();

    // The other panels: shell/pause.cpp, shell/result.cpp
    void openPause();
    void flip(Name name, bool on);
    void openEnd(bool newBest);
    void closePanel();
    const Best& best();  // of the mode that is played
    std::string resultOf(Name field);
    std::string targetText(int value) const;
};

/// A game's scenes, registered by a constant in its folder:
///
///     const GamePlay game{"V2048", "cosy", {{"2048Main", [](Shell& shell) { … }}}};
///
/// A separate home scene needs no entry: it is the start panel.
struct GamePlay {
    struct Scene {
        std::string name;
        std::function<void(Shell&)> build;
    };
    GamePlay(Name code, std::string music, std::vector<Scene> scenes,
             look::Backdrop::Kind backdrop = look::Backdrop::Board);
    GamePlay(const GamePlay&) = delete;

    const GameSpec& spec;
    std::string music;
    look::Backdrop::Kind backdrop;
    std::vector<Scene> scenes;
};

}  // namespace Tovani::Game
