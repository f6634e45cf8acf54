// Pictures that come in the resource archives, as PNG or JPEG files.
#pragma once
#include <memory>
#include <string>

namespace morva {

class Texture;

/// None when there is no such entry, or when it is damaged: the log says so then.
std::shared_ptr<Texture> archivedPicture(const std::string& zipName, const std::string& fileName);

}  // namespace morva
