#pragma once
#include "engine/ui/text_input.h"
#include "platform/home/conversations.h"
#include "platform/look/panel.h"

namespace Tovani {

/// An opened bottle, to be answered or thrown back. It stays, with what was written, until the server has taken that.
class BottleReply : public engine::Behaviour {
public:
    static void bindData(const DriftBottle& bottle);
    static std::string getUserName(const std::string& mobile);  ///< without its middle digits

    BottleReply(look::Panel& panel, DriftBottle bottle) : panel(panel), driftBottle(std::move(bottle)) {}
    void awake() override;

private:
    void addLetter();
    void SendEx(DriftBottleControl::Action action);

    look::Panel& panel;
    DriftBottle driftBottle;
    engine::TextInput* inputFieldMessages = nullptr;
};

}  // namespace Tovani
