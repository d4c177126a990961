#pragma once
#include "engine/scene/object.h"

/// How an advertisement catches the eye.
namespace Tovani {

/// Shows its slides, the object's children, in turn: each fades out and the next one in.
class Slides : public engine::Behaviour {
public:
    explicit Slides(float hold = 0) : hold(hold) {}
    void start() override;

private:
    float hold;
    int index = 0;
};

/// Wobbles for ever, to be noticed.
void shakeForEver(engine::Object& button);

}  // namespace Tovani
