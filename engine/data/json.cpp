/*
 * Parses JSON text into a tree of Json values, answers lookups in it and writes it back as text.
 * RapidJSON's reader calls the Builder for each token; the Builder stacks the open containers and
 * hands each finished value to the one around it. A number is held as its digits and converted
 * only when a getter such as toInt64() asks for it. A lookup that misses returns a shared null
 * value, so a chain of lookups runs on to its end and yields the caller's default.
 */
#include "engine/data/json.h"
#include "engine/data/parse_number.h"

#include <charconv>
#include <cmath>
#include <limits>

#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace engine {

namespace {

// Nesting allowed in parsed text: the 201st open container ends the parse. The reader and toText()
// recurse once per level, so this also bounds their stack use for parsed trees.
constexpr std::size_t deepest = 200;

// One null for the whole program, since operator[] returns references and they need an object that
// outlives the call.
const Json& none() {
    static const Json null;
    return null;
}

// What the escape \uXXXX at a place stands for; 0 where there is none.
unsigned escapeAt(std::string_view text, std::size_t at) {
    unsigned code = 0;
    // An escape takes six characters, so a shorter rest holds none. This also lets the caller ask
    // about a place behind the end.
    if (at + 6 > text.size() || text.substr(at, 2) != "\\u") return 0;
    const char* digits = text.data() + at + 2;
    return std::from_chars(digits, digits + 4, code, 16).ptr == digits + 4 ? code : 0;
}

// A name that was cut off in the middle of an emoji must not spoil all that stands around it.
std::string withoutHalfCharacters(std::string_view text) {
    std::string whole(text);
    // Steps over two characters at each backslash, so that the second of a doubled backslash is
    // not taken for the start of an escape.
    for (std::size_t at = 0; (at = text.find('\\', at)) != text.npos; at += 2) {
        // The top six bits tell the halves apart: D83D gives D800, a first half, and DE00 gives
        // DC00, a second half. A first half with a second right behind it is skipped as a pair;
        // any other half becomes FFFD, which is just as long, so places in text and whole keep
        // matching.
        const unsigned half = escapeAt(text, at) & 0xFC00;
        if (half == 0xD800 && (escapeAt(text, at + 6) & 0xFC00) == 0xDC00) at += 6;
        else if (half == 0xD800 || half == 0xDC00) whole.replace(at + 2, 4, "FFFD");
    }
    return whole;
}

}  // namespace

