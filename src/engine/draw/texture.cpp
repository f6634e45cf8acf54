/*
 * Loads pictures by name through a shared cache, and keeps their pixels in memory together with
 * the range of rows that were changed since. Render textures have no pixels here: reading and
 * releasing them goes to the device.
 */
#include "engine/draw/texture.h"

#include "engine/base/cache.h"
#include "engine/base/global.h"
#include "engine/draw/device.h"
#include "engine/files/folder.h"

namespace morva {
namespace {
Global<Cache<Texture>> loaded;
}

std::shared_ptr<Texture> Texture::load(const std::string& name) {
  if (auto known = loaded->find(name)) return known;
  // A .png goes before a .jpg of the same name. A name without a file isn't remembered, so asking
  // again searches again.
  for (const char* ending : {".png", ".jpg"}) {
    std::string file = "textures/" + name + ending;
    if (!assets().has(file)) continue;
    auto texture = std::make_shared<Texture>(Image::decode(assets().read(file)));
    loaded->put(name, texture);
    return texture;
  }
  return nullptr;
}

Texture::Texture(Image image, Filter filter, Wrap wrap) : Texture(image.width, image.height) {
  this->filter = filter;
  wrapX = wrapY = wrap;
  _image = std::move(image);
}

Texture::Texture(int width, int height)
    : filter(Filter::Bilinear),
      wrapX(Wrap::Clamp),
      wrapY(Wrap::Clamp),
      _width(width),
      _height(height) {
  if (width < 1 || height < 1)
    throw std::invalid_argument(fmt::format("a texture of {} x {}", width, height));
}

void Texture::write(int x, int y, const Image& part) {
  // Cuts the part to the picture. One 4 wide at x = -2 fills columns 0 and 1 from its own columns
  // 2 and 3.
  int left = std::max(x, 0), right = std::min(x + part.width, _image.width);
  int top = std::max(y, 0), bottom = std::min(y + part.height, _image.height);
  if (left >= right || top >= bottom) return;
  for (int row = top; row < bottom; ++row)
    std::copy_n(part.at(left - x, row - y), size_t(right - left) * 4, _image.at(left, row));
  // Equal ends mean that no rows are waiting, so this must be asked before either end changes.
  // Otherwise one range grows over both: rows 2 to 4 and 10 to 12 become 2 to 12.
  bool first = _changedFrom == _changedTo;
  _changedFrom = first ? top : std::min(_changedFrom, top);
  _changedTo = first ? bottom : std::max(_changedTo, bottom);
}

RenderTexture::RenderTexture(int width, int height, Depth depth)
    : Texture(width, height), _depth(depth) {}

Image RenderTexture::read() const { return device().read(*this); }

void RenderTexture::release() { device().release(*this); }

}  // namespace morva
