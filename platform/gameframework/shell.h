#pragma once
#include "engine/scene/camera.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/ending.h"
#include "platform/gameframework/game_play.h"
#include "platform/gameframework/record/game_user.h"
#include "platform/gameframework/record/kept_reports.h"
#include "platform/gameframework/reward/run_scene.h"
#include "platform/look/bursts.h"

namespace Tovani::Game {

class GameRecord;
struct Mark;

/// What stands around the play of every game: start panel, HUD, pause, result, the record and its reports, the
/// farm's task and the challenge. One in each scene of a game. How it behaves is the game's row in the catalogue;
/// what it asks of the game is `GameScene`.
class Shell : public RunScene {
public:
    const GameSpec& spec;
    const look::Palette& palette;

    // --- the record ---
    GameUser& user();  ///< read it afresh: an answer may have changed it
    GameRecord& record();
    void save();

    // --- a run ---
    void startRun(Start how = Start::fresh);
    void endRun(Ending ending = {});  ///< once a run: further calls do nothing
    /// In mid-run: raises the bests, tells the server and asks the farm, but counts no play. The gains wait for the
    /// end.
    void tellProgress();
    /// The run has a new best that the HUD doesn't tell of. It counts also for whoever leaves.
    void claimBest() { run.newBest = true; }
    void offerRevive() { run.revivable = true; }  ///< before the result opens: a paid one, not to be bought by accident
    /// While it's paid for, no way leads out of the result and no chest opens: the run may go on.
    void awaitRevive(bool on) { state = on ? Reviving : Over; }
    void resumeRun();  ///< the player took a revive on the result; the run stays one play and one report
    /// The run is over unless the player takes an offer that is on the screen. Who leaves or is called away has
    /// declined: then `decline` calls `endRun`. Nothing holds the end any more when it is empty.
    void holdEnd(std::function<void()> decline) { run.heldEnd = std::move(decline); }
    void pause();
    void resume();
    bool playing() const override { return state == Playing; }  ///< a run is under way and not paused
    bool clockRuns() const;  ///< the same, and behind the pause panel of games whose time goes on
    bool isInRun() const override { return state != Waiting && state != Over; }

    // --- ways out ---
    void replay();
    void goHome();
    void leave(std::string_view scene);
    void goBack();  ///< out of the game, to where the player came from

    // --- where a game puts its things ---
    engine::Object& field();                     ///< a board on the interface: between backdrop and HUD
    engine::Object& canvas() { return *front; }  ///< HUD and panels
    look::Hud& hud() { return *top; }
    void addSwitches(look::Panel& p);  ///< music and sound, as on the pause panel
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

    Shell(const GamePlay::Description& play, const GamePlay::Scene& scene);
    void build();
    void start() override;
    void lateUpdate() override;
    void onDestroy() override;
    bool onBack() override;
    void onAppPause(bool paused) override;

private:
    friend class GameScene;

    enum State : uint8_t {
        Waiting,
        Playing,
        Paused,
        Settling,  // a run is over and its result not yet shown
        Between,   // a scene that is left, or has still to begin its run: a chest that comes now is for what follows
        Over,
        Reviving,  // over, and its revive is being paid for
    } state = Waiting;
    const GamePlay::Description& play;
    const GamePlay::Scene& scene;
    engine::Ref<GameScene> game;
    struct Run {
        Ending ending;
        std::function<void()> heldEnd;
        const Best* unmarked = nullptr;  // the new best, where no report marks it
        bool newBest = false;
        bool reported = false;  // an end was, before the run went on
        bool rewarded = false;  // the last end may have earned something
        bool revivable = false;
        int ripened = 0;    // the number of the fruit that it has opened
        double from = 0;    // what a challenge judges, at its start
        std::string putBy;  // its report, should the phone end the app during a pause
    } run;                  // the last one, until the next begins
    engine::Ref<engine::Object> front, back, board, behind, above;
    engine::Ref<engine::Camera> lens;
    engine::Ref<look::Hud> top;
    engine::Ref<look::Panel> panel;
    engine::Ref<engine::Object> resultFrame;
    struct Goal {
        int target;                  // negative: at most that much
        Name value;                  // the field that holds a run's
        std::string challenge = {};  // what wins a product, while one is played for
        bool counts = true;          // false: no run of this mode ripens the fruit
    };
    std::optional<Goal> goal;  // of that challenge, or of the game's fruit, while it is the tree's next
    engine::Ref<look::Bursts> worldBursts;
    std::optional<engine::View> deepView;  // of the last frame
    float playDistance = 0;                // from the eye into the deep world
    int listed = 0;                        // the levels that a side scene has read

    // The scene: shell/scene.cpp
    bool isHome() const { return scene.role == GamePlay::Scene::home; }
    bool isSide() const { return scene.role == GamePlay::Scene::side; }
    int levelsKnown();
    bool hasHome() const { return spec.playScene() != spec.entryScene(); }
    std::optional<Start> firstRun(std::optional<Start> asked);
    void checkRegistration();
    void offerTask(std::function<void()> begin);
    void loadPlay(std::string_view name, Start how);
    bool leaveRun(Leaving why);  // false: it stays, as its revive is being paid for

    // What is behind and above it: shell/places.cpp
    void dressMenu();
    void followCamera();
    void standStill(bool still);

    // Its start panel: shell/start_panel.cpp
    void openStart();
    void describe(look::Panel& start);
    void begin(Start how);
    void openHelp();
    void openWallet();
    void openSettings();

    // A run: shell/run.cpp
    bool underWay() const { return state == Playing || state == Paused; }
    // Of a longer run.
    bool isBetweenSteps() const { return (state == Settling || state == Over) && !run.ending.counts; }
    bool isForProduct() const { return goal && !goal->challenge.empty(); }
    bool hasReached();
    void keepReached(Leaving why);
    bool isJudged() const;
    void refuseStart();
    void sendEnd(bool paused = false);
    void endChallenge();
    void comeToRest(std::function<void()> show);
    void sendReport();
    Chest chestOfRun() const;
    void showResult();
    void askFarm();
    void askFarmInRun();

    // The other panels: shell/pause.cpp, shell/result.cpp, shell/level_result.cpp
    void openPause();
    void leaveFromPause(Leaving why);
    void flip(Name name, bool on);
    void openRecord();
    void openSetback();
    void openPassed();
    void openLost();
    void addOwnRows(look::Panel& result);
    void addGoal(look::Panel& result);
    void frameResult(look::Panel::Choice on, bool chest = false);
    void ripen(int fruit);
    void playAgain();
    void closePanel();

    // Best and goal, as HUD and panels tell them: shell/marks.cpp
    const Best& best();  // of the mode that is played
    std::string textOf(Name field);
    std::string bestText(Name field);
    bool hasBestPoints();  // they are passed before a run's end, as neither levels nor times are
    bool isAbove(const Best& best);
    bool isAboveBest() { return isAbove(best()); }
    bool marksBest();  // the HUD does, once the run has passed it
    bool ripens();     // the mode that is played raises what the tree judges
    std::optional<Goal> findGoal();
    Mark startMark();
    Mark bestMark();
    Mark goalMark(Goal aim, Name field);
    void updateHud();
};

}  // namespace Tovani::Game
