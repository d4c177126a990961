#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/data/lower_case.h"

namespace server {

using engine::lowerCase;
using Fields = std::vector<std::pair<std::string, std::string>>;

struct Request {
    std::string method;
    std::string path;  // percent-decoded, without the query
    Fields query;
    Fields headers;  // names in lower case
    std::string body;

    std::string header(std::string_view lowerCaseName) const;
};

struct Response {
    int status = 200;
    std::string type = "application/json; charset=UTF-8";
    std::string body;
    Fields headers;
    bool silent = false;  // say nothing until the peer gives up
    bool cut = false;     // hang up without a word
};

// Fields of an address query or a URL-encoded form; a name may stand several times.
Fields parseForm(std::string_view text);
// The last value under the name, or empty text.
std::string valueOf(const Fields& fields, std::string_view name);

}  // namespace server
