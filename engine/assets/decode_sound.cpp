/*
 * Decodes a whole FLAC file into memory in one call. The library drives two callbacks, which reach
 * the local `decoded` through the pointer given at the start: one appends samples, the other notes
 * damage.
 */
#include "engine/assets/decode_sound.h"

#include <FLAC/stream_decoder.h>

namespace engine {

std::vector<int16_t> decodeSound(const std::string& path) {
    struct Decoded {
        std::vector<int16_t> samples;
        bool damaged = false;
    } decoded;
    const auto onFrame = [](const FLAC__StreamDecoder*, const FLAC__Frame* frame, const FLAC__int32* const channels[],
                            void* into) {
        const FLAC__FrameHeader& header = frame->header;
        // Checked for every frame. Aborting makes the processing call fail, so the result is
        // empty; 16 bits also guarantee that the decoder's 32-bit samples fit into `int16_t`.
        if (header.channels != 1 || header.bits_per_sample != 16 || header.sample_rate != sampleRate)
            return FLAC__STREAM_DECODER_WRITE_STATUS_ABORT;
        std::vector<int16_t>& samples = static_cast<Decoded*>(into)->samples;
        samples.insert(samples.end(), channels[0], channels[0] + header.blocksize);
        return FLAC__STREAM_DECODER_WRITE_STATUS_CONTINUE;
    };
    // The decoder may carry on after an error and still report success, hence the flag.
    const auto onError = [](const FLAC__StreamDecoder*, FLAC__StreamDecoderErrorStatus, void* into) {
        static_cast<Decoded*>(into)->damaged = true;
    };
    FLAC__StreamDecoder* decoder = FLAC__stream_decoder_new();
    const bool read = FLAC__stream_decoder_init_file(decoder, path.c_str(), onFrame, nullptr, onError, &decoded) ==
                          FLAC__STREAM_DECODER_INIT_STATUS_OK &&
                      FLAC__stream_decoder_process_until_end_of_stream(decoder);
    // Also closes the file, and is needed whether or not the start succeeded.
    FLAC__stream_decoder_delete(decoder);
    if (!read || decoded.damaged) return {};
    return std::move(decoded.samples);
}

}  // namespace engine
