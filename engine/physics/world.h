#pragma once
#include <vector>

#include "engine/physics/solid.h"
#include "engine/scene/object.h"
#include "engine/scene/stage.h"

namespace engine {

/// What the flat and the deep world share: they follow the objects, and tell behaviours what touches what.
class PhysicsWorld : public System {
public:
    PhysicsWorld() { stage().addSystem(*this); }

    void add(Solid& solid);
    void remove(Solid& solid);
    void sync();                   ///< takes over all places written since the last call
    void settleNow(Solid& solid);  ///< the same for a single one

    void step(float seconds) override;
    void beginFrame() override;
    void afterFrame() override;
    void sceneLeft() override;

protected:
    struct Side {
        Solid* solid;
        Object* part;
        Object* body;
    };
    struct Touching {
        Side a, b;
        bool trigger;
        bool passing = false;                // met on the way only, and apart again by now
        Vec3 point{}, normal{}, velocity{};  // the normal from a to b; the velocity of b as a sees it
        float impulse = 0;
        uint64_t key = 0;
    };
    static Side side(Solid& s) { return {&s, &s.object(), &s.carrier->object()}; }
    static void add(std::vector<Touching>& list, Touching t);  ///< in the order that keeps runs repeatable
    bool mayTrigger(const Solid& a, const Solid& b) const;

    virtual bool movable(const Solid& body) const = 0;
    virtual void place(Solid& solid) = 0;  ///< the object moved, or its shapes changed
    virtual void synced() {}               ///< after any number of them
    virtual void take(Solid& solid) = 0;   ///< out of the simulation
    virtual void simulate(float seconds, std::vector<Touching>& touching) = 0;
    virtual void close() = 0;  ///< the world itself, after everything was taken out
    virtual void tell(Behaviour& receiver, int phase, const Touching& t, bool isA) = 0;
    enum Phase { Ends, Begins, Stays };
    static void tellTrigger(Behaviour& receiver, int phase, Object& other);
    static void inOrder(Touching& t);                                  ///< the younger one is always b
    bool touched(Touching t) const;                                    ///< already after the last step
    const std::vector<Touching>& touches() const { return touching; }  ///< as of the last step

    std::vector<Solid*> solids;  // holes are closed by sync

private:
    void settle(Solid& solid);
    void report(std::vector<Touching> now);
    struct Ended {
        Touching t;
        Ref<Object> a, b;
    };
    void flushEnded();
    void tellSide(int phase, const Touching& t, bool isA);

    std::vector<Touching> touching;
    std::vector<Ended> ended;
    uint32_t nextSerial = 1;
    bool holes = false;
};

}  // namespace engine
