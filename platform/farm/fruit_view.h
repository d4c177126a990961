#pragma once

#include "engine/ui/button.h"
#include "platform/look/fruit.h"

namespace Tovani {

/// One game on the tree, with the leaves it hangs from.
class FruitView : public engine::Button, public engine::ShowsText {
public:
    explicit FruitView(const Game::GameSpec& game);

    const Game::GameSpec& game;

    void setState(bool open, bool current);
    float reach() const;             ///< from the trunk's middle
    void ripen(float afterSeconds);  ///< before the player's eyes; green until then

    void drawLeaves(engine::Painter& p) const;

    void awake() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return sign(); }

private:
    void OnGame();
    float height() const;
    float zoom() const;
    engine::Vec2 lift() const;
    engine::Rect sign() const;
    void drawBadge(engine::Painter& p) const;

    look::Fruit fruit;
    bool open = false;  ///< its turn has come
    bool current = false;
    float ripe = 1;  ///< 0 green; growing to its full size until 1
};

}  // namespace Tovani
