#pragma once
#include "games/defence/bs/data_controller.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Defence::BS {

struct CharacterInfo {
    const char *title, *characterName, *sprite;
    int characterPrice;
    engine::Vec2 outline;  ///< half of its width and height: a larger one catches more
};
const CharacterInfo& selectedCharacter(const GameSpec& spec);
void CharacterScroller(Shell& shell);

/// The panel on which stars become lucky gems.
void OnExchange(Shell& shell);

class UpgradeController : public GameScene {
public:
    void awake() override;
    void update() override;

private:
    struct Row {
        const char *key, *name, *title, *sprite;
        engine::Ref<look::Button> button = {};
    };
    Row rows[2]{{DataController::SS_Level_KEY, "SSLevel", "射速", "bubbles"},
                {DataController::BP_Level_KEY, "UpgradeBP", "泡泡速度", "water-wave"}};
    engine::Picture character;

    void drawCannon(engine::Painter& p) const;
    void addRow(Row& row, float y);
    void upgrade(const Row& row);
};

}  // namespace Tovani::Game::Defence::BS
