// A character's card: a picture of four layers, its figure, and what it says of itself. A plain
// record: the editor copies and compares it.
#pragma once
#include <array>
#include <string>

#include "engine/math/vector.h"
#include "net/packets/profile.h"

namespace morva {

struct ProfileCard {
  static constexpr int32 kMessageLength = 100;  // in UTF-16 units

  enum Place { BASE, FRAME, POINT_A, POINT_B, kLayers };
  struct Layer {
    int32 picture = -1;  // of the base none
    Vector3 hsv;         // shifts the picture's colours; the hue is in turns
    int32 x = 0, y = 0;  // from the top left of 1024 by 512, where a stamp's middle stands
    float scale = 1;
    int32 angle = 0;  // clockwise
    bool operator==(const Layer&) const = default;
  };
  /// Items, and a pose.
  struct Look {
    static constexpr int32 kEmotion = 0x100;  // a pose that is an emotion, by its shortcut
    int32 weapon = 0, body = 0, hat = 0, add = 0, motion = 0;
    bool operator==(const Look&) const = default;
  };

  int32 uuid = -1;
  std::string name, job, guild, lastLogin, message;
  std::array<Layer, kLayers> layers;
  uint32 baseColor = 0xFF000000;  // the base's; once changed, it counts in place of its layer's
  Look look;
  int32 gender = 0, hairType = 0, hairColor = 0, face = 0;
  uint32 fontColor = 0xFF000000, shadowColor = 0xFF000000;
  int32 config = 0;  // bits of CharaProfileAppendPacket::Config

  bool operator==(const ProfileCard&) const = default;
};

namespace NativeConnection {

/// As the player reads it.
ProfileCard profileCard(const CharaProfileAppendPacket& told);
UpdateProfileCardLayerPacket layersOf(const ProfileCard& card);

}  // namespace NativeConnection
}  // namespace morva
