/*
 * Fetches pictures on demand and keeps them by full address. `webPicture` is made to be polled: a
 * first call starts the download, the answer is decoded on a thread of its own, and a later call
 * collects the bitmap and puts it into the picture store. It doesn't wait for the decoding. After
 * a failure it tries again, with a pause of 30 seconds.
 */
#include "platform/front/web_picture.h"

#include <chrono>
#include <future>
#include <mutex>
#include <thread>

#include "engine/assets/decode_bitmap.h"
#include "engine/draw/picture_store.h"
#include "engine/net/http.h"
#include "platform/account/endpoints.h"

namespace Tovani {
namespace {

using Clock = std::chrono::steady_clock;

struct Download {
    bool underWay = false;
    Clock::time_point failed;
    std::future<engine::Bitmap> decoding;
    engine::Picture picture;
};

// Entries aren't erased, and a std::map doesn't move them, so the reference held by an answer's
// callback stays valid.
std::map<std::string, Download> downloads;
std::filesystem::path cacheFolder;

std::string fullAddress(const std::string& address, const std::string& suffix) {
    std::string full = address.starts_with("https://") ? address : baseAddress(Base::pictures) + address;
    if (full.find(suffix) == std::string::npos) full += suffix;
    return full;
}

void start(const std::string& address, Download& download) {
    download.underWay = true;
    engine::http().send(
        {.url = address, .largestAnswer = 8 << 20, .followsRedirects = true, .cacheFolder = cacheFolder},
        [&download](const engine::HttpAnswer& answer) {
            // A failed answer is decoded as an empty file, so that failure too ends in `finish`.
            std::packaged_task<engine::Bitmap()> decode([file = answer.ok ? answer.body : ""] {
                static std::mutex oneAtATime;  // each needs far more memory than its file
                const std::lock_guard lock(oneAtATime);
                return engine::decodeBitmap(file);
            });
            download.decoding = decode.get_future();
            std::thread(std::move(decode)).detach();  // the app's end waits for no picture
        });
}

void finish(Download& download) {
    // `get` leaves the future invalid, so `webPicture` finishes a download once.
    download.picture.id = engine::PictureStore::shared().add(download.decoding.get());
    download.underWay = false;
    download.failed = Clock::now();
}

}  // namespace

engine::Picture webPicture(const std::string& address, const std::string& suffix) {
    constexpr auto patience = std::chrono::seconds(30);
    if (address.empty()) return {};
    const std::string full = fullAddress(address, suffix);
    Download& download = downloads[full];
    if (download.picture) return download.picture;
    if (download.decoding.valid() && download.decoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        finish(download);
    const bool tried = download.failed != Clock::time_point();
    // A failure noted at 100 seconds is tried again by the first call after 130.
    if (!download.picture && !download.underWay && (!tried || Clock::now() - download.failed > patience))
        start(full, download);
    return download.picture;
}

// `underWay` is cleared when `webPicture` finds the decoding done, so go on asking for the
// pictures while waiting for this to turn false.
bool webPicturesUnderWay() {
    return std::ranges::any_of(downloads, [](const auto& each) { return each.second.underWay; });
}

// Applies to downloads begun from now on, so call it before the first picture is asked for.
void keepWebPicturesIn(std::filesystem::path folder) { cacheFolder = std::move(folder); }

}  // namespace Tovani
