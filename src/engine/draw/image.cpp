/*
 * Turns PNG and JPEG files into RGBA pixels and back. The decoders read the header first, let the
 * Image constructor check and reserve the size, and then have the library write straight into the
 * pixels. Bad input ends in a DataError, a failed encoding in a std::runtime_error.
 */
#include "engine/draw/image.h"

#include <png.h>
#include <turbojpeg.h>

namespace morva {
namespace {

constexpr int kLargestSide = 8192;  // a file's header may claim any size

// Throws before anything is reserved. The largest result is 8192 * 8192 * 4 = 268435456 bytes.
size_t byteCount(int64 width, int64 height) {
  if (width < 1 || height < 1 || width > kLargestSide || height > kLargestSide)
    throw DataError(fmt::format("no picture can be {} x {}", width, height));
  return size_t(width * height) * 4;
}

Image decodePng(ByteView file) {
  png_image reader{};
  reader.version = PNG_IMAGE_VERSION;
  // Frees what libpng holds on each way out, the exceptions included.
  std::unique_ptr<png_image, decltype(&png_image_free)> end(&reader, png_image_free);
  if (!png_image_begin_read_from_memory(&reader, file.data(), file.size()))
    throw DataError(reader.message);
  // Set after the header is read, which fills in the file's own format; libpng then converts to
  // this one.
  reader.format = PNG_FORMAT_RGBA;
  Image image(int(reader.width), int(reader.height));
  if (!png_image_finish_read(&reader, nullptr, image.pixels.data(), 0, nullptr))
    throw DataError(reader.message);
  return image;
}

using Jpeg = std::unique_ptr<void, decltype(&tjDestroy)>;

Image decodeJpeg(ByteView file) {
  Jpeg reader(tjInitDecompress(), tjDestroy);
  int width, height, sampling, space;
  if (tjDecompressHeader3(reader.get(), file.data(), file.size(), &width, &height, &sampling,
                          &space))
    throw DataError(tjGetErrorStr2(reader.get()));
  Image image(width, height);
  // A nonzero result may be a mere warning, as for a file that is cut short. Only a fatal error
  // throws; otherwise what was decoded is kept.
  if (tjDecompress2(reader.get(), file.data(), file.size(), image.pixels.data(), width, 0, height,
                    TJPF_RGBA, 0) &&
      tjGetErrorCode(reader.get()) == TJERR_FATAL)
    throw DataError(tjGetErrorStr2(reader.get()));
  return image;
}

}  // namespace

Image::Image(int w, int h, Color fill) : width(w), height(h), pixels(byteCount(w, h)) {
  if (fill == Color{0, 0, 0, 0}) return;
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) setColor(x, y, fill);
}

Image Image::of(int width, int height, Bytes pixels) {
  if (pixels.size() != byteCount(width, height))
    throw DataError(fmt::format("{} bytes for a picture of {} x {}", pixels.size(), width, height));
  Image image;
  image.width = width, image.height = height, image.pixels = std::move(pixels);
  return image;
}

Image Image::decode(ByteView file) {
  auto startsWith = [&](std::string_view mark) {
    // The size is compared first, so that an empty or very short file is refused and not read past
    // its end.
    return file.size() >= mark.size() && std::memcmp(file.data(), mark.data(), mark.size()) == 0;
  };
  if (startsWith("\x89PNG")) return decodePng(file);
  if (startsWith("\xFF\xD8\xFF")) return decodeJpeg(file);
  throw DataError("neither a PNG nor a JPEG picture");
}

Bytes Image::png() const {
  png_image writer{};
  writer.version = PNG_IMAGE_VERSION;
  writer.width = png_uint_32(width);
  writer.height = png_uint_32(height);
  writer.format = PNG_FORMAT_RGBA;
  // An upper bound for the compressed size. The call below replaces it with the true one, to which
  // the file is then cut.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(writer);
  Bytes file(size);
  if (!png_image_write_to_memory(&writer, file.data(), &size, 0, pixels.data(), 0, nullptr))
    throw std::runtime_error(writer.message);
  file.resize(size);
  return file;
}

Bytes Image::jpeg(int quality) const {
  Jpeg writer(tjInitCompress(), tjDestroy);
  unsigned long size = tjBufSize(width, height, TJSAMP_420);
  Bytes file(size);
  // TJFLAG_NOREALLOC keeps the library from replacing this buffer, which the Bytes own. It
  // therefore has to hold the worst case, which tjBufSize gives for the same size and sampling.
  uint8* target = file.data();
  if (tjCompress2(writer.get(), pixels.data(), width, 0, height, TJPF_RGBA, &target, &size,
                  TJSAMP_420, std::clamp(quality, 1, 100), TJFLAG_NOREALLOC))
    throw std::runtime_error(tjGetErrorStr2(writer.get()));
  file.resize(size);
  return file;
}

Color Image::color(int x, int y) const {
  const uint8* p = at(x, y);
  return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, float(p[3]) / 255};
}

void Image::setColor(int x, int y, Color color) {
  uint32 word = color.argb();
  uint8* p = at(x, y);
  // Alpha moves from the word's front to the last byte: 0x80FF4020 is stored as FF 40 20 80.
  p[0] = uint8(word >> 16), p[1] = uint8(word >> 8), p[2] = uint8(word), p[3] = uint8(word >> 24);
}

}  // namespace morva
