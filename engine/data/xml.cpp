/*
 * Wraps pugixml's loading and printing, and writes floats for use in XML.
 */
#include "engine/data/xml.h"

#include <charconv>
#include <cmath>
#include <sstream>

namespace engine::xml {

std::optional<pugi::xml_document> parse(std::string_view text) {
    std::optional<pugi::xml_document> document(std::in_place);
    // pugixml drops the declaration by default; keeping it lets toText() write it back.
    const unsigned options = pugi::parse_default | pugi::parse_declaration;
    if (!document->load_buffer(text.data(), text.size(), options, pugi::encoding_utf8)) document.reset();
    return document;
}

std::string toText(const pugi::xml_node& node) {
    std::ostringstream out;
    node.print(out, "  ", pugi::format_indent, pugi::encoding_utf8);
    std::string text = std::move(out).str();
    if (text.ends_with('\n')) text.pop_back();
    return text;
}

std::string number(float value) {
    // Fixed notation never uses an exponent, so tiny values grow long, yet stay under 64
    // characters.
    char digits[64];
    std::string text(digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed).ptr);
    // Infinity and NaN stay bare words, without ".0".
    return std::isfinite(value) && text.find('.') == text.npos ? text + ".0" : text;
}

}  // namespace engine::xml
