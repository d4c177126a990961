/*
 * Declares the scene that joins the controller, which holds the rules and the ledger, to what is
 * seen and touched. The controller knows places only as grid positions; placeOf() scales them to
 * the airfield, and a Berth keeps the visible state of each. Input passes through `held` to
 * drop(), and results come back as events for show().
 */
#pragma once
#include "games/casual/duvorodova/art.h"
#include "games/casual/duvorodova/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Casual::DuvorOdova {

/// The pond with its pontoons, the road round it, and the buttons above and below. Places are the airfield's.
class Field : public GameScene {
public:
    void awake() override;
    void startRun() override;
    void update() override;
    void draw(Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;
    void onPause(bool paused) override;
    void onRunLeft(Leaving why) override;
    look::Readings readings() const override;
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;

    // Needs awake() to have run, since that creates the controller and the ground.
    const MainController& workshop() const { return *game; }
    const engine::Object& airfield() const { return *ground; }
    // Where the place ends up. While the board is changing size, Berth::at is still on its way
    // there.
    Vec2 placeOf(int place) const { return game->parkingManager.positionOf(place) * unit(); }
    Vec2 binPlace() const;
    // False as soon as the panel starts closing, though `dialog` itself is still set then.
    bool IsDialogShowed() const { return dialog && !dialog->isClosing(); }

private:
    /// How a place is seen.
    struct Berth {
        // `at` follows placeOf() smoothly; `slidFrom` is the start of the latest slide.
        Vec2 at, slidFrom;
        look::Stamp slid, appeared, merged;
    };
    // Remembers the finger, so that other touches can't move or drop the plane. `at` is in
    // airfield coordinates.
    struct Held {
        int place, finger;
        Vec2 at;
    };
    // Optional because load() builds it once the shell is at hand, and builds it anew for each
    // run.
    std::optional<MainController> game;
    std::vector<Berth> berths;
    std::optional<Held> held;
    float shownUnit = 0, horizon = 0;
    look::Stamp goalReached;
    engine::Ref<engine::Object> ground, deleteBin;
    engine::Ref<look::Button> buyButton;
    engine::Ref<look::IconButton> speedButton;
    engine::Ref<look::Friend> beaver;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Panel> dialog;

    void load();
    void addTopRow(float y);
    void addBottomRow(float y);
    void open(const std::function<void(look::Panel&)>& fill);
    void openWhatIsDue();
    void show(const Event& event);
    void ShowCoinEffect(Vec2 at, Currency currency, int count);
    float unit() const;
    Vec2 fromScreen(Vec2 point) const;
    bool overRunway(Vec2 at) const;
    bool overBin(Vec2 at) const { return distance(at, binPlace()) < 100; }
    void drop(Held plane);
    void slide(int place, Vec2 from);

    // field_view.cpp
    bool isPondHidden() const;
    void drawPlay(Painter& p) const;
    void drawBerth(Painter& p, int place) const;
    void drawFlight(Painter& p, int place) const;
    void drawLevel(Painter& p, Rect box) const;
    void drawAdvice(Painter& p) const;
    look::Gesture guideGesture() const;
};

}  // namespace Tovani::Game::Casual::DuvorOdova
