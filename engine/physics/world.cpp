/*
 * Keeps the simulation in line with the objects and turns its touches into calls to behaviours.
 * Solids enter and leave the list through add() and remove(); sync() finds a carrier for those
 * that changed and has the derived world place them. A step syncs, simulates, compares the new
 * touches with the last ones and tells ends, beginnings and stays, in this order. Touches cut
 * short by a removal wait in a list of their own. Serials, given in order of appearance, sort all
 * touches.
 */
#include "engine/physics/world.h"

namespace engine {

void Solid::onEnable() { world.add(*this); }
void Solid::onDisable() { world.remove(*this); }

namespace {
uint64_t lineageOf(const Object& object) {
    uint64_t mix = 1;
    // Multiplying before adding makes the order of the parents count as well. A stored 0 serves as
    // the mark to look for the carrier again.
    for (auto o = &object; o; o = o->parent()) mix = mix * 1099511628211u + reinterpret_cast<uintptr_t>(o);
    return mix;
}
}  // namespace

void PhysicsWorld::add(Solid& solid) {
    // Removed solids leave nulls, so a list of nothing but nulls has no solid left. With
    // nextSerial at 1 nothing was added since the last restart.
    if (nextSerial > 1 && std::all_of(solids.begin(), solids.end(), [](auto s) { return !s; })) {
        close();  // the next scene's run must not depend on what was here before
        solids.clear();
        nextSerial = 1;
    }
    solid.serial = nextSerial++;
    solid.unsettled = solid.reshaped = true;
    solid.lineage = 0;
    solids.push_back(&solid);
    // The new body may now be the nearest one for solids below it, so they look for their carrier
    // again.
    if (solid.isBody)
        for (auto s : solid.object().allBelow<Solid>()) s->lineage = 0, s->unsettled = true;
}

void PhysicsWorld::remove(Solid& solid) {
    for (size_t i = 0; i < touching.size();) {
        auto& t = touching[i];
        // Touches of parts this body carried may go on without it; their body side falls back to
        // the part.
        for (auto s : {&t.a, &t.b})
            if (solid.isBody && s->body == &solid.object()) s->body = s->part;
        if (t.a.solid == &solid || t.b.solid == &solid) {
            ended.push_back({t, t.a.part, t.b.part});
            // Erasing in place keeps the list sorted by key, which touched() relies on.
            touching.erase(touching.begin() + static_cast<std::ptrdiff_t>(i));
        } else {
            ++i;
        }
    }
    // What it carried is taken out now and finds another carrier, or stands alone, at the next
    // sync.
    if (solid.load > 0)
        for (auto s : solids)
            if (s && s != &solid && s->carrier == &solid) {
                take(*s);
                s->carrier = nullptr;
                s->lineage = 0;
                s->unsettled = true;
            }
    solid.load = 0;
    if (solid.carrier) {
        take(solid);
        // A solid that carries itself isn't counted in its load.
        if (solid.carrier != &solid) --solid.carrier->load;
        solid.carrier = nullptr;
    }
    // Erasing would shift the slots under a loop over the list; sync() drops the nulls.
    if (auto it = std::find(solids.begin(), solids.end(), &solid); it != solids.end()) *it = nullptr, holes = true;
}

void PhysicsWorld::settle(Solid& s) {
    Object& object = s.object();
    // The walk up the tree is needed only when the chain of parents changed or the lineage was set
    // to 0.
    if (auto line = lineageOf(object); line != s.lineage) {
        s.lineage = line;
        Solid* carrier = &s;
        // The nearest object with a present body of this same world wins, starting at the solid's
        // own. A body, or a solid that finds none, carries itself.
        if (!s.isBody)
            for (auto o = &object; o && carrier == &s; o = o->parent())
                o->each([&](Behaviour& b) {
                    auto body = b.present() ? dynamic_cast<Solid*>(&b) : nullptr;
                    if (body && body->isBody && &body->world == this && carrier == &s) carrier = body;
                });
        if (carrier != s.carrier) {
            if (s.carrier) {
                take(s);
                if (s.carrier != &s) --s.carrier->load;
            }
            s.carrier = carrier;
            if (carrier != &s) ++carrier->load;
            s.reshaped = true;
        }
    }
    s.seen = object.placeVersion();
    s.unsettled = false;
    place(s);
    // Cleared after place(), which can thus still see that the shapes or the carrier changed.
    s.reshaped = false;
}

void PhysicsWorld::sync() {
    // Must come before the loop, which dereferences each entry.
    if (holes) std::erase(solids, nullptr);
    holes = false;
    for (auto s : solids)
        if (s->unsettled || s->seen != s->object().placeVersion()) settle(*s);
    synced();
}
void PhysicsWorld::settleNow(Solid& solid) {
    settle(solid);
    synced();
}

// Needs both solids settled, as it reads their carriers. Parts of one carrier don't trigger each
// other, and at least one side must hang on a movable body.
bool PhysicsWorld::mayTrigger(const Solid& a, const Solid& b) const {
    return a.carrier != b.carrier &&
           ((a.carrier->isBody && movable(*a.carrier)) || (b.carrier->isBody && movable(*b.carrier)));
}

void PhysicsWorld::inOrder(Touching& t) {
    if (t.a.solid->serial > t.b.solid->serial) {
        std::swap(t.a, t.b);
        // Normal and velocity are given from a to b, so they turn around with the swap.
        t.normal = -t.normal;
        t.velocity = -t.velocity;
    }
    // The trigger flag is the top bit, then the older serial, then the younger: a contact of 3 and
    // 5 gets 3 * 2^32 + 5. Contacts thus sort before triggers. Serials must stay below 2^31 to
    // keep clear of the flag.
    t.key = uint64_t{t.trigger} << 63 | uint64_t{t.a.solid->serial} << 32 | t.b.solid->serial;
}

void PhysicsWorld::add(std::vector<Touching>& list, Touching t) {
    inOrder(t);
    list.push_back(t);
}
bool PhysicsWorld::touched(Touching t) const {
    inOrder(t);
    return std::binary_search(touching.begin(), touching.end(), t, [](auto& a, auto& b) { return a.key < b.key; });
}
void PhysicsWorld::tellTrigger(Behaviour& receiver, int phase, Object& other) {
    if (phase == Begins) receiver.onTrigger(other);
    else if (phase == Stays) receiver.onTriggerStay(other);
    else receiver.onTriggerEnd(other);
}

void PhysicsWorld::step(float seconds) {
    sync();
    // Relies on the sync above having removed the nulls.
    if (std::ranges::none_of(solids, &Solid::active)) return;
    std::vector<Touching> now;
    simulate(seconds, now);
    report(std::move(now));
    flushEnded();
}

void PhysicsWorld::report(std::vector<Touching> now) {
    auto before = [](const Touching& a, const Touching& b) { return a.key < b.key; };
    // For equal keys a lasting touch sorts before a passing one, so unique() keeps the lasting
    // one.
    std::stable_sort(now.begin(), now.end(), [](const Touching& a, const Touching& b) {
        return a.key != b.key ? a.key < b.key : a.passing < b.passing;
    });
    now.erase(std::unique(now.begin(), now.end(), [](auto& a, auto& b) { return a.key == b.key; }), now.end());

    std::vector<Touching> gone, begun, stay;
    // With keys {1, 2} before and {2, 3} now, 1 is gone, 3 has begun and 2 stays. What stays is
    // copied from the new list, with its fresh point and impulse.
    std::set_difference(touching.begin(), touching.end(), now.begin(), now.end(), std::back_inserter(gone), before);
    std::set_difference(now.begin(), now.end(), touching.begin(), touching.end(), std::back_inserter(begun), before);
    std::set_intersection(now.begin(), now.end(), touching.begin(), touching.end(), std::back_inserter(stay), before);
    // Replaced before anyone is told, so a removal during a call edits the new list; the three
    // lists here are copies and stay whole.
    touching = std::move(now);

    // Whoever hears of a beginning is settled before the first one hears: it may destroy the others.
    struct Call {
        Behaviour* receiver;
        const Touching* t;
        bool isA;
    };
    // Holds pointers into `begun`, which must not change from here on.
    std::vector<Call> calls;
    for (auto& t : begun)
        for (bool isA : {true, false}) {
            auto& s = isA ? t.a : t.b;
            auto note = [&](Behaviour& b) {
                if (b.active()) calls.push_back({&b, &t, isA});
            };
            s.part->each(note);
            // Asked just when the body is another object, or its behaviours would hear twice.
            if (s.body != s.part) s.body->each(note);
        }

    for (auto& t : gone)
        for (bool isA : {true, false}) tellSide(Ends, t, isA);
    for (auto& c : calls) tell(*c.receiver, Begins, *c.t, c.isA);
    for (auto& t : stay)
        for (bool isA : {true, false}) tellSide(Stays, t, isA);
}

void PhysicsWorld::tellSide(int phase, const Touching& t, bool isA) {
    // An earlier call may have switched off a part, and then it no longer stays in touch. Ends are
    // still told.
    if (phase == Stays && (!t.a.part->active() || !t.b.part->active())) return;
    auto& s = isA ? t.a : t.b;
    auto call = [&](Behaviour& b) {
        if (b.active()) tell(b, phase, t, isA);
    };
    s.part->each(call);
    if (s.body != s.part) s.body->each(call);
}

// What was destroyed can be read until the end of the frame.
void PhysicsWorld::flushEnded() {
    // A receiver may remove further solids and so add to `ended`; the batch is moved out first,
    // and the loop runs until nothing new came.
    while (!ended.empty()) {
        auto due = std::move(ended);
        ended.clear();
        for (auto& e : due)
            for (bool isA : {true, false}) tellSide(Ends, e.t, isA);
    }
}
void PhysicsWorld::beginFrame() {
    // Without its object, an entry's plain pointers in `t` must not be followed any more.
    std::erase_if(ended, [](auto& e) { return !e.a || !e.b; });
}
void PhysicsWorld::afterFrame() { flushEnded(); }

void PhysicsWorld::sceneLeft() {
    // Open touches are dropped here without telling their ends.
    ended.clear();
    touching.clear();
    std::erase(solids, nullptr);
    holes = false;
    // All are taken out before the first carrier is cleared, and close() follows when nothing is
    // left inside.
    for (auto s : solids)
        if (s->carrier) take(*s);
    for (auto s : solids) {
        s->carrier = nullptr;
        s->load = 0;
        s->lineage = 0;
        s->unsettled = s->reshaped = true;
    }
    close();
    nextSerial = 1;
    // Solids that outlive the scene are numbered afresh from 1 in list order, so that new keys
    // don't depend on earlier scenes.
    for (auto s : solids) s->serial = nextSerial++;
}

}  // namespace engine
