/*
 * Compresses a bitmap into a JPEG in memory, row by row, with the library's default settings.
 */
#include "engine/assets/encode_jpeg.h"

#include <cstdio>
#include <cstdlib>
// After <cstdio>, which it needs.
#include <jpeglib.h>

namespace engine {

std::string toJpeg(Bitmap bitmap) {
    if (!bitmap) return {};
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    // Null and 0 make the library allocate the buffer itself and enlarge it as needed.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = bitmap.w;
    jpeg.image_height = bitmap.h;
    jpeg.input_components = 4;
    // The fourth byte of each pixel is skipped, as JPEG has no alpha. The defaults below depend on
    // this colour space, so it comes first.
    jpeg.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    for (JSAMPROW line = bitmap.rgba.data(); jpeg.next_scanline < jpeg.image_height; line += 4 * bitmap.w)
        jpeg_write_scanlines(&jpeg, &line, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    // Finishing has filled in `bytes` and `size`. Destroying the compressor doesn't release this
    // buffer, so it is copied and freed here.
    std::string file(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    return file;
}

}  // namespace engine
