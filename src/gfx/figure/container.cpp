/*
 * Takes a file apart into the textures, shape and motions of one Figure. readFigureFile checks the
 * opening bytes, then hands one section after another to readSection, which adds a texture or
 * replaces the shape or the motions. Without a shape the result is an empty Figure, whatever else
 * was read.
 */
#include "gfx/figure/container.h"

#include "engine/draw/texture.h"
#include "gfx/bitmap.h"

namespace morva {
namespace {

enum Section : uint8 { kTexture = 253, kShape = 254, kMotions = 255 };

// The low 24 bits are the size, the top 8 the kind: 0xFE000010 is a shape of 16 bytes.
struct SectionHead {
  uint32 size;
  uint8 kind;
  explicit SectionHead(ByteReader& reader) {
    auto word = reader.little<uint32>();
    size = word & 0xFFFFFF, kind = uint8(word >> 24);
  }
};

void readSection(Figure& figure, uint8 kind, ByteView data) {
  switch (kind) {
    case kTexture:
      figure.textures.push_back(makeFigureTexture(data));
      break;
    case kShape:
      figure.shape = std::make_shared<FigureShape>(FigureShape::read(data));
      break;
    case kMotions:
      figure.mtra = std::make_shared<MCMtra>(MCMtra::read(data));
      break;
  }
}

}  // namespace

std::shared_ptr<Texture> makeFigureTexture(ByteView bitmap, uint32 variant) {
  return std::make_shared<Texture>(readBitmap(bitmap).image(variant), Filter::Point);
}

Figure readFigureFile(ByteView file) {
  ByteReader reader(file);
  if (reader.text(2) != "D4") throw DataError("no model file");
  reader.skip(1);
  if (reader.byte() != 0) return {};  // a scene
  reader.skip(8);
  reader.skip(2 * uint64(std::max<int16>(reader.little<int16>(), 0)));

  // Only the first section has something before its data.
  SectionHead head(reader);
  uint32 prefix = reader.byte();
  // The count byte belongs to the prefix and 0 counts as 2: that gives 2 + 2 * 2 = 6 bytes, 5 of
  // them still to be skipped.
  prefix = 2 + 2 * (prefix ? prefix : 2);
  if (head.size < prefix) throw DataError("a section shorter than what it begins with");
  reader.skip(prefix - 1);
  head.size -= prefix;

  Figure figure;
  do {
    readSection(figure, head.kind, reader.take(head.size));
    if (reader.left() <= 4) break;  // no further section, or one without data
    head = SectionHead(reader);
  } while (head.size <= reader.left());
  return figure.shape ? figure : Figure{};
}

}  // namespace morva
