/*
 * Supplies the shop's categories and promotion texts from a cached record or the server, and notes
 * in the settings which promotions the player has entered. Register may call back before it
 * returns, when the cache is fresh, or later with the server's answer.
 */
#include "platform/shop/product_category.h"

#include "platform/account/cached_record.h"

namespace Tovani {

namespace {

CachedRecord<ProductCategory> categories("ProductCategoryUser",
                                         {
                                             .prepare =
                                                 [](ProductCategory& record, const ProductCategory*) {
                                                     // Overwrites any time that the record came with by
                                                     // the device's own.
                                                     record.update_time = engine::DateTime::now();
                                                     record.dropContacts();
                                                 },
                                         });

// Saved on the device: with other keys, promotions already entered would count as new.
const char* keyOf(Promotion promotion) { return promotion == Promotion::challenge ? "Tip1" : "Tip3"; }

}  // namespace

bool Category::Entered(Promotion promotion) { return engine::settings().has(keyOf(promotion)); }

void Category::SetEntered(Promotion promotion) {
    engine::settings().setInt(keyOf(promotion), 1);
    engine::settings().save();
}

void ProductCategory::Register(Callback<ProductCategory> callback) {
    if (categories.savedWithin(engine::TimeSpan::fromHours(48))) return callback(categories.get());
    ask({.endpoint = Constant::ProductCategory, .method = "GET", .authorized = false}, {},
        [callback](const Answer& answer) {
            const std::optional<ProductCategory> tree = answer.as<ProductCategory>();
            // A failed or refused answer gives null, even if a record older than 48 hours is still
            // cached.
            callback(tree && answer.accepted() ? &categories.put(*tree) : nullptr);
        });
}

}  // namespace Tovani
