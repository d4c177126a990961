/*
 * Holds the shop's fixed catalogue: the subcategories, the products on the list and one product
 * kept apart from it. All of it is constant data that lives as long as the program, so callers may
 * keep the spans and pointers they get and free nothing. findProduct() is the way from an id to a
 * product and knows the separate one as well.
 */
#include "server/shop/products.h"

#include <algorithm>

namespace server {

std::span<const Subcategory> subcategories() {
    // Each line starts with its category, which is also the hundreds of the subcategory's number:
    // 801 belongs to 8. The flag at the end is true for the first line of each category and for no
    // other.
    static constexpr Subcategory list[] = {
        {1, 101, "画材", "pencil", true},          {1, 102, "乐器", "guitar", false},
        {1, 103, "花艺", "bouquet", false},        {2, 201, "手提包", "handbag", true},
        {2, 202, "双肩包", "backpack", false},     {2, 203, "购物袋", "shopping-bags", false},
        {2, 204, "旅行包", "package", false},      {3, 301, "眼镜", "sunglasses", true},
        {3, 302, "手表", "watch", false},          {3, 303, "帽子", "billed-cap", false},
        {3, 304, "围巾", "scarf", false},          {3, 305, "戒指", "ring", false},
        {6, 601, "连衣裙", "dress", true},         {6, 602, "口红", "lipstick", false},
        {6, 603, "护肤", "lotion-bottle", false},  {6, 604, "手套", "gloves", false},
        {7, 701, "跑鞋", "running-shoe", true},    {7, 702, "球类", "soccer-ball", false},
        {7, 703, "骑行", "bicycle", false},        {7, 704, "T恤", "t-shirt", false},
        {8, 801, "水果", "red-apple", true},       {8, 802, "茶具", "teapot", false},
        {8, 803, "洗护", "soap", false},           {8, 804, "纸品", "roll-of-paper", false},
        {8, 805, "家居", "couch-and-lamp", false}, {8, 806, "母婴", "baby-bottle", false},
        {8, 807, "图书", "books", false},          {8, 808, "数码", "headphone", false},
    };
    return list;
}

std::span<const Product> products() {
    // The second and third values must fit a line of subcategories(), which nothing checks here.
    // Not every subcategory has a product: 204, 305, 603, 604 and 704 have none, so a list made
    // from one can be empty. Ids must stay unique and shouldn't be reused or changed, as product
    // links and the names of prize records are made from them.
    static constexpr Product list[] = {
        {1001, 8, 801, "山东红富士苹果", "现摘现发，脆甜多汁 5斤", 29, "red-apple"},
        {1002, 8, 801, "赣南脐橙", "自然熟，皮薄肉厚 5斤", 32, "tangerine"},
        {1003, 8, 801, "丹东草莓", "清晨采摘，冷链到家 2斤", 58, "strawberry"},
        {1004, 8, 801, "新疆哈密瓜", "沙漠边的甜 2个", 45, "melon"},
        {1005, 8, 802, "手作紫砂小壶", "一壶泡四季", 168, "teapot"},
        {1006, 8, 802, "青瓷茶杯", "一套六只", 66, "teacup-without-handle"},
        {1007, 8, 803, "橄榄手工皂", "温和不紧绷 三块装", 28, "soap"},
        {1008, 8, 804, "竹浆卷纸", "本色无漂白 十二卷", 26, "roll-of-paper"},
        {1009, 8, 805, "落地灯与沙发", "小客厅也舒服", 899, "couch-and-lamp"},
        {1010, 8, 806, "宽口奶瓶", "防胀气 240毫升", 59, "baby-bottle"},
        {1011, 8, 807, "果园四季绘本", "和孩子一起种树 五册", 88, "books"},
        {1012, 8, 808, "头戴耳机", "轻，听一整天", 199, "headphone"},
        {1013, 2, 201, "牛皮手提包", "越用越好看", 298, "handbag"},
        {1014, 2, 202, "帆布双肩包", "装得下电脑和伞", 139, "backpack"},
        {1015, 2, 203, "棉麻购物袋", "买菜也好看", 19, "shopping-bags"},
        {1016, 3, 301, "玳瑁墨镜", "防晒不压鼻", 89, "sunglasses"},
        {1017, 3, 302, "机械手表", "自动上链", 688, "watch"},
        {1018, 3, 303, "渔夫帽", "可折叠", 45, "billed-cap"},
        {1019, 3, 304, "羊绒围巾", "一条过冬", 158, "scarf"},
        {1020, 6, 601, "碎花连衣裙", "微风刚刚好", 129, "dress"},
        {1021, 6, 602, "柿子色口红", "显白不挑人", 79, "lipstick"},
        {1022, 7, 701, "缓震跑鞋", "陪你跑完五公里", 259, "running-shoe"},
        {1023, 7, 702, "五号足球", "耐磨不变形", 69, "soccer-ball"},
        {1024, 7, 703, "城市自行车", "七速变速", 799, "bicycle"},
        {1025, 1, 101, "彩色铅笔", "四十八色铁盒装", 68, "pencil"},
        {1026, 1, 102, "民谣吉他", "第一把琴", 399, "guitar"},
        {1027, 1, 103, "当季鲜花", "每周一束", 49, "bouquet"},
    };
    return list;
}

// Not in products(), so whoever walks that list doesn't meet it, though it shares subcategory 103
// with the flowers. Its id follows the last one listed; the next new product has to skip 1028.
const Product goldLeafRose{1028, 1, 103, "金箔玫瑰", "自己种的，永远不谢", 99, "rose"};

const Product* findProduct(int id) {
    // Asked first, as the search below can't find it. A listed product with the same id would be
    // hidden by it.
    if (id == goldLeafRose.id) return &goldLeafRose;
    // The iterator stays valid after the temporary span is gone, because it points into the static
    // array. For the same reason it can be compared with the end of a second span.
    auto found = std::ranges::find(products(), id, &Product::id);
    // 1003 gives the strawberries; an unknown id such as 9 gives null, which the caller must check
    // before using the product.
    return found == products().end() ? nullptr : &*found;
}

}  // namespace server
