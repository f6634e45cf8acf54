#include "engine/ui/atlas.h"

#include "engine/base/global.h"

namespace morva {
namespace {

/// The first page is for a few menus only: large pages take long to make.
constexpr int kFirstSide = 1024, kSide = 2048;
constexpr int kGap = 1;  // keeps neighbours out of smoothed edges

Global<Atlas> theAtlas;

}  // namespace

Atlas& atlas() { return *theAtlas; }

void Atlas::beginPage() {
  _side = _page ? kSide : kFirstSide;
  _page = std::make_shared<Texture>(Image(_side, _side), Filter::Bilinear, Wrap::Clamp);
  _x = _y = _shelf = 0;
}

Atlas::Place Atlas::add(const Image& picture) {
  const int width = picture.width + kGap, height = picture.height + kGap;
  if (width > kSide || height > kSide)
    return {
        std::make_shared<Texture>(picture, Filter::Bilinear, Wrap::Clamp), {0, 0, 1, 1}
    };
  if (!_page) beginPage();
  if (_x + width > _side) _y += _shelf, _x = _shelf = 0;
  if (_x + width > _side || _y + height > _side) beginPage();
  _page->write(_x, _y, picture);
  const float pixel = 1.f / float(_side);
  Place place{
      _page,
      {float(_x) * pixel, float(_y) * pixel, float(picture.width) * pixel,
        float(picture.height) * pixel}
  };
  _x += width;
  _shelf = std::max(_shelf, height);
  return place;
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
