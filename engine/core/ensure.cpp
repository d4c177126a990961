#include "engine/core/ensure.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>

#include "engine/core/ref.h"

namespace engine {

// Past the log, whose hook might keep the line to itself.
void misused(std::string_view message) {
    std::fputs(concat("wrong use: ", message, "\n").c_str(), stderr);
    std::abort();
}

void detail::usedEmptyRef(const std::type_info& target) {
    const char* name = abi::__cxa_demangle(target.name(), nullptr, nullptr, nullptr);
    misused(concat("a Ref<", name ? name : target.name(), "> is empty: never set, or its target was destroyed"));
}

}  // namespace engine
