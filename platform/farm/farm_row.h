#pragma once
#include "platform/look/list_data_source.h"

namespace Tovani {

/// A row with goods that open the shop, and stars to give.
namespace FarmRow {
struct Entry {
    std::string icon;
    std::string address;  ///< of its page; empty: the shop's first
};
void build(engine::Object& row, look::ItemData& item, const std::vector<Entry>& entries);
}  // namespace FarmRow

}  // namespace Tovani
