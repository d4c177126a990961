#pragma once

#include <mutex>
#include <optional>

#include "engine/data/json.h"
#include "server/http/message.h"

namespace server {

// Something that goes wrong on demand, for the next requests or those of one endpoint.
struct Fault {
    enum class Kind { error, status, garbage, empty, silence, answer, late, delay, lost, cut };

    Kind kind = Kind::error;
    std::string endpoint;  // a part of the path, in lower case; empty for any
    std::string reason;    // of an error; the whole text of a given answer
    int status = 500;
    int milliseconds = 0;
    int times = 1;

    static std::optional<Fault> parse(const engine::Json& wish);
    // The last three let the endpoint do its work; `late` puts it off.
    bool prevents() const { return kind < Kind::delay; }
    // The answer that takes the place of the endpoint's, for all kinds but a delay.
    Response response() const;
};

class Faults {
public:
    void add(Fault fault);
    void clear();
    std::optional<Fault> take(std::string_view path);

private:
    std::mutex mutex;
    std::vector<Fault> faults;
};

}  // namespace server
