#pragma once
#include "platform/account/props.h"
#include "platform/look/panel.h"

namespace Tovani {

/// One of the player's things, closely: what it is, how many there are and what they are worth in lucky gems.
class BasePropsExchange : public engine::Behaviour {
public:
    static BasePropsExchange* Get();  ///< none where the scene shows no interface

    void Bind(BasePropsData props);
    void onClickClose();

private:
    void onClickExLuckyGem(const BasePropsData& props);

    engine::Ref<look::Panel> panel;
};

}  // namespace Tovani
