/*
 * Sprites come from files by name, or are cut from a texture that the caller has. Those from files
 * are drawn or decoded into the shared atlas and kept by name, so that later calls of load get the
 * same object.
 */
#include "engine/ui/sprite.h"

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/ui/vector_picture.h"

namespace morva {
namespace {

constexpr float kReferenceHeight = 1080;

struct Sprites {
  std::unordered_map<std::string, std::shared_ptr<Sprite>> loaded;
};
Global<Sprites> sprites;

std::shared_ptr<Sprite> read(const std::string& file) {
  if (assets().has(file + ".svg")) {
    auto picture = VectorPicture::read(assets().readText(file + ".svg"));
    // Only the drawing grows with the screen: at a height of 2160 it has twice the pixels, while
    // the size and border stay in the picture's own units.
    float scale = std::clamp(application().screenSize().y / kReferenceHeight, 0.5f, 4.f);
    return std::make_shared<Sprite>(
        Sprite{atlas().add(picture.draw(scale)), picture.size, picture.border});
  }
  if (assets().has(file + ".png")) {
    Image image = Image::decode(assets().read(file + ".png"));
    return std::make_shared<Sprite>(
        Sprite{atlas().add(image), {float(image.width), float(image.height)}, {}});
  }
  return nullptr;
}

}  // namespace

std::shared_ptr<Sprite> Sprite::load(const std::string& name) {
  auto [found, isNew] = sprites->loaded.try_emplace(name);
  // A name without a file keeps its null entry, so the folder is asked for it only once.
  if (isNew) found->second = read("ui/sprites/" + name);
  return found->second;
}

std::shared_ptr<Sprite> Sprite::cut(std::shared_ptr<Texture> texture, Rect pixels) {
  // Both are read before the texture is moved from; they turn pixels into parts of the texture, 64
  // of 256 into 0.25.
  const auto width = float(texture->width()), height = float(texture->height());
  return std::make_shared<Sprite>(
      Sprite{{std::move(texture),
              {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height}},
             pixels.size(),
             {}});
}

std::shared_ptr<Sprite> Sprite::of(std::shared_ptr<Texture> texture) {
  const auto width = float(texture->width()), height = float(texture->height());
  return cut(std::move(texture), {0, 0, width, height});
}

}  // namespace morva
