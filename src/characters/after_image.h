// What a fast character leaves behind for a moment: its last poses, in the colour of a skill.
#pragma once
#include <vector>

#include "characters/avatar.h"

namespace morva {

class AfterImage {
 public:
  enum Type : int32 {
    NONE = 0,
    ASYURA = 1,
    OVER_CLOCK = 2,
    SCHNELL_FANG = 4,
    VENOMA_DANCE = 5,
    STIMIZER = 6
  };

  /// Forgets all images; the next ones have this type's colour.
  void Init(Type type);
  Type type() const { return _type; }
  bool isWorking = false;
  Color color() const;

  /// Once a frame. While they are shown, another image is taken up to 30 times a second.
  void update(const Morva_Avatar& avatar, const Object3D& who, bool isShown);

 private:
  struct Image {
    Ref<Morva_Avatar> avatar;
    Vector3 position, rotation;
    float alpha = 0;
  };
  void take(const Morva_Avatar& avatar, const Object3D& who);
  void clear();

  std::vector<Image> _images;
  size_t _next = 0;  // the oldest one
  Type _type = NONE;
  float _time = 0;  // seconds until the next step
};

}  // namespace morva
