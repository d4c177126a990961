#pragma once
#include "games/miner/miner/game_control.h"
#include "platform/look/palette.h"
#include "platform/look/pieces.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Miner {

/// Energy, the first five props, shop and bag along the lower edge, and all that flies there. Its object covers the
/// screen; places are counted from the middle.
class UIBottomBar : public engine::Behaviour {
public:
    static constexpr int slots = 5;
    UIBottomBar(GameControl& game, const look::Palette& palette) : game(game), palette(palette) {}
    std::function<void()> onShop, onBag;

    engine::Object& slot(int index) const { return *items[index]; }
    engine::Vec2 bagPlace() const;
    void Bagging(engine::Vec2 from, BlockType kind) { flights.push_back({from, kind}); }
    void PlayBagFull();
    void playBagAction();
    void popFadein(BlockType kind);  ///< tells what a new find is good for
    void DisplayScoreEffectText(ScoreEffect effect) { conversion = effect, converted.mark(); }

    void awake() override;
    void update() override;

private:
    struct Shown {
        engine::Vec2 at;
        BlockType kind;
        look::Stamp since = look::Stamp::now();
    };
    float trayTop() const;
    void Reload();
    void drawTray(engine::Painter& p, engine::Rect box) const;
    void drawBag(engine::Painter& p, engine::Rect box) const;
    void drawNotice(engine::Painter& p, const Shown& notice) const;
    void drawConversion(engine::Painter& p) const;
    void drawFlying(engine::Painter& p) const;

    GameControl& game;
    const look::Palette& palette;
    engine::Ref<engine::Object> tray, bag, items[slots];
    std::vector<PropsItem> shownItems;
    std::vector<Shown> flights, notices;
    std::optional<ScoreEffect> conversion;
    look::Stamp converted, refused;
    float shownHealth = Player::fullHealth;
};

}  // namespace Tovani::Game::Miner
