/*
 * Reads textures by name from ui.zip: a name set beforehand is shown on creation, any other
 * through show().
 */
#include "island/fishing/fishing_picture.h"

#include "gfx/archives/archived_picture.h"

namespace morva {

std::shared_ptr<Texture> fishingPicture(const std::string& name) {
  return archivedPicture("ui.zip", "ui/island/" + name + ".dat");
}

void FishingPicture::onCreate() {
  RawPicture::onCreate();
  if (!name.empty()) show(name);
}

void FishingPicture::show(const std::string& picture) { texture = fishingPicture(picture); }

}  // namespace morva
