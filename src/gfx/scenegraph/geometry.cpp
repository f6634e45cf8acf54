/*
 * Decodes the bulky records of a scene file into what the renderer takes. Images unfold to four
 * bytes a pixel, vertex arrays to 16-bit numbers and strips to plain triangles. decodeVertices
 * then combines the raw arrays with the scale, bias and color of a vertex buffer. SkinBuilder
 * works in two stages: pull collects runs of vertices for the bones, and weights turns the
 * collected runs into shares per vertex. Strips and bone runs are charged to a budget before they
 * are stored, and records that make no sense throw DataError.
 */
#include "gfx/scenegraph/geometry.h"

namespace morva::m3g {
namespace {

enum ImageFormat : uint8 { ALPHA = 96, LUMINANCE, LUMINANCE_ALPHA, RGB, RGBA };
// Bytes of a pixel, indexed by the format less ALPHA, so the order must match the enum's.
constexpr size_t kPixelSizes[] = {1, 1, 2, 3, 4};

// Starts from opaque white and overwrites what the format has: an ALPHA pixel stays white and gets
// its coverage, an RGB pixel stays opaque.
void unfoldPixel(uint8 format, const uint8* from, uint8* to) {
  std::fill_n(to, 4, uint8(255));
  switch (format) {
    case ALPHA:
      to[3] = from[0];
      break;
    case LUMINANCE:
      std::fill_n(to, 3, from[0]);
      break;
    case LUMINANCE_ALPHA:
      std::fill_n(to, 3, from[0]), to[3] = from[1];
      break;
    default:
      std::copy_n(from, kPixelSizes[format - ALPHA], to);
  }
}

Vector3 place(const VertexBuffer::Scaled& part, const VertexArray& array, size_t vertex) {
  const int16* from = &array.values[vertex * size_t(array.components)];
  // With two components z is 0 before scaling, so it ends up as the bias's z.
  Vector3 raw{float(from[0]), float(from[1]), array.components > 2 ? float(from[2]) : 0};
  return raw * part.scale + part.bias;
}

// The array keeps its numbers signed, so they are cast back to unsigned here: a stored byte of 200
// is held as -56, becomes 200 again and gives 200 / 255 = 0.78. Components that the array lacks
// count as 1, which makes three-part colors opaque.
Color color(const VertexArray& array, size_t vertex) {
  auto part = [&](int component) {
    if (component >= array.components) return 1.f;
    int16 raw = array.values[vertex * size_t(array.components) + size_t(component)];
    return array.size == 1 ? uint8(raw) / 255.f : uint16(raw) / 65535.f;
  };
  return {part(0), part(1), part(2), part(3)};
}

}  // namespace

std::shared_ptr<const Image> readImage(ByteReader& bytes) {
  constexpr uint32 kLongestSide = 4096;
  uint8 format = bytes.byte();
  if (format < ALPHA || format > RGBA) throw DataError("an image of unknown format");
  size_t pixelSize = kPixelSizes[format - ALPHA];
  bool isMutable = bytes.byte();
  uint32 width = bytes.little<uint32>(), height = bytes.little<uint32>();
  if (width < 1 || height < 1 || width > kLongestSide || height > kLongestSide)
    throw DataError("an image without a sound size");
  // Returns before any palette or pixels are read, so the reader stands right behind the size.
  if (isMutable) return nullptr;

  ByteView palette = bytes.take(bytes.little<uint32>());
  ByteView pixels = bytes.take(bytes.little<uint32>());
  // With a palette a stored pixel is a one-byte index, whatever the format; the format then
  // describes the palette's entries.
  size_t count = size_t(width) * height, stored = palette.empty() ? pixelSize : 1;
  if (pixels.size() < count * stored) throw DataError("an image without all its pixels");
  auto image = std::make_shared<Image>(int(width), int(height));
  for (size_t i = 0; i < count; ++i) {
    const uint8* from = &pixels[i * stored];
    if (!palette.empty()) {
      // An RGB palette of 6 bytes holds two colors: index 1 needs 2 * 3 = 6 bytes and passes,
      // index 2 needs 9 and is skipped.
      if ((*from + 1u) * pixelSize > palette.size()) continue;  // no such color: nothing shows
      from = &palette[*from * pixelSize];
    }
    unfoldPixel(format, from, &image->pixels[i * 4]);
  }
  return image;
}

VertexArray readVertexArray(ByteReader& bytes) {
  VertexArray array;
  array.size = bytes.byte();
  array.components = bytes.byte();
  bool isDifference = bytes.byte();
  size_t vertices = bytes.little<uint16>();
  if (array.size < 1 || array.size > 2 || array.components < 2 || array.components > 4)
    throw DataError("vertices of unknown layout");
  size_t row = size_t(array.components);
  array.values.resize(bytes.count(vertices * row, size_t(array.size)));
  for (size_t i = 0; i < array.values.size(); ++i) {
    int value = array.size == 1 ? bytes.little<int8>() : bytes.little<int16>();
    // Differences add up per component, from the same component one vertex (`row` numbers)
    // earlier. The first vertex is stored as it is.
    if (isDifference && i >= row) value += array.values[i - row];
    // Sums wrap at the stored width: with one-byte numbers, 100 and a difference of 100 give 200,
    // kept as -56.
    array.values[i] = array.size == 1 ? int8(value) : int16(value);
  }
  return array;
}

std::vector<uint32> readStrips(ByteReader& bytes, Budget& budget) {
  constexpr size_t kIndexSizes[] = {4, 1, 2};
  // The low seven bits choose the index width, the top bit says whether indices are listed. 129 is
  // 128 + 1: listed, one byte each.
  uint8 encoding = bytes.byte(), width = encoding & 127;
  auto index = [&]() -> uint16 {  // of a long one the low half counts
    if (width == 0) return uint16(bytes.little<uint32>());
    if (width == 1) return bytes.byte();
    return width == 2 ? bytes.little<uint16>() : 0;
  };
  bool isListed = encoding & 128;
  std::vector<uint16> listed;
  uint16 first = 0;
  if (isListed) {
    uint32 count = bytes.little<uint32>();
    // With an unknown width the list stays empty, so the check below refuses the first strip that
    // isn't empty.
    if (width < std::size(kIndexSizes)) listed.resize(bytes.count(count, kIndexSizes[width]));
    for (uint16& each : listed) each = index();
  } else {
    // Without a list, strips run through consecutive vertices from this one on, and a strip starts
    // where the one before it ended.
    first = index();
  }

  std::vector<uint32> triangles;
  size_t at = 0;
  for (size_t left = bytes.count(bytes.little<uint32>(), 4); left > 0; --left) {
    size_t length = bytes.little<uint32>();
    // `at` can't pass the list's end, because each strip is checked here before it is added; so
    // the subtraction doesn't wrap.
    if (isListed && length > listed.size() - at) throw DataError("a strip longer than its indices");
    // A strip of n corners makes n - 2 triangles. They are paid for before the vector grows.
    if (length > 2) budget.spend(length - 2);
    auto corner = [&](size_t i) { return isListed ? listed[at + i] : uint16(first + at + i); };
    for (size_t i = 0; i + 2 < length; ++i) {
      size_t odd = i % 2;  // every second triangle runs the other way round
      // Corners 0 1 2 3 give the triangles 0 1 2 and 1 3 2, so both face the same way.
      triangles.insert(triangles.end(), {corner(i), corner(i + 1 + odd), corner(i + 2 - odd)});
    }
    at += length;
  }
  return triangles;
}

MeshData decodeVertices(const VertexBuffer& buffer, std::span<const VertexArray> arrays) {
  MeshData data;
  const VertexArray& positions = arrays[size_t(buffer.positions.array)];
  if (positions.components != 3) throw DataError("positions without three numbers");
  size_t vertices = positions.vertices();
  data.positions.resize(vertices);
  for (size_t i = 0; i < vertices; ++i) data.positions[i] = place(buffer.positions, positions, i);

  for (size_t unit = 0; unit < buffer.coords.size(); ++unit) {
    const auto& part = buffer.coords[unit];
    if (part.array < 0) continue;
    const VertexArray& array = arrays[size_t(part.array)];
    data.coords[unit].resize(vertices);
    // The positions decide how many vertices there are: a longer array is cut off, and a shorter
    // one leaves the remaining vertices at their default.
    for (size_t i = 0; i < std::min(vertices, array.vertices()); ++i) {
      Vector3 at = place(part, array, i);
      data.coords[unit][i] = {at.x, at.y};
    }
  }

  // A mesh without a color array whose color is the default gets no colors at all.
  if (buffer.colors >= 0 || buffer.color != Color{}) data.colors.assign(vertices, Color{});
  if (buffer.colors >= 0) {
    const VertexArray& array = arrays[size_t(buffer.colors)];
    for (size_t i = 0; i < std::min(vertices, array.vertices()); ++i)
      data.colors[i] = color(array, i);
  } else {
    std::fill(data.colors.begin(), data.colors.end(), buffer.color);
  }
  return data;
}

void SkinBuilder::pull(int node, uint32 firstVertex, uint32 vertices, uint32 weight) {
  constexpr size_t kMostBones = 256;
  size_t bone = size_t(std::find(_bones.begin(), _bones.end(), node) - _bones.begin());
  // A bone's index is its place in order of first appearance. It is registered even if its run
  // turns out empty.
  if (bone == _bones.size()) {
    if (bone == kMostBones) throw DataError("more bones than a skin can have");
    _bones.push_back(node);
    _weights.push_back(float(weight));
  }
  // Added in 64 bits, as the 32-bit sum could wrap, then cut to the mesh: first vertex 10 and 20
  // vertices in a mesh of 24 end at 24 and cost 14.
  size_t end = size_t(std::min<uint64>(uint64(firstVertex) + vertices, _vertices));
  if (firstVertex >= end) return;
  _budget.spend(end - firstVertex);
  _runs.push_back({bone, firstVertex, end});
}

std::vector<BoneWeights> SkinBuilder::weights() const {
  constexpr float kLeast = 0.1f;  // weaker bones are left out
  std::vector<Run> runs = _runs;
  // Slots fill in the order of the runs, so sorting by bone favors bones that came early over
  // stronger ones that came late.
  std::sort(runs.begin(), runs.end(), [](auto& a, auto& b) { return a.bone < b.bone; });
  std::vector<float> sums(_vertices);
  for (const Run& run : runs)
    for (size_t vertex = run.first; vertex < run.last; ++vertex) sums[vertex] += _weights[run.bone];

  std::vector<BoneWeights> result(_vertices);
  std::vector<uint8> used(_vertices);
  for (const Run& run : runs)
    for (size_t vertex = run.first; vertex < run.last; ++vertex) {
      float weight = _weights[run.bone] / sums[vertex];
      uint8& slot = used[vertex];
      // The negated test also drops the NaN that a weight sum of 0 gives. Weights 60, 35 and 5
      // become 0.6, 0.35 and 0.05, and the third is left out.
      if (!(weight >= kLeast) || slot == result[vertex].weights.size()) continue;
      // Index 0 is taken by the mesh, so the first entry of bones() is number 1 here.
      result[vertex].bones[slot] = uint16(run.bone + 1);
      result[vertex].weights[slot++] = weight;
    }
  for (auto& [bones, weights] : result) {
    float sum = 0;
    for (float weight : weights) sum += weight;
    // Makes up for the bones left out: 0.6 and 0.35 become about 0.63 and 0.37.
    for (float& weight : weights) weight /= sum;
  }
  return result;
}

}  // namespace morva::m3g
