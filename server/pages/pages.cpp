/*
 * Finds the page for a request and wraps what it shows in the shop's common HTML frame. page()
 * takes the path below the shop's base, looks it up in the four page tables and runs the row's
 * show with a Visitor inside a store transaction. document() joins title, content, style and
 * script and sets the headers; forMembers() and the 404 page go through it too, so they carry the
 * same headers.
 */
#include "server/pages/pages.h"

#include "server/pages/pieces.h"
#include "server/pages/style.h"
#include "server/pages/visitor.h"

namespace server {

Response document(std::string_view title, const Html& content) {
    constexpr std::string_view frame =
        "<!doctype html><html lang=zh-CN><meta charset=utf-8>"
        "<meta name=viewport "
        "content=\"width=device-width,initial-scale=1\"><title>{title}</title><style>{style}</style>"
        "<body>{content}<script>{script}</script></body></html>";
    // An empty field is named in a toast of the app, not in a bubble of the web engine's.
    // A link marked data-stay changes its page, and is no step for the back key.
    constexpr const char* script =
        "addEventListener('invalid',e=>{e.preventDefault();let f=e.target;if(f==f.form.querySelector(':invalid'))"
        "f.focus(),alert('请填写'+f.placeholder)},true);"
        "addEventListener('click',e=>{let a=e.target.closest('[data-stay]');"
        "if(a)e.preventDefault(),location.replace(a.href)})";
    // The `invalid` event doesn't bubble, so the script listens in the capture phase. It fires for
    // each failing field, and the comparison lets just the form's first one take the focus and
    // raise the toast.
    auto page = fill(frame, {{"title", title}, {"style", Html{style}}, {"content", content}, {"script", Html{script}}});
    // Nothing from elsewhere, and nobody else's page around or inside this one.
    constexpr const char* rules =
        "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'; script-src 'unsafe-inline'; "
        "form-action 'self'; frame-ancestors 'none'; base-uri 'none'";
    // Style and script stand inline in the page, so both need 'unsafe-inline'. A script file or a
    // picture from another host would be blocked until its rule is changed.
    return {.type = "text/html; charset=UTF-8",
            .body = std::move(page.code),
            .headers = {{"Content-Security-Policy", rules}, {"Cache-Control", "no-store"}}};
}

Response forMembers(std::string_view title, std::string_view why) {
    return document(title, fill("{friend}<br>{login}", {{"friend", friendSays("dog-face", why)},
                                                        {"login", goButton("user", "登录", shopPage("login.aspx"))}}));
}

Response page(Services& services, const Request& request) {
    // The base is cut off by length and not compared, so the path must already lie below it;
    // substr throws for a shorter one.
    auto path = lowerCase(request.path).substr(pagesBase.size());
    for (auto rows : {goodsPages(), gamePages(), orderPages(), accountPages()})
        for (auto& row : rows)
            if (row.path == path) {
                // Opened before the Visitor, whose constructor already reads the session and the
                // account. If show throws, commit isn't reached.
                Store::Transaction transaction(services.store);
                Visitor visitor(services, request);
                auto response = row.show(visitor);
                transaction.commit();
                return response;
            }
    auto lost =
        document("迷路了", fill("<div class=centre><img src=/pictures/snail.png width=110>这里什么也没有长出来。"
                                "<br><br><a class=plain href=/shop/kupola/public/index.aspx>回商城看看</a></div>",
                                {}));
    lost.status = 404;
    return lost;
}

}  // namespace server
