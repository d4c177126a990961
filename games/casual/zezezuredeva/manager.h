#pragma once
#include "platform/kit/sliding/table.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

/// Three pictures, each opened by the one before.
class ZezezuRedevaManager : public SlidingTable {
public:
    void awake() override;
    bool mayStart() override;
    void startRun() override;
    void onRunLeft(Leaving why) override;
    void fillStart(look::Panel& panel) override;
    look::Readings readings() const override;

private:
    static inline std::optional<int> chosen;  // by its button or for a replay; else the first not yet passed
    int level = 0;
    engine::Ref<engine::Object> pictures;

    void OnPlayGame(int index);
    void onDone(Ending ending) override;
    void drawAlive(engine::Painter& p, engine::Rect box, float age) override;
};

}  // namespace Tovani::Game::Casual::ZezezuRedeva
