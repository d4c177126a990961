#pragma once

#include "server/core/call.h"
#include "server/pages/html.h"

namespace server {

// Who looks at a page, and what the page was asked for.
struct Visitor {
    Services& services;
    const Request& request;
    Json account;       // null for a guest
    std::string token;  // of the account
    Fields cookies;

    Visitor(Services& services, const Request& request);

    std::string ucode() const { return account["ucode"].text(); }
    std::string asked(std::string_view field) const;  // by the address, which must neither buy nor change anything
    std::string sent(std::string_view field) const;   // by the page's form
    int askedNumber(std::string_view field) const;
    Json::List prizeCards(int product) const;  // their numbers: of each time it was won and waits

    // Tells the app how the account stands now.
    Html accountNews(std::string_view kind = "user-update");
};

// A whole page.
Response document(std::string_view title, const Html& content);
// The same for a guest, who is asked to sign in.
Response forMembers(std::string_view title, std::string_view why);

// One line of the page table: path below the shop's base, in lower case.
struct PageRow {
    std::string_view path;
    Response (*show)(Visitor&);
};
std::span<const PageRow> goodsPages();
std::span<const PageRow> gamePages();
std::span<const PageRow> orderPages();
std::span<const PageRow> accountPages();

}  // namespace server
