#pragma once

#include <optional>
#include <string>
#include <string_view>

#include <pugixml.hpp>

// XML is read and edited with pugixml's own nodes; these bring it from and to a stored text.
namespace engine::xml {

// Broken text gives nothing. A declaration's encoding is not believed: texts are UTF-8.
std::optional<pugi::xml_document> parse(std::string_view text);

// Indented by two spaces, without a line break at the end; with a declaration only where the document holds one.
std::string toText(const pugi::xml_node& node);

// The shortest digits that read back as the same float, always with a point: "0.1", "1.0".
std::string number(float value);

}  // namespace engine::xml
