#pragma once
#include "games/defence/vovozu/table.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/dialogs.h"
#include "platform/look/hand.h"

namespace Tovani::Game::VovoZU {

/// The felt table, its shop, and the finger that carries dice.
class Field : public GameScene {
public:
    GameManager run{engine::dice()};
    engine::Ref<engine::Object> table;

    void onPause(bool) override { putBack(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    /// A die under the finger. One of the board stays in its cell for rules and saves, until it is dropped.
    struct Held {
        int finger, cell;  // no cell: from the shop
        Type type;
        Vec2 at;
        bool dragged = false;
    };
    /// An impact, or a coin that rises.
    struct Effect {
        Event event;
        look::Stamp when = look::Stamp::now();
    };

    std::optional<Held> held;
    std::vector<Effect> effects;
    engine::Ref<look::Button> nextWave, speedUp;
    engine::Ref<look::Friend> king;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<DialogController> dialogs;
    int selected = -1, tooDear = -1, currentSpeedIterator = 0, savedWave = 0;
    look::Stamp selectedAt, tooDearAt, pipped;
    float way = 0;

    void addControls();
    look::Gesture hint() const;
    void putBack();
    void answer(Drop drop, int cell);
    void show(const Event& event);
    void EndScreen();
    void askToStartOver();
    void drawPlay(engine::Painter& p) const;
    void drawDice(engine::Painter& p) const;
    void drawShots(engine::Painter& p) const;
};

}  // namespace Tovani::Game::VovoZU
