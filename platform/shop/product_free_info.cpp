/*
 * Keeps the one product chosen for growing: Update replaces it, here from a shop page's message,
 * and Data reads it.
 */
#include "platform/shop/product_free_info.h"

#include "platform/account/cached_record.h"

namespace Tovani {

static AccountRecord<ProductFreeInfo> chosen("ProductFreeInfoUser");

const ProductFreeInfo* ProductFreeInfo::Data() { return chosen.get(); }
void ProductFreeInfo::Update(ProductFreeInfo product) { chosen.put(std::move(product)); }

}  // namespace Tovani
