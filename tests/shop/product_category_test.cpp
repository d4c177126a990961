#include "platform/shop/product_category.h"

#include "tests/account/app_test.h"

namespace Tovani::test {

class ProductCategoryTest : public AppTest {
protected:
    /// Whether the categories came, and how many requests that took.
    std::pair<bool, int> ask() {
        bool came = false;
        newRequests();
        ProductCategory::Register([&](const ProductCategory* shop) { came = shop && !shop->lists.empty(); });
        answers();
        return {came, static_cast<int>(newRequests().size())};
    }
};

TEST_F(ProductCategoryTest, AcceptedOnesAreKeptForTwoDays) {
    wait(24 * 30);  // older ones of this process are out of date
    fault("error");
    EXPECT_EQ(ask(), std::pair(false, 1));
    EXPECT_EQ(ask(), std::pair(true, 1));
    wait(47);
    EXPECT_EQ(ask(), std::pair(true, 0));
    wait(2);
    EXPECT_EQ(ask(), std::pair(true, 1));
}

}  // namespace Tovani::test
