#pragma once
#include "engine/scene/object.h"
#include "engine/ui/text_input.h"
#include "platform/home/drift_bottle.h"

namespace Tovani {

/// The form of a bottle in its object's box, and the choosers of kind, mood and place that stand in for it.
class BottleNormal : public engine::Behaviour {
public:
    ContractData Data;

    void onClickBottleSelected(int kind);
    void onClickSelectMood(int mood);
    void onClickPos();
    /// Takes what was written into `Data`; false, and the player is told, when it can't be thrown.
    bool read();
    void clean();

    void awake() override;
    bool onBack() override;

private:
    void addKindChooser();
    void addMoodChooser();
    void addPosChooser();
    void showOnly(engine::Object* page);
    /// The message box, below one of the boxes for title, mood and place, or none.
    void layOut(engine::Object* above);
    void fillPosition();

    engine::Object *form, *bottleMainPanel, *bottleMoodPanel, *bottlePosPanel;
    engine::Object *objTitle, *imageEmoji, *objPos;
    engine::TextInput *inputTitle, *inputMessage, *textAddress;
    int province = 0;
    std::string textPos;
};

}  // namespace Tovani
