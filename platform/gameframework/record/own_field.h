/*
 * Lets a record's fields be read and written by name, as JSON, whether they are plain members or
 * OwnField entries. The derived class lists them in a static eachField, which hands names and
 * values to a visitor; NamedFields compares the names and converts the match.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/core/ensure.h"
#include "engine/core/log.h"
#include "engine/data/record.h"
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// A field that only some games have, with a value of its type.
struct OwnField {
    OwnField(Name name, FieldType type, Name initial = {});

    Name name;
    FieldType type;
    engine::Json value;
};

engine::Json toTree(const OwnField& field);
bool fromTree(const engine::Json& json, OwnField& field);

/// Reaches all fields of a record by their names.
template <class Derived>
class NamedFields {
public:
    engine::Json operator[](Name name) const {
        engine::Json found;
        bool known = false;
        const auto read = [&](Name field, const auto& value) {
            using engine::toTree;
            // The engine's toTree serves plain types; for an OwnField, argument-dependent lookup
            // finds the one declared above.
            if (field == name) found = toTree(value), known = true;
        };
        Derived::eachField(static_cast<const Derived&>(*this), read);
        ensureKnown(known, name);
        return found;
    }

    void set(Name name, const engine::Json& value) {
        bool known = false, done = false;
        const auto write = [&](Name field, auto& member) {
            using engine::fromTree;
            if (field == name) known = true, done = fromTree(value, member);
        };
        Derived::eachField(static_cast<Derived&>(*this), write);
        ensureKnown(known, name);
        // A value that doesn't fit is only logged, and the caller isn't told.
        if (!done) engine::logError("a game's record takes no such value for ", name);
    }

    int number(Name name) const { return (*this)[name].toInt(); }
    // set brings the sum back to the field's type: an integer 3 with -1 added is stored as 2.
    void add(Name name, int amount) { set(name, (*this)[name].toDecimal() + amount); }

private:
    static void ensureKnown(bool known, Name name) {
        engine::ensure(known, "the game's record has no field \"", name, "\"");
    }
};

}  // namespace Tovani::Game
