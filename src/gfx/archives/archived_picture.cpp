/*
 * Decodes an archive entry into a new texture at each call and keeps none of them; a missing entry
 * and a damaged picture both give null, but only the latter is logged here.
 */
#include "gfx/archives/archived_picture.h"

#include "engine/base/log.h"
#include "engine/draw/texture.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

std::shared_ptr<Texture> archivedPicture(const std::string& zipName, const std::string& fileName) {
  const auto file = NativeUnzip::getZipedFile(zipName, fileName);
  if (file) try {
      return std::make_shared<Texture>(Image::decode(*file));
    } catch (const DataError& error) {
      logWarning("the picture {} in {} is damaged: {}", fileName, zipName, error.what());
    }
  return nullptr;
}

}  // namespace morva
