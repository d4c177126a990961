#pragma once
#include <optional>

#include "platform/account/props.h"

namespace Tovani {

namespace BasePropsControl {

/// One thing from the fishing net: an item, or a drift bottle's record.
struct Caught {
    std::optional<BasePropsData> props;
    engine::Json bottle;
};
/// Gets nothing when the net is empty.
void GetBaseProps(Callback<Caught> callback);

/// All that one cast brings up.
struct Net : ModelBase {
    std::vector<BasePropsData> props;
    std::vector<engine::Json> bottles;
    RECORD_OF(ModelBase, props, bottles)
};
/// The cast that waits longer. Gets nothing unless it was accepted.
void CatchFishingEx(Callback<Net> callback);

}  // namespace BasePropsControl

}  // namespace Tovani
