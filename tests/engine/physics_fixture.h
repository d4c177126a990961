#pragma once
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/core/time.h"
#include "engine/scene/object.h"
#include "engine/scene/stage.h"

namespace engine {

/// An empty stage on which every frame is one physics step of 0.02 s.
class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() {
        stage().clear();
        for (auto s : stage().systems()) s->resetDefaults();
        Time::frameRate = 50;
        Time::step = 0.02f;
        Time::scale = 1;
    }
    ~PhysicsTest() override {
        stage().clear();
        for (auto s : stage().systems()) s->resetDefaults();
        Time::frameRate = 60;
    }
    static void steps(int n) {
        while (n-- > 0) stage().runFrame();
    }
};

/// Writes down what its object hears: "+name" for a beginning, "-name" for an end, and counts what stays.
template <class ContactType>
class EarFor : public Behaviour {
public:
    std::string heard;
    int stays = 0;
    std::vector<ContactType> begun;
    std::function<void()> action;

    void onContact(const ContactType& c) override {
        begun.push_back(c);
        note('+', c.other);
    }
    void onContactStay(const ContactType&) override { ++stays; }
    void onContactEnd(const ContactType& c) override { note('-', c.other); }
    void onTrigger(Object& o) override { note('+', o); }
    void onTriggerStay(Object&) override { ++stays; }
    void onTriggerEnd(Object& o) override { note('-', o); }

private:
    void note(char sign, Object& o) {
        heard += sign + o.name();
        if (sign == '+' && action) action();
    }
};

}  // namespace engine