// Hears the parser and grows the tree. Returning false ends the parse.
struct Json::Builder : rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
    std::vector<Json> open;          // the lists and objects around the place being read
    std::vector<std::string> names;  // of the member being read in each open object
    Json root;

    // Gives a finished value to its parent: root when nothing is open, else the innermost list or
    // object. An object takes the name that Key() pushed last; names of inner objects are used up
    // by then, so the last one belongs to this value.
    bool put(Json value) {
        if (open.empty()) {
            root = std::move(value);
        } else if (auto* list = std::get_if<List>(&open.back().held)) {
            list->push_back(std::move(value));
        } else {
            std::get<Object>(open.back().held).emplace_back(std::move(names.back()), std::move(value));
            names.pop_back();
        }
        return true;
    }
    bool begin(Json container) {
        open.push_back(std::move(container));
        return open.size() <= deepest;
    }
    bool end() {
        // Popped before put(), so that the container goes to its parent and not into itself.
        Json done = std::move(open.back());
        open.pop_back();
        return put(std::move(done));
    }

    bool Null() { return put({}); }
    bool Bool(bool value) { return put(value); }
    bool RawNumber(const char* digits, rapidjson::SizeType length, bool) {
        Json number;
        number.held = Number{std::string(digits, length)};
        return put(std::move(number));
    }
    bool String(const char* text, rapidjson::SizeType length, bool) { return put(std::string(text, length)); }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        names.emplace_back(text, length);
        return true;
    }
    bool StartObject() { return begin(Object()); }
    bool EndObject(rapidjson::SizeType) { return end(); }
    bool StartArray() { return begin(List()); }
    bool EndArray(rapidjson::SizeType) { return end(); }
};

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(bool value) : held(value) {}
Json::Json(Number number) {
    // Without digits the variant stays at its first kind, null; infinity and NaN arrive here that
    // way.
    if (!number.digits.empty()) held = std::move(number);
}
Json::Json(const Decimal& value) : held(Number{value.toText()}) {}
Json::Json(const char* text) : held(std::string(text)) {}
Json::Json(std::string_view text) : held(std::string(text)) {}
Json::Json(std::string text) : held(std::move(text)) {}
Json::Json(List list) : held(std::move(list)) {}
Json::Json(Object members) : held(std::move(members)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

std::optional<Json> Json::parse(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    const std::string whole = withoutHalfCharacters(text);
    rapidjson::MemoryStream bytes(whole.data(), whole.size());
    rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream> input(bytes);
    rapidjson::Reader reader;
    Builder builder;
    // Numbers reach RawNumber() as text, so 0.10 keeps its last zero. Bytes that are not UTF-8
    // fail the parse, as does anything but blanks behind the value.
    constexpr unsigned flags = rapidjson::kParseNumbersAsStringsFlag | rapidjson::kParseValidateEncodingFlag;
    if (!reader.Parse<flags>(input, builder)) return {};
    return std::move(builder.root);
}

std::string Json::toText() const {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    const auto length = [](const std::string& text) { return static_cast<rapidjson::SizeType>(text.size()); };
    const auto write = [&](const auto& self, const Json& json) -> void {
        if (json.isNull()) {
            writer.Null();
        } else if (const auto* flag = std::get_if<bool>(&json.held)) {
            writer.Bool(*flag);
        } else if (const auto* number = std::get_if<Number>(&json.held)) {
            writer.RawValue(number->digits.data(), number->digits.size(), rapidjson::kNumberType);
        } else if (const auto* text = std::get_if<std::string>(&json.held)) {
            writer.String(text->data(), length(*text));
        } else if (json.isList()) {
            writer.StartArray();
            for (const Json& item : json.items()) self(self, item);
            writer.EndArray();
        } else {
            writer.StartObject();
            for (const auto& [name, value] : json.members()) {
                writer.Key(name.data(), length(name));
                self(self, value);
            }
            writer.EndObject();
        }
    };
    write(write, *this);
    return {buffer.GetString(), buffer.GetSize()};
}

const Json* Json::find(std::string_view name) const {
    const Object& all = members();
    // From the back, so that the last of several members with one name counts; parse() keeps them
    // all.
    for (auto member = all.rbegin(); member != all.rend(); ++member) {
        if (member->first == name) return &member->second;
    }
    return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
    const Json* found = find(name);
    return found ? *found : none();
}

// A negative int index arrives here as a huge number and gives null as well.
const Json& Json::operator[](std::size_t index) const { return index < items().size() ? items()[index] : none(); }

std::size_t Json::size() const { return isList() ? items().size() : members().size(); }

const Json::List& Json::items() const& {
    static const List empty;
    const auto* list = std::get_if<List>(&held);
    return list ? *list : empty;
}

const Json::Object& Json::members() const& {
    static const Object empty;
    const auto* object = std::get_if<Object>(&held);
    return object ? *object : empty;
}

Json::List Json::items() && { return std::as_const(*this).items(); }
Json::Object Json::members() && { return std::as_const(*this).members(); }

std::string Json::text(std::string_view otherwise) const {
    if (const auto* text = std::get_if<std::string>(&held)) return *text;
    if (const auto* number = std::get_if<Number>(&held)) return number->digits;
    return std::string(otherwise);
}

std::int64_t Json::toInt64(std::int64_t otherwise) const {
    const std::string digits = text();
    // Whole numbers first, since a double is exact only to 53 bits. The second way turns 1e3 into
    // 1000 and 2.9 into 2; 9.2e18 lies just below the largest std::int64_t, beyond which the cast
    // would be undefined.
    if (const auto whole = parseNumber<std::int64_t>(digits)) return *whole;
    const auto real = parseNumber<double>(digits);
    return real && std::abs(*real) < 9.2e18 ? static_cast<std::int64_t>(*real) : otherwise;
}

int Json::toInt(int otherwise) const {
    const std::int64_t value = toInt64(otherwise);
    // 3000000000 changes when cast to int, so the comparison fails and the default is given.
    return value == static_cast<int>(value) ? static_cast<int>(value) : otherwise;
}

double Json::toDouble(double otherwise) const { return parseNumber<double>(text()).value_or(otherwise); }
Decimal Json::toDecimal(const Decimal& otherwise) const { return Decimal::parse(text()).value_or(otherwise); }

bool Json::toBool(bool otherwise) const {
    if (const auto* flag = std::get_if<bool>(&held)) return *flag;
    if (isNumber()) return toDouble() != 0;
    return isText() ? text() == "true" : otherwise;
}

Json& Json::set(std::string_view name, Json value) {
    // Whatever else was held, even a text or a list, is dropped here.
    if (!isObject()) held = Object();
    if (const Json* found = find(name)) {
        *const_cast<Json*>(found) = std::move(value);
    } else {
        std::get<Object>(held).emplace_back(name, std::move(value));
    }
    return *this;
}

Json& Json::add(Json value) {
    if (!isList()) held = List();
    std::get<List>(held).push_back(std::move(value));
    return *this;
}

}  // namespace engine
