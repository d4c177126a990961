/*
 * Chains a download, a decode to a bitmap and an encode to JPEG, so the text is JPEG whatever
 * image format arrived.
 */
#include "platform/hub/developer/picture_as_text.h"

#include "engine/assets/encode_jpeg.h"
#include "engine/data/encoding.h"
#include "engine/net/http.h"

namespace Tovani {

void Util::AsyncDownloadImage(const std::string& url, std::function<void(const std::string&)> callback) {
    // 8 << 20 is 8388608 bytes, or 8 MiB.
    engine::http().send({.url = url, .largestAnswer = 8 << 20, .followsRedirects = true},
                        [callback = std::move(callback)](const engine::HttpAnswer& answer) {
                            callback(engine::toBase64(engine::toJpeg(engine::decodeBitmap(answer.body))));
                        });
}

}  // namespace Tovani
