#pragma once
#include "platform/look/list_data_source.h"

namespace Tovani {

/// One of the daily ways to water, by its place on their sheet.
void buildTaskRow(engine::Object& row, int index, look::ItemData& item);

}  // namespace Tovani
