/*
 * Hands out the catch of a fishing net one thing at a time. A net may hold several things, so the
 * rest waits in a pool, and the server is asked again only when that is empty. The longer cast
 * bypasses the pool and passes on the whole net.
 */
#include "platform/account/fishing.h"

#include "engine/core/random.h"
#include "platform/account/account_owned.h"
#include "platform/account/refusal.h"

namespace Tovani {
namespace {

/// What the last net caught beyond the thing handed out; the next casts get it.
std::vector<BasePropsControl::Caught> pool;
const AccountOwned ownedPool([] { pool.clear(); });

// The index must lie within the pool. The thing is moved out before `erase` shifts the later ones
// into its place.
BasePropsControl::Caught takeFromPool(int index) {
    BasePropsControl::Caught caught = std::move(pool[index]);
    pool.erase(pool.begin() + index);
    return caught;
}

}  // namespace

void BasePropsControl::GetBaseProps(Callback<Caught> callback) {
    if (!pool.empty()) {
        const Caught caught = takeFromPool(0);
        return callback(&caught);
    }
    exchange<Net>({.endpoint = Constant::CatchFishingEx, .signs = {{"ucode"}, {"mobile"}}, .timeout = propsTimeout},
                  Net(), [callback](const Net* net) {
                      if (acceptedOrTold(net, "网络出了点小状况：）")) {
                          for (const engine::Json& bottle : net->bottles) pool.push_back({.bottle = bottle});
                          for (const BasePropsData& item : net->props) pool.push_back({.props = item});
                      }
                      // Looks at the pool, not at this answer: of two requests sent while it was
                      // empty, a refused one can still draw from what the other left.
                      if (pool.empty()) return callback(nullptr);
                      // A net of three things serves this call and the next two, which take theirs
                      // from the front.
                      const Caught caught = takeFromPool(engine::dice().range(0, static_cast<int>(pool.size())));
                      callback(&caught);
                  });
}

void BasePropsControl::CatchFishingEx(Callback<Net> callback) {
    exchange<Net>({.endpoint = Constant::CatchFishingEx, .signs = {{"ucode"}, {"mobile"}}, .method = "GET"}, Net(),
                  [callback](const Net* net) { callback(net && net->error == 0 ? net : nullptr); });
}

}  // namespace Tovani
