/*
 * Encodes waves to Ogg Vorbis and decodes them again, wholly in memory. When writing, samples go
 * to the coder in chunks, come out as blocks, then packets, and are gathered into pages that are
 * appended to a string. Reading lets the library pull bytes from such a string through a callback.
 */
#include "sound/ogg.h"

#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <cstring>
#include <memory>

namespace {

constexpr int SERIAL = 1;  // usually drawn by lot; a fixed one keeps two builds alike

void append(std::string& bytes, const ogg_page& page) {
  bytes.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
  bytes.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
}

// Whatever is whole by now; `all` also takes the page that is only begun.
void take_pages(ogg_stream_state& stream, std::string& bytes, bool all) {
  ogg_page page;
  while (all ? ogg_stream_flush(&stream, &page) : ogg_stream_pageout(&stream, &page))
    append(bytes, page);
}

// Must run after each `vorbis_analysis_wrote`. A block passes through the bitrate manager, which
// hands out the finished packets, so its three calls need this order.
void take_packets(vorbis_dsp_state& coder, vorbis_block& block, ogg_stream_state& stream) {
  ogg_packet packet;
  while (vorbis_analysis_blockout(&coder, &block) == 1) {
    vorbis_analysis(&block, nullptr);
    vorbis_bitrate_addblock(&block);
    while (vorbis_bitrate_flushpacket(&coder, &packet)) ogg_stream_packetin(&stream, &packet);
  }
}

// Refers to the bytes without owning them, so the string must outlive it.
struct Reader {
  const std::string& bytes;
  size_t at = 0;
};

// Has the contract of `fread`: it returns whole items, not bytes, and 0 at the end.
size_t read_some(void* to, size_t size, size_t count, void* from) {
  Reader& reader = *static_cast<Reader*>(from);
  size_t n = std::min(size * count, reader.bytes.size() - reader.at);
  std::memcpy(to, reader.bytes.data() + reader.at, n);
  reader.at += n;
  return n / size;
}

}  // namespace

std::string write_ogg(const Wave& wave, float quality) {
  int channels = wave.left == wave.right ? 1 : 2;
  vorbis_info info;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, channels, RATE, quality);
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state coder;
  vorbis_analysis_init(&coder, &info);
  vorbis_block block;
  vorbis_block_init(&coder, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, SERIAL);

  std::string bytes;
  ogg_packet head, comments, books;
  vorbis_analysis_headerout(&coder, &comment, &head, &comments, &books);
  for (ogg_packet* packet : {&head, &comments, &books}) ogg_stream_packetin(&stream, packet);
  // Flushed even if the page is not full, because Vorbis audio has to begin on a page of its own.
  take_pages(stream, bytes, true);

  constexpr size_t CHUNK_SAMPLES = 4096;
  for (size_t at = 0; at < wave.size(); at += CHUNK_SAMPLES) {
    size_t n = std::min(CHUNK_SAMPLES, wave.size() - at);
    float** to = vorbis_analysis_buffer(&coder, int(n));
    std::copy_n(&wave.left[at], n, to[0]);
    if (channels == 2) std::copy_n(&wave.right[at], n, to[1]);
    vorbis_analysis_wrote(&coder, int(n));
    take_packets(coder, block, stream);
    take_pages(stream, bytes, false);
  }
  // Zero samples tell the coder that the sound is over. It then releases what it held back and
  // marks the last packet, which lets a decoder cut the padding and return the exact length.
  vorbis_analysis_wrote(&coder, 0);
  take_packets(coder, block, stream);
  take_pages(stream, bytes, true);

  // Cleared in reverse order, as the block and the coder still refer to `info`.
  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&coder);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return bytes;
}

Wave read_ogg(const std::string& bytes) {
  Reader reader{bytes};
  OggVorbis_File file;
  // Without a function to seek, the library treats the bytes as a stream and reads them once from
  // front to back; without one to close, it leaves the reader alone.
  if (ov_open_callbacks(&reader, &file, nullptr, 0, {read_some, nullptr, nullptr, nullptr}))
    return {};
  int channels = ov_info(&file, -1)->channels;
  Wave wave;
  float** from;
  int part;
  // Ends on 0, the end, and also on a negative error, so a damaged file comes out too short.
  for (long n; (n = ov_read_float(&file, &from, 4096, &part)) > 0;) {
    wave.left.insert(wave.left.end(), from[0], from[0] + n);
    // With one channel, index 0 serves both sides.
    wave.right.insert(wave.right.end(), from[channels - 1], from[channels - 1] + n);
  }
  ov_clear(&file);
  return wave;
}
