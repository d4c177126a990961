#include "server/pages/pages.h"

namespace server {

Response page(Services&, const Request&) {
    return {.status = 404, .type = "text/html; charset=UTF-8", .body = "<!doctype html><meta charset=utf-8>没有这个页面"};
}

}  // namespace server
