#pragma once
#include "engine/ui/page_view.h"

namespace look {

/// Dots for pages that turn at the lightest flick. Each dot leads one page towards it.
engine::PageDots& addPageDots(engine::Object& box, engine::PageView& pages);

}  // namespace look
