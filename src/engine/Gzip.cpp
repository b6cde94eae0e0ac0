/*
 * Packs and unpacks bytes in memory with zlib; the same Framing has to be given both ways.
 * Compress makes one buffer for the worst case, while Decompress can't know the size and lets its
 * buffer grow until the stream ends, fails or reaches the limit.
 */
#include "engine/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

// As zlib names them, each with the largest window.
static int FormatOf(Framing framing) { return framing == Framing::Gzip ? 15 + 16 : -15; }

// zlib's input pointer isn't const, though it only reads from there.
static Bytef* RawBytes(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }

std::string Compress(std::string_view bytes, Framing framing) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, FormatOf(framing), 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("there is no memory to compress");
    std::string compressed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = RawBytes(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = RawBytes(compressed);
    stream.avail_out = static_cast<uInt>(compressed.size());
    deflate(&stream, Z_FINISH);  // in one go, because there is room for the worst case
    compressed.resize(stream.total_out);
    deflateEnd(&stream);
    return compressed;
}

std::optional<std::string> Decompress(std::string_view compressed, std::size_t limit, Framing framing) {
    z_stream stream{};
    if (inflateInit2(&stream, FormatOf(framing)) != Z_OK) throw std::runtime_error("there is no memory to decompress");
    stream.next_in = RawBytes(compressed);
    stream.avail_in = static_cast<uInt>(compressed.size());
    std::string bytes;
    int result = Z_OK;
    while (result == Z_OK && bytes.size() < limit) {
        // With 1,000 compressed bytes and a limit of 10,000, the buffer gets 4,000, 8,000, then
        // 10,000 bytes.
        bytes.resize(std::min(limit, std::max<std::size_t>(4 * compressed.size(), 2 * bytes.size())));
        // Computed anew each time, as resize may move the bytes.
        stream.next_out = RawBytes(bytes) + stream.total_out;
        stream.avail_out = static_cast<uInt>(bytes.size() - stream.total_out);
        result = inflate(&stream, Z_NO_FLUSH);
    }
    bytes.resize(stream.total_out);
    inflateEnd(&stream);
    // Input that is cut short ends here, too, as its end mark is missing.
    if (result != Z_STREAM_END) return {};
    return bytes;
}
