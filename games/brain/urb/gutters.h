/*
 * Declares the playable board, which joins the rules, the views of the tiles and the fingers on
 * them. Undo, redo and finished slides change the rules first and let the views follow. The owner
 * sets onSolved to learn when the egg starts to roll and for how long.
 */
#pragma once
#include <map>

#include "games/brain/urb/rules.h"
#include "platform/look/bursts.h"
#include "platform/look/friend.h"
#include "platform/look/hand.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Brain::URB {

/// The board under the fingers: tiles slide, the hint shows, and in the end the egg rolls to the hen.
class Gutters : public engine::Behaviour {
public:
    Gutters(const look::Palette& palette, const Level& level)
        : palette(palette), rules(level), hintPath(level.hintPath) {}
    std::function<void(float rollSeconds)> onSolved;
    bool skipped = false;  ///< it then takes no finger

    const Board& board() const { return rules; }
    engine::Vec2 GetLocalPosition(Index cell) const;
    look::Gesture lesson() const;  ///< the slide that would solve it, if one does
    void UndoMove() { shift(rules.UndoMove()); }
    void RedoMove() { shift(rules.RedoMove()); }
    void letGo();

    void ShowHint() { hintBegan.mark(); }
    void HideHint() { hintBegan.clear(); }
    bool hintShowing() const { return hintBegan.marked(); }
    // drawHint shows a cell each 0.1 s, so a path of 8 cells is still being laid for 0.8 s.
    bool hintBeginShowing() const { return hintBegan.since() < 0.1f * static_cast<float>(hintPath.size()); }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    struct Grip {
        int tile;
        Index moveDirect = {};
        // Marked when the finger has gone far enough for a drag; the speed of a flick is measured
        // from here.
        look::Stamp beginDragTime = {};
    };
    struct TileView {
        engine::Ref<engine::Object> place;
        // From 0 to 1, how far the gutter has taken on the colour of a joined one.
        float joined = 0;
        look::Stamp refused = {}, starTaken = {};
        // Holds good once starTaken is marked.
        int starSlot = 0;
    };

    float width() const;
    engine::Vec2 shownAt(int tile) const { return views[tile].place->position().xy(); }
    engine::Tween glide(int tile, Index cell, float seconds);
    void commit(const Grip& grip);
    void OnMoveTileComplete(int tile);
    void shift(std::optional<int> tile);

    std::pair<Index, Index> wayThrough(int step) const;
    float secondsThrough(int step) const;
    engine::Routine MoveBall();
    void CollectStar(int tile);
    void hatch();

    void drawHint(engine::Painter& p) const;
    void drawStars(engine::Painter& p) const;

    // Kept by reference, so the palette must outlive the board.
    const look::Palette& palette;
    Board rules;
    std::vector<Index> hintPath;
    // The same order as rules.tiles(), so one number serves for both.
    std::vector<TileView> views;
    std::map<int, Grip> grips;  // by finger
    engine::Ref<engine::Object> ball;
    engine::Ref<look::Friend> hen;
    engine::Ref<look::Bursts> bursts;
    look::Stamp laid, hintBegan, hatched;
    int starCollected = 0;
    // The length of the path at the last update; a longer one sets off the join sound.
    std::size_t joinedBefore = 0;
};

}  // namespace Tovani::Game::Brain::URB
