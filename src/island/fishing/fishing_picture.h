// The pictures of fishing, as the downloaded archive has them.
#pragma once
#include "engine/ui/picture.h"

namespace morva {

std::shared_ptr<Texture> fishingPicture(const std::string& name);

class FishingPicture : public RawPicture {
 public:
  std::string name;
  void show(const std::string& picture);

  MEMBERS(FishingPicture, RawPicture, name)

 protected:
  void onCreate() override;
};

}  // namespace morva
