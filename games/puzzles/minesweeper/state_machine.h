/*
 * Keeps a table of named states, their updates and the transitions between them. States are
 * created first, then transitions, then a current state is set; from there step runs that state's
 * update and ProcessTriggerEvent moves on. An update may itself trigger an event, as the names are
 * looked up anew in each call.
 */
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Tovani::Game::MineSweeper {

using SMDelegate = std::function<void()>;

/// States and events by name. An event that the current state doesn't know changes nothing.
class StateMachine {
public:
    void CreateState(const std::string& name, SMDelegate onUpdate = {}) { states[name].onUpdate = std::move(onUpdate); }
    // The source must exist already, or at throws. The target isn't checked until the machine is
    // in it and looks it up.
    void CreateTransition(const std::string& source, std::string target, std::string triggerAction,
                          SMDelegate onTransiteOut = {}, SMDelegate onTransiteIn = {}) {
        states.at(source).transitions.push_back(
            {std::move(target), std::move(triggerAction), std::move(onTransiteOut), std::move(onTransiteIn)});
    }
    // Runs none of the transition functions.
    void SetCurrentState(std::string name) { currentState = std::move(name); }
    const std::string& CurrentState() const { return currentState; }

    void step() {
        if (const SMDelegate& onUpdate = states.at(currentState).onUpdate) onUpdate();
    }
    // The state changes last, so both functions still see the old one, and a change they made
    // themselves would be overwritten. The loop stays on the old state's list throughout.
    void ProcessTriggerEvent(std::string_view event) {
        for (const Transition& transition : states.at(currentState).transitions) {
            if (transition.triggerAction != event) continue;
            if (transition.onTransiteOut) transition.onTransiteOut();
            if (transition.onTransiteIn) transition.onTransiteIn();
            currentState = transition.target;
        }
    }

private:
    struct Transition {
        std::string target, triggerAction;
        SMDelegate onTransiteOut, onTransiteIn;
    };
    struct State {
        SMDelegate onUpdate;
        std::vector<Transition> transitions;
    };
    std::map<std::string, State> states;
    std::string currentState;
};

}  // namespace Tovani::Game::MineSweeper
