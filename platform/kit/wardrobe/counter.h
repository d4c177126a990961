#pragma once
#include "engine/core/ref.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game {

/// What the grid and the row have in common: the purse's pill on its object, and what a tap on an item does.
class WardrobeCounter : public engine::Behaviour, public engine::ShowsText {
public:
    WardrobeCounter(const look::Palette& palette, Wardrobe wardrobe, WardrobeLook look)
        : palette(palette), wardrobe(std::move(wardrobe)), look(std::move(look)) {}
    const look::Palette& palette;
    const Wardrobe wardrobe;
    const WardrobeLook look;

    /// Puts it on or buys it; `tapped` shakes at a refusal. `cheer` shows a purchase.
    void take(int item, engine::Object& tapped, std::function<void()> cheer);
    std::string caption(int item) const;  ///< its price, or that it can be worn or is
    void drawItem(engine::Painter& p, int item, engine::Vec2 middle, float size) const;
    engine::Color tint(int item) const;  ///< of its mesh: what isn't owned yet stands in the shade

    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override;  ///< long balances reach further to the left

private:
    static constexpr float besideText = 116;
    std::optional<double> shown;  // runs after the balance
};

}  // namespace Tovani::Game
