#pragma once
#include "games/eliminate/zaz/cache_data.h"
#include "games/eliminate/zaz/main.h"

namespace Tovani::Game::Eliminate::ZAZ {

/// What lucky gems buy: the three props with their buttons, panel and tools, and the revive.
class PopProps : public engine::Behaviour {
public:
    explicit PopProps(Main& main) : main(main) {}

    void OnPropsHammerClick(std::optional<Index> cell, engine::Vec2 at);
    void OnPropsChangeClick(Index cell, engine::Vec2 at);
    void takeUp(PopPropsType type);  ///< the colour change or the hammer
    look::Panel::Choice revive();

    void awake() override;
    void update() override;

private:
    struct Prop;
    static const Prop all[3];

    Main& main;
    std::array<engine::Ref<look::IconButton>, 3> buttons;
    engine::Ref<look::Panel> panelProps;
    engine::Ref<engine::Object> rtChange, hammer;
    engine::Ref<engine::Label> advice;
    std::optional<Index> prevBlock;  // chosen for a new colour,
    engine::Vec2 pos;                // by a touch here

    void buildPicker();
    void BindData(const Prop& prop);
    void onClickUse(PopPropsType type);
    void closePanel();
    void onPropsUse(PopPropsType type);
    void onChange(int index);
};

}  // namespace Tovani::Game::Eliminate::ZAZ
