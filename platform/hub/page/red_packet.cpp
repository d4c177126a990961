/*
 * Adds a floating button that shows while a welcome gift or a salary is waiting, which it looks up
 * once a second. A tap goes through sign-in first and then leads to the welcome gift or, if none
 * is waiting, to the salary.
 */
#include "platform/hub/page/red_packet.h"

#include "engine/core/random.h"
#include "engine/draw/painter.h"
#include "engine/sound/sound.h"
#include "engine/ui/button.h"
#include "platform/account/base_user.h"
#include "platform/account/red_packets.h"
#include "platform/hub/login_controller.h"
#include "platform/hub/page/once_a_second.h"
#include "platform/hub/reward_controller.h"
#include "platform/hub/user/classes_controller.h"
#include "platform/look/pieces.h"

namespace Tovani {
namespace {

class FlyingRedPacket : public engine::Button {
public:
    void awake() override {
        onTapped = [] { LoginController::afterSignIn(open); };
        object().moveBy({0, 200, 0}, static_cast<float>(engine::dice().range(10, 30))).loop(-1, true);
    }
    void update() override {
        engine::Button::update();
        // Hiding must leave update() running, since this same line brings the packet back.
        if (reading.isDue()) object().setHidden(!welcomeWaits() && WelcomeInfo::GetSalary() > 0);
    }
    void draw(engine::Painter& p) override {
        p.glow({0, -10}, {96, 96}, look::sunLight.alpha(0.8f));
        // The envelope shrinks under the finger: a depth of 1 draws it at 120 instead of 132.
        p.picture("red-envelope", engine::Vec2{}, 132 - 12 * depth(), look::white, -10);
    }

private:
    static bool welcomeWaits() { return DailyReward::Cache().play == 0; }
    static void open() {
        engine::sounds().play("tap");
        // Asked again here and not taken from the last reading, because signing in may have
        // changed the answer.
        if (welcomeWaits()) RewardController::reload();
        else ClassesController::OnGiftMoney();
    }
    OnceASecond reading;
};

}  // namespace

void addFlyingRedPacket(engine::Object& page, engine::Vec2 at) {
    look::place(page, at.x, at.y, {112, 132}, "Red").add<FlyingRedPacket>();
}

}  // namespace Tovani
