/*
 * Builds the bike out of separate physics bodies and drives it. The wheels, the rider and the
 * winch are joined to the frame in awake, and all stand still until release hands them to the
 * physics together. From then on fixedUpdate passes the input through the motor to the rear axle
 * and turns the frame, until throwRider ends that for good. Contacts go out through the crashed
 * and landed callbacks, and draw reads the places of the bodies.
 */
#include "games/racing/mb/bike.h"

#include "engine/input/input.h"
#include "engine/physics/contact.h"
#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::MB {

using namespace engine;

namespace {

// All parts share this layer, and the line's mask in awake leaves it out.
constexpr int bikeLayer = 1;
constexpr float airDrag = 0.54f, wheelBase = 1.25f;

// Passes on a body's contacts.
class Feeler : public Behaviour {
public:
    // Keeps a reference, not a copy, so a callback that is set after the bike was added is still
    // the one called. It has to be set before the first contact, since calling an empty
    // std::function throws.
    explicit Feeler(const std::function<void(const Contact&)>& touched) : touched(touched) {}
    void onContact(const Contact& contact) override { touched(contact); }

private:
    const std::function<void(const Contact&)>& touched;
};

class CheckGround : public Behaviour {
public:
    explicit CheckGround(bool& isGrounded) : isGrounded(isGrounded) {}
    void onContact(const Contact&) override { isGrounded = true; }
    void onContactEnd(const Contact&) override { isGrounded = false; }

private:
    bool& isGrounded;
};

}  // namespace

// The frame comes first, because the other parts are hinged to it and told to ignore it.
void Bike::awake() {
    frame = object().layered(bikeLayer).add<Body>(Body::Static);
    frame->mass(12).drag(airDrag, 12).box({2.4f, 0.5f}, {0, -0.1f}).friction(0);
    parts.push_back(frame);
    rear = addWheel(-wheelBase);
    front = addWheel(wheelBase);
    // Only the driven wheel reports, so isGrounded says nothing about the front one.
    rear->object().add<CheckGround>(air.isGrounded);

    rider = addPart("Pilot", {-0.2f, 1.45f}, 1, 0.65f);
    rider->object().add<Hinge>(Vec2{0, -0.7f}, &object()).limits(-7, 7).motor(0, 6);
    rider->object().add<Feeler>(crashed);

    Object& winch = addPart("Winch", {-0.06f, 0.4f}, 6, 0.3f).object();
    winch.add<Hinge>(Vec2{}, &object());
    winch.add<Feeler>(crashed);
    line = winch.add<Grappling>(firstTarget);
    // Every bit but the bike's own, so that the line does not catch on the bike it hangs from.
    line->layers = ~(1u << bikeLayer);
    line->rope = {.width = 0.14f, .color = rgb(0x57301E)};
    line->joint().spring(0.48f, 0.34f).strongest(1050);
}

// Takes a place in the bike's own axes and turns it with the bike, as the part is an object of its
// own on the stage and not a child.
Body& Bike::addPart(const char* name, Vec2 at, float mass, float radius) {
    Object& part = stage().create(name).at(place() + at.rotated(object().angle())).turned(object().angle());
    Body& body = part.layered(bikeLayer).add<Body>(Body::Static);
    body.mass(mass).drag(airDrag).circle(radius);
    // Each new part ignores those before it, which in the end covers every pair.
    for (auto& other : parts) body.ignore(*other);
    parts.emplace_back(body);
    return body;
}

Body& Bike::addWheel(float x) {
    // The axle sits 0.62 − 1.07 = −0.45 from the bike's place, so the tyre's lowest point is 1.07
    // below it.
    Body& wheel = addPart("Wheel", {x, wheelRadius - standingHeight}, 1.5f, wheelRadius);
    wheel.friction(0.62f);
    wheel.object().add<Axle>(object()).spring(7.3f, 0.8f);
    wheel.object().add<Feeler>(landed);
    return wheel;
}

// All parts change in one go; a part left static would hold the others by its joint.
void Bike::release() {
    for (auto& part : parts) part->kind(Body::Dynamic);
}

// The controls go dead, and it rolls out.
void Bike::throwRider() {
    stopped = true;
    line->grapplingOff();
    // fixedUpdate returns early from now on, so the last motor speed would stay set if it were not
    // taken off here.
    rear->object().find<Axle>()->noMotor();
    frame->drag(3, 1.5f);
    thrown.mark();
    rider->object().find<Hinge>()->setEnabled(false);
    // The rider keeps part of the pace: at 10 forwards he leaves with 4 forwards and 6 up.
    rider->velocity({velocity().x * 0.4f, 6}).spin(420).drag(0.6f, 1.2f).bounce(0.5f);
}

// The three motor calls build on each other: the inputs decide useMotor, and that decides whether
// Motor works out a speed.
void Bike::fixedUpdate() {
    if (!released() || stopped) return;
    Axle& axle = *rear->object().find<Axle>();
    motor.GetInputs(static_cast<float>(Input::horizontal()), static_cast<float>(Input::vertical()), air.isGrounded);
    motor.MotorOnInput(buttons);
    motor.Motor(axle.turning(), buttons);
    if (motor.useMotor) axle.motor(motor.motorSpeed, MotorController::maxMotorTorque);
    else axle.noMotor();
    frame->torque(motor.BodyForce(Input::tilt().x) + air.torque(frame->spin()));
}

void Bike::draw(Painter& p) {
    static const Picture wheel("tyre"), body("frame");
    const Affine& own = object().world();
    // Undoes the bike's own transform, because wheels and rider are drawn at their world
    // positions.
    p.push(own.inverse());
    for (auto& one : {rear, front})
        p.picture(wheel, one->object().position().xy(), 2.06f * wheelRadius, white, one->object().angle());
    p.line(rearWheel(), own * Vec2{-0.2f, -0.15f}, 0.2f, rgb(0x7B6A87));
    p.line(front->object().position().xy(), own * Vec2{0.78f, 0.85f}, 0.18f, rgb(0xEBDABD));
    const float shiver = thrown.marked() ? 0 : (accelerating() ? 0.025f : 0.012f) * look::sway(55);
    p.picture(body, own * Vec2{0, 0.4f + shiver}, 2, white, object().angle());
    drawRider(p);
    p.pop();
}

void Bike::drawRider(Painter& p) const {
    static const Picture ram("rider");
    const Vec2 at = rider->object().position().xy();
    const float hop = 0.45f * cheered.hump(0.4f);
    p.push(at, rider->object().angle());
    p.picture(ram, Vec2{0.2f, -0.1f + hop}, 2.9f);
    p.pop();
    for (int i = 0; thrown.marked() && i < 3; ++i) {
        // Three sparkles 120 degrees apart circle at 300 degrees a second, flattened to an ellipse
        // above the head.
        const Vec2 round = Vec2{1, 0}.rotated(thrown.since() * 300 + static_cast<float>(i) * 120);
        p.sparkle(at + Vec2{round.x, 1.5f + round.y * 0.3f}, 0.4f, look::sun);
    }
}

}  // namespace Tovani::Game::Racing::MB
