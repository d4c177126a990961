#pragma once

#include <span>
#include <string_view>

namespace server {

struct Product {
    int id;
    int category;  // top-level number that the app's shop list opens
    int subcategory;
    std::string_view name;
    std::string_view subname;
    int price;  // yuan
    std::string_view picture;
};

struct Subcategory {
    int category;
    int id;
    std::string_view name;
    std::string_view picture;
    bool hot;
};

std::span<const Product> products();
std::span<const Subcategory> subcategories();
const Product* findProduct(int id);
extern const Product goldLeafRose;  // isn't sold: who grows one gets it

}  // namespace server
