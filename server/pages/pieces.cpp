/*
 * Builds the small HTML parts that the shop's pages are put together from. Each function fills a
 * template and gives back Html, so that small parts nest in larger ones: an icon in a button, a
 * picture and an icon in a product card, cards in a grid. The look comes from the class names,
 * which must match those in style.h.
 */
#include "server/pages/pieces.h"

#include <algorithm>
#include <array>

#include "engine/data/unicode.h"
#include "server/pages/pages.h"

namespace server {

std::string shopPage(std::string_view page, AddressFields fields) {
    return link(std::string(pagesBase) + std::string(page), fields);
}

// The file's address goes into the CSS variable --i, which .icon uses as a mask over currentColor.
// Just the shape of the picture shows, never its own colours.
Html icon(std::string_view name) {
    return fill("<i class=icon style=\"--i:url(/pictures/ui/{name}.png)\"></i>", {{"name", name}});
}

Html picture(std::string_view name, int size) {
    return fill("<img loading=lazy src=\"/pictures/{name}.png\" width={size} height={size} alt=\"\">",
                {{"name", name}, {"size", size}});
}

static Html button(std::string_view kind, std::string_view iconName, std::string_view text,
                   const std::string& address) {
    // `kind` is the CSS class, so a new kind needs its own rules in the style.
    return fill("<a class={kind} href=\"{address}\">{icon}{text}</a>",
                {{"kind", kind}, {"address", address}, {"icon", icon(iconName)}, {"text", text}});
}
Html goButton(std::string_view i, std::string_view text, const std::string& address) {
    return button("go", i, text, address);
}
Html plainButton(std::string_view i, std::string_view text, const std::string& address) {
    return button("plain", i, text, address);
}

int titleSize(std::string_view title, int width, int largest) {
    auto letters = static_cast<int>(engine::toUtf16(title).size());
    // Counts UTF-16 units: a common Chinese character is one, an emoji mostly two. With a width of
    // 300, 10 letters give 30, cut to `largest` if that is 28; 40 letters give 7, raised to 12. An
    // empty title counts as one letter, and `largest` must not be below 12.
    return std::clamp(width / std::max(letters, 1), 12, largest);
}

std::string_view pastel(int number) {
    constexpr std::array skies = {"#FFE9E6", "#DDF2FF", "#FFF7CF", "#DDF9EC", "#F1EAFF", "#FFEBCB"};
    // The same number has the same sky each time: 1001 % 6 is 5, the last one, and 1002 starts
    // again at the first. The view points at a string literal, so it outlives the call.
    return skies[static_cast<size_t>(number) % skies.size()];
}

// The whole card is one link. The cart is therefore a plain span, as HTML allows no link within a
// link.
Html productCard(const Product& product) {
    return fill(
        "<a class=\"card goods\" href=\"{page}\"><div class=shot "
        "style=\"background:{sky}\">{picture}</div><h3>{name}</h3>"
        "<div class=note>{note}</div><div class=row>{price}<span class=small>{cart}</span></div></a>",
        {{"page", shopPage("pro_detail_t.aspx", {{"pid", std::to_string(product.id)}})},
         {"sky", pastel(product.id)},
         {"picture", picture(product.picture, 84)},
         {"name", product.name},
         {"note", product.subname},
         {"price", price(product.price)},
         {"cart", icon("cart")}});
}

Html productGrid(std::span<const Product* const> products) {
    Html cards;
    for (auto product : products) cards += productCard(*product);
    return fill("<div class=two>{cards}</div>", {{"cards", cards}});
}

Html friendSays(std::string_view friendName, std::string_view sentence) {
    return fill("<div class=centre>{friend}<p>{sentence}</p></div>",
                {{"friend", picture(friendName, 110)}, {"sentence", sentence}});
}

}  // namespace server
