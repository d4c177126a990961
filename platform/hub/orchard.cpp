/*
 * Builds one constant colour palette at compile time and hands its callers a reference to it.
 */
#include "platform/hub/orchard.h"

namespace Tovani {

const look::Palette& orchard() {
    using engine::rgb;
    static constexpr look::Palette palette{rgb(0xFFF3CE), rgb(0x86CDF3), rgb(0x6CC04A),
                                           rgb(0x1F4A33), rgb(0xFF8B38), look::white};
    return palette;
}

}  // namespace Tovani
