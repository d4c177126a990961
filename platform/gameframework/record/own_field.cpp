/*
 * Gives the fields that only some games have a value of their type, from the catalogue's initial
 * text or from JSON. Both ways go through convert, which picks the C++ type.
 */
#include "platform/gameframework/record/own_field.h"

namespace Tovani::Game {
namespace {

template <class Value>
bool convert(const engine::Json& from, engine::Json& to) {
    // Reading into the C++ type and writing it back gives the value that type's form. A misfit
    // leaves `to` as it was, and `from` may be the same object.
    Value value{};
    if (!engine::fromTree(from, value)) return false;
    to = engine::toTree(value);
    return true;
}

bool convert(FieldType type, const engine::Json& from, engine::Json& to) {
    switch (type) {
        case FieldType::integer: return convert<int>(from, to);
        case FieldType::longInteger: return convert<std::int64_t>(from, to);
        case FieldType::real: return convert<float>(from, to);
        case FieldType::decimal: return convert<engine::Decimal>(from, to);
        case FieldType::boolean: return convert<bool>(from, to);
        case FieldType::text: return convert<engine::Text>(from, to);
        case FieldType::date: return convert<engine::DateTime>(from, to);
        case FieldType::table: break;
    }
    to = from;
    return from.isObject() || from.isList() || from.isNull();
}

}  // namespace

OwnField::OwnField(Name name, FieldType type, Name initial) : name(name), type(type) {
    const engine::Json none = type == FieldType::table ? engine::Json(engine::Json::Object()) : engine::Json();
    // Initial text that can't be parsed counts as none: null, or an empty table.
    convert(type, initial.empty() ? none : engine::Json::parse(initial).value_or(none), value);
}

engine::Json toTree(const OwnField& field) { return field.value; }

bool fromTree(const engine::Json& json, OwnField& field) {
    // Null keeps the old value and counts as taken, except for text, where convert decides.
    if (json.isNull() && field.type != FieldType::text) return true;
    return convert(field.type, json, field.value);
}

}  // namespace Tovani::Game
