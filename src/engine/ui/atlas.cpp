#include "engine/ui/atlas.h"

#include <algorithm>

#include "engine/base/global.h"

namespace morva {
namespace {

constexpr int kSide = 1024;  // larger ones take long to make, and are seldom filled
constexpr int kStripHeight = 256;
constexpr int kGap = 1;  // keeps neighbours out of smoothed edges
/// Some 6,000 letters of common sizes; then the oldest have to leave.
constexpr int kMostStrips = 9 * kSide / kStripHeight;
constexpr int kSpareStrips = 4;  // a frame may show hundreds of new letters

Global<Atlas> theAtlas;

}  // namespace

Atlas& atlas() { return *theAtlas; }

bool Atlas::Strip::hasRoom(int width, int height) {
  if (x + width > texture->width()) y += row, x = row = 0;
  return x + width <= texture->width() && y + height <= kStripHeight;
}

int Atlas::emptyStrips() const { return int(std::ranges::count(_strips, Nothing, &Strip::holds)); }

void Atlas::begin(Kind kind) {
  if (emptyStrips() == 0) {
    auto texture = std::make_shared<Texture>(Image(kSide, kSide), Filter::Bilinear, Wrap::Clamp);
    for (int top = 0; top < kSide; top += kStripHeight) _strips.push_back({texture, top});
  }
  auto strip = std::ranges::find(_strips, Nothing, &Strip::holds);
  strip->holds = kind;
  strip->begun = _age;
  _filling[kind] = int(strip - _strips.begin());
}

Atlas::Place Atlas::put(const Image& picture, Kind kind) {
  const int width = picture.width + kGap, height = picture.height + kGap;
  if (width > kSide || height > kStripHeight)
    return {std::make_shared<Texture>(picture, Filter::Bilinear, Wrap::Clamp), {0, 0, 1, 1}};
  int& filling = _filling[kind];
  if (filling < 0 || !_strips[size_t(filling)].hasRoom(width, height)) begin(kind);
  Strip& strip = _strips[size_t(filling)];
  const int x = strip.x, y = strip.top + strip.y;
  strip.texture->write(x, y, picture);
  strip.x += width;
  strip.row = std::max(strip.row, height);
  const float pixel = 1.f / float(strip.texture->width());
  return {strip.texture,
          {float(x) * pixel, float(y) * pixel, float(picture.width) * pixel,
           float(picture.height) * pixel},
          filling};
}

bool Atlas::crowded() const { return strips() >= kMostStrips && emptyStrips() < kSpareStrips; }

void Atlas::makeRoom(std::span<const int> uses) {
  std::vector<std::tuple<int, uint32, int>> order;
  for (int i = 0; i < strips(); ++i)
    if (_strips[size_t(i)].holds == Letters && i != _filling[Letters])
      order.emplace_back(uses[size_t(i)], _strips[size_t(i)].begun, i);
  std::ranges::sort(order);
  order.resize(std::min(order.size(), size_t(kSpareStrips)));
  for (auto& [use, begun, i] : order) {
    Strip& strip = _strips[size_t(i)];
    strip = {strip.texture, strip.top};
    // In slices: to get memory for all of it at once takes milliseconds.
    const Image clear(strip.texture->width(), kStripHeight / 16);
    for (int y = 0; y < kStripHeight; y += clear.height)
      strip.texture->write(0, strip.top + y, clear);
  }
  ++_age;
}

const Atlas::Place& Atlas::white() {
  if (!_white.texture) {
    _white = add(Image(4, 4, Color{}));
    Rect& part = _white.part;
    part = {part.center().x, part.center().y, 0, 0};  // so that smoothing finds only white
  }
  return _white;
}

}  // namespace morva
