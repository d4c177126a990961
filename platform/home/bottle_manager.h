#pragma once
#include "platform/home/bottle_normal.h"
#include "platform/look/panel.h"

namespace Tovani {

/// Where a bottle or a tease is written. What was written stays until the server has taken it.
class BottleManager : public engine::Behaviour {
public:
    static BottleManager* Get();  ///< none where the scene shows no interface

    void Active();
    bool shown() const { return panel->object().active(); }

    void awake() override;

private:
    void addTeaseForm(engine::Object& box);
    void addBalances();
    void onClickThrowing();
    void categoryNormal();
    void categoryTease();
    void onClickClose();

    look::Panel* panel = nullptr;
    bool teasing = false;
    BottleNormal* bottleNormal = nullptr;
    struct BottleTease {
        engine::TextInput *inputTitle, *inputMessage;
        engine::Toggle* togglePublic;
    } bottleTease{};
};

}  // namespace Tovani
