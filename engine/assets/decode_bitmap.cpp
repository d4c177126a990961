/*
 * Decodes PNG and JPEG files from memory into RGBA bitmaps and shrinks them to a wanted size.
 * `decodeBitmap` picks the decoder by the file's first bytes, and both decoders check the size in
 * the header before they allocate pixels. PNG colours are multiplied by their alpha before any
 * halving, so transparent pixels don't tint their neighbours in the mean.
 */
#include "engine/assets/decode_bitmap.h"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>

namespace engine {
namespace {

// A small file may hold any number of pixels.
bool isSane(uint32_t w, uint32_t h) { return w > 0 && h > 0 && uint64_t(w) * h <= 4'000'000; }

Bitmap decodePng(std::string_view file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    Bitmap bitmap;
    // The width and height are set only once the whole picture has been read.
    if (png_image_begin_read_from_memory(&image, file.data(), file.size()) && isSane(image.width, image.height)) {
        image.format = PNG_FORMAT_RGBA;
        bitmap.rgba.resize(PNG_IMAGE_SIZE(image));
        if (png_image_finish_read(&image, nullptr, bitmap.rgba.data(), 0, nullptr))
            bitmap.w = int(image.width), bitmap.h = int(image.height);
    }
    png_image_free(&image);
    // Colour times alpha, rounded: 200 at alpha 128 gives (25600 + 127) / 255 = 100. Alpha itself
    // stays.
    for (size_t i = 0; i < bitmap.rgba.size(); i += 4)
        for (size_t c = i; c < i + 3; ++c) bitmap.rgba[c] = uint8_t((bitmap.rgba[c] * bitmap.rgba[i + 3] + 127) / 255);
    return bitmap;
}

// The library hands its handlers only the `jpeg_error_mgr`; deriving from it lets them cast back
// and reach the jump target.
struct JpegErrors : jpeg_error_mgr {
    jmp_buf back;
};

// A small file may also go over its picture any number of times. Photos do so ten times.
constexpr int mostPasses = 100;
void countPasses(j_common_ptr state) {
    if (reinterpret_cast<j_decompress_ptr>(state)->input_scan_number > mostPasses) state->err->error_exit(state);
}

// The decoder leaves by a jump when the file is broken, so nothing here may need tidying up but its own state.
bool decodeJpeg(std::string_view file, int mostPixels, Bitmap& bitmap) {
    jpeg_decompress_struct jpeg{};
    JpegErrors errors{};
    jpeg.err = jpeg_std_error(&errors);
    errors.error_exit = [](j_common_ptr state) { longjmp(static_cast<JpegErrors*>(state->err)->back, 1); };
    errors.output_message = [](j_common_ptr) {};
    // Must be set before the first call that can fail. A jump lands here with 1, and only the
    // decoder is left to destroy, since the pixels belong to the caller's bitmap.
    if (setjmp(errors.back)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    // Set after creating the decoder, which clears the struct apart from its error handler.
    jpeg_progress_mgr progress{.progress_monitor = countPasses};
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&jpeg, TRUE);
    if (!isSane(jpeg.image_width, jpeg.image_height)) longjmp(errors.back, 1);
    jpeg.out_color_space = JCS_EXT_RGBA;
    // Lets the decoder shrink by 2, 4 or 8 itself, which saves time and memory, but never below
    // `mostPixels`. For 2000x1500 and 512 it stops at 2, as 1000 is less than 1024; `decodeBitmap`
    // then halves 1000x750 to 500x375.
    jpeg.scale_denom = 1;
    while (jpeg.scale_denom < 8 &&
           int(std::max(jpeg.image_width, jpeg.image_height) / jpeg.scale_denom) >= mostPixels * 2)
        jpeg.scale_denom *= 2;
    jpeg_start_decompress(&jpeg);
    bitmap.w = int(jpeg.output_width);
    bitmap.h = int(jpeg.output_height);
    bitmap.rgba.resize(size_t(bitmap.w) * bitmap.h * 4);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = bitmap.rgba.data() + size_t(jpeg.output_scanline) * bitmap.w * 4;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return true;
}

}  // namespace

// An odd last row or column is dropped, so 5 becomes 2. A side of 1 stays 1, and its only row or
// column is read twice. The added 2 rounds to nearest.
Bitmap halved(const Bitmap& from) {
    Bitmap to{std::max(1, from.w / 2), std::max(1, from.h / 2), {}};
    to.rgba.resize(size_t(to.w) * to.h * 4);
    for (int y = 0; y < to.h; ++y)
        for (int x = 0; x < to.w; ++x)
            for (int c = 0; c < 4; ++c) {
                auto at = [&](int dx, int dy) {
                    int sx = std::min(x * 2 + dx, from.w - 1), sy = std::min(y * 2 + dy, from.h - 1);
                    return int(from.rgba[(size_t(sy) * from.w + sx) * 4 + c]);
                };
                to.rgba[(size_t(y) * to.w + x) * 4 + c] = uint8_t((at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1) + 2) / 4);
            }
    return to;
}

// `mostPixels` must be at least 1, because `halved` doesn't go below one pixel and the loop would
// not end.
Bitmap decodeBitmap(std::string_view file, int mostPixels) {
    Bitmap bitmap;
    if (file.starts_with("\x89PNG")) bitmap = decodePng(file);
    else if (!file.starts_with("\xff\xd8") || !decodeJpeg(file, mostPixels, bitmap)) return {};
    while (std::max(bitmap.w, bitmap.h) > mostPixels) bitmap = halved(bitmap);
    return bitmap;
}

}  // namespace engine
