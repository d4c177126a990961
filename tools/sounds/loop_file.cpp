/*
 * Writes a stereo loop as an Ogg Vorbis file whose comment header names the sample to jump back to
 * and the loop's length. writeLoop appends the loop's beginning to its end, and encode writes the
 * result with a blank jump target. findSeam then decodes both encoded copies of the beginning and
 * picks the sample where they agree best, which tellSeam patches into the finished file. The order
 * is fixed, as the seam depends on what the encoder made of the music.
 */
#include "tools/sounds/loop_file.h"

#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <limits>
#include <sstream>
#include <stdexcept>

#include "tools/sounds/instruments.h"

namespace {

// After its end the loop goes on with its beginning for so many samples, among which the player turns round.
constexpr size_t overlap = 32768, fileEnd = 8192;  // the encoder is less exact towards a file's ends
// The seam is at most 8192 + 16383 = 24575, so six digits hold it.
constexpr size_t placeDigits = 6;

void encode(const Track& track, size_t length, const std::string& path) {
    std::ofstream file(path, std::ios::binary);
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    ogg_packet packet, comments, codebooks;
    ogg_page page;
    const auto writePage = [&] {
        file.write(reinterpret_cast<const char*>(page.header), page.header_len);
        file.write(reinterpret_cast<const char*>(page.body), page.body_len);
    };
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 2, sampleRate, .2f) != 0) throw std::runtime_error("cannot encode");
    vorbis_comment_init(&comment);
    // The zeros keep the place, so that tellSeam can overwrite them without moving a byte.
    vorbis_comment_add_tag(&comment, "LOOPSTART", std::string(placeDigits, '0').c_str());
    vorbis_comment_add_tag(&comment, "LOOPLENGTH", std::to_string(length).c_str());
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);
    vorbis_analysis_headerout(&state, &comment, &packet, &comments, &codebooks);
    // Flushing after the three headers makes the audio start on a page of its own, as Vorbis in
    // Ogg demands.
    for (ogg_packet* header : {&packet, &comments, &codebooks}) ogg_stream_packetin(&stream, header);
    while (ogg_stream_flush(&stream, &page)) writePage();

    constexpr size_t chunk = 4096;
    // With <=, a size that is a multiple of chunk gets one more round with count 0, which tells
    // the encoder that the music is over. After a shorter last chunk the extra call with 0 does
    // that.
    for (size_t at = 0; at <= track[0].size(); at += chunk) {
        const size_t count = std::min(chunk, track[0].size() - at);
        float** buffer = vorbis_analysis_buffer(&state, chunk);
        for (size_t side = 0; side < 2; ++side)
            std::copy_n(track[side].begin() + std::ptrdiff_t(at), count, buffer[side]);
        vorbis_analysis_wrote(&state, int(count));
        if (count > 0 && count < chunk) vorbis_analysis_wrote(&state, 0);
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) writePage();
            }
        }
    }
    while (ogg_stream_flush(&stream, &page)) writePage();
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    // A file that could not be opened shows up here too, since the stream stays failed.
    if (!file.flush()) throw std::runtime_error("cannot write " + path);
}

Track decode(OggVorbis_File& file, size_t start, size_t count) {
    Track part;
    ov_pcm_seek(&file, ogg_int64_t(start));
    // One read may return fewer samples than asked for. At the end of the file it returns 0, which
    // has to throw or this would never finish.
    while (part[0].size() < count) {
        float** samples;
        int section;
        const long got = ov_read_float(&file, &samples, int(count - part[0].size()), &section);
        if (got <= 0) throw std::runtime_error("cannot read the loop again");
        for (size_t side = 0; side < 2; ++side) part[side].insert(part[side].end(), samples[side], samples[side] + got);
    }
    return part;
}

// The encoder writes the same music a little differently each time, and a step between the two would tick. This is
// where they meet.
size_t findSeam(const std::string& path, size_t length) {
    OggVorbis_File file;
    if (ov_fopen(path.c_str(), &file) != 0) throw std::runtime_error("cannot read " + path);
    const size_t count = overlap - 2 * fileEnd;
    const Track first = decode(file, fileEnd, count), again = decode(file, fileEnd + length, count);
    ov_clear(&file);
    size_t best = 1;
    float least = std::numeric_limits<float>::max();
    for (size_t i = 1; i < count; ++i) {
        float step = 0;
        for (size_t side = 0; side < 2; ++side) {
            const float here = again[side][i] - first[side][i], before = again[side][i - 1] - first[side][i - 1];
            // Counts the gap between the copies and how much it changed since the sample before:
            // gaps of .01 after .01 cost .01, but .01 after -.01 costs .03.
            step += std::abs(here) + std::abs(here - before);
        }
        if (step < least) least = step, best = i;
    }
    return fileEnd + best;
}

// The comment was written before the seam was known.
void tellSeam(size_t seam, const std::string& path) {
    std::stringstream text;
    text << std::ifstream(path, std::ios::binary).rdbuf();
    std::string bytes = text.str();
    const std::string tag = "LOOPSTART=";
    // The last "OggS" before the tag begins the page that holds it.
    const size_t at = bytes.find(tag), start = bytes.rfind("OggS", at);
    char digits[placeDigits + 1];
    std::snprintf(digits, sizeof digits, "%0*zu", int(placeDigits), seam);
    bytes.replace(at + tag.size(), placeDigits, digits);

    auto* head = reinterpret_cast<unsigned char*>(&bytes[start]);
    constexpr int fixedPart = 27;
    // The fixed part ends with the number of segments, and one length byte for each follows.
    // Lengths 255 and 45 make a header of 29 bytes and a body of 300.
    const int segments = head[fixedPart - 1];
    ogg_page page{head, fixedPart + segments, head + fixedPart + segments, 0};
    for (int i = 0; i < segments; ++i) page.body_len += head[fixedPart + i];
    // The checksum covers the digits, so it is set after they are replaced; decoders drop a page
    // whose checksum is wrong.
    ogg_page_checksum_set(&page);
    if (!std::ofstream(path, std::ios::binary).write(bytes.data(), std::ptrdiff_t(bytes.size())).flush())
        throw std::runtime_error("cannot write " + path);
}

}  // namespace

void writeLoop(const Track& loop, const std::string& path) {
    Track track = loop;
    for (auto& side : track)
        for (size_t i = 0; i < overlap; ++i) side.push_back(side[i]);
    encode(track, loop[0].size(), path);
    tellSeam(findSeam(path, loop[0].size()), path);
}
