#pragma once

#include "server/pages/html.h"
#include "server/shop/products.h"

namespace server {

// What the pages are built from.
std::string shopPage(std::string_view page, AddressFields fields = {});  // an address of the shop
Html icon(std::string_view name);                                        // in the colour of the text around it
Html picture(std::string_view name, int size);
Html goButton(std::string_view iconName, std::string_view text, const std::string& address);
Html plainButton(std::string_view iconName, std::string_view text, const std::string& address);
Html productCard(const Product& product);
Html productGrid(std::span<const Product* const> products);
int titleSize(std::string_view title, int width, int largest);  // that keeps it on one line
std::string_view pastel(int number);                            // one of the palettes' skies

// A friend and one sentence, for what is empty or has gone wrong.
Html friendSays(std::string_view friendName, std::string_view sentence);

}  // namespace server
