#pragma once
#include "games/miner/miner/kinds.h"
#include "games/miner/miner/record.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/radio_group.h"

namespace Tovani::Game::Miner {

/// Props for lucky gems, and a page of gem packs that are shown and not sold. It lies on its panel.
class ShopManager : public engine::Behaviour {
public:
    enum Page { props, gemPack };
    /// `game`: the one that is being played; none in the home scene.
    static look::Panel& show(Shell& shell, GameControl* game, Page page = props);
    ShopManager(Shell& shell, GameControl* game) : shell(shell), game(game) {}

private:
    Backpack backpack() const { return game ? game->backpack : carriedBackpack(); }
    void fillProps(engine::Object& page);
    void buyProps(const ShopProduct& product);
    void onClickBuy();
    void offerGemPack();

    Shell& shell;
    GameControl* game;
    engine::Ref<RadioGroup> segment;

    // The purchase dialog.
    engine::Ref<look::Panel> dialog;
    engine::Ref<engine::Label> limitText;
    const ShopProduct* ShopProps = nullptr;
    std::map<MinerPropsType, int> TextNumber;  // the count that was chosen last
    int limitBalance = 0;
};

/// Moves the gold coins of the mine to the account.
void storeGold();
void showGoldStorage();  ///< where the player does it

look::Panel& minePanel();  ///< with a close button, to be filled and opened

}  // namespace Tovani::Game::Miner
